using System.Net;
using System.Net.Sockets;

namespace Kessar;

/// <summary>Reaches a host by whichever of its addresses answers first: on many a network some of them lead nowhere.</summary>
public static class Dialer
{
    // Milliseconds after which the next address is called beside those that are silent.
    const int HEAD_START = 300;

    // Seconds after which the system asks whether the other side is there: some routers forget a quiet line within a minute.
    // Without an answer it asks again every few seconds, and so many times in all.
    const int QUIET = 20, ASKED_AGAIN = 5, QUESTIONS = 4;

    /// <summary>Finds the addresses of a host; tests put their own here.</summary>
    public static Func<string, IPAddress[]> resolve = Dns.GetHostAddresses;

    /// <summary>Waits for the first answer, or the end. Calls that are still under way then are given up.</summary>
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
            // On a thread of its own: a socket that was awaited even once may take three times as long for each message.
            calls.Add(Task.Factory.StartNew(() => call(address), TaskCreationOptions.LongRunning));
            // Whoever refuses at once makes way for the next.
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
                // On a Mac, whoever closes a socket that is calling waits until the call fails by itself. Nobody else need wait for that.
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

    /// <summary>The system's favourite stays first, and after it the kinds of addresses take turns.</summary>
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
            // Older systems have times of their own.
        }
    }
}
