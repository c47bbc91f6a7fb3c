/*
 * Shows a character in two halves, built by init from the sizes that measure works out first.
 * showViewInfo takes the character from MapScr and opens the window. Clicks on the worn items
 * arrive in performPopup, which passes the item of the slot to choose. The field chosen ties the
 * panel to that item: updateItemInfo ignores details of any other, so a late answer cannot replace
 * what the player is looking at.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Another player: the worn items on the left, the figures on the right.</summary>
public class PlayerInfoPopupQor : MapViewPopup
{
    public const short CLOSE = 0, CLICK_BODY = 1, TAP_BESIDE = 2, CLICK_FASHION = 5, CLICK_ARROW = 6;

    // Distance of both halves below the middle of the screen.
    const float Y_HALVES = 5;

    public static PlayerInfoPopupQor me;

    public static PlayerInfoPopupQor gI() => me ??= new();

    /// <summary>This window or the character window is open.</summary>
    public static bool isPaintInfoMe => GameCanvas.currentPop is PlayerInfoPopupQor or BagPopupQor;

    /// <summary>The character that the window shows.</summary>
    public static Char curCharViewInfo;

    public EquipmentPanel equipment { get; private set; }

    // Whether a fashion slot is unfolded; kept for the next opening.
    readonly bool[] isFashionOpen = new bool[EquipmentPanel.FASHION_SLOTS];

    float wRect, hRect, wPopup, hPopup, xPopup, wTrangBi, wCellTrangBi;

    // The item whose details are to be shown.
    ItemGame chosen;

    /// <summary>Shows the character that the map screen views.</summary>
    public void showViewInfo()
    {
        // The window keeps its own reference, so it goes on showing this character if MapScr's
        // field changes.
        curCharViewInfo = MapScr.curCharViewInfo;
        makeRoom();
        MapScr.indexMenu = BagPopupQor.TAB_ACCOUNT;
        MapScr.indexTitle = 1;
        MapScr.gI().left = MapScr.gI().center = MapScr.gI().right = null;
        init();
    }

    void init()
    {
        measure();
        chosen = null;
        openCover("Invetory", Modal.DARK).onTap(this, TAP_BESIDE);
        WindowFrame frame = WindowFrame.paper(objBg, xPopup, Y_HALVES, wPopup, hPopup, "objPopup", LoadData.sprBgPopup);
        frame.addClose(wPopup / 2 - 2, -hPopup / 2, () => performPopup(CLOSE, 0));
        createThongTin(mUILib.CreatePanel(frame.body, 0, 0, wRect, hRect, "ThongTin"));
        createTrangBi();
    }

    /// <summary>
    /// Tries the roomy layout first and replaces it if both halves and the side tabs are wider than
    /// the screen. With cells of 28, wRect is 140 and each half 164 wide; the narrow layout counts
    /// 25 a cell, giving 125, a right half of 153 and a left one of 128. The height is the same in
    /// both.
    /// </summary>
    void measure()
    {
        const int COLUMNS = 5, ROWS = 6;
        float cell = mUILib.getWidth(LoadData.sprBgCellIcon[0]);
        hPopup = (GameCanvas.h > ROWS * cell ? ROWS * cell + 20 : GameCanvas.h) - 30;
        hRect = hPopup - 20;

        wRect = COLUMNS * cell;
        wPopup = wTrangBi = wRect + 24;
        wCellTrangBi = cell + 2;
        xPopup = wPopup / 2 - 12;
        if (2 * wPopup + SideTabs.wTab <= GameCanvas.w) return;

        float small = cell - 3;
        wRect = COLUMNS * small;
        wPopup = wRect + 28;
        wTrangBi = wPopup - small;
        wCellTrangBi = cell - 12;
        xPopup = wPopup / 2 - 31;
    }

    void createThongTin(UIObject page)
    {
        // Created before the null check, so that a missing character still leaves an empty page.
        ScrollList area = Figures.createArea(page, wRect, hRect);
        if (curCharViewInfo == null) return;
        NamePlate.create(page, hRect, PlainText.Of(curCharViewInfo.name));
        Figures.show(area, curCharViewInfo, isOwn: false);
    }

    void createTrangBi()
    {
        // Puts the left half's right edge 2 short of the right half's left edge. In the roomy
        // example xPopup is 70, so x is 70 - 164 - 2 = -96, and the edges lie at -14 and -12.
        float x = xPopup - (wPopup + wTrangBi) / 2 - 2;
        equipment = new EquipmentPanel(objBg, x, Y_HALVES, wTrangBi, hPopup, wCellTrangBi, isFashionOpen)
        {
            onBody = (slot, _) => performPopup(CLICK_BODY, (short)slot),
            onFashion = (slot, _) => performPopup(CLICK_FASHION, (short)slot),
            onArrow = slot => performPopup(CLICK_ARROW, (short)slot),
            scale = 1.2f, scaleHero = 0.55f, heroMoves = true,
        };
        if (curCharViewInfo != null) equipment.show(curCharViewInfo);
    }

    public override void performPopup(short idAction, short indexAction)
    {
        // Actions that arrive after closing are dropped, since the code below needs the window's
        // parts.
        if (objBg == null) return;
        switch (idAction)
        {
            case CLOSE: closePopup(); break;
            case TAP_BESIDE: dropItemInfo(); break;
            case CLICK_BODY:
                MapScr.indexSelect = indexAction;
                // An empty slot passes null, which ends the previous choice and shows no details.
                choose(ItemGame.U_BODY, equipment.body[indexAction].item);
                break;
            case CLICK_FASHION: choose(ItemGame.U_BODY_FASHION, equipment.fashion[indexAction].cell.item); break;
            // Only the arrow of the slot whose item is chosen closes the details; other arrows
            // leave them open.
            case CLICK_ARROW when chosen == equipment.fashion[indexAction].cell.item: dropItemInfo(); break;
        }
    }

    // Shows what is known of the item, and requests the rest.
    void choose(int typeUI, ItemGame item)
    {
        // Needed for an empty slot too: updateItemInfo ignores null, so the old panel would
        // otherwise stay.
        dropItemInfo();
        MySound.playClick();
        // Set after dropItemInfo, which clears it, and before updateItemInfo, which compares
        // against it.
        chosen = item;
        // MapScr may view someone else by now, so its character is set to this window's before the
        // call that follows.
        MapScr.curCharViewInfo = curCharViewInfo;
        MapScr.gI().updateItemInfo(typeUI, item);
        updateItemInfo(item);
    }

    void dropItemInfo()
    {
        chosen = null;
        hideItemInfo();
    }

    /// <summary>Shows details only while their item is still chosen.</summary>
    public override void updateItemInfo(ItemGame item)
    {
        if (item != null && item == chosen) updateItemInfo(item, xPopup - wPopup / 2 - 2 + wPopupInfo / 2f, Y_HALVES, null);
    }
}
