/*
 * Delivers what players type to the map, to one person or to the whole world, and passes on their
 * answers to dialogs. OnMap hands lines that begin with a slash to ChatCommands. Answers to text
 * boxes go to ClanJoining or Friends by the number of the box, and others return to the player as
 * a ticker line through Echo.
 */
namespace Kessar.Server;

/// <summary>Clients do not show their own lines by themselves, so every line is also sent back to its author.</summary>
static class Chat
{
    // Clients do not show shorter lines.
    const int ShortestToWorld = 2;

    public static void OnMap(Player player, ByteReader fields)
    {
        string text = fields.Line();
        // A bot's line is said aloud only if Bots.Travels returns false for it.
        if (text.StartsWith('/')) ChatCommands.Run(player, text);
        else if (!player.Client.IsBot || !Bots.Travels(player, text)) player.Say(text);
    }

    public static void Privately(Player player, ByteReader fields)
    {
        string to = fields.Line();
        string text = fields.Line();

        Action<ByteWriter> line = w => w.Text(player.Name).Text(to).Text(text);
        // The author gets the line before the receiver is looked up, so it appears even when
        // nobody of that name is found.
        player.Send(MainCommand.ChatPrivately, line);
        // Players are looked up first, and actors answer with a delayed greeting. A player writing
        // to himself is skipped below, or he would see the line twice.
        if (player.Game.FindPlayer(to) is { } other)
        {
            if (other != player) other.Send(MainCommand.ChatPrivately, line);
        }
        else if (player.Game.FindPerson(to, player.Room) is Actor actor)
            player.Game.Thread.After(Actor.AnswersAfter, () => player.Send(MainCommand.ChatPrivately, w => w.Text(actor.Name).Text(player.Name).Text(player.Read(Notices.Hello))));
        else player.Note(Notices.NotOnline(to));
    }

    public static void WithWorld(Player player, ByteReader fields)
    {
        string text = fields.Line();

        // A line that is too short is not charged, but it is still sent.
        bool isShown = text.Length >= ShortestToWorld;
        if (isShown && !player.PayForLineToWorld())
        {
            player.Note(Notices.NotEnoughMoney);
            return;
        }
        // The loop runs over a copy, so a change to the collection of players meanwhile does not
        // break it.
        foreach (Player other in player.Game.Players.ToArray()) other.Send(MainCommand.ChatWithWorld, w => w.Text(player.Name).Text(text));
    }

    // Answers to what the chat commands asked: the player gets them back to read.

    public static void ChooseById(Player player, ByteReader fields) => Echo(player, $"#{fields.Short()}");

    public static void Confirm(Player player, ByteReader fields) => Echo(player, $"#{fields.Byte()}");

    public static void AnswerTextBox(Player player, ByteReader fields)
    {
        short box = fields.Short();
        string text = fields.Line();

        if (box == ClanJoining.NameBox) ClanJoining.Found(player, text);
        else if (box == Friends.TravelBox) Friends.TravelTo(player, text);
        else Echo(player, text);
    }

    static void Echo(Player player, string answer) => player.Send(MainCommand.Ticker, w => w.Text("→ " + answer));
}
