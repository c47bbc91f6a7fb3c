namespace Kessar.Server;

/// What can go wrong with a connection, switched on by a test or a chat command.
public sealed class Faults
{
    bool cutNextFrame;

    /// Connections are closed as soon as they are made.
    public bool RefuseConnections { get; set; }

    /// Connections are closed after this time; below half a second a client takes it for a failed connect.
    public TimeSpan? CloseAfter { get; set; }

    public TimeSpan PingDelay { get; set; }

    /// The next frame ends early, and the connection with it.
    public void CutNextFrame() => Volatile.Write(ref cutNextFrame, true);

    internal bool TakeCutFrame() => Interlocked.Exchange(ref cutNextFrame, false);
}
