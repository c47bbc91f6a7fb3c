/*
 * Builds the settings window, applies what is chosen in it and keeps the result in a record.
 * init() creates the icons and check boxes; their clicks come back through performPopup(), which
 * changes a value and repaints the marks. Sound, music, battery saving and chat blocking change at
 * once, while the control type and low graphics wait in iControl and lowGraphic until close()
 * calls saveSetting(). loadSetting() fills the values in force and the waiting copies alike. It
 * must agree with save() on the position of each byte.
 */
using Kessar.Engine;

namespace Kessar;

/// The settings window, and the record that keeps the settings on this device.
public class SettingPopupQor : PopupQor
{
    /// <summary>
    /// Each value is also the index of its check box and the byte in the record, so renumbering
    /// them changes what stored records mean.
    /// </summary>
    public const sbyte T_3_HUONG = 0, T_2_HUONG = 1, T_ANALOG = 2;

    const string RECORD = "loadSetting";
    /// <summary>
    /// Ids handed to the buttons; performPopup() gets them back with the button's index.
    /// </summary>
    const short CLOSE = 1000, ICON = 1001, CHAT = 1002, CONTROL = 1004, BATTERY = 1005;
    /// <summary>
    /// Cells stand at wCell * (i - 2), which centres five of them; another count needs another
    /// offset in createIcons() and clickIcon().
    /// </summary>
    const int ICONS = 5;

    public static SettingPopupQor me;

    public static SettingPopupQor gI() => me ??= new();

    /// The control type in force, and the one chosen in the window, which counts from its closing on.
    public static sbyte typeControl, iControl;
    public static bool isHelpHoldAuto = true;

    public int w = 255, h = 180, wRect, hRect;

    /// Chosen in the window; counts from its closing on. The canvas has the value in force.
    public bool lowGraphic = GameCanvas.lowGraphic;
    public float wCell;
    public Sprite[] sprO;

    /// By icon, then as it is on and off.
    public Sprite[][] sprIcon;
    public UIImage[] imgIcon;
    public mTextLib[] textIcon;
    public UIObject objBackGround, objPopupDieuKhien, objPopupCamChat, objFocus, objCheckTickTietKiem;
    /// <summary>
    /// The marks inside the boxes, by caption index; an active mark means checked.
    /// </summary>
    public UIObject[] objCheckDieuKhien, objCheckCamChat;

    /// <summary>
    /// Reads bytes 0 to 6 as single values, 7 to 10 as two shorts and 11 to 13 as single values.
    /// Without a record, the values in force are written as the first one.
    /// </summary>
    public static void loadSetting()
    {
        sbyte[] data = RmsQor.loadRMS(RECORD);
        if (data == null)
        {
            saveSetting(false);
            return;
        }
        read(0, ref MySound.isSound);
        read(1, ref MySound.isMusic);
        // iControl is set too, or the next saveSetting() would take the old choice for a new one
        // and bring it back.
        if (byteAt(2) is { } control and >= T_3_HUONG and <= T_ANALOG) typeControl = iControl = control;
        read(3, ref GameCanvas.lowGraphic);
        // The instance may have copied the value before this read; a stale copy would make
        // saveSetting() undo what was loaded.
        gI().lowGraphic = GameCanvas.lowGraphic;
        if (byteAt(4) is { } lang && mText.isLanguage(lang)) mText.lang = lang;
        Out.printLine("loadSetting: " + mText.lang);
        read(5, ref MapScr.isShowPaintDebug);
        read(6, ref MapScr.isShowMenuIconTop);
        // If byte 11 exists, so do bytes 7 to 10, which shortAt() reads without a bounds check.
        if (byteAt(11) is { } logo and (0 or 1)) (MapScr.xLogo18, MapScr.yLogo18, MapScr.indexLogo18) = (shortAt(7), shortAt(9), logo);
        read(12, ref isHelpHoldAuto);
        read(13, ref GameCanvas.isTietKiemPin);

        // What a shorter or damaged record does not tell stays as it is.
        sbyte? byteAt(int at) => at < data.Length ? data[at] : null;
        // The high byte comes first and carries the sign; the cast keeps a negative low byte from
        // filling the high bits. Bytes 1 and -12 give 256 + 244 = 500.
        short shortAt(int at) => (short)(data[at] << 8 | (byte)data[at + 1]);
        void read(int at, ref bool value)
        {
            if (byteAt(at) is { } b and (0 or 1)) value = b == 1;
        }
    }

