using System.Net.Sockets;

namespace Kessar.Server;

static class Callers
{
    static readonly TimeSpan pause = TimeSpan.FromSeconds(1);

    /// <summary>Serves callers until the listener is closed, also after one could not be accepted: too many files were open, or the caller has left.</summary>
    public static async Task Serve(TcpListener listener, Func<TcpClient, Task> serve, ServerLog log)
    {
        while (true)
        {
            try
            {
                _ = serve(await listener.AcceptTcpClientAsync().ConfigureAwait(false));
            }
            catch (SocketException e) when (e.SocketErrorCode != SocketError.OperationAborted)
            {
                log.Line($"a connection could not be accepted: {e.Message}");
                // The first Task.Delay of a process needs a free file.
                Thread.Sleep(pause);
            }
            catch (Exception e) when (e is SocketException or InvalidOperationException)
            {
                // The listener has been closed.
                return;
            }
        }
    }
}
