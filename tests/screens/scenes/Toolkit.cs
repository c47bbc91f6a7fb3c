/*
 * Draws the building blocks of the interface outside the game's own windows: a sample window, a
 * plate for each builder, the text types, the input fields, and pictures and texts in the world.
 * The interface scenes hang under GameCanvas.objPopup, while kitWorld uses Stage.World. kitWindow
 * is put together from kitCells and kitButton; the other scenes lay their samples out in grids
 * counted from the middle. kitBuilders also checks that no builder of mUILib has been left out.
 */
using System.Reflection;
using Kessar.Engine;
using static Kessar.mUILib;

namespace Kessar.Tests;

static partial class Scenes
{
    /// <summary>
    /// The plain background of the sample sheets, used for the mounts as well.
    /// </summary>
    const int SheetColor = 0x8FA89B;

    /// <summary>The builders of the interface toolkit.</summary>
    static readonly Scene[] toolkit =
    [
        new("toolkit-window", kitWindow),
        new("toolkit-builders", kitBuilders) { Wordless = true },
        new("toolkit-texts", kitTexts) { Wordless = true },
        new("toolkit-fields", kitFields) { Wordless = true },
        new("toolkit-world", kitWorld) { Wordless = true },
    ];

    /// <summary>
    /// Covers the whole popup layer and is returned as the parent of the samples, so their places
    /// count from the middle of the screen.
    /// </summary>
    static UIImage kitSheet() => createImageColor(GameCanvas.objPopup, 0, 0, GameCanvas.w, GameCanvas.h, getColor(SheetColor));

    /// <summary>Shows all parts of a window together; its second button is held down.</summary>
    static void kitWindow()
    {
        const int W = 270, H = 200;
        UIObject window = CreatePanel(GameCanvas.objPopup, -10, 4, W, H, "window");
        for (int i = 0; i < 4; i++)
        {
            int state = i == 0 ? 1 : 0;
            // The first tab is the chosen one: it has the other picture and stands one unit
            // further out, at x = 149.5 against 148.5.
            UIImage tab = createButton(window, W / 2 + 13.5f + state, i * 32 - 60, LoadData.sprTab[state], null).image;
            CreateImage(tab, -1, 0, LoadData.sprIconInven[i][state]);
        }
        createImageColor(window, 0, 0, W - 8, H - 8, getColor(Colors.background));
        CreateImageSliced(window, 0, 0, W, H, LoadData.sprBgPopup);
        createButton(new TitleBar(window, -H / 2, W - 80, 16, mText.nameMenuLeft[1]).bar, W / 2, -2, LoadData.sprClose, null);

        string[] tabs = [mText.TITLECONVERT[1], mText.GIAN_HANG[1]];
        foreach ((int i, string caption) in tabs.Index())
        {
            UIImage tab = createButtonSlided(window, i * 62 - 88, -74, 60, 18, LoadData.sprTab[i == 0 ? 3 : 2], null).image;
            createFont(tab, caption, 0, 0, TAHOMA_WHITE, Colors.color_grown, 1);
        }
        kitCells(createImageScroll(window, 0, -7, 244, 116, "cells", true, LoadData.sprBgTextKynang));

        ImageClickButton[] buttons = [kitButton(window, -92, mText.suDung, true), kitButton(window, -28, mText.sapXep, true), kitButton(window, 36, mText.boItem, false)];
        // There is no matching release, so the button stays in its pressed look.
        buttons[1].OnPointerDown(new PointerEvent());
        UIImage purse = CreateImageSliced(window, 98, 72, 48, 14, LoadData.sprBgMoney);
        CreateImage(purse, -21, 0, 16, 16, LoadData.sprIconVang);
        createFont(purse, "1.240", 4, 0, TAHOMA_WHITE_SMALL, Colors.textLuong, 1);
    }

