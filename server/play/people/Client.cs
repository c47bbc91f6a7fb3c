using Kessar.Server.World;

namespace Kessar.Server;

/// One connected client, from its first byte to its last.
sealed class Client(Game game, Connection connection, int number)
{
    public Game Game { get; } = game;
    /// As `Text` numbers them.
    public int Language { get; set; }
    public Account? Account { get; set; }
    public Player? Player { get; set; }
    public CodePicture? Code { get; set; }
    /// Sent on to another address before it reaches its map.
    public bool IsMoved { get; set; }
    /// Seconds by which answers to its ping come late.
    public double PingDelay { get; set; }
    /// One of a load test.
    public bool IsBot { get; set; }

    /// It has said that it has all game data.
    public bool IsReady { get; set; }

    public bool IsClosed { get; private set; }

    /// For the log. Never the account's: its name is all it takes to get into a quick-play account.
    public string Name => Player?.Name ?? $"client {number}";

    public void Send(Command command, Action<ByteWriter>? fields = null)
    {
        var payload = new ByteWriter();
        fields?.Invoke(payload);
        Send(command, payload.Written);
    }

    public void Send(Command command, ReadOnlySpan<byte> payload)
    {
        byte[] frame = Frame.Write(command, payload);
        Game.Log.Sent(this, command, frame.Length);
        if (Game.Faults.TakeCutFrame())
        {
            connection.Send(frame[..^Math.Min(2, frame.Length - 1)]);
            connection.Close();
            return;
        }
        connection.Send(frame);
    }

    /// An OK dialog.
    public void Tell(Text text) => Send(MainCommand.Dialog, w => w.Text(text.In(Language)));

    /// A line in the ticker that also ends a please-wait dialog.
    public void Refuse(Text reason) => Send(ServiceCommand.Refusal, w => w.Text(reason.In(Language)));

    /// Ends the connection with a reason that the player gets to read.
    public void Disconnect(Text reason)
    {
        Send(MainCommand.Disconnect, w => w.Text(reason.In(Language)));
        Close();
    }

    public void Close()
    {
        IsClosed = true;
        connection.Close();
        LeaveGame();
    }

    /// A bot's account is never written.
    public void SaveAccount()
    {
        if (!IsBot) Game.Accounts.Save();
    }

    public void LeaveGame()
    {
        Player? player = Player;
        Player = null;
        player?.Leave();
    }
}
