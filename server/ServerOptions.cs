namespace Kessar.Server;

public sealed record ServerOptions
{
    /// <summary>Where clients connect; 0 takes a free port.</summary>
    public int Port { get; init; }
    /// <summary>Where they fetch the list of servers; 0 takes a free port.</summary>
    public int ListPort { get; init; }
    /// <summary>Accounts are kept here; without it they are gone with the server.</summary>
    public string? AccountFolder { get; init; }
    /// <summary>What every picture code says; without it each has a code of its own.</summary>
    public int? Code { get; init; }
    /// <summary>An unknown name is refused; without it, logging in under a new name makes the account.</summary>
    public bool RegisterFirst { get; init; }
    /// <summary>New characters begin armed, with skills and a full kit, in place of earning them by the first quests.</summary>
    public bool Outfitted { get; init; }
    /// <summary>Time stands still but for <c>PracticeServer.Advance</c>, and every roll of the dice follows from this number.</summary>
    public int? SteppedWithSeed { get; init; }
    public string WorldFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "server", "data");
    /// <summary>Takes one line for each step of the conversation.</summary>
    public Action<string>? Log { get; init; }
    /// <summary>Sees every frame that arrives: the command byte and the payload. Called on the connection's own thread.</summary>
    public Action<sbyte, byte[]>? Received { get; init; }
}
