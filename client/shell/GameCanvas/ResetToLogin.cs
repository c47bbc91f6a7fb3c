namespace Kessar;

// The one way back from the game to the login screen.
public partial class GameCanvas
{
    public static void resetToLoginScr()
    {
        setLoading(false);
        instance.resetToLogin = true;
    }

    /// <summary>Closes the windows, shows the login screen, then ends the connection and the game, in this order.</summary>
    public static void doResetToLoginScr()
    {
        Out.printLine("doResetToLoginScr");
        cameraUI.Active = false;
        PopupTopInfo.close();
        topRequestDialog?.close();
        setLoading(false);
        setSleep(false);
        News.interrupt();
        endDlg();

        objTaskUI.Active = false;
        isShowTaskUI = false;
        MapScr.isXacNhanChar = false;
        LoadData.clearDisconnect();
        ChatManagerQor.gI().cutLineOff();
        MapScr.gI().closeObj();
        MsgMiniPoppupQor.gI().close();
        if (currentScr is CreatePlayerScr create) create.clickButton(1);

        endPopup();
        closeCurDlg();
        closeMenu();
        // The login screen forgets the map screen.
        MapScr.instance?.resetButton();
        MySound.stopAllMusicMap(but: MySound.MLogin);
        objSubTaskUI?.Destroy();

        ServerSelectScr.isAutoLogin = false;
        ServerSelectScr.isShowNgonNgu = true;
        ServerSelectScr.isSelectNgonNgu = false;
        selectsvScr.checkLoginAuto();
        attempt(instance, static _ => Endings.endGame());
    }

    /// <summary>Empties the game's layer.</summary>
    public static void clearRac()
    {
        for (int i = objGame.Children.Count - 1; i >= 0; i--)
            if (objGame.Children[i].Name != "FPS") objGame.Children[i].Destroy();
    }
}