    /// <summary>Shows plain cells, the five tiers with their glow, and the frame of the chosen cell.</summary>
    static void kitCells(ScrollView view)
    {
        const int COLUMNS = 7, ROWS = 4, CELL = 34;
        int[] icons = [2599, 2603, 2600, 2602, 2601, 2604, 2339, 2338, 961];
        // The list is 142 high and the view that kitWindow passes only 116, so there is something
        // to scroll.
        UIObject list = createList(view, ROWS * CELL + 6);
        for (int i = 0; i < COLUMNS * ROWS; i++)
        {
            // The first cells take the colour of their tier, as many as there are colours; the
            // rest get the plain cell.
            bool isUpgraded = i < LoadData.sprCellColor.Length;
            // Subtracting half the count centres the grid: columns run from -102 to 102 and rows
            // from -51 to 51. The picture is one unit smaller than the cell, which leaves a gap.
            UIImage cell = CreateImage(list, (i % COLUMNS - (COLUMNS - 1) / 2f) * CELL, (i / COLUMNS - (ROWS - 1) / 2f) * CELL,
                CELL - 1, CELL - 1, isUpgraded ? LoadData.sprCellColor[i] : LoadData.sprBgCellIcon[0]);
            if (i < icons.Length) CreateImage(cell, 0, 0, ManagerImgSmall.getSpr(icons[i]).spr);
            // The last number differs from tier to tier, 1, 6, 11 and so on, so the glows are not
            // all alike at the same moment.
            if (isUpgraded) new ImageEffCellItem().setObj(createImageColor(cell, 0, 0, CELL, CELL, Color.White), null, i * 5 + 1);
            // Frames the last cell with an icon, index 8, which lies in the second row. The frame
            // is one unit larger than the cell.
            if (i == icons.Length - 1) CreateImageSliced(cell, 0, 0, CELL + 1, CELL + 1, LoadData.sprBgCellIcon[1]);
        }
    }

    static ImageClickButton kitButton(UIObject window, float x, string caption, bool isYes)
    {
        ImageClickButton button = createButtonSlided(window, x, 72, PopupQor.wBut, PopupQor.hBut, isYes ? LoadData.sprButOK : LoadData.sprButNO, null);
        // The caption hangs under the button's own object and is also stored in button.text, so
        // the button can reach it.
        button.text = createFont(button.Object, caption, 0, -1, TAHOMA_NO_BORDER, isYes ? Colors.buttonOk : Colors.buttonNo, 1).text;
        return button;
    }