    /// Brings what was chosen into force and keeps it.
    public static void saveSetting(bool isShow)
    {
        if (!MySound.isMusic) MySound.stopAllMusic();
        if (GameCanvas.currentScr is MapScr) LoadMapgame.playMusicBg();
        if (typeControl != iControl)
        {
            typeControl = iControl;
            LoadData.loadImageAnalog();
        }
        // The canvas gets the new value before tiles and background are loaded again, and only a
        // real change pays for that loading.
        if (gI().lowGraphic != GameCanvas.lowGraphic)
        {
            GameCanvas.lowGraphic = gI().lowGraphic;
            LoadData.loadTileMap();
            LoadMapgame.loadBG(LoadMapgame.bgID);
        }
        // Comes last because save() writes typeControl and GameCanvas.lowGraphic, which the steps
        // above may just have changed.
        save();
    }

    /// <summary>
    /// The order of the writes is the layout loadSetting() reads by position; a value added
    /// anywhere but at the end shifts the rest of stored records. Choices still waiting in an open
    /// window are not written.
    /// </summary>
    public static void save()
    {
        Out.printLine("saveeeeeeeeeeeeeeeeeeeee: " + mText.lang);
        DataOutputStreamQor data = new();
        data.writeBoolean(MySound.isSound);
        data.writeBoolean(MySound.isMusic);
        data.writeByte(typeControl);
        data.writeBoolean(GameCanvas.lowGraphic);
        data.writeByte(mText.lang);
        data.writeBoolean(MapScr.isShowPaintDebug);
        data.writeBoolean(MapScr.isShowMenuIconTop);
        data.writeShort(place(MapScr.xLogo18));
        data.writeShort(place(MapScr.yLogo18));
        data.writeByte(MapScr.indexLogo18);
        data.writeBoolean(isHelpHoldAuto);
        data.writeBoolean(GameCanvas.isTietKiemPin);
        RmsQor.saveRMS(RECORD, data.toByteArray());

        // Cuts off the fraction, so 12.7 gives 12; NaN and the infinities, which have no integer
        // value, become 0.
        static short place(float value) => float.IsFinite(value) ? (short)(int)value : (short)0;
    }

