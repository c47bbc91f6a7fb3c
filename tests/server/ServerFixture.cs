using System.Collections.Concurrent;

namespace Kessar.Server.Tests;

/// A server with the real world, accounts in memory, and its log.
public sealed class ServerFixture : IDisposable
{
    public ServerFixture() => Server = new PracticeServer(new ServerOptions { Log = Log.Enqueue });

    public PracticeServer Server { get; }
    public ConcurrentQueue<string> Log { get; } = new();

    public void Dispose() => Server.Dispose();
}
