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

    /// What the player has done since the click that asks comes after the answer: it may be about what that brings.
    void send(Message m)
    {
        bool isAwaited = Input.HasMore && UnderWay.request == null && GameCanvas.currentScr is MapScr;
        if (isAwaited) UnderWay.begin(m);
        session.sendMessage(m);
        if (isAwaited) ping(m);
    }

    /// For a request that is to have its answer before the next one goes out. The ping behind it ends the wait in any case.
    /// `movesThings`: after the answer something else may lie where the player has clicked meanwhile.
    void ask(Message m, object about = null, bool movesThings = false)
    {
        if (UnderWay.request != null) return;
        m.about = about;
        UnderWay.begin(m, movesThings);
        send(m);
        if (GameCanvas.currentScr is MapScr) ping(m);
    }
}