    /// <summary>
    /// Closes a window that is still open, which saves its choices, before the waiting copies are
    /// reset from the values in force.
    /// </summary>
    public void init()
    {
        if (objBg != null) close();
        wRect = w - 24;
        hRect = h - 24;
        iControl = typeControl;
        lowGraphic = GameCanvas.lowGraphic;

        Modal modal = Modal.cover(GameCanvas.objPopup, "Settings");
        objBackGround = modal.root;
        objBg = mUILib.CreateImageSliced(objBackGround, 0, 10, w, h, LoadData.sprBgCell);
        objBg.Name = "SettingPopup";
        UIImage bar = new TitleBar(objBg, -h / 2 - 2, w - 80, 16, mText.cauHinh).bar;
        UIImage leave = mUILib.createButton(bar, w / 2 + 6, -2, LoadData.sprClose, this, CLOSE, 0).image;

        Sprite land = Resources.Sprite("UI/imgGame/setting/sprLand");
        mUILib.CreateImage(objBg, 0, (h - mUILib.getHeight(land)) / 2 - 8, land);

        sprO = [Resources.Sprite("UI/imgGame/setting/sprO0"), Resources.Sprite("UI/imgGame/setting/sprO1")];
        // Icons 2 and 4 open a panel and have one picture; the others switch a setting and have
        // two.
        sprIcon = [.. Enumerable.Range(0, ICONS).Select(static i => icons(i, i is 2 or 4 ? 1 : 2))];
        wCell = mUILib.getWidth(sprO[0]) + 4;
        // The strip's top edge lies 40 units below the window's: with h = 180 that is y = -50,
        // whatever the cell size.
        float wStrip = ICONS * wCell + 10, hStrip = wCell + 10, yStrip = -h / 2 + 40 + hStrip / 2;
        objCheckTickTietKiem = check(objBg, -wStrip / 2, -h / 2 + 25, mText.tietKiemPin, BATTERY, 0);
        objCheckTickTietKiem.Active = GameCanvas.isTietKiemPin;
        createIcons(wStrip, hStrip, yStrip);
        modal.setKeys((UIObject)imgIcon[0].Parent, leave);

        // Both panels share this place, 7 units below the strip; clickIcon() shows at most one of
        // them.
        float hSub = hRect - 15 - hStrip, ySub = yStrip + hStrip / 2 + 7 + hSub / 2;
        objPopupCamChat = mUILib.CreatePanel(objBg, 0, ySub, wStrip, hSub, "objPopupCamChat");
        objCheckCamChat = checks(objPopupCamChat, 100, mText.camChat, CHAT);
        objPopupDieuKhien = mUILib.CreatePanel(objBg, 0, ySub, wStrip, hSub, "objPopupDieuKhien");
        objCheckDieuKhien = checks(objPopupDieuKhien, 70, mText.dieuKhien, CONTROL);
        objPopupCamChat.Active = objPopupDieuKhien.Active = false;
        showCamChat();
        showDieuKhien();
        setIcon();
        show();
    }

    static Sprite[] icons(int icon, int count) =>
        [.. Enumerable.Range(0, count).Select(i => Resources.Sprite($"UI/imgGame/setting/iconSetting{icon}{i}"))];

    void createIcons(float wStrip, float hStrip, float yStrip)
    {
        mUILib.createImageColor(objBg, 0, yStrip, wStrip + 2, hStrip + 2, mUILib.getColor(0xD9AD8A));
        UIImage strip = mUILib.createImageColor(objBg, 0, yStrip, wStrip, hStrip, mUILib.getColor(0xE4C3A0));
        imgIcon = new UIImage[ICONS];
        textIcon = new mTextLib[ICONS];
        for (int i = 0; i < ICONS; i++)
        {
            // The offset centres the row: with wCell = 30 the cells stand at -60, -30, 0, 30 and
            // 60.
            ImageClickButton cell = mUILib.createButton(strip, wCell * (i - 2), -5, sprO[0], this, ICON, i);
            imgIcon[i] = mUILib.CreateImage(cell.Object, 0, 0, sprIcon[i][0]);
            cell.image = sprIcon[i].Length == 1 ? imgIcon[i] : null;
            textIcon[i] = mUILib.createFont(cell.Object, mText.TEXT_CAUHINH[0][i], 0, wCell / 2 + 3, mUILib.TAHOMA_WHITE_SMALL, 0x854B5F, 1);
        }
        objFocus = mUILib.CreateImage(strip, 0, 0, sprO[1]);
        objFocus.Active = false;
    }

    /// <summary>
    /// Sets the boxes in one row, wBox apart. A caption's position is the index its click reports,
    /// so the order of the captions must match the control constants and the cases of
    /// clickCheckCamChat().
    /// </summary>
    UIObject[] checks(UIObject panel, float wBox, string[] captions, short idAction)
    {
        float y = 15 - mUILib.getWidth(panel.Height) / 2, x = -mUILib.getWidth(panel.Width) / 2;
        mUILib.CreateImageSliced(panel, 0, y, -2 * x, 28, Resources.Sprite("UI/imgGame/setting/sprPaper"));
        return [.. captions.Select((caption, i) => check(panel, x + wBox * i, y, caption, idAction, i))];
    }

