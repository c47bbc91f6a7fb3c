namespace Kessar.Server;

public sealed record ServerOptions
{
    /// Where clients connect; 0 takes a free port.
    public int Port { get; init; }
    /// Where they fetch the list of servers; 0 takes a free port.
    public int ListPort { get; init; }
    /// Accounts are kept here; without it they are gone with the server.
    public string? AccountFolder { get; init; }
    /// What every picture code says; without it each has a code of its own.
    public int? Code { get; init; }
    /// An unknown name is refused; without it, logging in under a new name makes the account.
    public bool RegisterFirst { get; init; }
    /// New characters begin armed, with skills and a full kit, in place of earning them by the first quests.
    public bool Outfitted { get; init; }
    /// Time stands still but for `PracticeServer.Advance`, and every roll of the dice follows from this number.
    public int? SteppedWithSeed { get; init; }
    public string WorldFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "data");
    /// Takes one line for each step of the conversation.
    public Action<string>? Log { get; init; }
    /// Sees every frame that arrives: the command byte and the payload. Called on the connection's own thread.
    public Action<sbyte, byte[]>? Received { get; init; }
}
