namespace Kessar.Server;

/// <summary>Simulated faults of a connection, switched on by a test or a chat command.</summary>
public sealed class Faults
{
    bool cutNextFrame;

    public bool RefuseConnections { get; set; }

    /// <summary>Below half a second a client takes it for a failed connect.</summary>
    public TimeSpan? CloseAfter { get; set; }

    public TimeSpan PingDelay { get; set; }

    /// <summary>Cuts the next frame short, and closes its connection.</summary>
    public void CutNextFrame() => Volatile.Write(ref cutNextFrame, true);

    internal bool TakeCutFrame() => Interlocked.Exchange(ref cutNextFrame, false);
}
