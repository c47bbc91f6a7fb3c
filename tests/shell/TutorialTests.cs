/*
 * Walks the hero through the tutorial, which dims the screen and lets the player tap only the
 * control it points to. A test starts a step with GameCanvas.setTaskUI(), goes on with
 * tapControl() or Return, and reads the result from step. The constructor clears the login screen
 * and gives the static hero a class and a bag, which the steps search for the item to point to.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class TutorialTests : ShellTest
{
    public TutorialTests()
    {
        emptyScreen();
        (Char.itMe().iHuman, Char.itMe().classChar) = (true, new() { classId = 2 });
        // The positions matter: the class item 49 is in cell 2 and the weapon in cell 4, and the
        // tests expect the pointer at these cells of the bag's grid.
        Char.itMe().listItemBag = [item(23, ItemGame.T_EAT), null, item(49, ItemGame.T_ORDER), null, item(94, ItemGame.T_WEAPON)];
        MapScr.xC = 400;
    }

    static ItemGame item(short id, sbyte type) => new() { template = new(id, type, 2, "rice", "", 0, -1, 0, false), quantity = 1 };

    /// <summary>
    /// Joins two facts in one number: -1 means that no step is shown, whatever indexSubTask still
    /// holds.
    /// </summary>
    static int step => GameCanvas.isShowTaskUI ? GameCanvas.indexSubTask : -1;

    /// <summary>
    /// Taps the place the tutorial points to at this moment, so the same call opens the menu, then
    /// the bag, then the weapon.
    /// </summary>
    void tapControl() => tap(GameCanvas.rectSubTaskUI);

    [Theory, InlineData(true), InlineData(false)]
    public void The_weapon_tutorial_takes_only_taps_on_its_controls(bool isBound)
    {
        (Char.itMe().listItemBag[4].indexUI, Char.itMe().listItemBag[4].isLock) = (4, isBound);
        Char.itMe().taskMaint = new(2, 0, "", "", ["weapon"], [-1], 0);
        GameCanvas.setTaskUI(0);
        // A tap on the dimmed area must change nothing, so the step is still 0 afterwards.
        tap(GameCanvas.objTaskUI);
        Assert.Equal(0, step);
        tapControl();
        Assert.Same(MenuLeftQor.gI(), GameCanvas.menu);
        tapControl();
        Assert.Null(GameCanvas.menu);
        Assert.Equal((2, BagPopupQor.gI().grid[4].obj.WorldPosition), (step, GameCanvas.rectSubTaskUI.WorldPosition));
        // One child is left, so the pointers of the two earlier steps have not piled up.
        Assert.Single(GameCanvas.objTaskUI.Children);

        tapControl();
        Assert.True(GameCanvas.isShowTaskUI && GameCanvas.indexShowTaskUI == 3);
        GameCanvas.setTaskUI(3);
        press(mText.suDung);
        // Both cases end the tutorial, but with different messages: a bound weapon is reported as
        // used, an unbound one gets the text LOCKITEM.
        Assert.Equal((-1, isBound ? mText.daSuDungVuKhi : mText.LOCKITEM), (step, GameCanvas.msgdlg.text));
    }

    // The hero is a woman. The first three weapons are gifts: for a higher level, for a man, and a plain one that may be for another class.
    [Fact]
    public void The_tutorial_points_to_a_weapon_that_the_hero_can_wear()
    {
        ItemGame later = item(97, ItemGame.T_WEAPON), mans = item(95, ItemGame.T_WEAPON), plain = item(94, ItemGame.T_WEAPON), own = item(194, ItemGame.T_WEAPON);
        (later.template.level, mans.template.gender, own.isLock) = (30, 1, true);
        // The bound weapon in cell 4 wins over the plain one in cell 3. Without it the plain one
        // is chosen, in cell 2 of the shorter bag. With only unwearable weapons no step is shown.
        foreach ((ItemGame[] bag, int cell) in new[] { (new[] { later, null, mans, plain, own }, 4), ([later, mans, plain], 2), ([later, mans], -1) })
        {
            Char.itMe().listItemBag = bag;
            // Opens the bag anew in each round, so that its grid shows the bag just assigned.
            MapScr.gI().doHanhTrang();
            GameCanvas.setTaskUI(TutorialStep.WEAPON);
            if (cell < 0) Assert.False(GameCanvas.isShowTaskUI);
            else Assert.Equal(BagPopupQor.gI().grid[cell].obj.WorldPosition, GameCanvas.rectSubTaskUI.WorldPosition);
        }
    }

    [Fact]
    public void The_attack_key_leads_to_the_shop_and_icons_avoid_a_notice()
    {
        GameCanvas.setTaskUI(10);
        PopupTopInfo.addInfo("notice", 1, -1);
        frames();
        // The expected place is the one taken while the notice is on the screen.
        Assert.Equal((133, -124), place(GameCanvas.rectSubTaskUI));
        foreach (int next in new[] { 11, 12, -1 })
        {
            // Return does the work of a tap on the control: it leads from 10 to 11 and 12, and
            // then ends the tutorial.
            strike(Key.Return);
            Assert.Equal(next, step);
        }
    }

    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    public void A_tutorial_step_without_its_item_dims_nothing(int index)
    {
        // The bag has neither a weapon for step 2 nor the class item 49 for step 5; item 40 has
        // the right type but must not be taken for it.
        Char.itMe().listItemBag = [null, item(40, ItemGame.T_ORDER)];
        GameCanvas.setTaskUI(index);
        Assert.False(GameCanvas.isShowTaskUI || GameCanvas.objTaskUI.Active);
    }

    [Theory]
    [InlineData(TutorialStep.BAG)]
    [InlineData(TutorialStep.WEAPON)]
    [InlineData(TutorialStep.USE_WEAPON)]
    [InlineData(TutorialStep.USE_CLASS_ITEM)]
    public void A_step_ends_when_death_or_a_new_map_closes_its_window(int index)
    {
        // The step BAG begins without the bag's window; the others point into it and need it open.
        if (index != TutorialStep.BAG) MapScr.gI().doHanhTrang();
        GameCanvas.setTaskUI(index);
        frames();
        Assert.Equal(index, step);

        MapScr.gI().closeWindows();
        // The tutorial notices the closed window in the next frame, not in the call that closes
        // it.
        frames();
        Assert.False(GameCanvas.isShowTaskUI || GameCanvas.objTaskUI.Active);
    }

    [Fact]
    public void Without_the_weapon_quest_the_tutorial_leaves_no_dark_screen()
    {
        MapScr.gI().doHanhTrang();
        GameCanvas.setTaskUI(TutorialStep.WEAPON);
        // The hero has been given no weapon quest here, so the tap and the pointer to the use
        // button must end the step instead of leaving the screen dimmed.
        tapControl();
        GameCanvas.pointAtUse();
        Assert.Equal(-1, step);
    }

    [Fact]
    public void The_pointer_waits_until_a_dialog_is_answered()
    {
        GameCanvas.setTaskUI(TutorialStep.MENU);
        GameCanvas.startOKDlg("notice");
        frames();
        // The dialog has to take this tap although a step is under way; only then may the pointer
        // go on.
        press(mText.ok);
        Assert.Null(GameCanvas.currentDlg);

        frames();
        tapControl();
        Assert.Equal(TutorialStep.BAG, step);
    }

    // A window that opens meanwhile, here a trade, can be used.
    [Theory]
    [InlineData(TutorialStep.FIRST_QUEST)]
    [InlineData(TutorialStep.MENU)]
    [InlineData(TutorialStep.ICON_ROWS)]
    [InlineData(TutorialStep.SHOP)]
    public void A_step_on_the_map_waits_for_a_trade_to_end(int index)
    {
        LoadMapgame.listNameMap = [];
        GameCanvas.setTaskUI(index);
        Wire.Receive("25 'Lan'");
        frames();
        // Locking the trade proves that its window takes taps, which a dimmed screen above it
        // would swallow.
        press(mText.LOCK1);
        Assert.Equal(TradePopupQor.LOCKED, TradePopupQor.gI().type_gd);
        Assert.False(GameCanvas.objTaskUI.Active);

        TradePopupQor.gI().close();
        frames();
        Assert.Equal((index, true), (step, GameCanvas.objTaskUI.Active));
    }

    [Fact]
    public void The_class_item_pulses_until_the_bag_is_closed()
    {
        GameCanvas.setTaskUI(5);
        Assert.Equal(BagPopupQor.gI().grid[2].obj.WorldPosition, GameCanvas.rectSubTaskUI.WorldPosition);
        List<float> scales = [];
        for (int i = 0; i < 60; i++)
        {
            frames();
            scales.Add(GameCanvas.rectSubTaskUI.ScaleX);
        }
        Assert.InRange(scales[30..].Min(), 1, 1.05f);
        Assert.InRange(scales[30..].Max(), 1.15f, 1.2f);

        // Removes the window without calling its close method, so the step has to find out by
        // itself.
        GameCanvas.currentPop = null;
        frames();
        Assert.Equal(-1, step);
    }
}
