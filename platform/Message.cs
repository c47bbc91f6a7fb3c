namespace Kessar;

/// <summary>One message between client and server: a command and its payload.</summary>
public class Message
{
    public sbyte command;

    /// <summary>The payload of a received message.</summary>
    public ReaderQor dis;

    /// <summary>The payload of a message to send.</summary>
    public myWriter dos;

    /// <summary>Received while the game was visible: only then its effect is animated.</summary>
    public bool isInGame;

    /// <summary>When its first byte arrived, and its last.</summary>
    public long timeBegun, timeComplete;

    /// <summary>Called on the main thread once the message has left this machine; a lost connection may keep it from that.</summary>
    public Action sent;

    /// <summary>The subject of a request, if the answer will not contain it or the client needs it before. The answer gets it too.</summary>
    public object about;

    /// <summary>Something else has arrived in place of the answer, or nothing.</summary>
    public bool isUnanswered;

    public Message() : this((sbyte)0) { }

    public Message(int command) : this((sbyte)command) { }

    public Message(sbyte command)
    {
        this.command = command;
        dos = new myWriter();
    }

    public Message(sbyte command, sbyte[] data)
    {
        this.command = command;
        dis = new ReaderQor(data);
    }

    /// <summary>The payload's first byte is a sub-command.</summary>
    public bool isGrouped => command is >= CmdMsg.CMD_NEW and <= CmdMsg.CMD_INGAME;

    /// <summary>Command and sub-command: most answers have those of their request.</summary>
    public (sbyte command, sbyte subCommand) kind => (command, isGrouped && (dis?.buffer ?? dos.buffer) is [var subCommand, ..] ? subCommand : (sbyte)0);

    public sbyte[] getData() => dos.getData();
    public ReaderQor reader() => dis;
    public myWriter writer() => dos;

    public int readInt3Byte()
    {
        int a = dis.readByte() + 128, b = dis.readByte() + 128, c = dis.readByte() + 128;
        return a + b * 256 + c * 65536;
    }

    /// <summary>Does nothing: a message holds no resources.</summary>
    public void cleanup() { }
}
