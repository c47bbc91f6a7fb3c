namespace Kessar;

// The account of the last login. Its record tells who; the password lies in the system's own store.
public partial class SDKPopup
{
    const sbyte NO_LOGIN = -1;

    /// <summary>Many people use this computer: a login lasts until its player leaves the game, and is kept nowhere.</summary>
    public static bool isShared;

    public static IPasswordStore passwords = new SystemPasswordStore();

    /// <summary>0 before the first login, NO_LOGIN after one that cannot be repeated.</summary>
    public sbyte typeLogin;
    public string userName = "";

    /// <summary>Empty when it has to be asked for.</summary>
    public string userPass = "";

    /// <summary>The store has not answered yet: it may be asking its owner to unlock it.</summary>
    bool isPasswordAwaited;

    /// <summary>The server did not want the saved login. It may want another password, so the form asks for it until a login is accepted.</summary>
    bool isDoubted;

    /// <summary>The player has asked to enter the game meanwhile. The server has not been asked yet.</summary>
    public bool isPlayDue { get; private set; }

    /// <summary>The record is of an earlier build, which wrote the password into it.</summary>
    bool isPasswordInRecord;

    /// <summary>The player is willing to give the saved account up. It stays until the server has accepted another.</summary>
    bool isChangeAgreed;

    bool hasPassword => typeLogin is T_Qor or T_ACC_OLD;

    public void loadAccLogin()
    {
        if (isShared || RmsQor.loadRMS(RmsQor.LOGIN) is not { } data) return;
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
        if (old != "")
        {
            (userPass, isPasswordInRecord) = (old, true);
            saveAccLogin();
        }
        else if (hasPassword && userPass == "")
        {
            isPasswordAwaited = true;
            MainThread.whenDone(passwords.load(userName), onPassword);
        }
    }

    void onPassword(string password)
    {
        if (!isPasswordAwaited) return;
        (userPass, isPasswordAwaited) = (password, false);

        bool isFormUntouched = objPopup != null && text(tfUserName) == userName && text(tfUserPass) == "";
        if (isFormUntouched) fillLogin();

        bool isStillWaiting = isPlayDue && GameCanvas.currentDlg is YesNoDialog { isWait: true };
        isPlayDue = false;
        if (!isStillWaiting) return;
        GameCanvas.endDlg();
        ServerSelectScr.cmdChoiTiep.performAction();
    }

    /// <summary>Keeps the login for the next time. A password in the record is the only copy until the store has taken it.</summary>
    public void saveAccLogin()
    {
        if (isShared) return;
        if (!isPasswordInRecord) writeRecord();
        MainThread.whenDone(passwords.save(userName, userPass), isKept =>
        {
            if (isKept && isPasswordInRecord) writeRecord();
        });
    }

    void writeRecord()
    {
        isPasswordInRecord = false;
        try
        {
            DataOutputStreamQor record = new();
            record.writeByte(typeLogin);
            record.writeUTF(userName);
            record.writeUTF("");
            RmsQor.saveRMS(RmsQor.LOGIN, record.toByteArray());
        }
        catch (Exception e)
        {
            Out.printLine(e.Message);
        }
    }

    /// <summary>The record is lost, but not the login of this run.</summary>
    public static void restoreRecord()
    {
        if (!isShared && me is { userName: not "" }) me.writeRecord();
    }

    void saveAccount(int type, string name, string pass)
    {
        if ((type, name, pass) != (typeLogin, userName, userPass)) isPasswordInRecord = false;
        (typeLogin, userName, userPass) = ((sbyte)type, name, pass);
        isPasswordAwaited = isPlayDue = isChangeAgreed = isDoubted = false;
        saveAccLogin();
    }

    void forget() => saveAccount(NO_LOGIN, "", "");

    /// <summary>He is neither in the game nor on his way back: the next one at a shared computer may be somebody else.</summary>
    public static void onPlayerLeft()
    {
        if (!isShared) return;
        gI().forget();
        // A server may propose no name for the next hero.
        CreatePlayerScr.tfName?.setText("");
    }

    /// <summary>He does not log in after all. A late answer to what he has asked for must not reach the next one at a shared computer.</summary>
    void giveUp()
    {
        if (isLoadding || isShared) ServerSelectScr.cancelLogin();
        else close();
    }

    /// <summary>Whoever empties both fields wants his login forgotten. A quick-play account stays: it can't be typed in again.</summary>
    void forgetIfEmptied()
    {
        bool isEmptied = text(tfUserName) == "" && text(tfUserPass) == "";
        if (hasPassword && isEmptied) forget();
    }

    /// <summary>
    /// What he has typed says nothing about the saved login, and what the game tries by itself is tried again as it is.
    /// So is an old account, which the form can't log in.
    /// </summary>
    public void onRefused()
    {
        if (objBg == null && !ServerSelectScr.isOnWayBack) isDoubted = typeLogin == T_Qor;
    }

    /// <summary>Logs in as the last time; true when a request went out, or will with the password. Otherwise the form asks who plays.</summary>
    public bool playGame()
    {
        // He was at the form when the server sent him to another address.
        if (objBg != null)
        {
            askAgain();
            return false;
        }
        switch (typeLogin)
        {
            case T_CHOI_NHANH:
                doChoiNhanh(userName);
                return true;
            case T_Qor or T_ACC_OLD when isPasswordAwaited:
                isPlayDue = true;
                return true;
            case T_Qor or T_ACC_OLD when userName != "" && userPass != "" && !isDoubted:
                setLoadding(true);
                ServiceSDK.gI().loginQor(typeLogin, userName, userPass);
                return true;
            default:
                init();
                focusPassword();
                return false;
        }
    }

    /// <summary>Without a password only quick play can be repeated.</summary>
    public void onLoginSuccessToServerGame(int typeL, string name, string pass)
    {
        if (typeL == T_CHOI_NHANH || pass != "") saveAccount(typeL, name, pass);
        else saveAccount(NO_LOGIN, "", "");
        setLoadding(false);
        close();
    }
}
