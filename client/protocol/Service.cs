using Kessar.Engine;
using static Kessar.CmdMsg;

namespace Kessar;

/// <summary>Everything the game can ask of the server: one method a request, its fields in wire order.</summary>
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

    /// <summary>What an open window is to show, and clicks that wait may be about.</summary>
    Message viewed;

    /// <summary>
    /// For lists of things, and for what a thing is: a click that comes behind may be for the button that appears with them.
    /// <c>isShown</c>: what it may be for is there already, so that no click has to wait for the rest.
    /// </summary>
    void view(Message m, bool isShown = false)
    {
        send(m);
        if (!isShown && Input.HasDelayed) viewed = m;
    }

    /// <summary>Waits for what an open window is to show, if clicks have come behind it. Once a frame, before the next click is told.</summary>
    internal void awaitView()
    {
        if (viewed == null || UnderWay.request != null) return;
        if (Input.HasDelayed && GameCanvas.currentScr is MapScr) UnderWay.begin(viewed);
        viewed = null;
    }

    /// <summary>For all else that the player chooses, says or answers somebody: a window or words may follow from it.</summary>
    void choose(Message m)
    {
        send(m);
        UnderWay.onChoice(m);
    }

    /// <summary>
    /// For a request that is to have its answer before the next one goes out.
    /// <c>movesThings</c>: after the answer something else may lie where the player has clicked meanwhile.
    /// </summary>
    void ask(Message m, object about = null, bool movesThings = false)
    {
        if (UnderWay.request != null) return;
        m.about = about;
        send(m);
        UnderWay.begin(m, movesThings);
    }
}
