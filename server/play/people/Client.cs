using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>One connected client, from its first byte to its last.</summary>
sealed class Client(Game game, Connection connection, int number)
{
    public Game Game { get; } = game;
    /// <summary>As <c>Text</c> numbers them.</summary>
    public int Language { get; set; }
    public Account? Account { get; set; }
    public Player? Player { get; set; }
    public CodePicture? Code { get; set; }
    /// <summary>Sent on to another address before it reaches its map.</summary>
    public bool IsMoved { get; set; }
    /// <summary>Seconds by which answers to its ping come late.</summary>
    public double PingDelay { get; set; }
    /// <summary>A bot of a load test.</summary>
    public bool IsBot { get; set; }

    /// <summary>It has said that it has all game data.</summary>
    public bool IsReady { get; set; }

    public bool IsClosed { get; private set; }

    /// <summary>For the log. Never the account's: its name is all it takes to get into a quick-play account.</summary>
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

    /// <summary>An OK dialog.</summary>
    public void Tell(Text text) => Send(MainCommand.Dialog, w => w.Text(text.In(Language)));

    /// <summary>A line in the ticker that also ends a please-wait dialog.</summary>
    public void Refuse(Text reason) => Send(ServiceCommand.Refusal, w => w.Text(reason.In(Language)));

    /// <summary>Ends the connection with a reason that the player gets to read.</summary>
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

    /// <summary>A bot's account is never written.</summary>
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
