namespace Kessar.Server;

/// <summary>Logs the messages by their names. Payloads and account names never get here, and so no secret does.</summary>
sealed class ServerLog(Action<string>? write)
{
    static readonly HashSet<Command> chatter =
        [MainCommand.Move, MainCommand.Ping, MainCommand.ReportSpeed, MainCommand.MonsterHitsMe, MainCommand.MonsterHitsOther, MainCommand.MonsterIsHit];

    public void Received(Client from, Command command, int length)
    {
        if (IsTold(from, command)) Line($"{from.Name} asks: {command} ({length} bytes)");
    }

    public void Sent(Client to, Command command, int length)
    {
        if (IsTold(to, command)) Line($"    {to.Name} gets: {command} ({length} bytes)");
    }

    bool IsTold(Client client, Command command) => write is not null && !client.IsBot && !chatter.Contains(command);

    public void Line(string text) => write?.Invoke($"{DateTime.Now:HH:mm:ss} {text}");
}
