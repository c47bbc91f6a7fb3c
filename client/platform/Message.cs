namespace Kessar;

/// One message of the conversation with the server: a command and its payload.
public class Message
{
    public sbyte command;

    /// The payload of a received message.
    public ReaderQor dis;

    /// The payload of a message to send.
    public myWriter dos;

    /// Received while the game was in sight: only then is it worth an animation.
    public bool isInGame;

    /// Called on the main thread once the message has left this machine; a lost connection may keep it from that.
    public Action sent;

    /// For a request that an answer will not name: what it was about. Its answer has it too.
    public object about;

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

    /// Its first byte is a sub-command.
    public bool isGrouped => command is >= CmdMsg.CMD_NEW and <= CmdMsg.CMD_INGAME;

    /// Command and sub-command: most answers have those of their request.
    public (sbyte command, sbyte subCommand) kind => (command, isGrouped && (dis?.buffer ?? dos.buffer) is [var subCommand, ..] ? subCommand : (sbyte)0);

    public sbyte[] getData() => dos.getData();
    public ReaderQor reader() => dis;
    public myWriter writer() => dos;

    public int readInt3Byte()
    {
        int a = dis.readByte() + 128, b = dis.readByte() + 128, c = dis.readByte() + 128;
        return a + b * 256 + c * 65536;
    }

    /// A message holds nothing that has to be given back.
    public void cleanup() { }
}
