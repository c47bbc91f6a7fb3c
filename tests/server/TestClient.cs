using System.Buffers.Binary;
using System.Diagnostics;
using System.Net.Sockets;

namespace Kessar.Server.Tests;

/// <summary>A client that sends the bytes written in a test and waits for the named answer.</summary>
sealed class TestClient : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    readonly TcpClient socket;
    readonly NetworkStream stream;

    public TestClient(PracticeServer server) : this(server.Port) { }

    public TestClient(int port)
    {
        socket = new TcpClient("127.0.0.1", port) { ReceiveTimeout = (int)patience.TotalMilliseconds };
        stream = socket.GetStream();
    }

    /// <summary>Everything that arrived, as "command" or "group/command", in order.</summary>
    public List<string> Heard { get; } = [];

    /// <summary>Sends a whole frame written in hex.</summary>
    public void Send(string hex) => stream.Write(Convert.FromHexString(hex.Replace(" ", "")));

    /// <summary>Sends a command with its payload, both in hex; the length is worked out.</summary>
    public void Send(string command, string payload)
    {
        payload = payload.Replace(" ", "");
        Send($"{command}{payload.Length / 2:X4}{payload}");
    }

    /// <summary>Reads until this command arrives; the group is 0 for the main commands.</summary>
    public Payload Expect(int group, int command)
    {
        var waited = Stopwatch.StartNew();
        while (waited.Elapsed < patience && Next() is var (gotGroup, gotCommand, payload))
            if ((gotGroup, gotCommand) == (group, command)) return payload;
        throw new InvalidOperationException($"{group}/{command} never came; heard {string.Join(' ', Heard)}");
    }

    /// <summary>Reads all messages that the requests so far have caused.</summary>
    public List<(int Group, int Command, Payload Payload)> CatchUp()
    {
        Send("7E0000");
        List<(int, int, Payload)> messages = [];
        while ((Next() ?? throw new EndOfStreamException()) is var message and not (0, 126, _)) messages.Add(message);
        return messages;
    }

    /// <summary>The next message, or null at the end of the stream.</summary>
    public (int Group, int Command, Payload Payload)? Next()
    {
        int first = stream.ReadByte();
        if (first < 0) return null;

        bool isLong = (sbyte)first == -32;
        if (isLong) first = stream.ReadByte();
        int command = (sbyte)first;
        byte[] length = Read(isLong ? 4 : 2);
        byte[] bytes = Read(isLong ? BinaryPrimitives.ReadInt32BigEndian(length) : BinaryPrimitives.ReadUInt16BigEndian(length));

        var payload = new Payload(bytes);
        (int Group, int Command) name = command is <= -28 and >= -31 ? (command, payload.Byte()) : (0, command);
        Heard.Add($"{name.Group}/{name.Command}");
        return (name.Group, name.Command, payload);
    }

    byte[] Read(int count)
    {
        var bytes = new byte[count];
        stream.ReadExactly(bytes);
        return bytes;
    }

    public void Dispose() => socket.Dispose();
}
