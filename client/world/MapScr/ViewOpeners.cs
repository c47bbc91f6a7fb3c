namespace Kessar;

/// Opens and closes the windows of the game.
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
            case CLOSE_MESSAGES:
                AlertPopupQor.gI().doCloseAlert();
                isShowMessage = false;
                break;
            case CLOSE_LUCK: doCloseHaiPhut(); break;
            case CLOSE_CHARACTER: doMiniInfo(); break;
            case CLEAR_LEFT_KEY: left = null; break;
            case OPEN_ELITE_SHOP: ShopItemPopup.openPopup(ItemGame.U_ELITES); break;
            case OPEN_AUTO_PLAY: openPopup(ItemGame.U_AUTO); break;
            case OPEN_ENEMIES: doShowEnemy(); break;
            case OPEN_SETTINGS: SettingPopupQor.gI().init(); break;
            case OPEN_FRIENDS: doShowFriendUI(); break;
            case OPEN_ZONES: doOpenZone(); break;
            case TAKE_DUNGEON_REWARD:
                Service.gI().rewardPB();
                Review.onClaimed();
                AlertPopupQor.gI().doCloseAlert();
                break;
            case TAKE_BATTLE_REWARD:
                Service.gI().rewardCT();
                Review.onClaimed();
                AlertPopupQor.gI().doCloseAlert();
                break;
        }
    }

    /// What is open closes before the next view sets its marks: closing clears them all.
    void closeViews()
    {
        GameCanvas.endPopup();
        if (isPaintPopup()) resetButton();
    }

    /// A list has the keys for itself.
    void closeViewsForList()
    {
        GameCanvas.endPopup();
        resetButton();
        isLockKey = true;
    }

    void closeView()
    {
        resetButton();
        GameCanvas.endPopup();
    }

    public void doHanhTrang()
    {
        closeViews();
        curCharViewInfo = Char.itMe();
        indexMenu = 0;
        doMiniMenuInforMe();
        BagPopupQor.gI().init();
        isAbleShowPopup = true;
    }

    public void doMiniMenuInforMe()
    {
        Char me = Char.itMe();
        PlayerInfoPopupQor.isPaintInfoMe = true;
        setLCR();
        if (indexMenu == BagPopupQor.TAB_ACCOUNT && curCharViewInfo == me) Service.gI().viewInfo(me.name, me.charID, me.isPhanThan(), 0);
        right = new(mText.close, CLOSE_CHARACTER);
    }

    public void doMiniInfo()
    {
        BagPopupQor.gI().close();
        indexMenu = 0;
        PlayerInfoPopupQor.isPaintInfoMe = false;
        resetButton();
    }

    public void doTaskPopup()
    {
        closeViewsForList();
        isShowTask = true;
        indexMenu = idTypeTask;
        TaskListPopupQor.gI().init();
    }

    /// From the main quest to the others, or back.
    public void changeTaskInfo()
    {
        idTypeTask = indexMenu = indexMenu == 0 ? 1 : 0;
        indexRow = 0;
    }

    public void doShowTeam()
    {
        closeViewsForList();
        TeamListPopupQor.isPaintTeam = FriendListPopupQor.isPaintFriend = true;
        TeamListPopupQor.gI().init();
        TeamListPopupQor.gI().refreshTeam();
    }

    public void doShowRankedListUI(string title, int type)
    {
        closeViewsForList();
        isShowRankedList = true;
        left = center = null;
        indexRow = 0;
        RandkedPopupQor.gI().init(title, type);
    }

    public void doShowListThachDau()
    {
        closeViewsForList();
        isShowList = true;
        left = center = null;
        indexRow = 0;
        ListPopupQor.gI().init();
    }

    public void doShowFriendUI()
    {
        closeViewsForList();
        FriendListPopupQor.isPaintFriend = true;
        FriendListPopupQor.gI().init();
        center = null;
        indexRow = 0;
        Service.gI().requestFriend();
    }

    public void doShowEnemy()
    {
        closeViewsForList();
        isShowEnemies = true;
        FriendListPopupQor.gI().init();
        left = new(mText.list, ENEMY_LIST_MENU);
        center = null;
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
        int cell = indexSelect;
        closeView();
        indexItemUse = cell;
        Service.gI().openUIZone();
    }

    public void doCloseHaiPhut()
    {
        isShowHaiPhut = false;
        left = center = right = null;
        texts = null;
        textsTitle = null;
        resetButton();
    }
}
