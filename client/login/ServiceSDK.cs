/*
 * Builds the requests for login, registration, account verification and purchases, and hands them
 * to the session. Login and account requests pass through attempt, which clears the last
 * disconnect text and then calls trySend; there a failure is logged and the caller learns nothing
 * of it. The two purchase messages go straight to the session, so their exceptions reach the
 * caller.
 */
using static Kessar.CmdMsg;

namespace Kessar;

/// <summary>The requests of the account windows and the store. No log contains a password, a token or a receipt.</summary>
public class ServiceSDK
{
    public const sbyte ANDROID = 0, IOS = 1, PC = 2, ANDROID_STORE = 3;

    static ServiceSDK instance;

    public ISession session = Session_ME.gI();

    public static ServiceSDK gI() => instance ??= new();

    public static Message messageNotLogin(int command) => Service.messageNotLogin(command);
    public static Message messageInGame(int command) => Service.messageInGame(command);

    /// <summary>Logs in with the token of a sign-in on the phone.</summary>
    public void login(int type, string token) => login(type, m => m.writeUTF(token));

    public void loginQor(int type, string name, string pass) => login(type, m => m.writeUTF(name).writeUTF(pass));

    /// <summary>Without a name the server creates an account.</summary>
    public void loginChoiNhanh(int type, string name) => login(type, m => m.writeUTF(name));

    /// <summary>
    /// The variants differ only in what who writes between the type and the version: a token, a
    /// name with a password, or a name alone. Sending goes through gI(), so the shared instance's
    /// session is used whichever object was called.
    /// </summary>
    static void login(int type, Func<Message, Message> who)
    {
        SDKPopup.loginEventLogin();
        gI().attempt(() => who(messageNotLogin(LOGIN).writeByte(type)).writeUTF(GameMidlet.VERSION).writeByte(GameMidlet.indexServer));
    }

    public void doReg(string email, string pass, string name, string sdt, string birdday, string cccd, int gender, string emailXacThuc) =>
        attempt(() => writeAccount(messageNotLogin(REGISTER_Qor), email, pass, name, sdt, birdday, cccd, gender, emailXacThuc));

    public void doXacThuc(int idXacThuc, string email, string pass, string name, string sdt,
        string birdday, string cccd, int gender, string emailXacThuc) =>
        attempt(() => writeAccount(messageNotLogin(ACCOUNT_VERIFY).writeShort(idXacThuc),
            email, pass, name, sdt, birdday, cccd, gender, emailXacThuc));

    /// <summary>
    /// Registration and verification share this field order; verification puts its short id in
    /// front.
    /// </summary>
    static Message writeAccount(Message m, string email, string pass, string name, string sdt,
        string birdday, string cccd, int gender, string emailXacThuc) =>
        m.writeUTF(email).writeUTF(pass).writeUTF(name).writeUTF(sdt).writeUTF(birdday).writeUTF(cccd).writeByte(gender).writeUTF(emailXacThuc);

    /// <summary>
    /// Skips attempt, so the text of the last refusal survives this request.
    /// </summary>
    public void doRequestInapp() => trySend(static () => messageNotLogin(CMD_INAPP_LIST));

    /// <summary>sent runs once the receipt has left this machine.</summary>
    public void sendInApp(string token, string product_ID, Action sent = null)
    {
        // The callback is attached before the message is handed over, so even an immediate send
        // finds it.
        Message m = messageNotLogin(BUY_INAPP).writeUTF(token).writeUTF(product_ID);
        m.sent = sent;
        session.sendMessage(m);
    }

    public void requestInappOk(int type, int indexCell) => session.sendMessage(messageInGame(REQUEST_INAPP_OK).writeByte(type).writeByte(indexCell));

    /// <summary>
    /// With indexServer 1, this sends 1 and then the second entry of idServerList.
    /// </summary>
    public void sendCheckPC() => attempt(static () => new Message(CHECK_LOGIN_PC)
        .writeString(GameMidlet.VERSION)
        .writeByte(GameMidlet.indexServer)
        .writeByte(GameMidlet.idServerList[GameMidlet.indexServer]));

    // The last refusal must not explain a connection that is lost from now on.
    void attempt(Func<Message> build)
    {
        GlobalMessage.textDisconnect = null;
        trySend(build);
    }

    void trySend(Func<Message> build)
    {
        // Building happens inside the try too, so a server index outside the list is logged and
        // nothing is sent.
        try
        {
            session.sendMessage(build());
        }
        catch (Exception e)
        {
            Out.printLine(e.Message);
        }
    }
}