    /// A check box 10 units right of x, with its caption; gives its mark.
    UIObject check(UIObject panel, float x, float y, string caption, short idAction, int index)
    {
        float wBox = mUILib.getWidth(LoadData.sprBgCheck[0]);
        mTextLib text = mUILib.createFont(panel, caption, 0, 0, mUILib.TAHOMA_WHITE, 0xAB7255, 1);
        // Text is placed by its middle, so half its width is added once it is known. A box 14 wide
        // spans x + 10 to x + 24, and its caption starts at x + 27.
        text.setPosition(x + 13 + wBox + text.width / 2, y);
        DisplayObject box = mUILib.createButton(panel, x + 10 + wBox / 2, y, LoadData.sprBgCheck[0], this, idAction, index).Object;
        return mUILib.CreateImage(box, 0, 0, 9, 9, LoadData.sprBgCheck[1]);
    }

    public override void performPopup(short idAction, short indexAction)
    {
        switch (idAction)
        {
            case CLOSE:
                close();
                break;
            case ICON:
                clickIcon(indexAction);
                break;
            case CHAT:
                clickCheckCamChat(indexAction);
                break;
            case CONTROL:
                clickCheckDieuKhien(indexAction);
                break;
            case BATTERY:
                objCheckTickTietKiem.Active = GameCanvas.isTietKiemPin = !GameCanvas.isTietKiemPin;
                break;
        }
    }

    /// <summary>
    /// A click on any icon moves the focus and hides the panels that belong to other icons.
    /// </summary>
    void clickIcon(int icon)
    {
        objFocus.Active = true;
        mUILib.setPosition(objFocus, wCell * (icon - 2), -5);
        objPopupDieuKhien.Active = icon == 2;
        objPopupCamChat.Active = icon == 4;
        switch (icon)
        {
            case 0:
                MySound.isSound = !MySound.isSound;
                break;
            case 1:
                MySound.isMusic = !MySound.isMusic;
                break;
            case 3:
                // Changes only the waiting copy, since bringing it into force reloads the map's
                // tiles and background.
                lowGraphic = !lowGraphic;
                break;
        }
        setIcon();
    }

    public void setIcon()
    {
        mUILib.setSprite(imgIcon[0], sprIcon[0][MySound.isSound ? 0 : 1]);
        mUILib.setSprite(imgIcon[1], sprIcon[1][MySound.isMusic ? 0 : 1]);
        // The second picture stands for low graphics switched on, the reverse of sound and music
        // above.
        mUILib.setSprite(imgIcon[3], sprIcon[3][lowGraphic ? 1 : 0]);
        textIcon[3].setText(mText.TEXT_CAUHINH[lowGraphic ? 1 : 0][3]);
    }

    public void clickCheckDieuKhien(int index)
    {
        iControl = (sbyte)index;
        showDieuKhien();
    }

    /// <summary>
    /// The two blocks are independent of each other, take effect at once and are not among the
    /// values save() writes.
    /// </summary>
    public void clickCheckCamChat(int index)
    {
        if (index == 0) ChatManagerQor.blockGlobalChat = !ChatManagerQor.blockGlobalChat;
        else ChatManagerQor.blockPrivateChat = !ChatManagerQor.blockPrivateChat;
        showCamChat();
    }

    void showDieuKhien()
    {
        // Testing all marks against the one choice clears the old mark as the new one appears.
        for (int i = 0; i < objCheckDieuKhien.Length; i++) objCheckDieuKhien[i].Active = i == iControl;
    }

    void showCamChat()
    {
        objCheckCamChat[0].Active = ChatManagerQor.blockGlobalChat;
        objCheckCamChat[1].Active = ChatManagerQor.blockPrivateChat;
    }

    public override void closePopup() => close();

    /// <summary>
    /// Needs a window built by init(), as objBackGround is null before. saveSetting() can run after
    /// the objects are destroyed because it reads only iControl and lowGraphic.
    /// </summary>
    public override void close()
    {
        base.close();
        objBackGround.Destroy();
        sprO = null;
        sprIcon = null;
        saveSetting(true);
    }
}
