namespace Kessar;

/// The actions behind soft keys, menu entries and answers.
public partial class MapScr
{
    /// Commands that name this screen as their target.
    const short DO_CLOSE = 1003, DO_BAG = 1008, DO_ASK_EXIT = 1009, DO_EXIT = 1010, DO_CHAT = 1011, DO_SETTINGS = 1012, DO_CLAN = 1013,
        DO_TASKS = 1014, DO_DEAD = 1015, DO_RETURN = 1016, DO_REVIVE = 1017;

    /// Commands without a target. Their numbers have nothing to do with those above.
    const int CLOSE_ALERT = 3, OPEN_AUTO_PLAY = 1004, OPEN_ENEMIES = 1005, OPEN_SETTINGS = 1006, CLOSE_MESSAGES = 11066;

    public override void performPopup(short idAction, int indexAction)
    {
        switch (idAction)
        {
            case DO_SCROLL_UP: scrollWheel.release(); break;
            case DO_SCROLL_DOWN: scrollWheel.press(); break;
            case DO_CLOSE: GameCanvas.endDlg(); break;
            case DO_BAG: doHanhTrang(); break;
            case DO_ASK_EXIT: doExitGame(); break;
            case DO_EXIT: doOutGame(); break;
            case DO_CHAT: doShowListChatTab(); break;
            case DO_SETTINGS: doSetting(); break;
            case DO_CLAN: doClan(); break;
            case DO_TASKS: doTaskPopup(); break;
            case DO_DEAD: doDead(); break;
            case DO_RETURN:
                resetAuto();
                clearImgAuto();
                Service.gI().returnTownFromDead();
                break;
            case DO_REVIVE: Service.gI().wakeUpFromDead(); break;
        }
    }

    /// Commands without a target of their own end here.
    public void actionPerform(int idAction, mObjectQor p)
    {
        switch (idAction)
        {
            case OPEN_AUTO_PLAY: openPopup(40); break;
            case OPEN_ENEMIES: doShowEnemy(); break;
            case OPEN_SETTINGS: SettingPopupQor.gI().init(); break;
            case CLOSE_ALERT or CLOSE_MESSAGES: AlertPopupQor.gI().doCloseAlert(); break;
            default: performPlayerMenu(idAction); break;
        }
    }

    public void performAction(int idAction, mObjectQor p) { }

    /// The button of the centre command.
    public void clickButtonCmd(int type)
    {
        if (type == 0 && !ChatTextFieldQor.gI().isShow) center?.performAction();
    }

    /// A clone has no quests.
    public void doMenu()
    {
        bool isClone = !Char.itMe().isHuman();
        int[] actions = isClone
            ? [DO_BAG, DO_CLAN, DO_CHAT, DO_SETTINGS, DO_ASK_EXIT]
            : [DO_BAG, DO_CLAN, DO_TASKS, DO_CHAT, DO_SETTINGS, DO_ASK_EXIT];
        MenuLeftQor.gI().startAt([.. actions.Select(id => new CommandGame("", this, id, 0))], isClone ? 5 : 3);
    }

    public void doSetting() => MenuLeftQor.gI().startAt([new("", OPEN_AUTO_PLAY), new("", OPEN_ENEMIES), new("", OPEN_SETTINGS)], 4);

    public void doUnfocusChar() { }

    public void doExitGame() =>
        GameCanvas.startY_NDlg(mText.banCoMuonTHoat, new(mText.YES, this, DO_EXIT, 0), new(mText.khong, this, DO_CLOSE, 0));

    /// Back to the login screen, by the player's own wish.
    public void doOutGame()
    {
        GameCanvas.startWaitDlg();
        clearImgAuto();
        Session_ME.gI().close();
        GameCanvas.isFPS = false;
        GameCanvas.instance.resetToLogin = true;
    }

    public void doShowChangeChar() { }

    public void doDead()
    {
        isClickTaskMain = false;
        MenuQor.gI().startAt([new(mText.dead[1], this, DO_RETURN, 0), new(mText.dead[2], this, DO_REVIVE, 0)], 3);
    }

    public void doAddFriendOK() { }

    public void doConfirmRemoveFriend(string name) { }

    public void doUpSkill() { }

    public void doSkillUpPoint() { }

    public void actdoKyNang() { }

    public void ganSkill() { }

    public void doSetKeySkill(SkillTemplate template) { }

    public void doChooseSkill() { }

    public void showHelpAuto(string text, int x, int y0, int dir) { }

    class iActionClickButtonCmd(MapScr me, int type) : IActionQor
    {
        public void performAction() => me.clickButtonCmd(type);
    }
}
