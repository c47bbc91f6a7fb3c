namespace Kessar;

// The account of the last login. Its record holds the name; the password is in the system's own store.
public partial class SDKPopup
{
    const sbyte NO_LOGIN = -1;

    public static IPasswordStore passwords = new SystemPasswordStore();

    /// <summary>0 before the first login, NO_LOGIN after one that cannot be repeated.</summary>
    public sbyte typeLogin;
    public string userName = "";

    /// <summary>Empty if the player has to type it.</summary>
    public string userPass = "";

    /// <summary>The store has yet to answer: it may be asking its owner to unlock it.</summary>
    bool isPasswordAwaited;

    /// <summary>The server has refused the saved login. The password may have changed, so the form asks for it until a login is accepted.</summary>
    bool isDoubted;

    /// <summary>The player wants to enter the game as soon as the store has answered. No request has been sent yet.</summary>
    public bool isPlayDue { get; private set; }

    /// <summary>The record comes from an earlier build, which wrote the password into it.</summary>
    bool isPasswordInRecord;

    /// <summary>The player has agreed to replace the saved account. It stays until the server has accepted another.</summary>
    bool isChangeAgreed;

    bool hasPassword => typeLogin is T_Qor or T_ACC_OLD;

    public void loadAccLogin()
    {
        if (RmsQor.loadRMS(RmsQor.LOGIN) is not { } data) return;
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

    /// <summary>A password in the record is the only copy until the store has accepted it.</summary>
    public void saveAccLogin()
    {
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

    /// <summary>The record is lost, but the login of this run is known.</summary>
    public static void restoreRecord()
    {
        if (me is { userName: not "" }) me.writeRecord();
    }

    /// <summary>Tells the player, on the first map after the login, that the quick-play account is not saved: it can't be typed in later.</summary>
    public void tellIfUnsaved()
    {
        bool isUnsaved = RecordFile.isUnsaved(RecordFile.path(RmsQor.folder, RmsQor.LOGIN));
        if (typeLogin == T_CHOI_NHANH && isUnsaved && !Net.isPractice) News.showNotice(null, () => GameCanvas.startOKDlg(mText.khongLuuTaiKhoan));
    }

    void saveAccount(int type, string name, string pass)
    {
        if ((type, name, pass) != (typeLogin, userName, userPass)) isPasswordInRecord = false;
        (typeLogin, userName, userPass) = ((sbyte)type, name, pass);
        isPasswordAwaited = isPlayDue = isChangeAgreed = isDoubted = false;
        saveAccLogin();
    }

    void forget() => saveAccount(NO_LOGIN, "", "");

    /// <summary>Forgets the login if the player has emptied both fields. A quick-play account stays: it can't be typed in again.</summary>
    void forgetIfEmptied()
    {
        bool isEmptied = text(tfUserName) == "" && text(tfUserPass) == "";
        if (hasPassword && isEmptied) forget();
    }

    /// <summary>
    /// The server refused the saved login: the form asks for the password next time. Not after a typed login, an automatic retry, or an old account,
    /// which the form cannot log in.
    /// </summary>
    public void onRefused()
    {
        if (objBg == null && !ServerSelectScr.isReconnecting) isDoubted = typeLogin == T_Qor;
    }

    /// <summary>Logs in with the saved account, as soon as its password is known. Returns false if the form is open instead.</summary>
    public bool playGame()
    {
        // The server has sent the player to another address while the form was open.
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

    /// <summary>Saves an accepted login. Without a password only quick play can be repeated.</summary>
    public void onLoginSuccessToServerGame(int typeL, string name, string pass)
    {
        if (typeL == T_CHOI_NHANH || pass != "") saveAccount(typeL, name, pass);
        else saveAccount(NO_LOGIN, "", "");
        setLoadding(false);
        close();
    }
}
