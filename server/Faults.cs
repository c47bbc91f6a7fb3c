namespace Kessar.Server;

/// <summary>What can go wrong with a connection, switched on by a test or a chat command.</summary>
public sealed class Faults
{
    bool cutNextFrame;

    /// <summary>Connections are closed as soon as they are made.</summary>
    public bool RefuseConnections { get; set; }

    /// <summary>Connections are closed after this time; below half a second a client takes it for a failed connect.</summary>
    public TimeSpan? CloseAfter { get; set; }

    public TimeSpan PingDelay { get; set; }

    /// <summary>The next frame ends early, and the connection with it.</summary>
    public void CutNextFrame() => Volatile.Write(ref cutNextFrame, true);

    internal bool TakeCutFrame() => Interlocked.Exchange(ref cutNextFrame, false);
}
