namespace Kessar;

// Before the game: switches of the server, accounts, and the answers to a login.
public partial class GlobalMessage
{
    const int DOWNLOAD_TEST_PORT = 4800;

    static void clientInfo(Message m)
    {
        ReaderQor r = m.reader();
        Out.printLine3("CMD_CLIENT_INFO");
        GameCanvas.selectsvScr?.onServerReached();
        GameCanvas.isSubmit = r.readBool();
        GameCanvas.isThamDinh = r.readBool();
        GameCanvas.isInApp = r.readBool();
        GameCanvas.linkFanpage = r.readUTF();
        GameCanvas.linkGroup = r.readUTF();
        GameCanvas.linkPay = r.readUTF();
        r.readBool();

        // Each group was added by a later version. The first one is no longer used.
        if (r.available() > 0)
        {
            r.readBool();
            r.readBool();
            r.readUTF();
        }
        if (r.available() > 0)
        {
            GameMidlet.clientID = r.readUTF();
            RmsQor.saveRMSString("clientID", GameMidlet.clientID);
        }
        if (r.available() > 0)
        {
            GameCanvas.isHideChucNangThamDinh = r.readBool();
            GameCanvas.isRegFull = r.readBool();
            GameCanvas.isHideChucNangThachDau = r.readBool();
        }
        if (r.available() > 0) GameCanvas.isSieuTap = r.readBool();
        if (r.available() > 0) GameCanvas.isLockGD = r.readBool();
        if (r.available() > 0) GameCanvas.linkXacThuc = r.readUTF();
        if (r.available() > 0) GameCanvas.isLockCho = r.readBool();
        if (r.available() > 0)
        {
            string terms = r.readUTF();
            string recovery = r.readUTF();
            // The options may have named pages for a server without its own.
            if (terms != "") GameCanvas.linkDieuKhoan = terms;
            if (recovery != "") GameCanvas.linkFogotPass = recovery;
        }
    }

    static void loginRefused(Message m)
    {
        string reason = m.reader().readUTF();

        Out.printLine3("LOGIN: " + reason);
        Session_ME.gI().expectAnswerIn(0);
        // Outside the login screen there is a game to end.
        bool isThrownOut = GameCanvas.currentScr != GameCanvas.selectsvScr;
        if (isThrownOut)
        {
            ServerSelectScr.endReturn(ReturnEnd.SentAway);
            GameCanvas.doResetToLoginScr();
        }
        // The server may close the connection after that.
        else
        {
            textDisconnect = reason;
            SDKPopup.gI().onRefused();
        }
        endWayIn();
        if (GameCanvas.currentPop == SDKPopup.gI()) SDKPopup.gI().setLoadding(false);
        GameCanvas.setLoading(false);
        GameCanvas.startOKDlg(reason);
        if (isThrownOut) GameCanvas.msgdlg.modal.protect(Guard.Notice);
        GameCanvas.selectsvScr.show();
        GameCanvas.selectsvScr.onTurnedAway(isRefused: true);
    }

    /// <summary>Ends a refused login. Questions that arrived during it are not asked at the login screen.</summary>
    static void endWayIn()
    {
        DownloadPopupQor.gI().close();
        if (GameCanvas.currentScr == GameCanvas.selectsvScr) News.forget();
    }

    /// <summary>The server ends the connection with a reason. No automatic login follows: two computers with one account would log each other out for ever.</summary>
    static void farewell(Message m)
    {
        textDisconnect = m.reader().readUTF();
        ServerSelectScr.endReturn(ReturnEnd.SentAway);
    }

