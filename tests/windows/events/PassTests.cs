/*
 * Plays through the battle pass window: claiming gifts, buying levels and experience, unlocking a
 * track, and the notice for a missing pass. Commands bring the hero's pass to a known state, taps
 * go to objects found by name on the Stage, and results are compared in the bag, Me.luong and
 * MapScr. While line.IsHeld is set no answer arrives, so a test can act again in between; clearing
 * it and calling exchange() lets both sides catch up.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The battle pass against the practice server.
public class PassTests : SteppedGame
{
    static PassBattlePopupQor Window => PassBattlePopupQor.gI();

    public PassTests()
    {
        arrive("Mai", language: mText.L_EN);
        Window.indexTab = 0;
    }

    static UIObject Cell(int track, int index) => (UIObject)Stage.Find("track " + track).Find("cell " + index);
    static UIObject On(int pass, string name) => (UIObject)Stage.Find("objPopupTab " + pass).Find(name);
    static int Potions => Me.countInBag(template => template.id == 13);

    void TapAndWait(UIObject button)
    {
        tap(button);
        exchange();
        frames();
    }

    /// <summary>
    /// Both taps happen before an answer, so the second meets a client that does not yet know the
    /// gift is paid.
    /// </summary>
    void TapTwice(UIObject button)
    {
        line.IsHeld = true;
        tap(button);
        tap(button);
        line.IsHeld = false;
        exchange();
        frames();
    }

    [Fact]
    public void The_icon_shows_open_gifts_and_each_is_paid_once()
    {
        // The check-in reward lights the same icon, so it is collected first. Otherwise the icon
        // would already be on before the pass has gifts.
        Service.gI().getRewardGift(0);
        exchange();
        frames();
        GameCanvas.endDlg();
        Assert.False(Map.objNewsGift.Active);
        command("/pass 250");
        Assert.True(Map.objNewsGift.Active);

        int potions = Potions;
        Map.clickTypeSubMenu(MapScr.SUB_PASS);
        tap(Cell(0, 0));
        TapTwice(On(0, "claim one"));
        Assert.IsType<RewardDialog>(GameCanvas.currentDlg);
        GameCanvas.endDlg();
        Assert.Equal((potions + 5, false, true), (Potions, On(0, "claim one").Active, Cell(0, 0).Find("claimed") != null));

        TapTwice(On(0, "claim all"));
        Assert.IsType<RewardDialog>(GameCanvas.currentDlg);
        GameCanvas.endDlg();
        // The remaining gifts of pass 0 hold no potions, so the count stays. The icon stays lit
        // because pass 1 still has open gifts.
        Assert.Equal((potions + 5, false, true), (Potions, On(0, "claim all").Active, Map.objNewsGift.Active));

        // The window closes before the answer to the last claim.
        tap((UIObject)Window.objBg.Find("tab 1"));
        tap(On(1, "claim all"));
        Window.close();
        exchange();
        // Pass 1 adds its own 5 potions. The answer must put out the icon even though the window
        // is closed.
        Assert.Equal((potions + 10, false, false), (Potions, Window.checkGiveGift(), Map.objNewsGift.Active));
    }

    [Fact]
    public void A_bag_with_little_room_takes_the_gifts_that_fit()
    {
        command("/pass 400");
        while (MapScr.roomInBag() > 2) command("/item 94");
        (int potions, int stones) = (Potions, Me.countInBag(IsStone));
        Map.clickTypeSubMenu(MapScr.SUB_PASS);
        tap(Cell(0, 3));
        TapAndWait(On(0, "claim one"));
        // Two slots are free and the gift of cell 3 needs three, so it is refused with a notice.
        Assert.Equal("This takes 3 free slots in your inventory.", InfoMeObj.infoWaitToShow[^1].s);

        TapAndWait(On(0, "claim all"));
        Assert.IsType<RewardDialog>(GameCanvas.currentDlg);
        Assert.Equal((potions + 5, stones), (Potions, Me.countInBag(IsStone)));
        // Claiming all takes the gifts of cells 0 and 1. The others stay open, which is why the
        // button remains active.
        Assert.Equal([true, true, false, false], Enumerable.Range(0, 4).Select(cell => Cell(0, cell).Find("claimed") != null));
        Assert.True(On(0, "claim all").Active);

        static bool IsStone(ItemGameTemplate template) => template.id == 1;
    }

    [Fact]
    public void What_a_question_names_is_what_is_bought()
    {
        command("/gold");
        int gold = Me.luong;
        Window.indexTab = 1;
        Window.init();

        // Another cell is chosen before the price arrives.
        tap(Cell(2, 1));
        line.IsHeld = true;
        tap(On(1, "buy level"));
        tap(Cell(2, 3));
        line.IsHeld = false;
        exchange();
        // Cell index 1 stands for level 2. If the later tap on index 3 counted, the question would
        // name level 4.
        Assert.Equal("Upgrade to level 2 for 20 " + mText.LUONG, GameCanvas.msgdlg.text);
        press(mText.YES);
        // The number grows for a moment when its level changes. After 50 frames it is back at 1,
        // within 0.02, and the number of the other pass does not move.
        within(1, () => On(1, "level").ScaleX > 1, "the new level");
        Assert.Equal((gold - 20, 0, 2, 1f), (Me.luong, (int)MapScr.levelPassBattle[0], (int)MapScr.levelPassBattle[1], On(0, "level").ScaleX));
        frames(50);
        Assert.Equal(1, On(1, "level").ScaleX, 0.02);

        TapAndWait(On(1, "buy exp"));
        press(mText.YES);
        exchange();
        Assert.Equal((gold - 30, 3), (Me.luong, (int)MapScr.levelPassBattle[1]));

        // The hero reaches the level while the question about it is open: the player did not ask for the next one.
        TapAndWait(On(1, "buy exp"));
        // The question offers to complete level 4, and this command reaches it first. Confirming
        // must then cost nothing: gold stays at 30 spent and the level at 4, not 5.
        command("/pass 100");
        press(mText.YES);
        exchange();
        Assert.Equal((gold - 30, 4), (Me.luong, (int)MapScr.levelPassBattle[1]));

        // A click is answered also before the player has chosen the new name.
        command("/rename");
        // The price is 300: with 299 a notice appears and must be closed, with 300 the purse ends
        // at 0.
        foreach (int purse in (int[])[299, 300])
        {
            Me.luong = purse;
            tap(On(1, "unlock 3"));
            press(mText.YES);
            exchange();
            if (purse == 299) press(mText.ok);
        }
        Assert.Equal((0, null, null), (Me.luong, GameCanvas.currentDlg, On(1, "unlock 3")));
        // At level 4 the cells 0 to 3 of the unlocked track can be claimed and are drawn in full,
        // while cell 4 stays dim.
        Assert.Equal([1, 1, 1, 1, 0], MapScr.passBattle[1].listBattle[BattleObj.S_VIP][..5]);
        Assert.Equal((1f, RewardSlots.DIM), (((UIImage)Cell(3, 3)).Color.A, ((UIImage)Cell(3, 4)).Color.A));
    }

    [Fact]
    public void A_missing_pass_shows_a_notice_and_help_closes_first()
    {
        ManagerDataGame.isShowPassBattle = [false, true];
        // A maximum of zero must give an empty gauge, although no share of it can be calculated.
        MapScr.expMaxPassBattle[1] = 0;
        Window.init();
        Assert.NotNull(shown(mText.goiKessarDong));
        tap((UIObject)Window.objBg.Find("tab 1"));
        Assert.Null(shown(mText.goiKessarDong));
        Assert.Equal(0, ((UIImage)On(1, "gauge").Children[0]).Fill);

        TapAndWait((UIObject)Stage.Find("help"));
        Assert.NotNull(Stage.Find("objBgHelp"));
        strike(Key.Escape);
        // The first Escape closes just the help, and the pass window stays the current one.
        Assert.Equal((null, Window), (Stage.Find("objBgHelp"), GameCanvas.currentPop));

        PassBattlePopupQor.forget();
        Window.init();
        Assert.NotNull(shown(mText.goiKessarDong));
        command("/pass");
        Assert.Null(shown(mText.goiKessarDong));
    }
}
