namespace Kessar;

// The choice of server, of language and of the window's size.
public partial class ServerSelectScr
{
    public readonly AgeBadge ageBadge = new();

    /// <summary>The sizes on offer: those that fitted the display when their list was built.</summary>
    static (int W, int H)[] sizes = [];

    public static string[] listSize => [.. sizes.Select(size => StartScene.sizeText(size.W, size.H))];

    /// <summary>The list of languages will open by itself when next built, and is open now.</summary>
    public static bool isShowNgonNgu = true, isSelectNgonNgu;

    Picker server, language, size;

    public void createListSv()
    {
        server?.close();
        if (GameMidlet.ipList == null) return;
        if (GameMidlet.indexServer >= GameMidlet.nameSV.Length) GameMidlet.indexServer = 0;
        string name = GameMidlet.nameSV[GameMidlet.indexServer];
        server = new Picker(objPickers, 120, -1, -1, 5, mText.T_Server, name, GameMidlet.nameSV, i => new IActionSv(this, i));
        createButtonOK(server.rectChon, 30, 0, 50, mText.select, new IActionChonSV(this));
        createLogo18();
    }

    public void clickChonSV()
    {
        endReturn(ReturnEnd.OtherServer);
        server.toggle();
    }

    /// <summary>The next login goes to this server.</summary>
    public void clickSelectSv(int index)
    {
        GameMidlet.indexServer = (sbyte)index;
        saveIP();
        createLists();
        Endings.endConnection();
    }

    public void createListNgonNgu()
    {
        createListSize();
        language?.close();
        string[] names = mText.listNgonNgu;
        language = new Picker(objPickers, 120, 1, 1, 15, mText.ngonNgu, names[mText.lang], names, i => new IActionNgonNgu(this, i));
        language.makeTouchable(new IActionChonNgonNgu(this));
        isSelectNgonNgu = false;
        if (!isEL || !isShowNgonNgu) return;
        isShowNgonNgu = false;
        clickChonNgonNgu();
    }

    public void clickChonNgonNgu()
    {
        language.toggle();
        isSelectNgonNgu = language.isOpen;
    }

    /// <summary>Data in the old language is fetched again, on a new connection: only its greeting names the language.</summary>
    public void clickSelectNgonNgu(int index)
    {
        if (index == mText.lang)
        {
            clickChonNgonNgu();
            return;
        }
        mText.lang = (sbyte)index;
        RmsQor.DeleteChangeNgonNgu();
        mText.loadLanguage();
        SettingPopupQor.save();
        Endings.endConnection();
        createLists();
        if (objNoList != null) createNoList();
    }

    public void createListSize()
    {
        size?.close();
        if (Service.CLIENT_TYPE != Service.PC) return;
        sizes = StartScene.sizes;
        string value = StartScene.sizeText(Engine.Screen.Width, Engine.Screen.Height);
        size = new Picker(objPickers, 100, 1, -1, 5, mText.T_KichThuoc, value, listSize, i => new IActionChonSize(this, i));
        size.makeTouchable(new IActionChonSize(this, -1));
    }

    /// <summary>The window may be on another display since the list was built.</summary>
    public void clickChonSize()
    {
        bool isOpening = !size.isOpen;
        createListSize();
        if (isOpening) size.toggle();
    }

    /// <summary>Restarts the game in the new window.</summary>
    public static void clickChonSize(int index) => StartScene.load(sizes[index].W, sizes[index].H);

    class IActionChonSV(ServerSelectScr me) : IActionQor
    {
        public void performAction() => me.clickChonSV();
    }

    class IActionSv(ServerSelectScr me, int index) : IActionQor
    {
        public void performAction() => me.clickSelectSv(index);
    }

    class IActionChonNgonNgu(ServerSelectScr me) : IActionQor
    {
        public void performAction() => me.clickChonNgonNgu();
    }

    class IActionNgonNgu(ServerSelectScr me, int index) : IActionQor
    {
        public void performAction() => me.clickSelectNgonNgu(index);
    }

    class IActionChonSize(ServerSelectScr me, int index) : IActionQor
    {
        public void performAction()
        {
            if (index == -1) me.clickChonSize();
            else clickChonSize(index);
        }
    }

    void createLogo18()
    {
        const int reviewPort = 2801, tapRange = 20, margin = 20;
        ageBadge.close();
        bool isReviewed = GameCanvas.isSubmit && GameMidlet.portList[GameMidlet.indexServer] == reviewPort;
        if (isReviewed || GameCanvas.isThamDinh || isEL) return;
        ageBadge.create(objPickers, GameCanvas.w / 2 - margin - mUILib.getWidth(LoadData.sprLogo18[ageBadge.face]), tapRange);
    }
}
