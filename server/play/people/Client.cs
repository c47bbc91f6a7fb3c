using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>One connected client, from its first byte to its last.</summary>
sealed class Client(Game game, Connection connection, int number)
{
    public Game Game { get; } = game;
    /// <summary>Numbered as in <c>Text</c>.</summary>
    public int Language { get; set; }
    public Account? Account { get; set; }
    public Player? Player { get; set; }
    public CodePicture? Code { get; set; }
    /// <summary>Sent to another address before it reached its map.</summary>
    public bool IsMoved { get; set; }
    /// <summary>Seconds.</summary>
    public double PingDelay { get; set; }
    /// <summary>A bot of a load test.</summary>
    public bool IsBot { get; set; }

    /// <summary>The client has reported that it has all game data.</summary>
    public bool IsReady { get; set; }

    public bool IsClosed { get; private set; }

    /// <summary>Name for the log. Never the account's, which is enough to log in to a quick-play account.</summary>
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

    public void Tell(Text text) => Send(MainCommand.Dialog, w => w.Text(text.In(Language)));

    /// <summary>Shows a line in the ticker, which also ends a please-wait dialog.</summary>
    public void Refuse(Text reason) => Send(ServiceCommand.Refusal, w => w.Text(reason.In(Language)));

    /// <summary>The player can read the reason.</summary>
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

    /// <summary>Saves the accounts. A bot's account is never written.</summary>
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
