using Kessar.Engine;

namespace Kessar;

/// <summary>The command menu: a bar of cells, or a ring round the targeted NPC or player.</summary>
public partial class MenuQor : MyMenuQor
{
    const int CELL = 62, W_CAPTION = 45;

    /// <summary>Instead of an icon: the on/off mark of automatic revival.</summary>
    const int SWITCH = -2;

    /// <summary>The entries of the ring are on a circle, so many degrees apart. More than seven would overlap.</summary>
    const int RADIUS = 50, DEGREES = 50, MOST_IN_RING = 360 / DEGREES;

    /// <summary>With four or more entries some are below others, and the circle is wider, so that a caption of two lines fits between them.</summary>
    const int MOST_IN_NARROW_RING = 3, WIDE_RADIUS = 64;

    /// <summary>The space for a caption in the ring. Two entries are 42 apart, at the same height.</summary>
    const int W_RING_CAPTION = 40, H_RING_CAPTION = 16;

    /// <summary>From an entry's lower edge to the middle of its caption.</summary>
    const float Y_RING_CAPTION = 2;

    /// <summary>The longest caption that is readable in two lines. A longer one needs the cells of the bar.</summary>
    const int LINES_IN_RING = 2, LONGEST_IN_RING = 68;

    /// <summary>From the middle of an entry of the ring to the end of its caption sideways, and to any text above or below it.</summary>
    const int ENTRY_ROOM = 28, H_ENTRY_ROOM = 35;

    /// <summary>From the top of the entries to the middle of the name above them, and from the end of the bar to its beginning.</summary>
    const int NAME_ABOVE = 9, X_NAME = 2;

    public static MenuQor me;

    public static MenuQor gI() => me ??= new();

    public List<CommandGame> listMenu = [];

    /// <summary>The entry chosen last, -1 for none.</summary>
    public int index = -1;

    /// <summary>The name of the character to whom the menu belongs; null for none.</summary>
    string owner;
    public int wMenu, hMenu;
    public Modal modal;
    public KeyCursor keys => modal.keys;

    /// <summary>The ring.</summary>
    public UIObject rectVong;
    int radius;

    /// <summary>The position of that character's head when the menu opened: the entries stay in place even if the character walks on.</summary>
    (float x, float y) head;

    /// <summary>Ticks until the chosen entry runs, when the menu has closed.</summary>
    public int waitToPerform;

    public void startAt(List<CommandGame> menuItems, int pos, bool isNpc = false, bool isTask = false, bool isTaskPhu = false, string owner = null)
    {
        listMenu = [.. menuItems];
        if (listMenu.Count == 0) return;
        (index, waitToPerform, this.owner) = (-1, 0, owner);
        ChatTaskPopupQor.gI().nameTask = "";
        int wanted = isTaskPhu ? findSideQuest() : isTask ? findMainQuest() : -1;
        if (wanted >= 0)
        {
            if (MapScr.mayChooseEntry()) clickButton((sbyte)wanted);
            return;
        }

        MapScr.CloseWait();
        if (listMenu.Count == 1)
        {
            clickButton(0);
            return;
        }
        isShow = true;
        initUI(isNpc);
        if (GlobalMessage.isUnrequested) modal.protect(Guard.Question);
        show();
    }

    public void initUI(bool isNpc)
    {
        (wMenu, hMenu) = (GameCanvas.w - 20, 74);
        createRoot();
        bool fitsRing = listMenu.Count <= MOST_IN_RING && listMenu.TrueForAll(static entry => isShort(entry.caption));
        if (isNpc && focus() != null && fitsRing) createRing();
        else createBar();
    }

    static bool isShort(string caption) => MyFontLib.splitFontListTahoma(caption, LONGEST_IN_RING).Count <= LINES_IN_RING;

    /// <summary>Creates the cover of the screen: a tap beside the entries closes the menu.</summary>
    protected void createRoot()
    {
        objBg?.Destroy();
        modal = Modal.cover(GameCanvas.objMenu, "Menu", Modal.CLEAR).onTap(clickBg);
        objBg = modal.root;
        objBg.Get<Surface>().isMenu = true;
    }

    protected UIImage createEntry(DisplayObject parent, float x, float y, Sprite face, int i)
    {
        UIImage entry = mUILib.createButton(parent, x, y, face, new IActionClick(this, i)).image;
        if (keys.at == null) keys.at = entry;
        return entry;
    }

    void createBar()
    {
        int wList = listMenu.Count * CELL;
        // Use the margins if the whole list fits on the screen then.
        if (wList <= GameCanvas.w) wMenu = Math.Max(wMenu, wList);
        UIObject menu = mUILib.CreatePanel(objBg, 0, 0, wMenu, hMenu, "objMenu");
        ScrollView scroll = mUILib.createPannelScroll(menu, 0, 0, wMenu, hMenu + 6, "rect", false);
        scroll.Content = mUILib.CreatePanel(scroll.Object, (wList - wMenu) / 2f, 0, wList, hMenu, "list");
        for (int i = 0; i < listMenu.Count; i++)
        {
            UIImage cell = createEntry(scroll.Content, i * CELL - wList / 2 + CELL / 2, -3, LoadData.sprPopupMenu, i);
            cell.Mode = ImageMode.Sliced;
            mUILib.setSizeRect(cell, 60, 70);
            fillCell(cell, listMenu[i]);
        }
        if (owner != null) Label.left(menu, PlainText.Of(owner), X_NAME - wMenu / 2f, -hMenu / 2 - NAME_ABOVE, mUILib.TAHOMA_WHITE_BORDER, room: wMenu);
    }

