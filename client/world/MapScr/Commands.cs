namespace Kessar;

// The actions behind soft keys, menu entries and answers.
public partial class MapScr
{
    public override void performPopup(short idAction, int indexAction)
    {
        switch (idAction)
        {
            case DO_SCROLL_UP: scrollWheel.release(); break;
            case DO_SCROLL_DOWN: scrollWheel.press(); break;
            case DO_ACCEPT_CLAN_WAR:
                GameCanvas.endDlg();
                Service.gI().acceptInviteGTChien(indexAction);
                break;
            case DO_CLOSE: GameCanvas.endDlg(); break;
            case DO_SET_KEY: putOnKey(Char.itMe().getSkill(selectedSkill), indexAction); break;
            case DO_CHOOSE_CHAR: doShowChangeChar(); break;
            case DO_KEEP_CHAR: objBgChangeChar?.Destroy(); break;
            case DO_CHANGE_CHAR: changeChar(indexAction); break;
            case DO_BAG: doHanhTrang(); break;
            case DO_ASK_EXIT: doExitGame(); break;
            case DO_EXIT: doOutGame(); break;
            case DO_CHAT: doShowListChatTab(); break;
            case DO_SETTINGS: doSetting(); break;
            case DO_CLAN: doClan(); break;
            case DO_TASKS: doTaskPopup(); break;
            case DO_DEAD: doDead(); break;
            case DO_RETURN:
                clearImgAuto();
                Service.gI().returnTownFromDead();
                break;
            case DO_REVIVE: Service.gI().wakeUpFromDead(); break;
        }
    }

    /// <summary>Runs a command without a target: each of these methods handles the ids that it knows.</summary>
    public void actionPerform(int idAction, mObjectQor p)
    {
        performViewAction(idAction);
        performPlayerMenu(idAction, p);
        performListAction(idAction, p);
        performSkillAction(idAction, p);
        performItemAction(idAction, p);
    }

    public void performAction(int idAction, mObjectQor p)
    {
        if (idAction == BACK_TO_LOGIN) GameCanvas.resetToLoginScr();
    }

    /// <summary>The button of the centre command. During a chat line it works only for a dead hero.</summary>
    public void clickButtonCmd(int type)
    {
        if (type == 0 && (center == cmdDead || !ChatTextFieldQor.gI().isShow)) center?.performAction();
    }

    /// <summary>A clone has no quests.</summary>
    public void doMenu()
    {
        bool isClone = !Char.itMe().isHuman();
        int[] actions = isClone
            ? [DO_BAG, DO_CLAN, DO_CHAT, DO_SETTINGS, DO_ASK_EXIT]
            : [DO_BAG, DO_CLAN, DO_TASKS, DO_CHAT, DO_SETTINGS, DO_ASK_EXIT];
        MenuLeftQor.gI().startAt([.. actions.Select(id => new CommandGame("", this, id, 0))], isClone ? 5 : 3);
    }

    public void doSetting() => MenuLeftQor.gI().startAt([new("", OPEN_AUTO_PLAY), new("", OPEN_ENEMIES), new("", OPEN_SETTINGS)], 4);

    public void doExitGame() =>
        GameCanvas.startY_NDlg(mText.banCoMuonTHoat, new(mText.YES, this, DO_EXIT, 0), new(mText.khong, this, DO_CLOSE, 0));

    /// <summary>Returns to the login screen at the player's request.</summary>
    public void doOutGame()
    {
        clearImgAuto();
        Session_ME.gI().close();
        GameCanvas.isFPS = false;
        GameCanvas.instance.resetToLogin = true;
    }

    /// <summary>Asks where to revive. The player may still be pressing the attack key.</summary>
    public void doDead()
    {
        MenuQor.gI().startAt(
        [
            new(mText.dead[1], this, DO_RETURN, 0) { iconMenu = CommandGame.ICON_HOME },
            new(mText.dead[2], this, DO_REVIVE, 0) { iconMenu = CommandGame.ICON_REVIVAL },
        ], 3);
        MenuQor.gI().keys.waitsForDown = true;
    }

    /// <summary>After a revival: removes the commands of a dead hero, and cancels the automatic return or revival.</summary>
    public void endDeath()
    {
        center = null;
        closeMenuOfDead();
        timeHoiSinh = timeGoBack = 0;
    }

    /// <summary>Closes the menu of a dead hero: its "Return" would take a living one to town.</summary>
    static void closeMenuOfDead()
    {
        bool isOpen = GameCanvas.menu is MenuQor menu && menu.listMenu.Exists(static entry => entry is { actionScr: MapScr, idAction: DO_RETURN });
        if (isOpen) GameCanvas.closeMenu();
    }

    class iActionClickButtonCmd(MapScr me, int type) : IActionQor
    {
        public void performAction() => me.clickButtonCmd(type);
    }
}
