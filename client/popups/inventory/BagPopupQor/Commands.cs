/*
 * Turns command numbers into calls, and sets the soft keys. Buttons, cells and dialogs hand
 * performPopup a number and an index, and it passes them to the method that does the work. The
 * soft keys follow the selection: refreshKeys translates indexTab with menuOf, and setLCR chooses
 * the keys from that menu number and MapScr.indexTitle.
 */
namespace Kessar;

// Commands of the window's buttons and questions, and its soft keys.
public partial class BagPopupQor
{
    /// <summary>
    /// Both lists of commands go through the one switch in performPopup, so a new number must be
    /// free in both.
    /// </summary>
    public const short END_DIALOG = 0, USE_TYPED = 1, USE_AND_BIND = 3, TAKE_OFF_MOUNT = 4, SHOW_MOUNT = 5, TAP_BESIDE = 6, CLOSE = 7,
        CLICK_TAB = 8, SORT = 10, CLICK_BODY = 11, CLICK_ARROW = 12, CLICK_FASHION = 14, CLICK_CELL = 21, CLICK_SOUND = 24,
        RESET_CLONE = 25, ANSWER_NO = 26;

    /// <summary>The commands of the pages.</summary>
    public const short PICK_KEY = 9, ASSIGN_SKILL = 16, RAISE_SKILL = 17, CLEAR_KEY = 27,
        CLICK_STAT = 18, ADD_POINT = 19, ASK_POINTS = 20, ADD_TYPED_POINTS = 23,
        EYE = 29, VERIFY_PHONE = 32, DELETE_ACCOUNT = 34, ASK_BIRTHDAY = 35, SEND_BIRTHDAY = 36,
        RAISE_COSTUME = 30, WEAR_COSTUME = 31;

    /// <summary>
    /// Null if the hero has no list of mounts or indexSelect lies outside it; setLCR then offers no
    /// keys.
    /// </summary>
    static ItemGame selectedMount => hero.listItemThuNuoi?.ElementAtOrDefault(MapScr.indexSelect);

    public override void performPopup(short idAction, short indexAction)
    {
        switch (idAction)
        {
            case END_DIALOG or ANSWER_NO: GameCanvas.endDlg(); break;
            case USE_TYPED: useTypedCount(); break;
            case USE_AND_BIND: doUseItem(); break;
            case TAKE_OFF_MOUNT: Service.gI().itemMonToBag(MapScr.indexSelect); break;
            case SHOW_MOUNT: MapScr.gI().updateItemInfo(ItemGame.U_MON, selectedMount); break;
            case TAP_BESIDE: clickBg(); break;
            case CLOSE: close(); break;
            case CLICK_TAB: clickTab(indexAction); break;
            case SORT: Service.gI().bagSort(); break;
            case CLICK_BODY: clickCell(BODY_SLOT, indexAction); break;
            case CLICK_ARROW: clickArrFushion(indexAction); break;
            case CLICK_FASHION: clickCellFushion(indexAction); break;
            case CLICK_CELL: clickCell(TAB_BAG, indexAction); break;
            case CLICK_SOUND: MySound.playClick(); break;
            // startUse has kept the item in itemAsked, and use checks again that it is still in
            // the bag.
            case RESET_CLONE: use(itemAsked, 1); break;

            case PICK_KEY: pickKey(indexAction); break;
            case ASSIGN_SKILL: clickGanSkill(0); break;
            case RAISE_SKILL: clickGanSkill(1); break;
            case CLEAR_KEY: clearKey(indexAction); break;
            case CLICK_STAT: clickCellTiemNang(0, indexAction); break;
            case ADD_POINT: clickCellTiemNang(1, 0); break;
            case ASK_POINTS: clickCellTiemNang(1, 1); break;
            case ADD_TYPED_POINTS: doAddPotential(); break;
            case EYE: toggleEye(); break;
            case VERIFY_PHONE: Net.OpenURL(GameCanvas.linkXacThuc); break;
            case DELETE_ACCOUNT: deleteAccount(); break;
            case ASK_BIRTHDAY: askBirthday(); break;
            case SEND_BIRTHDAY: sendBirthday(); break;
            case RAISE_COSTUME: collection?.raise(); break;
            case WEAR_COSTUME: collection?.wear(); break;
        }
    }

    /// <summary>Updates items and soft keys after a change in the bag or on the body. A panel that the player has closed stays closed.</summary>
    public void refreshKeys()
    {
        // This comes first because it drops the panel, and with it itemFocus, when the item in the
        // selected slot has changed. The test below then leaves the keys alone.
        followItems();
        bool isSlot = indexTab is BODY_SLOT or MOUNT_SLOT or FASHION_SLOT;
        if (!isSlot || MapScr.gI().itemFocus != null) setLCR(menuOf(indexTab));
    }

    /// <summary>
    /// The two numberings overlap: 4 is TAB_MOUNTS but also MENU_BODY. So 4 becomes 5, while
    /// BODY_SLOT, 6, becomes 4. A result must not be translated a second time.
    /// </summary>
    static int menuOf(int selected) => selected switch
    {
        BODY_SLOT => MENU_BODY,
        TAB_MOUNTS or MOUNT_SLOT => MENU_MOUNTS,
        TAB_COLLECTION or FASHION_SLOT => MENU_COLLECTION,
        _ => selected,
    };

    /// <summary>Sets the left and centre soft keys for what is selected.</summary>
    public void setLCR(int indexMenu)
    {
        if (objBg == null) return;
        MapScr map = MapScr.gI();
        bool isOnPage = MapScr.indexTitle == 1;
        followItems();
        // The centre key is cleared for every menu, the left key only where a case says so: on the
        // bag and potential pages it keeps its command.
        map.center = null;
        switch (indexMenu)
        {
            // The condition belongs to this label alone. The account and collection menus clear
            // the left key whatever the title is.
            case TAB_SKILLS or MENU_BODY when MapScr.indexTitle == 0:
            case TAB_ACCOUNT or MENU_COLLECTION:
                map.left = null;
                break;
            case TAB_SKILLS when isOnPage && indexTab == TAB_SKILLS: map.setSkillKeys(); break;
            case MENU_BODY when isOnPage: map.setWornKeys(); break;
            case MENU_MOUNTS:
                map.left = null;
                if (!isOnPage || selectedMount == null) break;
                // The command carries no index: it takes off the mount that indexSelect names when
                // the key is pressed.
                map.left = new(mText.boRa, this, TAKE_OFF_MOUNT);
                map.center = new("", this, SHOW_MOUNT);
                break;
        }
    }
}
