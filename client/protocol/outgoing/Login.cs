/*
 * Introduces the client to the server, logs in, manages the account and character, and reports on
 * the connection. The token login and sendCheckPC call setClientType first, so the client's
 * details precede them; the login by name and requestRegister do not send these details
 * themselves. Pings and speed reports recur, so their messages are reused: one object for pings,
 * and spentReport for reports already sent.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    /// <summary>
    /// The first call also creates and stores the device id, if there is none yet.
    /// </summary>
    public void setClientType() => send(messageNotLogin(CMD_CLIENT_INFO)
        .writeByte(CLIENT_TYPE)
        .writeByte((int)GameMidlet.ZoomMax)
        .writeUTF(deviceId())
        .writeByte(mText.lang)
        .writeByte(GameMidlet.idServerList[GameMidlet.indexServer])
        .writeUTF(GameMidlet.VERSION)
        .writeUTF(GameMidlet.clientID));

    public void login(int type, string username, string pass, string version)
    {
        // An exception while building or sending is logged and goes no further, so the caller does
        // not learn of it.
        try
        {
            send(messageNotLogin(LOGIN)
                .writeByte(type).writeUTF(username).writeUTF(pass).writeUTF(version).writeByte(GameMidlet.indexServer));
        }
        catch (Exception e)
        {
            Out.printLine3("login: " + e.Message);
        }
    }

    /// <summary>
    /// Uses the same command as the login by name, but writes no type, and one token in place of
    /// name and password.
    /// </summary>
    public void login(string token, string version)
    {
        setClientType();
        send(messageNotLogin(LOGIN).writeUTF(token).writeUTF(version).writeByte(GameMidlet.indexServer));
    }

    public void requestRegister()
    {
        // If the connection breaks now, the refusal of the last login is not the reason.
        GlobalMessage.textDisconnect = null;
        send(messageNotLogin(REQUEST_REG));
    }

    public void sendCheckPC()
    {
        setClientType();
        send(new Message(CHECK_LOGIN_PC)
            .writeString(GameMidlet.VERSION)
            .writeByte(GameMidlet.indexServer)
            .writeByte(GameMidlet.idServerList[GameMidlet.indexServer]));
    }

    public void saveCharPC() => send(messageCmdNew(CMD_NEW_SAVE_CHAR_PC)
        .writeString("pc").writeString("1.0").writeString("wifi").writeString("window").writeString(GameMidlet.access_token));

    public void createChar(string name, int gender, int hair, int nClass) =>
        ask(messageInGame(CREATE_CHAR).writeUTF(name).writeByte(gender).writeByte(hair).writeByte(nClass), movesThings: true);

    public void clientOk() => send(messageInGame(CLIENT_OK));

    public void updatePhone(string phone) => choose(messageCmdNew(CMD_NEW_UPDATE_SDT).writeUTF(phone));

    public void updateBirthDay(string bd) => choose(messageCmdNew(CMD_NEW_UPDATE_BIRTHDAY).writeUTF(bd));

    public void changeName(string name, int id) => ask(messageInGame(CHANGE_NAME).writeInt(id).writeUTF(name), movesThings: true);

    public void delAcc() => choose(messageInGame(DEL_ACC));

    /// <summary>Reused for all pings, since it has no payload.</summary>
    readonly Message pingMessage = new(PING);

    public void ping()
    {
        // A time already noted is kept, so with several pings under way the wait is measured from
        // the first of them.
        GlobalMessage.timePinged ??= GameCanvas.getTime();
        GlobalMessage.pingsUnderWay++;
        send(pingMessage);
    }

    /// <summary>The last speed report, once it is sent: the next one reuses it.</summary>
    Message spentReport;

    public void doSendSpeedClient(int speed, int speedUpdate)
    {
        // Speed is reported only while the map screen is shown.
        if (GameCanvas.currentScr != MapScr.gI()) return;
        Message report = spentReport ?? createReport();
        // Taking the report out of the field prevents a second call from overwriting a message
        // that is still waiting to be sent; that call creates another.
        spentReport = null;
        // Rewinds the writer, so that the new values replace those of the last report instead of
        // following them.
        report.writer().posWrite = 0;
        send(report.writeShort(speed).writeShort(speedUpdate).writeByte(Engine.GameLoop.FramesPerSecond));
    }

    Message createReport()
    {
        Message report = new(SPEED_CLIENT);
        // Gives the report back once it is sent. If two were under way, the one sent last stays
        // for reuse.
        report.sent = () => spentReport = report;
        return report;
    }

    /// <summary>A random id that stays the same, and tells nothing about the machine.</summary>
    static string deviceId()
    {
        // A stored id wins. Otherwise a new one of 32 hexadecimal digits is saved before it is
        // returned, so later calls find it.
        if (Preferences.get("device") is { } known) return known;
        string id = Guid.NewGuid().ToString("N");
        Preferences.set("device", id);
        return id;
    }
}
