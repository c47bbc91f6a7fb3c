using System.Net.Sockets;
using System.Threading.Channels;

namespace Kessar.Server;

/// <summary>One socket. Frames are sent in order; received ones are handled one at a time, so that no client can flood the queue of all.</summary>
sealed class Connection(TcpClient socket)
{
    const int MostUnsent = 32 << 20;

    readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    long unsent;

    /// <summary>Sends a frame. A client that requests much and never reads is cut off before it fills the memory.</summary>
    public void Send(byte[] frame)
    {
        if (Interlocked.Add(ref unsent, frame.Length) > MostUnsent) socket.Close();
        else outgoing.Writer.TryWrite(frame);
    }

    /// <summary>Closes once everything sent so far is out.</summary>
    public void Close() => outgoing.Writer.TryComplete();

    /// <summary>Runs until either side closes.</summary>
    public async Task Run(Func<sbyte, byte[], Task> received)
    {
        using (socket)
        {
            socket.NoDelay = true;
            NetworkStream stream = socket.GetStream();
            Task reading = Listen(stream, received), writing = Write(stream);

            if (await Task.WhenAny(reading, writing) == writing && writing.IsCompletedSuccessfully)
            {
                // A socket that closes with unread bytes discards its last frames.
                socket.Client.Shutdown(SocketShutdown.Send);
                await Task.WhenAny(reading, Task.Delay(1000));
            }
            Close();
        }
    }

    async Task Listen(NetworkStream stream, Func<sbyte, byte[], Task> received)
    {
        if (!await IsClient()) return;
        while (await Frame.ReadAsync(stream) is var (first, payload)) await received(first, payload);
    }

    // A client begins with a greeting or a registration. A web page can make its browser write to this port too, but never that.
    async Task<bool> IsClient()
    {
        var first = new byte[1];
        int read = await socket.Client.ReceiveAsync(first, SocketFlags.Peek);
        return read == 1 && (sbyte)first[0] == ((Command)LoginCommand.ClientInfo).Group;
    }

    async Task Write(NetworkStream stream)
    {
        await foreach (byte[] frame in outgoing.Reader.ReadAllAsync())
        {
            await stream.WriteAsync(frame);
            Interlocked.Add(ref unsent, -frame.Length);
        }
    }
}