    static void loginAccepted(Message m)
    {
        ReaderQor r = m.reader();
        Session_ME.gI().expectAnswerIn(0);
        textDisconnect = null;
        DownloadPopupQor.vsData = r.readInt();
        DownloadPopupQor.vsMap = r.readInt();
        DownloadPopupQor.vsSkill = r.readInt();
        DownloadPopupQor.vsItem = r.readInt();
        DownloadPopupQor.verWaypoint = r.readInt();
        DownloadPopupQor.verNewPassBattle = r.readInt();
        GameCanvas.isThamDinh = r.readBool();
        GameCanvas.isSubmit = r.readBool();
        GameMidlet.idServer = r.readByte();
        GameMidlet.nameServer = r.readUTF();
        GameCanvas.isAT = r.readBool();
        GameMidlet.access_token = r.readUTF();
        DownloadPopupQor.verNew_MapTemplateData = r.readInt();
        Char.iOpenPhanThan = r.readByte();
        DownloadPopupQor.verNew_ItemInMapTemplate = r.readInt();
        if (r.available() > 0) GameCanvas.isLien = r.readBool();
        if (r.available() > 0 && r.readBool()) testDownload();
        int loginType = r.readByte();
        string name = r.readUTF();
        string password = r.readUTF();
        r.readBool();
        int pictureLength = r.readInt();

        GameCanvas.isFPS = true;
        if (pictureLength < 1)
        {
            rememberAccount();
            SDKPopup.gI().isXacThucAc = false;
            ManagerDataGame.loadWaypointTemplate();
            DownloadPopupQor.gI().init();
            return;
        }

        sbyte[] picture = r.readBytes(pictureLength);
        string mail = r.readUTF();
        string protectionMail = r.available() > 0 ? r.readUTF() : "";
        bool isBirthday = r.available() > 0 && r.readBool();

        rememberAccount();
        SDKPopup.gI().isXacThucAc = true;
        SDKPopup.gI().onXacThucTK(picture, mail, "", false, protectionMail, isBirthday);

        // Some texts depend on the review mode, which is known only now.
        void rememberAccount()
        {
            SDKPopup.gI().onLoginSuccessToServerGame(loginType, name, password);
            mText.loadLanguage();
        }
    }

    /// <summary>Requests a picture once, to test how the phone reaches the download host. The answer is ignored.</summary>
    static void testDownload()
    {
        if (ServerSelectScr.isTestDownCDN || Service.CLIENT_TYPE != Service.IOS) return;
        if (GameMidlet.portList[GameMidlet.indexServer] != DOWNLOAD_TEST_PORT) return;
        ServerSelectScr.isTestDownCDN = true;
        Net.connectServers("/datasv/1024x1024.png", null);
    }

    static void verificationAsked(Message m)
    {
        string info = m.reader().readUTF();
        bool isRegistration = m.reader().readBool();
        sbyte[] picture = m.reader().readBytes(m.reader().readInt());

        MapScr.gI().clearImgAuto();
        SDKPopup.gI().onXacThucTK(picture, "", info, isRegistration, "", false);
    }

    static void accountRegistered(Message m)
    {
        string name = m.reader().readUTF();
        string password = m.reader().readUTF();

        SDKPopup.gI().onRegSuccess(name, password);
    }

    static void accountVerified(Message m)
    {
        string name = m.reader().readUTF();
        string password = m.reader().readUTF();

        SDKPopup.gI().onXacThucSuccess(name, password);
    }

    /// <summary>After a success the server sends the hero's record unrequested. A refusal returns to the form.</summary>
    static void characterCreated(Message m)
    {
        if (m.reader().available() > 0 && m.reader().readBool()) return;

        GameCanvas.instance.isStartGame = false;
        ServerSelectScr.endReturn(ReturnEnd.NoHero);
        // On the form, the server's reason may be shown already, and stays. Elsewhere dialogs close, and an unread notice is shown again on the map.
        if (GameCanvas.currentScr is not CreatePlayerScr)
        {
            News.interrupt();
            GameCanvas.endDlg();
        }
        CreatePlayerScr.gI().show();
        GameCanvas.setLoading(false);
    }

    static void channelMoved(Message m)
    {
        string host = m.reader().readUTF();
        int port = m.reader().readInt();

        GameCanvas.selectsvScr.onChangeIP(host, port);
    }
}
