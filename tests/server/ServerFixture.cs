using System.Collections.Concurrent;
using Kessar.Server.World;

namespace Kessar.Server.Tests;

/// <summary>A server with the real world, accounts in memory, and its log.</summary>
public sealed class ServerFixture : IDisposable
{
    public ServerFixture() => Server = new PracticeServer(new ServerOptions { Log = Log.Enqueue, Outfitted = true });

    internal static WorldData World => WorldData.In(new ServerOptions().WorldFolder);

    public PracticeServer Server { get; }
    public ConcurrentQueue<string> Log { get; } = new();
    /// <summary>The first failure inside the server.</summary>
    public string? Failure => Log.FirstOrDefault(line => line.Contains("FAILED"));

    public void Dispose() => Server.Dispose();
}
