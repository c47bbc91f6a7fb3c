using System.Collections.Concurrent;
using Kessar.Server.World;

namespace Kessar.Server.Tests;

/// A server with the real world, accounts in memory, and its log.
public sealed class ServerFixture : IDisposable
{
    public ServerFixture() => Server = new PracticeServer(new ServerOptions { Log = Log.Enqueue, Outfitted = true });

    internal static WorldData World => WorldData.In(new ServerOptions().WorldFolder);

    public PracticeServer Server { get; }
    public ConcurrentQueue<string> Log { get; } = new();
    /// The first thing that went wrong inside the server.
    public string? Failure => Log.FirstOrDefault(line => line.Contains("FAILED"));

    public void Dispose() => Server.Dispose();
}
