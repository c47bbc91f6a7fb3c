using Kessar.Engine;

namespace Kessar;

// The portrait, the panels below it, and the bars and countdowns at the top centre.
public partial class MapScr
{
    /// <summary>How much further in a panel stands once the arrow has unfolded it.</summary>
    const float UNFOLDED_INSET = 5;

    /// <summary>No countdown stands higher.</summary>
    const float COUNTDOWN_TOP = 26;

    public UIObject objBgAva => portrait?.root;
    public UIObject objDebugInfo => questPanel?.drawer.panel;
    public UIObject objArrLeft => panelTabs?.arrow;
    public UIImage imgTaskTickUI => questPanel?.quests.main?.image;
    public UIImage imgTaskTickUIPhu => questPanel?.quests.side?.image;
    public UIObject rectTaskTick => imgTaskTickUI;

    Drawer chosenDrawer => isShowQuest ? questPanel.drawer : partyPanel.drawer;

    public void createPaintDebugInfo()
    {
        if (!GameCanvas.isShowUI || questPanel != null) return;
        questPanel = new(this);
        partyPanel = new(this);
        panelTabs = new(this);
        countdowns = new(objBg);
    }

    public void fixupdateDebugInfo()
    {
        questPanel?.quests.tick();
        if (MenuQor.gI().isShow || InfoDialog.isShow || isPaintPopup()) return;
        createPaintDebugInfo();
        if (questPanel == null) return;

        questPanel.update(BuffRows.count(buffRows));
        updateClocks();
        if (GameCanvas.instance is not { isStartGame: true } canvas || GameCanvas.currentPop != null) return;
        canvas.isStartGame = false;
        GameCanvas.setTaskUI(TutorialStep.FIRST_QUEST);
    }

    /// <summary>The map's time stands between the battle bars where there are some.</summary>
    void updateClocks()
    {
        if (BattleBars.isWanted) battleBars ??= new(objBg);

        bool isTimed = timeStartMap > 0 && timeWaitPk <= 0;
        long? left = isTimed ? timeLengthMap + timeStartMap - GameCanvas.getTimeSecond() : null;
        battleBars?.update(left);

        float top = battleBars != null ? BattleBars.BOTTOM : Math.Max(COUNTDOWN_TOP, bottomOfIcons);
        if (LoadMapgame.mapID != MAP_ARENA) top = Math.Max(top, focusBar?.bottom ?? 0);
        countdowns.update(top, battleBars == null && isShowMenuChat ? left ?? 0 : 0, timeTiThi, timeWaitPk);
    }

    /// <summary>Removes the clocks and scores of the last map, which would otherwise stay during the next one's banner.</summary>
    void closeClocks()
    {
        questPanel?.closeScores();
        battleBars?.root.Destroy();
        battleBars = null;
        countdowns?.hideMapTime();
    }

    /// <summary>Folds the chosen panel away, or brings it back.</summary>
    public void clickArrLeft()
    {
        isShowPaintDebug = !isShowPaintDebug;
        if (isShowPaintDebug) chosenDrawer.open(UNFOLDED_INSET);
        else chosenDrawer.shut();
        panelTabs.refresh();
        SettingPopupQor.save();
    }

    /// <summary>Selects a tab, 0 for the quests and 1 for the party, and unfolds the panel. Without a party it opens the window for finding one.</summary>
    public void clickButtonArr(int type)
    {
        if (!isShowPaintDebug) clickArrLeft();
        if (type == PanelTabs.PARTY && TeamListPopupQor.listParty.Count == 0)
        {
            doShowTeam();
            return;
        }
        selectTab(type);
    }

    /// <summary>Shows the tab's panel, unless the panels are folded away.</summary>
    void selectTab(int type)
    {
        if (isShowQuest != (type == PanelTabs.QUESTS)) chosenDrawer.shutAtOnce();
        isShowQuest = type == PanelTabs.QUESTS;
        if (isShowPaintDebug) chosenDrawer.open(0);
        panelTabs.refresh();
    }

    public void setAbleShowPopup(bool isA)
    {
        if (isA == isAbleShowPopup || questPanel == null || portrait == null) return;
        isAbleShowPopup = isA;

        // A view may close while something else keeps all displays hidden.
        portrait.root.Active = isA && isShowUI;
        questPanel.drawer.show(isA && isShowUI);
    }

    public void createAvatarBg()
    {
        if (!GameCanvas.isShowUI) return;
        portrait ??= new(this);
        portrait.update();
    }

    /// <summary>The hero's looks have changed.</summary>
    public void createAvatar() => portrait?.createPicture();

    /// <summary>Some costumes carry the head higher or lower than the rest.</summary>
    public int getIndexAvt(int id) => id switch
    {
        701 => 1,
        707 => 2,
        811 or 814 => 3,
        _ => 0,
    };

    public void setShowHPMP(bool isA) => portrait?.health.amount.setActive(isA);

    public void updateAura() => portrait?.updateAura();
}
