namespace Kessar;

/// The actions behind soft keys, menu entries and answers.
public partial class MapScr
{
    public override void performPopup(short idAction, int indexAction)
    {
        switch (idAction)
        {
            case 1003: GameCanvas.endDlg(); break;
            case 1008: doHanhTrang(); break;
            case 1009: doExitGame(); break;
            case 1010: doOutGame(); break;
            case 1011: doShowListChatTab(); break;
            case 1012: doSetting(); break;
            case 1013: doClan(); break;
            case 1014: doTaskPopup(); break;
        }
    }

    /// Commands without a target of their own end here.
    public void actionPerform(int idAction, mObjectQor p)
    {
        switch (idAction)
        {
            case 3 or 11066: AlertPopupQor.gI().doCloseAlert(); break;
            case 1004: openPopup(40); break;
            case 1005: doShowEnemy(); break;
            case 1006: SettingPopupQor.gI().init(); break;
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
        int[] actions = isClone ? [1008, 1013, 1011, 1012, 1009] : [1008, 1013, 1014, 1011, 1012, 1009];
        MenuLeftQor.gI().startAt([.. actions.Select(id => new CommandGame("", this, id, 0))], isClone ? 5 : 3);
    }

    public void doSetting() => MenuLeftQor.gI().startAt([new("", 1004), new("", 1005), new("", 1006)], 4);

    public void doMenuAttack(int idAction) { }

    public void doResOtherChar(int charID) { }

    public void doUnfocusChar() { }

    public void doExitGame() =>
        GameCanvas.startY_NDlg(mText.banCoMuonTHoat, new CommandGame(mText.YES, this, 1010, 0), new CommandGame(mText.khong, this, 1003, 0));

    public void doOutGame()
    {
        GameCanvas.startWaitDlg();
        clearImgAuto();
        Session_ME.gI().close();
        GameCanvas.isFPS = false;
        GameCanvas.instance.resetToLogin = true;
    }

    public void doShowChangeChar() { }

    public void doDead() { }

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
