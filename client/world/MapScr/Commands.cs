namespace Kessar;

/// The actions behind soft keys, menu entries and answers.
public partial class MapScr
{
    public override void performPopup(short idAction, int indexAction) { }

    /// Commands without a target of their own end here.
    public void actionPerform(int idAction, mObjectQor p) { }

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

    public void doExitGame() { }

    public void doOutGame() { }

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
