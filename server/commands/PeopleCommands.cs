/*
 * Lets actors play the part of other players. Join creates one at the player's place, and the
 * other rows make an actor speak, invite, quarrel, fall or leave. Those all go through From, which
 * picks the last actor in the room's Locals and refuses if there is none, so "/join" usually comes
 * first. Quarrel puts a check for a rival before the hostile ones.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Commands that make actors arrive, leave and send requests.</summary>
static class PeopleCommands
{
    public static readonly CommandTable Table = new(new("Người chơi khác", "Other players", "ผู้เล่นอื่น"))
    {
        { "join", "[tên] | [name]", "một người chơi đi tới", "another player turns up", Join },
        { "leave", "", "người chơi gần nhất rời đi", "the last one to come leaves", (player, _) => From(player, player.Room!.Leave) },
        { "say", "[lời] | [text]", "người ấy nói", "that player says something", (player, text) => From(player, actor => actor.Say(text.Or(Notices.Hello))) },
        { "whisper", "[lời] | [text]", "người ấy nhắn riêng", "a private message from that player", (player, text) =>
            From(player, actor => player.Send(MainCommand.ChatPrivately, w => w.Text(actor.Name).Text(player.Name).Text(text.Or(Notices.Hello)))) },
        { "party", "", "mời vào nhóm", "an invitation to a party", (player, _) => From(player, actor => Parties.SendInvitation(actor, player)) },
        { "joinparty", "", "xin vào nhóm", "a request to join your party", (player, _) => From(player, actor => Parties.SendApplication(actor, player)) },
        { "friend", "", "kết bạn", "an offer of friendship", (player, _) => From(player, actor => Friends.Offer(actor, player)) },
        { "trade", "", "mời giao dịch", "an invitation to trade", (player, _) => From(player, actor => actor.InviteToTrade(player)) },
        { "duel", "", "thách đấu", "a challenge to a duel", (player, _) => Quarrel(player, actor => actor.Challenge(player)) },
        { "wager", "[xu] | [silver]", "thách đấu có cược", "a challenge with a bet", (player, stake) =>
            Quarrel(player, actor => actor.ChallengeForStake(player, stake.Number(1000, int.MaxValue))) },
        { "vendetta", "", "người ấy cừu sát bạn", "that player swears a vendetta on you", (player, _) => Quarrel(player, actor => Quarrels.Swear(player, actor, player)) },
        { "fall", "", "người ấy gục ngã, chờ được hồi sinh", "that player falls and waits to be revived", (player, _) => From(player, actor => actor.Die()) },
        { "stance", "[0-5]", "người ấy đổi kiểu đánh nhau: 3 là đánh tự do", "that player's stance: 3 may be attacked", SetPkMode },
    };

    // Acts on the actor that came last.
    static void From(Player player, Action<Actor> act)
    {
        // Looks the actor up at each use, so nothing here holds on to one that has left.
        if (player.Room!.Locals.LastOrDefault() is { } actor) act(actor);
        else player.Refuse(Notices.NoSuchPlayer);
    }

    static void Quarrel(Player player, Action<Actor> start) => From(player, actor =>
    {
        // The quarrel starts only if FindRival accepts the actor. Otherwise this method does
        // nothing more, and sends no message of its own.
        if (Quarrels.FindRival(player, actor.Id) is not null) start(actor);
    });

    static void Join(Player player, Arguments name)
    {
        const int Crowd = 120, LongestName = 14;
        // Checked before the actor is created: with 119 people one more may come, with 120 none.
        if (player.Room!.People.Count >= Crowd)
        {
            player.Refuse(Notices.NothingHappens);
            return;
        }

        Random random = player.Game.Random;
        // The lower bound leaves out class 0, and the upper one is exclusive, so with seven
        // classes the result is 1 to 6.
        int @class = random.Next(1, player.Game.World.Classes.Length);
        // A typed name is cut to its first 14 characters. Both default names are built before Or
        // chooses, so two random numbers are drawn even when a name was typed.
        string called = string.Concat(name.Or($"Khách {random.Next(100)}", $"Guest {random.Next(100)}").Take(LongestName));
        // The actor gets the player's position and level, so it appears on the spot as an equal
        // opponent.
        var role = new MapActor(new(player.Self.X, player.Self.Y), @class, random.Next(2), player.Level, 0, called);
        player.Room.Join(new Actor(player.Game, role));
    }

    static void SetPkMode(Player player, Arguments number) => From(player, actor =>
    {
        // Without a number the actor becomes free to attack, and SecondSide is the highest mode.
        // The mode is stored first, and then the room is told the stored value.
        actor.PkMode = number.Number(Person.FreeForAll, Person.SecondSide);
        player.Room!.Tell(StateCommand.PkModeChanged, w => w.Int(actor.Id).Byte(actor.PkMode));
    });
}
