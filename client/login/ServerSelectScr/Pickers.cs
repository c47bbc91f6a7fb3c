using System.Globalization;
using Kessar.Engine;

namespace Kessar;

/// The choice of server, of language and of the window's size.
public partial class ServerSelectScr
{
    const string SIZE = "Kích thước";

    static readonly (int W, int H)[] sizes = [(1920, 1080), (1280, 720), (640, 480)];

    public static readonly string[] listSize = [.. sizes.Select(size => sizeText(size.W, size.H))];

    /// Whether the list of languages opens by itself when it is next built, and whether it is open.
    public static bool isShowNgonNgu = true, isSelectNgonNgu;

    public int indexNgonNgu, indexSize;

    Picker server, language, size;
    mTextLib textChonNgonNgu;

    public bool isSelectServer => server.isOpen;
    public bool isSelectSize => size.isOpen;

    static string sizeText(int w, int h) => string.Create(CultureInfo.InvariantCulture, $"{w}x{h}");

    public void createListSv()
    {
        server?.close();
        if (GameMidlet.ipList == null) return;
        if (GameMidlet.indexServer >= GameMidlet.nameSV.Length) GameMidlet.indexServer = 0;
        server = new Picker(objBg, 120, -1, -1, 5, 5, "Server", GameMidlet.nameSV[GameMidlet.indexServer], GameMidlet.nameSV, i => new IActionSv(this, i));
        ImageClickButton select = mUILib.createButtonSlided(server.rectChon, 30, 0, 50, 22, LoadData.sprButOK, new IActionChonSV(this));
        textChonNgonNgu = mUILib.createFont(select.Object, mText.select, 0, -1, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 1);
        createLogo18();
    }

    public void clickChonSV()
    {
        isLoginAgain = false;
        server.toggle();
    }

    /// The next way into the game leads to the new server.
    public void clickSelectSv(int index)
    {
        server.toggle();
        GameMidlet.indexServer = (sbyte)index;
        server.setText("Server", GameMidlet.nameSV[index]);
        saveIP();
        createListMenu();
        createListNgonNgu();
        Session_ME.gI().close();
    }

    public void createListNgonNgu()
    {
        createListSize();
        language?.close();
        if (!isEL) return;
        language = new Picker(objBg, 120, 1, 1, 5, 10, mText.ngonNgu, mText.listNgonNgu[mText.lang], mText.listNgonNgu, i => new IActionNgonNgu(this, i));
        language.makeTouchable(new IActionChonNgonNgu(this));
        isSelectNgonNgu = false;
        if (!isShowNgonNgu) return;
        isShowNgonNgu = false;
        clickChonNgonNgu();
    }

    public void clickChonNgonNgu()
    {
        language.toggle();
        isSelectNgonNgu = language.isOpen;
    }

    /// All that the server has sent in the old language is fetched anew.
    public void clickSelectNgonNgu(int index)
    {
        clickChonNgonNgu();
        indexNgonNgu = index;
        mText.lang = (sbyte)index;
        RmsQor.DeleteChangeNgonNgu();
        DownloadPopupQor.loadDataGame();
        mText.loadLanguage();
        SettingPopupQor.save();
        language.setText(mText.ngonNgu, mText.listNgonNgu[index]);
        textChonNgonNgu.setText(mText.select);
        createListMenu();
    }

    public void createListSize()
    {
        size?.close();
        if (Service.CLIENT_TYPE != Service.PC) return;
        size = new Picker(objBg, 100, 1, -1, 5, 5, SIZE, sizeText(Engine.Screen.Width, Engine.Screen.Height), listSize, i => new IActionChonSize(this, i));
        size.makeTouchable(new IActionChonSize(this, -1));
    }

    public void clickChonSize() => size.toggle();

    /// Starts the game anew in the new window.
    public void clickChonSize(int index)
    {
        size.toggle();
        indexSize = index;
        size.setText(SIZE, listSize[index]);
        StartScene.load(sizes[index].W, sizes[index].H);
    }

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
            else me.clickChonSize(index);
        }
    }
}
