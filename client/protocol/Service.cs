using Kessar.Engine;
using static Kessar.CmdMsg;

namespace Kessar;

/// Everything the game can ask of the server: one method a request, its fields in wire order.
public partial class Service
{
    public const sbyte ANDROID = 0, IOS = 1, PC = 2, ANDROID_STORE = 3;
    public static sbyte CLIENT_TYPE;

    public static Service instance;

    public ISession session = Session_ME.gI();

    public static Service gI() => instance ??= new();

    public static Message messageInGame(int command) => new Message(CMD_INGAME).writeByte(command);
    public static Message messageNotLogin(int command) => new Message(CMD_LOGIN).writeByte(command);
    public static Message messageSubCommand(int command) => new Message(SUB_COMMAND).writeByte(command);
    public static Message messageCmdNew(int command) => new Message(CMD_NEW).writeByte(command);

    /// What was asked last while clicks wait that may be about the answer.
    Message asked;

    void send(Message m)
    {
        session.sendMessage(m);
        if (Input.HasHeld && m != pingMessage) asked = m;
    }

    /// What the player has done after a click comes after the answers to all that the click has asked.
    public void awaitAnswers()
    {
        if (asked == null || UnderWay.request != null) return;
        if (Input.HasHeld && GameCanvas.currentScr is MapScr) begin(asked);
        asked = null;
    }

    /// For a request that is to have its answer before the next one goes out. The ping behind it ends the wait in any case.
    /// `movesThings`: after the answer something else may lie where the player has clicked meanwhile.
    void ask(Message m, object about = null, bool movesThings = false)
    {
        if (UnderWay.request != null) return;
        m.about = about;
        session.sendMessage(m);
        begin(m, movesThings);
    }

    void begin(Message m, bool movesThings = false)
    {
        UnderWay.begin(m, movesThings);
        if (GameCanvas.currentScr is MapScr) ping(m);
    }
}
