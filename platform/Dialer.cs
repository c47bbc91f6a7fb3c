using System.Net;
using System.Net.Sockets;

namespace Kessar;

/// <summary>Connects to the first address of a host that answers: on many networks some addresses lead nowhere.</summary>
public static class Dialer
{
    // Milliseconds after which the next address is tried too, beside those that have not answered.
    const int HEAD_START = 300;

    // Seconds of silence after which the system sends a probe: some routers forget an idle connection within a minute.
    // Then the seconds between unanswered probes, and their number.
    const int QUIET = 20, ASKED_AGAIN = 5, QUESTIONS = 4;

    /// <summary>Finds the addresses of a host; tests put their own here.</summary>
    public static Func<string, IPAddress[]> resolve = Dns.GetHostAddresses;

    /// <summary>Waits for the first connection, or the end. The other attempts are then given up.</summary>
    public static Socket connect(string host, int port, CancellationToken end)
    {
        using CancellationTokenSource over = new();
        CancellationToken isOver = over.Token;
        TaskCompletionSource<Socket> answer = new();
        using CancellationTokenRegistration ending = end.Register(() => answer.TrySetCanceled());
        Exception failure = new SocketException((int)SocketError.HostNotFound);
        List<Task> calls = [];
        foreach (IPAddress address in takeTurns(resolve(host)))
        {
            // Each on its own thread: a socket that was awaited even once may take three times as long for each message.
            calls.Add(Task.Factory.StartNew(() => call(address), TaskCreationOptions.LongRunning));
            // If the address refuses at once, the next one follows at once.
            Task.WaitAny([answer.Task, calls[^1]], HEAD_START);
            if (answer.Task.IsCompleted) break;
        }
        Task.WaitAny(answer.Task, Task.WhenAll(calls));
        over.Cancel();
        return answer.Task.IsCompleted ? answer.Task.GetAwaiter().GetResult() : throw failure;

        void call(IPAddress address)
        {
            Socket socket = null;
            try
            {
                socket = new(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
                // On macOS, closing a socket that is connecting waits until the attempt fails by itself: leave that to another thread.
                using (isOver.Register(() => Task.Run(socket.Dispose))) socket.Connect(address, port);
                keepAlive(socket);
                if (answer.TrySetResult(socket)) return;
            }
            catch (Exception e)
            {
                failure = e;
            }
            socket?.Dispose();
        }
    }

    /// <summary>Keeps the system's first choice first, then alternates between the kinds of addresses.</summary>
    public static IEnumerable<IPAddress> takeTurns(IPAddress[] addresses) => addresses
        .GroupBy(address => address.AddressFamily)
        .SelectMany(kind => kind.Index())
        .OrderBy(address => address.Index)
        .Select(address => address.Item);

    static void keepAlive(Socket socket)
    {
        try
        {
            socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, QUIET);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, ASKED_AGAIN);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, QUESTIONS);
        }
        catch (SocketException)
        {
            // Older systems keep their own times.
        }
    }
}
