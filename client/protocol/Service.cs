using Kessar.Engine;
using static Kessar.CmdMsg;

namespace Kessar;

/// <summary>All requests to the server: a method for each, with its fields in wire order.</summary>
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

    void send(Message m) => session.sendMessage(m);

    /// <summary>
    /// Requests the content of a window. Delayed clicks wait for it, since they may be for a button that appears with it.
    /// <c>isShown</c>: the buttons are there already, so that no click has to wait for the rest.
    /// </summary>
    void view(Message m, bool isShown = false)
    {
        send(m);
        bool isAwaited = !isShown && Input.HasDelayed && GameCanvas.currentScr is MapScr;
        if (isAwaited && UnderWay.request == null) UnderWay.begin(m);
    }

    /// <summary>Sends any other choice of the player. A window or a text may result from it.</summary>
    void choose(Message m)
    {
        send(m);
        LastChoice.begin(m);
    }

    /// <summary>
    /// Sends a request that blocks the next ones until it is answered.
    /// <c>movesThings</c>: the answer may move something else to where the player has clicked meanwhile.
    /// <c>isChoice</c>: a window or a question may result from it, as from <c>choose</c>.
    /// </summary>
    void ask(Message m, object about = null, bool movesThings = false, bool isChoice = false)
    {
        if (UnderWay.request != null) return;
        m.about = about;
        send(m);
        UnderWay.begin(m, movesThings);
        if (isChoice) LastChoice.begin(m);
    }
}
