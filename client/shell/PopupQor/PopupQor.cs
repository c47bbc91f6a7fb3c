using Kessar.Engine;

namespace Kessar;

/// <summary>A window above the screen. It builds its display objects when it opens and destroys them when it closes.</summary>
public partial class PopupQor : IActionPopup
{
    public const int wBut = TextButton.WIDTH, hBut = TextButton.HEIGHT;

    public UIObject objBg;

    /// <summary>An NPC's words in this window; null in most windows.</summary>
    public SpeechBox speech;

    /// <summary>The rows of the item panel, and their position.</summary>
    public List<TextInfo> listText = [];
    public int xSub0, wRectPopupInfo;
    public UIObject objPopupInfo, objListPopupInfo;
    public ScrollView scrollInfo;
    public mTextLib textButInfo;
    public int wPopupInfo = 150, hPopupInfo = 180, yPaint;

    protected static ItemGame[] bag => Char.itMe().listItemBag ?? [];

    /// <summary>Shows the window. The one that was open is closed.</summary>
    public virtual void show()
    {
        makeRoom();
        GameCanvas.currentPop = this;
    }

    /// <summary>Closes any other window. That may reset the map screen's cursor and soft keys: a method that sets them calls this first.</summary>
    public void makeRoom()
    {
        if (GameCanvas.currentPop != this) GameCanvas.endPopup();
    }

    public virtual void keyPress(int keyCode) { }

    public virtual void update() { }

    public virtual void performPopup(short idAction, short indexAction) { }

    public void closePopup() => close();

    /// <summary>Closes the window: removes its display objects and questions, and puts its items back into the bag. If another window is open, that one stays.</summary>
    public virtual void close()
    {
        destroy();
        endQuestion();
        if (GameCanvas.currentPop != this) return;
        GameCanvas.currentPop = null;
        TakenItems.giveBackAll();
    }

    /// <summary>Closes the text box that the window has opened.</summary>
    protected void endQuestion()
    {
        if (GameCanvas.currentDlg is InputDialog question && question.actionPop == this) question.hide();
    }

    /// <summary>Called when the details of an item have arrived that the window may show.</summary>
    public virtual void updateItemInfo(ItemGame item) { }

    /// <summary>Adds a text below yPaint, broken into lines; returns the y of the last.</summary>
    public int slipText(string a0, sbyte font, int yPaint, int color)
    {
        int wLine = wRectPopupInfo - 20;
        bool isSplit = a0.Contains('\n') || MyFontLib.getWidthTahoma(a0) > wLine;
        string[] lines = isSplit ? MyFontLib.splitFontArrayTahoma(a0, wLine) : [a0];
        foreach (string line in lines)
        {
            if (lines.Length > 1 && string.IsNullOrWhiteSpace(line)) continue;
            yPaint += 12;
            listText.Add(new TextInfo(line, font, color, xSub0 - wRectPopupInfo / 2, yPaint, false));
        }
        return yPaint;
    }

    /// <summary>Whether the item is upgraded far enough for the option to take effect.</summary>
    public static bool checkItemUpgrade(ItemGame itemInfo, ItemOption option)
    {
        int needed = option.optTemplate.type switch { 3 => 4, 4 => 8, 5 => 12, 6 => 14, 7 => 16, 9 => 20, _ => int.MaxValue };
        return itemInfo.upgrade >= needed;
    }

    public static int getColorOption(int id) => NO_COLOR;

    public static int getColorOption2(int id) => id < COLOR_OPTION.Length ? COLOR_OPTION[id] : NO_COLOR;

    protected const int NO_COLOR = 0xC7894E;

    /// <summary>Colours of option lines, by option.</summary>
    public static readonly int[] COLOR_OPTION =
    [
        0xC76DF1, 0x718DFB, 0xC7894E, 0xC7894E, 0xAB75BA, 0xC7894E, 0x21D130, 0x23D9DA,
        0xC76DF1, 0xC7894E, 0xA677FB, 0xC7894E, 0xC7894E, 0xD7D5D8, 0xCBA715, 0xC7894E,
        0xFF640F, 0xCBA715, 0x02C9B9, 0xC7894E, 0xC7894E, 0xC66CF2, 0xC7894E, 0xC7894E,
        0xC7894E, 0xC7894E, 0xC7894E, 0x21D130, 0xC7894E, 0xC7894E, 0x21D130, 0x25C627,
        0x25C627, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E,
        0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC9894C,
        0xC7894E, 0xC7894E, 0xC76DF1, 0x718DFB, 0xC7894E, 0xDE7DD7, 0xE77E34, 0x4EAEC6,
        0xC442CB, 0x23D9DA, 0xC76DF1, 0xC7894E, 0xC76DF1, 0x718DFB, 0xC7894E, 0xC7894E,
        0xD7D5D8, 0xC7894E, 0x21D130, 0x23D9DA, 0xC76DF1, 0xC7894E, 0xFF7132, 0x718DFB,
        0xD7D5D8, 0xA700FE, 0xFD4233, 0xC7894E, 0x21D130, 0x23D9DA, 0xC76DF1, 0xC7894E,
        0xC7894E, 0xC7894E, 0x18A605, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E,
        0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E,
        0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xA700FE, 0xB570DD,
        0xC7894E, 0xC7894E, 0xA4A2A0, 0xC6534E, 0xC64EBF, 0x7B4CF4, 0x02CA3F, 0xFFF06E,
        0xEB46B1, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E,
        0xC7894E, 0xC7894E, 0xC7894E, 0xC7894E, 0xA700FE, 0xC7894E, 0xC7894E, 0xC7894E,
        0xC7894E, 0xC7894E, 0x2992CC, 0xDE7DD7, 0xF37C00, 0xF37C00, 0x4EAEC6, 0xC54EC6,
    ];
}
