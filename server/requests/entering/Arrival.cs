/*
 * Takes a client from its ready signal to a character standing on a map. Ready sorts clients: one
 * without an account is refused, a moved one is sent to its address, one with a character goes to
 * Enter, and the rest see the creation screen. Create checks the choices, builds the character
 * with NewCharacter and ends in Enter as well. Enter makes the Player and sends its records before
 * it goes to a map. FaultOf and IsForNames hold the rules for names, and clan names use the latter
 * too.
 */
using System.Globalization;
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>From a client that has all data to a character on its map.</summary>
static class Arrival
{
    const int ShortestName = 3, LongestName = 14, Hairstyles = 3, Suggestions = 3;

    static readonly string[] syllables = ["Ka", "Zo", "Ri", "Mi", "Ta", "Lo", "Shi", "Ne", "Vel", "Dan", "Yu", "Kor"];

    public static void Ready(Client client)
    {
        if (client.Account is not { } account)
        {
            Login.Refuse(client, Notices.NameAndPassword);
            return;
        }
        // The first bot of a test reports this once for every block of data.
        if (client is { IsBot: true, IsReady: true }) return;
        // True only the first time, since IsReady is set right after. Enter uses it to tell a
        // player what is owed once, not at each later Ready.
        bool hasLoggedIn = !client.IsReady;
        client.IsReady = true;

        // Comes before the character is looked at, so a moved client never gets a Player here.
        if (client.IsMoved)
        {
            client.Send(LoginCommand.MoveToAddress, w => w.Text(Game.Host).Int(client.Game.Port));
            return;
        }
        if (account.Character is { } character)
        {
            Enter(client, character, hasLoggedIn);
            return;
        }
        client.Send(ServiceCommand.CreateCharacter, w => w.Bool(false));
        client.Send(FeatureCommand.NameSuggestions, w => w.List(SuggestNames(client.Game), (_, name) => w.Text(name)));
    }

    /// <summary>
    /// Joins two syllables at a time, such as "Ka" and "Zo" to "Kazo", and stops at three names
    /// that are free. After twenty draws it makes do with fewer, perhaps none.
    /// </summary>
    static string[] SuggestNames(Game game) =>
        [.. Enumerable.Range(0, 20)
            .Select(_ => string.Concat(game.Random.GetItems(syllables, 2)).ToLowerInvariant())
            .Select(name => char.ToUpperInvariant(name[0]) + name[1..])
            .Distinct().Where(name => name.Length >= ShortestName && !game.Accounts.HasCharacter(name)).Take(Suggestions)];

    public static void Create(Client client, ByteReader fields)
    {
        string name = fields.Name();
        byte gender = fields.Byte();
        byte hair = fields.Byte();
        byte @class = fields.Byte();

        Game game = client.Game;
        // Class 0 has a place in the array but can't be chosen.
        bool isOffered = gender <= 1 && (hair is >= 1 and <= Hairstyles) && @class >= 1 && @class < game.World.Classes.Length;
        // Keeps a repeated request from overwriting an existing character: Ready deals with that
        // client, and with one that has no account.
        if (client.Account is not { Character: null } account) Ready(client);
        else if (FaultOf(game, name) is { } fault) Refuse(client, fault);
        else if (!isOffered) Refuse(client, Notices.Failed);
        else
        {
            account.Character = NewCharacter(game, name, gender, hair, @class);
            // Passed as true because the Ready that led to the creation screen never reached
            // Enter, so nothing owed has been told yet.
            Enter(client, account.Character, hasLoggedIn: true);
        }
    }

    /// <summary>Why a character cannot have this name; null if it can.</summary>
    public static Text? FaultOf(Game game, string name)
    {
        // A space would fail the next test too, but this one gives a clearer reason.
        if (name.Contains(' ')) return Notices.SpaceInName;
        if (name.Length is < ShortestName or > LongestName || !name.All(IsForNames)) return Notices.BadName;
        return game.Accounts.HasCharacter(name) ? Notices.NameTaken : null;
    }

    /// <summary>Thai writes its vowels and tones as marks. Other marks may be invisible, as are some fillers that count as letters.</summary>
    public static bool IsForNames(char c)
    {
        const string Fillers = "\u115F\u1160\u3164\uFFA0";
        bool isThaiMark = c is >= '\u0E00' and <= '\u0E7F' && char.GetUnicodeCategory(c) == UnicodeCategory.NonSpacingMark;
        // An accent sent as a separate mark is refused, while the single letter "é" passes.
        // Letters that take two chars fail as well, because neither half counts as a letter alone.
        return isThaiMark || (char.IsLetterOrDigit(c) && !Fillers.Contains(c));
    }

