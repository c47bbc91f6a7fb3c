/*
 * Maps the text of an NPC menu entry to the code that carries it out. Npcs.Choose finds the entry
 * and calls Run, which splits off the first word, looks it up in the table and passes on the rest
 * as the argument. Knows tells whether a text names an action, and checks the argument of those
 * with a fixed set of words. A new action needs an entry in the table, and a case in Knows if its
 * words are limited.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The actions of NPC menu entries, by the first word of "do" in the data files; the other words are the argument.</summary>
static class NpcActions
{
    const int SilverForGold = 1000;

    static readonly Dictionary<string, Action<Player, NpcTemplate, string>> actions = new()
    {
        ["talk"] = (player, npc, _) => Npcs.Chatter(player, npc),
        ["open"] = (player, _, window) => player.Send(MainCommand.OpenWindow, w => w.Byte(int.Parse(window))),
        ["go"] = (player, _, map) => player.GoTo(player.Game.World.Maps[int.Parse(map)]),
        ["heal"] = Heal,
        ["class"] = (player, npc, _) => Npcs.Say(player, npc, Notices.ClassOf(player.Game.World.Classes[player.Self.Class])),
        ["reset"] = Reset,
        ["guide"] = (player, npc, _) => Npcs.Say(player, npc, player.Game.World.Guide[player.Game.Random.Next(player.Game.World.Guide.Length)].Info),
        ["change"] = Exchange,
        ["daily"] = (player, npc, what) => Daily.Do(player, npc, Daily.Hunt, what),
        ["boss"] = (player, npc, what) => Daily.Do(player, npc, Daily.Boss, what),
        ["top"] = (player, _, table) => Rankings.Show(player, int.Parse(table)),
        ["tournament"] = (player, _, what) => Rankings.ShowTournament(player, isEntrants: what == "entrants"),
        ["gift"] = GiveGift,
        ["lantern"] = FlyLantern,
        ["clan"] = (player, _, _) => ClanJoining.BeginFounding(player),
    };

    /// <summary>
    /// The cases with fixed words must stand before the general one. "reset skills" is known, but
    /// "reset" alone stops at the first case and gives false. The remaining actions are recognised
    /// by their first word only.
    /// </summary>
    public static bool Knows(string what) => what.Split(' ') switch
    {
        ["reset", .. var points] => points is ["skills" or "potential"],
        ["daily" or "boss", .. var order] => order is ["take" or "drop" or "done" or "go"],
        ["tournament", .. var table] => table is ["entrants" or "pairings"],
        [var word, ..] => actions.ContainsKey(word),
        _ => false,
    };

    public static void Run(Player player, NpcTemplate npc, string what)
    {
        // At most two parts, so "change 5 gold" gives "change" and "5 gold". An entry without an
        // argument passes an empty one, and an unknown first word makes the lookup throw.
        string[] words = what.Split(' ', 2);
        actions[words[0]](player, npc, words.ElementAtOrDefault(1) ?? "");
    }

    static void Heal(Player player, NpcTemplate npc, string _)
    {
        player.Heal(player.MaxHp);
        player.Refresh(player.MaxMp);
        Npcs.Chatter(player, npc);
    }

    // Refunds all points, and tells the player how many.
    static void Reset(Player player, NpcTemplate npc, string what)
    {
        // The unspent points are noted first, because the refund is told as a difference: 3 before
        // and 10 after means 7 returned.
        Character self = player.Self;
        (int skills, int potential) = (self.SkillPoints, self.PotentialPoints);
        if (what == "skills")
        {
            player.ReturnSkillPoints();
            player.SendSkills();
            Npcs.Say(player, npc, Notices.SkillPointsReturned(self.SkillPoints - skills));
        }
        else
        {
            player.ReturnPotential();
            player.ShowLimits();
            Npcs.Say(player, npc, Notices.PotentialReturned(self.PotentialPoints - potential));
        }
    }

    // The price is in the data file, beside the caption that names it.
    static void Exchange(Player player, NpcTemplate npc, string price)
    {
        // The argument is an amount and a currency. "1000 xu" turns 1000 silver into 1000 yen, and
        // "5 gold" turns 5 gold into 5000 silver. Too little money and an unknown currency end in
        // the same refusal.
        string[] words = price.Split(' ');
        (int amount, string money) = (int.Parse(words[0]), words[1]);
        Character self = player.Self;
        if (money == "xu" && self.Silver >= amount)
        {
            self.Silver -= amount;
            self.Yen += amount;
        }
        else if (money == "gold" && self.Gold >= amount)
        {
            self.Gold -= amount;
            self.Silver += amount * SilverForGold;
        }
        else
        {
            Npcs.SayUntilClosed(player, npc, Notices.NotEnoughMoney);
            return;
        }
        player.SendMoney();
        Npcs.Chatter(player, npc);
    }

    static void GiveGift(Player player, NpcTemplate npc, string _)
    {
        // The flag takes the result of Take, so a player whose bag could not accept the ticket may
        // ask again.
        if (player.HasGift) Npcs.Say(player, npc, Notices.GiftTaken);
        else player.HasGift = player.Take(new Item { Template = LuckyCards.Ticket });
    }

    // Clients let lanterns rise when their post disappears for a while.
    static void FlyLantern(Player player, NpcTemplate npc, string _)
    {
        // Hide needs the position in the map's list, not the template's id. First throws if the
        // NPC has no post on this map, but Npcs.Choose has already found one near the player. If
        // there are several, the first in the list is hidden.
        int place = player.Room!.Map.Npcs.Index().First(each => each.Item.Template == npc.Id).Index;
        Npcs.Hide(player, place);
    }
}
