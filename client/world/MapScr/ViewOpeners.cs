/*
 * Switches between the game's windows and runs the commands that belong to them. Most openers
 * follow one order: close what is open, set cursor and soft keys, then initialise the popup
 * singleton. Lists of friends and enemies are also requested from the server. Commands from keys
 * and buttons arrive in performViewAction, which calls the opener or closer for the id. The cursor
 * fields indexMenu, indexRow and indexSelect are shared by the windows, so a value needed later
 * must be read before closing.
 */
namespace Kessar;

// Opens and closes the windows of the game.
public partial class MapScr
{
    void performViewAction(int idAction)
    {
        switch (idAction)
        {
            case CLOSE_DIALOG: GameCanvas.endDlg(); break;
            case CLOSE_DIALOG_AND_KEYS:
                GameCanvas.endDlg();
                left = center = null;
                updateCommandForUI();
                break;
            case CLOSE_ALERT: AlertPopupQor.gI().doCloseAlert(); break;
            case CLOSE_MESSAGES: MsgPopupQor.gI().close(); break;
            case CLOSE_LUCK: doCloseHaiPhut(); break;
            case CLOSE_CHARACTER: doMiniInfo(); break;
            case CLEAR_LEFT_KEY: left = null; break;
            case OPEN_ELITE_SHOP: ShopItemPopup.openPopup(ItemGame.U_ELITES); break;
            case OPEN_AUTO_PLAY: openPopup(ItemGame.U_AUTO); break;
            case OPEN_ENEMIES: doShowEnemy(); break;
            case OPEN_SETTINGS: SettingPopupQor.gI().init(); break;
            case OPEN_FRIENDS: doShowFriendUI(); break;
            case OPEN_ZONES: doOpenZone(); break;
            // The two rewards differ only in the request; both are then reported to Earnings and
            // close the alert.
            case TAKE_DUNGEON_REWARD:
                Service.gI().rewardPB();
                Earnings.onClaimed();
                AlertPopupQor.gI().doCloseAlert();
                break;
            case TAKE_BATTLE_REWARD:
                Service.gI().rewardCT();
                Earnings.onClaimed();
                AlertPopupQor.gI().doCloseAlert();
                break;
        }
    }

    /// <summary>Closes the open view before the next one sets cursor and soft keys: closing resets them.</summary>
    void closeViews()
    {
        GameCanvas.endPopup();
        // Without an open view resetButton is skipped, so an empty line box stays.
        if (mode != Mode.None) resetButton();
    }

    /// <summary>As closeViews, but closes an empty line box even without an open view.</summary>
    void closeViewsAndLine()
    {
        GameCanvas.endPopup();
        resetButton();
    }

    public void doHanhTrang()
    {
        closeViews();
        // Set after closing, so that the window shows the hero and not the character viewed
        // before.
        curCharViewInfo = Char.itMe();
        indexMenu = 0;
        doMiniMenuInforMe();
        BagPopupQor.gI().init();
        isAbleShowPopup = true;
    }

    public void doMiniMenuInforMe()
    {
        setLCR();
        // Replaces only the right key, after setLCR has set the keys. Its command comes back
        // through performViewAction to doMiniInfo, which closes the bag.
        right = new(mText.close, CLOSE_CHARACTER);
    }

    public void doMiniInfo() => BagPopupQor.gI().close();

    public void doTaskPopup()
    {
        closeViewsAndLine();
        // Reopens the kind of quest that changeTaskInfo last stored.
        indexMenu = idTypeTask;
        TaskListPopupQor.gI().init();
    }

    /// <summary>Switches between the main quest and the others.</summary>
    public void changeTaskInfo()
    {
        // 0 becomes 1, and any other value becomes 0. Both fields change together, so the choice
        // outlasts the window.
        idTypeTask = indexMenu = indexMenu == 0 ? 1 : 0;
        indexRow = 0;
    }

    public void doShowTeam()
    {
        closeViewsAndLine();
        TeamListPopupQor.gI().init();
        TeamListPopupQor.gI().refreshTeam();
    }

    public void doShowRankedListUI(string title, int type)
    {
        closeViewsAndLine();
        indexRow = 0;
        RandkedPopupQor.gI().init(title, type);
    }

    public void doShowListThachDau()
    {
        closeViewsAndLine();
        indexRow = 0;
        ListPopupQor.gI().init();
    }

    public void doShowFriendUI()
    {
        closeViewsAndLine();
        FriendListPopupQor.gI().init(isOfFriends: true);
        indexRow = 0;
        Service.gI().requestFriend();
    }

    public void doShowEnemy()
    {
        closeViewsAndLine();
        FriendListPopupQor.gI().init(isOfFriends: false);
        // Must follow the closing above, which resets the soft keys.
        left = new(mText.list, ENEMY_LIST_MENU);
        indexRow = 0;
        Service.gI().requestEnemies();
    }

    public void doClan()
    {
        closeViews();
        indexMenu = 0;
        ClanPopupQor.gI().doShowClan();
    }

    public void doOpenZone()
    {
        // Read before closing, which may reset the cursor. With the cursor on cell 7, indexItemUse
        // still becomes 7. No window is opened here; the zones are only requested.
        int cell = indexSelect;
        closeViewsAndLine();
        indexItemUse = cell;
        Service.gI().openUIZone();
    }

    public void doCloseHaiPhut()
    {
        // Both texts are dropped before the reset, and GameCanvas.endPopup is not called here.
        texts = null;
        textsTitle = null;
        resetButton();
    }
}
