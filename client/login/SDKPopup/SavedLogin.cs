namespace Kessar;

/// The account of the last login. Its record tells who; the password lies in the system's own store.
public partial class SDKPopup
{
    const string RECORD = "accloginqor";

    /// How long a click waits for the password; the store may be asking its owner to unlock it.
    const int PATIENCE = 2000;

    public static IPasswordStore passwords = new SystemPasswordStore();

    Task<string> password = Task.FromResult("");

    /// 0 before the first login, -1 after one that cannot be repeated.
    public sbyte typeLogin;
    public string userName = "";

    /// Empty when it has to be asked for.
    public string userPass
    {
        get => password.Wait(PATIENCE) ? password.Result : "";
        private set => password = Task.FromResult(value);
    }

    public void loadAccLogin()
    {
        if (RmsQor.loadRMS(RECORD) is not { } data) return;
        string old = "";
        try
        {
            DataInputStreamQor record = new(data);
            typeLogin = record.readByte();
            userName = record.readUTF();
            old = record.readUTF();
        }
        catch (Exception e)
        {
            Out.printLine(e.Message);
        }
        if (old != "") saveAccount(typeLogin, userName, old); // earlier builds wrote the password here
        else if (typeLogin is T_Qor or T_ACC_OLD) password = passwords.load(userName);
    }

    public void saveAccLogin()
    {
        try
        {
            DataOutputStreamQor record = new();
            record.writeByte(typeLogin);
            record.writeUTF(userName);
            record.writeUTF("");
            RmsQor.saveRMS(RECORD, record.toByteArray());
            passwords.save(userName, userPass);
        }
        catch (Exception e)
        {
            Out.printLine(e.Message);
        }
    }

    void saveAccount(int type, string name, string pass)
    {
        (typeLogin, userName, userPass) = ((sbyte)type, name, pass);
        saveAccLogin();
    }

    void forgetAccount() => saveAccount(typeLogin, "", "");

    /// Logs in as the last time; true when a request went out. Otherwise the form asks who plays.
    public bool playGame()
    {
        switch (typeLogin)
        {
            case T_CHOI_NHANH:
                doChoiNhanh();
                return true;
            case T_Qor or T_ACC_OLD when userName != "" && userPass != "":
                setLoadding(true);
                ServiceSDK.gI().loginQor(typeLogin, userName, userPass);
                return true;
            default:
                init();
                return false;
        }
    }

    /// Without a password only quick play can be repeated.
    public void onLoginSuccessToServerGame(int typeL, string name, string pass)
    {
        if (typeL == T_CHOI_NHANH || pass != "") saveAccount(typeL, name, pass);
        else saveAccount(-1, "", "");
        setLoadding(false);
        close();
    }
}
