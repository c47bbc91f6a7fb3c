/*
 * Holds the player's settings in two stages. loadSetting fills the game's static fields from the
 * record, or writes a first record if there is none. In the window that init builds, the sound,
 * music, power saving and chat switches change the live values at once, while the control type and
 * graphics quality wait in iControl and lowGraphic until close calls saveSetting, which puts them
 * in force and reloads what depends on them. save and readSetting share one layout by byte
 * position, so they must be changed together.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The settings window, and the record that keeps the settings on this device.</summary>
public class SettingPopupQor : PopupQor
{
    /// <summary>
    /// The numbers are stored in the record, checked against this range on reading, and match the
    /// places of the captions in mText.dieuKhien.
    /// </summary>
    public const sbyte T_3_HUONG = 0, T_2_HUONG = 1, T_ANALOG = 2;

    const string RECORD = "loadSetting";

    // The index of the language in the record.
    const int LANGUAGE = 4;
    /// <summary>
    /// Places in the icon strip, which also select pictures and captions. They are not positions in
    /// the record: 4 is the chat icon here but the language there.
    /// </summary>
    const int SOUND = 0, MUSIC = 1, CONTROLS = 2, GRAPHICS = 3, CHAT = 4, ICONS = 5;

    public static SettingPopupQor me;

    public static SettingPopupQor gI() => me ??= new();

    /// <summary>The control type in force.</summary>
    public static sbyte typeControl
    {
        get => GameCanvas.typeControl;
        set => GameCanvas.typeControl = value;
    }

    /// <summary>The control type chosen in the window, which counts from its closing on.</summary>
    public static sbyte iControl;
    public static bool isHelpHoldAuto = true;

    public int w = 255, h = 180;

    /// <summary>Chosen in the window; takes effect when it closes. GameCanvas has the current value.</summary>
    public bool lowGraphic = GameCanvas.lowGraphic;
    public float wCell;
    public Sprite[] sprO;

    /// <summary>Pictures by icon, then for on and off.</summary>
    public Sprite[][] sprIcon;
    public UIImage[] imgIcon;
    public mTextLib[] textIcon;
    public UIObject objPopupDieuKhien, objPopupCamChat, objFocus;
    public CheckBox[] objCheckDieuKhien;

    public static void loadSetting()
    {
        if (!readSetting()) saveSetting(false);
    }

    /// <summary>Loads the texts that are shown before the game has loaded, in the player's language.</summary>
    public static void loadFirstWords()
    {
        // The language must be set before the words are loaded. Without a usable record,
        // mText.lang keeps its value.
        readLanguage(RmsQor.loadRMS(RECORD));
        mText.loadFirstWords();
    }

    static void readLanguage(sbyte[] data)
    {
        // A null record gives a null length, which compares as false. A record of 4 bytes ends at
        // index 3 and is too short as well.
        if (data?.Length > LANGUAGE && mText.isLanguage(data[LANGUAGE])) mText.lang = data[LANGUAGE];
    }

    /// <summary>Reads the saved settings; false if there are none.</summary>
    static bool readSetting()
    {
        sbyte[] data = RmsQor.loadRMS(RECORD);
        if (data == null) return false;

        read(0, ref MySound.isSound);
        read(1, ref MySound.isMusic);
        // Both fields take the value, so that saveSetting sees no pending change. A byte outside 0
        // to 2, such as 3 or -1, changes neither.
        if (byteAt(2) is { } control and >= T_3_HUONG and <= T_ANALOG) typeControl = iControl = control;
        read(3, ref GameCanvas.lowGraphic);
        // The instance may be older than the value just read. Without this copy, the next
        // saveSetting could take the difference for a choice and bring back the old quality.
        gI().lowGraphic = GameCanvas.lowGraphic;
        readLanguage(data);
        Out.printLine("loadSetting: " + mText.lang);
        read(5, ref MapScr.isShowPaintDebug);
        read(6, ref MapScr.isShowMenuIconTop);
        // The position and face are taken together or not at all. Byte 11 comes after both shorts,
        // so its presence also proves that shortAt stays inside the array.
        if (byteAt(11) is { } logo and (0 or 1)) (MapScr.ageBadge.x, MapScr.ageBadge.y, MapScr.ageBadge.face) = (shortAt(7), shortAt(9), logo);
        read(12, ref isHelpHoldAuto);
        read(13, ref GameCanvas.isTietKiemPin);
        return true;

        // Values that a shorter or damaged record lacks stay as they are.
        sbyte? byteAt(int at) => at < data.Length ? data[at] : null;
        // High byte first. The low byte must lose its sign before the two are joined: 1 and -56
        // give 256 + 200 = 456, but without the cast the sign bits would cover the high byte and
        // give -56.
        short shortAt(int at) => (short)(data[at] << 8 | (byte)data[at + 1]);
        void read(int at, ref bool value)
        {
            if (byteAt(at) is { } b and (0 or 1)) value = b == 1;
        }
    }

    /// <summary>Applies what was chosen, and saves it.</summary>
    public static void saveSetting(bool isShow)
    {
        followMusic();
        if (typeControl != iControl)
        {
            typeControl = iControl;
            LoadData.loadImageAnalog();
        }
        if (gI().lowGraphic != GameCanvas.lowGraphic)
        {
            // The flag changes before the reloads, so that the code they run sees the new quality.
            GameCanvas.lowGraphic = gI().lowGraphic;
            LoadData.loadTileMap();
            LoadMapgame.loadBG(LoadMapgame.bgID);
        }
        save();
    }

    static void followMusic()
    {
        if (!MySound.isMusic) MySound.stopAllMusic();
        if (GameCanvas.currentScr is MapScr) LoadMapgame.playMusicBg();
    }

    /// <summary>Saves what was chosen, even before it takes effect: the game may end before the window closes.</summary>
    public static void save()
    {
        Out.printLine("saveeeeeeeeeeeeeeeeeeeee: " + mText.lang);
        DataOutputStreamQor data = new();
        // The order is the format: one byte for a boolean or byte, two for a short, which puts the
        // badge's x at 7, its y at 9 and its face at 11. Append new values at the end, since
        // readSetting accepts shorter records, while an insertion would shift what follows.
        data.writeBoolean(MySound.isSound);
        data.writeBoolean(MySound.isMusic);
        data.writeByte(iControl);
        data.writeBoolean(gI().lowGraphic);
        data.writeByte(mText.lang);
        data.writeBoolean(MapScr.isShowPaintDebug);
        data.writeBoolean(MapScr.isShowMenuIconTop);
        data.writeShort(place(MapScr.ageBadge.x));
        data.writeShort(place(MapScr.ageBadge.y));
        data.writeByte(MapScr.ageBadge.face);
        data.writeBoolean(isHelpHoldAuto);
        data.writeBoolean(GameCanvas.isTietKiemPin);
        RmsQor.saveRMS(RECORD, data.toByteArray());

        // NaN and infinity become 0, and a fraction is cut off towards zero: 12.9 is stored as 12
        // and -12.9 as -12.
        static short place(float value) => float.IsFinite(value) ? (short)(int)value : (short)0;
    }

    public void init()
    {
        // An open window is closed first, which applies and saves its choices before the fields
        // below are set afresh.
        if (objBg != null) close();
        iControl = typeControl;
        lowGraphic = GameCanvas.lowGraphic;

        WindowFrame frame = openWindow("SettingPopup", w, h, mText.cauHinh, close, y: 10);
        Sprite land = Resources.Sprite("UI/imgGame/setting/sprLand");
        mUILib.CreateImage(objBg, 0, (h - mUILib.getHeight(land)) / 2 - 8, land);

        sprO = [Resources.Sprite("UI/imgGame/setting/sprO0"), Resources.Sprite("UI/imgGame/setting/sprO1")];
        sprIcon = [.. Enumerable.Range(0, ICONS).Select(static i => icons(i, i is CONTROLS or CHAT ? 1 : 2))];
        wCell = mUILib.getWidth(sprO[0]) + 4;
        // Positions count from the window's centre. With h = 180 the top edge is at -90, so the
        // strip begins at -50, and yStrip is its middle.
        float wStrip = ICONS * wCell + 10, hStrip = wCell + 10, yStrip = -h / 2 + 40 + hStrip / 2;
        check(objBg, -wStrip / 2, -h / 2 + 25, mText.tietKiemPin, () => GameCanvas.isTietKiemPin, toggleSaver);
        createIcons(wStrip, hStrip, yStrip);
        modal.setKeys((UIObject)imgIcon[0].Parent, frame.closeButton);

        float xBoxes = -wStrip / 2, yBoxes = yStrip + hStrip / 2 + 22;
        objPopupCamChat = createPaper(yBoxes, wStrip, "objPopupCamChat");
        check(objPopupCamChat, xBoxes, 0, mText.camChat[0], () => ChatManagerQor.blockGlobalChat, () => ChatManagerQor.blockGlobalChat ^= true);
        check(objPopupCamChat, xBoxes + 100, 0, mText.camChat[1], () => ChatManagerQor.blockPrivateChat, () => ChatManagerQor.blockPrivateChat ^= true);
        objPopupDieuKhien = createPaper(yBoxes, wStrip, "objPopupDieuKhien");
        // The boxes work as a group: box i is on while iControl equals i, so choosing one clears
        // the others.
        objCheckDieuKhien = [.. mText.dieuKhien.Select((caption, i) =>
            check(objPopupDieuKhien, xBoxes + 70 * i, 0, caption, () => iControl == i, () => iControl = (sbyte)i))];
        // createIcons has put up the first picture of each icon, so the actual states must be
        // shown now.
        setIcon();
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
            // A copy for this round. The lambda would otherwise share the loop variable, and after
            // the loop a click on any icon would pass 5.
            int icon = i;
            ImageClickButton cell = mUILib.createButton(strip, xOfIcon(i), -5, sprO[0], new Call(() => clickIcon(icon)));
            imgIcon[i] = mUILib.CreateImage(cell.Object, 0, 0, sprIcon[i][0]);
            cell.image = sprIcon[i].Length == 1 ? imgIcon[i] : null;
            textIcon[i] = mUILib.createFont(cell.Object, mText.TEXT_CAUHINH[0][i], 0, wCell / 2 + 3, mUILib.TAHOMA_WHITE_SMALL, 0x854B5F, 1);
            textIcon[i].text.Touchable = true;
        }
        objFocus = mUILib.CreateImage(strip, 0, 0, sprO[1]);
        objFocus.Active = false;
    }

    /// <summary>
    /// The division is whole, 5 / 2 = 2, so icon 2 stands in the middle at 0, icon 0 two cells to
    /// its left and icon 4 two cells to its right.
    /// </summary>
    float xOfIcon(int icon) => wCell * (icon - ICONS / 2);

    // Hidden until its icon is clicked.
    UIObject createPaper(float y, float wPaper, string name)
    {
        UIImage paper = mUILib.CreateImageSliced(objBg, 0, y, wPaper, 28, Resources.Sprite("UI/imgGame/setting/sprPaper"));
        (paper.Name, paper.Active) = (name, false);
        return paper;
    }

    /// <summary>Switches power saving. Switching it off also cancels a sleep that it has announced.</summary>
    static void toggleSaver()
    {
        GameCanvas.isTietKiemPin ^= true;
        if (!GameCanvas.isTietKiemPin) GameCanvas.setSleep(false);
    }

    // The box begins 10 units right of x.
    static CheckBox check(UIObject panel, float x, float y, string caption, Func<bool> isOn, Action onClick) =>
        CheckBox.create(panel, x + 10 + CheckBox.side / 2, y, caption, 0xAB7255, isOn, () =>
        {
            onClick();
            save();
        });

    public void clickIcon(int icon)
    {
        objFocus.Active = true;
        mUILib.setPosition(objFocus, xOfIcon(icon), -5);
        objPopupDieuKhien.Active = icon == CONTROLS;
        objPopupCamChat.Active = icon == CHAT;
        // Controls and chat have no case, as their settings change through the boxes in their
        // panels.
        switch (icon)
        {
            case SOUND:
                MySound.isSound = !MySound.isSound;
                save();
                break;
            case MUSIC:
                MySound.isMusic = !MySound.isMusic;
                followMusic();
                save();
                break;
            case GRAPHICS:
                lowGraphic = !lowGraphic;
                save();
                break;
        }
        setIcon();
    }

    public void setIcon()
    {
        // Picture 0 means on and 1 off, but for graphics 1 means low quality. This works between
        // init and close, which drops the pictures.
        mUILib.setSprite(imgIcon[SOUND], sprIcon[SOUND][MySound.isSound ? 0 : 1]);
        mUILib.setSprite(imgIcon[MUSIC], sprIcon[MUSIC][MySound.isMusic ? 0 : 1]);
        mUILib.setSprite(imgIcon[GRAPHICS], sprIcon[GRAPHICS][lowGraphic ? 1 : 0]);
        textIcon[GRAPHICS].setText(mText.TEXT_CAUHINH[lowGraphic ? 1 : 0][GRAPHICS]);
    }

    public override void close()
    {
        base.close();
        sprO = null;
        sprIcon = null;
        // iControl and lowGraphic outlive the window, so they can still be applied after it has
        // closed and the pictures are released.
        saveSetting(true);
    }
}