    /// <summary>An entry with an icon shows it as the ring would, above its caption.</summary>
    static void fillCell(UIImage cell, CommandGame entry)
    {
        bool hasIcon = entry.iconMenu == SWITCH || iconOf(entry.iconMenu) != null;
        if (hasIcon) createIcon(mUILib.CreateImage(cell, 0, -12, LoadData.sprMenuNpc[1]), entry.iconMenu);
        mUILib.createFont(cell, entry.caption.Replace('|', '\n'), 0, hasIcon ? 16 : 0, mUILib.tahoma_7_yellow, 0x94422C, 0)
            .fitBox(W_CAPTION, hasIcon ? 26 : 55);
    }

    void createRing()
    {
        int count = listMenu.Count;
        radius = count <= MOST_IN_NARROW_RING ? RADIUS : WIDE_RADIUS;
        Sprite arch = LoadData.sprMenuNpc[0];
        float scale = (float)radius / RADIUS;
        float height = mUILib.getHeight(arch) * scale;
        rectVong = mUILib.CreateImage(objBg, 0, 0, mUILib.getWidth(arch) * scale, height, arch);
        for (int i = 0; i < count; i++)
        {
            int angle = Util.fixangle(count * DEGREES / 2 + 65 - DEGREES * i);
            (int x, int y) = (Util.cos(angle) * radius >> 10, Util.sin(angle) * -radius >> 10);
            UIImage button = createEntry(rectVong, x, height / 2 + y, LoadData.sprMenuNpc[1], i);
            createIcon(button, listMenu[i].iconMenu);
            createCaption(button, listMenu[i].caption);
        }
        float top = height / 2 - radius - mUILib.getHeight(LoadData.sprMenuNpc[1]) / 2;
        if (owner != null) Label.middle(rectVong, PlainText.Of(owner), 0, top - NAME_ABOVE, mUILib.TAHOMA_WHITE_BORDER, room: 2 * (radius + ENTRY_ROOM));
        mObj subject = focus();
        head = (subject.X(), subject.Y() - subject.H());
        placeRing();
    }

    static void createCaption(UIImage button, string caption)
    {
        float y = mUILib.getHeight(button.Sprite) / 2 + Y_RING_CAPTION;
        mTextLib label = mUILib.createFont(button, caption.Replace('|', '\n'), 0, y, mUILib.NUMBER_YELLOW_SMALL_BORDER, 0xFFFFFF, 0x2E210B, 0);
        (label.text.Touchable, label.text.AlignTop, label.text.LineSpacing) = (true, true, 0.85f);
        label.fitBox(W_RING_CAPTION, H_RING_CAPTION);
    }

    static void createIcon(DisplayObject button, int icon)
    {
        if (icon == SWITCH)
            mUILib.createFont(button, MapScr.isKeptAlive(Char.itMe().charFocus) ? mText.off : mText.on, 0, 0, mUILib.NUMBER_YELLOW_SMALL_BORDER, 0xCBCBCB, 0x2E210B, 1);
        else if (iconOf(icon) != null) mUILib.CreateImage(button, 0, 0, iconOf(icon));
    }

    static Sprite iconOf(int icon) => icon < 0 ? null : LoadData.sprIconMenuNpc.ElementAtOrDefault(icon);

    /// <summary>Places the ring above the character's head, but so that all entries are on the screen.</summary>
    void placeRing()
    {
        float x = head.x - LoadMapgame.cm.X - GameCanvas.w / 2;
        float y = head.y - LoadMapgame.cm.Y - GameCanvas.h / 2 - 30;
        // The lowest entry is at one of the ends.
        float lowest = mUILib.getWidth(-Math.Min(rectVong.Children[0].Y, rectVong.Children[^1].Y));
        float right = GameCanvas.w / 2 - radius - ENTRY_ROOM, edge = GameCanvas.h / 2 - H_ENTRY_ROOM;
        float highest = mUILib.getWidth(rectVong.Height) / 2 - radius;
        mUILib.setPosition(rectVong, Math.Clamp(x, -right, right), Math.Clamp(y, -edge - highest, edge - lowest));
    }

    static mObj focus() => Char.itMe().npcFocus ?? Char.itMe().charFocus;

    public virtual void clickButton(sbyte index)
    {
        this.index = index;
        MySound.playClick();
        if (isShow) waitToPerform = 2;
        else run();
    }

    protected void run()
    {
        closeM();
        if (index >= 0 && index < listMenu.Count) MapScr.choose(listMenu[index].performAction);
    }

    public void clickBg() => closeM();

    public override void updateM()
    {
        if (rectVong != null) placeRing();
        if (waitToPerform == 0) return;
        waitToPerform--;
        if (waitToPerform == 0) run();
    }

    public override void closeM()
    {
        isShow = false;
        objBg?.Destroy();
        base.closeM();
    }

    public void performSelect()
    {
        InfoDialog.hide();
        if (index >= 0 && index < listMenu.Count) listMenu[index].performAction();
    }

    public class IActionClick(MenuQor menu, int index) : IActionQor
    {
        public void performAction() => menu.clickButton((sbyte)index);
    }
}
