using System.Net.Sockets;
using System.Threading.Channels;

namespace Kessar.Server;

/// One socket. Frames go out in the order they were sent; what comes in is handed over as it arrives.
sealed class Connection(TcpClient socket)
{
    readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });

    public void Send(byte[] frame) => outgoing.Writer.TryWrite(frame);

    /// Closes once everything sent so far is out.
    public void Close() => outgoing.Writer.TryComplete();

    /// Runs until either side closes.
    public async Task Run(Action<sbyte, byte[]> received)
    {
        using (socket)
        {
            socket.NoDelay = true;
            NetworkStream stream = socket.GetStream();
            Task reading = Read(stream, received), writing = Write(stream);

            if (await Task.WhenAny(reading, writing) == writing && writing.IsCompletedSuccessfully)
            {
                // A socket that closes with unread bytes takes its last frames with it.
                socket.Client.Shutdown(SocketShutdown.Send);
                await Task.WhenAny(reading, Task.Delay(1000));
            }
            Close();
        }
    }

    static async Task Read(NetworkStream stream, Action<sbyte, byte[]> received)
    {
        while (await Frame.ReadAsync(stream) is var (first, payload)) received(first, payload);
    }

    async Task Write(NetworkStream stream)
    {
        await foreach (byte[] frame in outgoing.Reader.ReadAllAsync()) await stream.WriteAsync(frame);
    }
}
