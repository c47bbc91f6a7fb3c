namespace Kessar.Server;

public sealed record ServerOptions
{
    /// <summary>Port for game clients; 0 takes a free one.</summary>
    public int Port { get; init; }
    /// <summary>Port for the list of servers; 0 takes a free one.</summary>
    public int ListPort { get; init; }
    /// <summary>Without a folder, accounts are lost when the server ends.</summary>
    public string? AccountFolder { get; init; }
    /// <summary>The code on every picture; without it each has its own.</summary>
    public int? Code { get; init; }
    /// <summary>Refuses an unknown name; otherwise the login creates the account.</summary>
    public bool RegisterFirst { get; init; }
    /// <summary>Gives new characters weapon, skills and a full kit, instead of letting the first quests do so.</summary>
    public bool Outfitted { get; init; }
    /// <summary>If set, time passes only through <c>PracticeServer.Advance</c>, and this number seeds all random results.</summary>
    public int? SteppedWithSeed { get; init; }
    public string WorldFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "server", "data");
    /// <summary>Receives a line for each logged message.</summary>
    public Action<string>? Log { get; init; }
    /// <summary>Receives the command byte and payload of every arriving frame, on the connection's own thread.</summary>
    public Action<sbyte, byte[]>? Received { get; init; }
}