    // The answer that shows the creation screen again closes every dialog, so the reason comes after it.
    static void Refuse(Client client, Text reason)
    {
        client.Send(ServiceCommand.CreateCharacter, w => w.Bool(false));
        client.Tell(reason);
    }

    static Character NewCharacter(Game game, string name, int gender, int hair, int @class)
    {
        ClassTemplate own = game.World.Classes[@class];
        Place start = game.Room(game.FirstMap, 0).FreePlace(game.FirstMap.Start);
        var self = new Character
        {
            Id = game.Accounts.NextCharacterId(), Name = name, Gender = gender, Hair = hair, Class = @class,
            Silver = 20_000, Yen = 50_000, Gold = 200, SkillPoints = 1, SeesOpenPoints = true, PotentialPoints = 5,
            Map = game.FirstMap.Id, X = start.X, Y = start.Y,
        };
        game.Dress(self, isArmed: game.Outfitted);
        ItemStack[] bag = game.Outfitted ? own.Kit : own.Bag;
        // The tutorial equips the weapon with one touch, which is possible only for a locked one.
        for (int i = 0; i < bag.Length; i++)
            self.Bag[i] = Game.Create(bag[i], isLocked: !game.Outfitted && game.World.Items[bag[i].Item].IsWorn());
        foreach (int skill in game.Outfitted ? own.KitSkills : own.FirstSkills) self.Skills[skill] = skill == Person.PlainAttack ? 0 : 1;
        // Worked out last, as the stats are taken from the character with its outfit and skills.
        // It starts with full health and mana.
        Stats stats = new(game.World, self);
        (self.Hp, self.Mp) = (stats.MaxHp, stats.MaxMp);
        return self;
    }

    static void Enter(Client client, Character self, bool hasLoggedIn)
    {
        // A client may get here again while playing, so its former player has to leave before a
        // new one takes its place.
        client.LeaveGame();
        var player = client.Player = new Player(client, self);
        player.TakeUpStates();
        // A character saved while dead would otherwise arrive dead.
        if (self.Hp <= 0) self.Hp = player.MaxHp;
        // Both calls run before the records are sent, and their results are kept for the messages
        // that follow the arrival on the map.
        int returned = player.ReturnIdleStrength(), waiting = player.HideWaitingPoints();

        // The own-character record empties the map's lists, so it comes before the map.
        client.Send(StateCommand.OwnCharacter, w => OwnRecord.Write(w, player));
        player.ShowStates();
        player.SendMainQuest();
        player.SendSideQuest();
        Daily.SendAll(player);
        RewardCentre.Greet(player);
        if (hasLoggedIn) Earnings.TellOwed(player);
        Costumes.SendAll(player);
        Book.SendAll(player);
        // Bots are spread over the zones, while people start in zone 0.
        int zone = client.IsBot ? Bots.FreeZone(client.Game) : 0;
        // A saved map that the world no longer has leads to the first map instead.
        if (client.Game.World.Maps.TryGetValue(self.Map, out GameMap? map)) player.GoTo(map, map.SafePlace(self.X, self.Y), zone);
        else player.GoTo(client.Game.FirstMap);
        if (returned > 0) client.Tell(Notices.StrengthReturned(returned));
        if (waiting > 0) client.Tell(Notices.SkillPointsWait(waiting));
        if (client.Game.Accounts.Fault is not null && !client.IsBot) client.Tell(Notices.NotSaved);
        // Left until the player has been placed on a map.
        if (self.Body[ItemTypes.Pet] is not null) player.CallOwnPet();
    }

    public static void DeleteAccount(Client client)
    {
        if (client.Account is not { } account) return;
        // The account and its character are held in locals, so the steps after the disconnection
        // don't depend on the client. Saving comes last, to cover both the clan's loss and the
        // removed account.
        client.Disconnect(Notices.AccountDeleted);
        if (account.Character is { } self) client.Game.Clans.Forget(self);
        client.Game.Accounts.Remove(account);
        client.Game.Accounts.Save();
    }
}