    /// <summary>Shows the result of each builder, on a plate whose middle is the place given to the builder.</summary>
    static void kitBuilders()
    {
        // The table below pairs a builder's name with a call that shows it. nameof keeps the names
        // in step with the code, and the same names are used for the check and for the labels.
        const int COLUMNS = 7, W = 60, H = 50;
        (Sprite icon, Sprite face, float z) = (LoadData.sprClose, LoadData.sprButOK, GameMidlet.zoomLevel);
        (Color jade, Color gold) = (getColor(0x3FA77A), getColor(0xFFB640));
        (string Name, Action<UIObject> Build)[] builders =
        [
            (nameof(CreateImage), o => CreateImage(o, 0, 0, icon)),
            (nameof(CreateImage2), o => CreateImage2(o, 0, 0, icon)),
            (nameof(CreateImage2_4), o => CreateImage2_4(o, 0, 0, icon)),
            (nameof(CreateImage4), o => CreateImage4(o, 0, 0, icon)),
            (nameof(CreateImageSliced), o => CreateImageSliced(o, 0, 0, 50, 34, LoadData.sprBgCell)),
            (nameof(CreateImageSlice), o => CreateImageSlice(o, 0, 0, 50, 34, LoadData.sprBgPannel)),
            (nameof(CreateImageRaw), o => CreateImageRaw(o, 0, 0, 30, 20)),
            (nameof(CreateImageTrans), o => carry(CreateImageTrans(o, 0, 0, 40, 30))),
            (nameof(createImageColor), o => createImageColor(o, 0, 0, 30, 20, jade)),
            (nameof(CreateImageScreen), o => shrink(CreateImageScreen(o, LoadData.getSprBgLogin()))),
            (nameof(CreatePanel), o => carry(CreatePanel(o, 0, 0, 40, 30, "panel"))),
            (nameof(CreatePanelScale), o => carry(CreatePanelScale(o, 0, 0, 40, 30, "panel"))),
            (nameof(CreatePanelMask), o => carry(CreatePanelMask(o, 0, 0, 14 * z, 14 * z, "panel"))),
            (nameof(CreatePanelG), o => carry(CreatePanelG(o, o.ScreenRect.X / z, o.ScreenRect.Y / z, 20, 20, "panel", TOP + LEFT))),
            (nameof(createButton), o => createButton(o, 0, 0, LoadData.sprRefresh, null)),
            (nameof(createButton2), o => createButton2(o, 0, 0, LoadData.sprAdd, null)),
            (nameof(createButton2_4), o => createButton2_4(o, 0, 0, LoadData.sprSort, null)),
            (nameof(createButton4), o => createButton4(o, 0, 0, LoadData.sprRefresh, null)),
            (nameof(createButtonSlided), o => createButtonSlided(o, 0, 0, 50, 22, face, null)),
            (nameof(createButtonClick), o => createButtonClick(o, 0, 0, 40, 20, jade, gold, null, 0, 0).OnPointerDown(new PointerEvent())),
            (nameof(createList), o => rows(createPannelScroll(o, 0, 0, 44, 34, "view", true), isAtEnd: true)),
            (nameof(createPannelScroll), o => rows(createPannelScroll(o, 0, 0, 44, 34, "view", true))),
            (nameof(createPannelScroll1), o => rows(createPannelScroll1(o, 0, 0, 44, 34, "view", true))),
            (nameof(createPannelScroll2), o => rows(createPannelScroll2(o, 0, 0, 44, 34, "view", true))),
            (nameof(createImageScroll), o => rows(createImageScroll(o, 0, 0, 50, 34, "view", true, LoadData.sprBgTextKynang))),
            (nameof(createFont), o => createFont(o, "Cô <color=#FFB640>Lan</color>", 0, 0, TAHOMA_BORDER, 1)),
            (nameof(createMyText), o => createMyText(o, "Một hai <b>ba</b> bốn năm", 0, 0, Color.White, TAHOMA_WHITE, 0).setRect(44, 30)),
            (nameof(createText2), o => createText2(o, "น้ำใจ", 0, 0, 12, MyFontLib.fontGothic, 0xFFFFFF, 2)),
        ];
        // Collects the public static methods whose names begin with "create" in either spelling,
        // since mUILib has both.
        IEnumerable<string> declared = typeof(mUILib).GetMethods(BindingFlags.Public | BindingFlags.Static).Select(m => m.Name)
            .Where(name => name.StartsWith("create", StringComparison.OrdinalIgnoreCase));
        // Fails when mUILib has a builder that the table lacks; only CreateEventSystem is excused.
        // Overloads count once, because Except compares names and drops repeats. A new builder
        // therefore needs a row in the table before this scene can be shown.
        Assert.Equal([nameof(CreateEventSystem)], declared.Except(builders.Select(b => b.Name)));

        (GameCanvas.perW, GameCanvas.perH, GameCanvas.perZoom) = (1.5f, 0.75f, z);
        // The scales were set just before this, ahead of any builder, since the calls in the table
        // run only in the loop below. perW and perH differ, so a builder that scales by them gives
        // a stretched result.
        UIImage sheet = kitSheet();
        foreach ((int i, (string name, Action<UIObject> build)) in builders.Index())
        {
            // The 28 builders fill four rows of seven, with rows 58 apart from -87 to 87; a
            // further one would start a fifth row below the centred block. The plate has to be in
            // place before build runs, because the call for CreatePanelG reads its position on the
            // screen.
            UIImage plate = createImageColor(sheet, (i % COLUMNS - 3) * W, (i / COLUMNS - 1.5f) * (H + 8), W - 4, H - 8, getColor(0x66807A));
            build(plate);
            createFont(plate, name, 0, H / 2, ROBOTO_CON_24, 1).fit(W - 2);
        }

        // Puts an icon in the middle of a panel, so that its place can be seen.
        void carry(UIObject panel) => CreateImage(panel, 0, 0, icon);

        // Makes the screen-sized picture a tenth of its size, or it would cover the other plates.
        static void shrink(UIObject picture) => picture.ScaleX = picture.ScaleY = 0.1f;

        // Fills a view with four rows of 14, 56 in all, which is more than the 34 that the views
        // are high. The first row has its own picture, so one can tell whether the list stands at
        // its start or its end.
        static void rows(ScrollView view, bool isAtEnd = false)
        {
            UIObject list = createList(view, 56, isAtEnd);
            for (int i = 0; i < 4; i++) CreateImageSliced(list, 0, i * 14 - 21, 42, 13, i == 0 ? LoadData.sprBgBanBeFocus : LoadData.sprCell[1]);
        }
    }

    /// <summary>Shows every type of text, in its own colours.</summary>
    static void kitTexts()
    {
        const int ROWS = 11;
        UIImage sheet = kitSheet();
        // Fills columns of eleven from top to bottom: type 12 stands in column 1 and row 1, at x =
        // -82 and y = -92. The columns are centred on the third, so the sheet is laid out for five
        // of them.
        for (int type = 0; type < SIZE_FONT.Length; type++)
            createFont(sheet, $"{type} Ấm", (type / ROWS - 2) * 82, (type % ROWS - (ROWS - 1) / 2f) * 23, type, 1);
    }

    /// <summary>Shows every type of input, a low field, and a placeholder; at the right in the colours of the account windows.</summary>
    static void kitFields()
    {
        UIImage frame = CreateImageSliced(GameCanvas.objPopup, 0, 0, 300, 220, LoadData.sprBgCell);
        // The index is also the inputType, so the order of the texts decides which type shows
        // which text. The entry "14" makes the low field, and the empty one lets the placeholder
        // show.
        string[] contents = ["Xin chào <b> สวัสดี", "12.5", "secret", "abc123", "lan@example.org", "Minh Khôi", "14", ""];
        foreach ((int i, string content) in contents.Index())
        {
            // A function and not a variable, because both columns need a field object of their own
            // with the same content.
            TFieldQor field() => new() { width = 130, height = content == "14" ? 14 : 20, inputType = i, text = content, textSug = "Nhập tên" };
            field().createUI(frame, -68, i * 24 - 84);
            TFieldQor account = field();
            // Set before createUI, which builds the field; the right column also gets its own
            // background picture.
            account.isSDK = true;
            account.createUI(frame, 68, i * 24 - 84, Resources.Sprite(LoadData.getPathSDK() + "TFX_2"));
        }
    }

    /// <summary>Shows world pictures by anchor (the dot is the place given) and by transform code, and the types of world texts.</summary>
    static void kitWorld()
    {
        DisplayObject map = new(Stage.World, "map");
        new mSpriteRender(map, "sheet", GameCanvas.w, GameCanvas.h, SheetColor, mSpriteRender.L_MAP).setPositionCenter(0, 0);
        // Counts through the anchor constants from the first to the last, so their numbers must
        // follow one another.
        for (int anchor = mSpriteRender.TOP_LEFT; anchor <= mSpriteRender.BOTTOM_RIGHT; anchor++)
        {
            float x = anchor * 64 - 160;
            mSpriteRender.paintSetPosition(map, null, x, -80, LoadData.sprIconGame[7], 0, "anchored", anchor, mSpriteRender.TRANS_NONE);
            // Marks the very point passed to paintSetPosition, so the picture's shift from the dot
            // shows what its anchor does.
            new mSpriteRender(map, "place", 3, 3, 0xD8432F, 1).setPositionCenter(x, -80);
        }
        // Draws the same picture once per transform code, 42 units apart, always anchored at its
        // centre.
        for (int code = mSpriteRender.TRANS_NONE; code <= mSpriteRender.TRANS_MIRROR_180; code++)
            mSpriteRender.paintSetPosition(map, null, code * 42 - 168, -20, LoadData.sprPk[15], 0, "turned", mSpriteRender.CENTER, code);
        // Four texts to a row: type 5 stands in column 1 and row 1, at x = -50 and y = 66.
        for (int type = 0; type < mTextMesh.SIZE.Length; type++)
            new mTextMesh(map, $"{type} Cô Lan น้ำใจ", type, "name").setPositionCenter(type % 4 * 100 - 150, type / 4 * 36 + 30);
    }
}
