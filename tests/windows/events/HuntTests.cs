/*
 * Drives the game's windows while automatic fighting keeps changing the data they show, and checks
 * that a press, a choice or a scroll position survives the updates. The constructor puts the hero
 * in a meadow on a wolf and starts auto-play. Tests then change the server's state through Own or
 * line.Push and compare what the client holds in Me and MapScr or draws on the screen. PressFor
 * combines a held touch with AwaitKills, so updates arrive between press and release.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Auto-play hunts while a window is open: each kill changes the mount, the book and the pass.
public sealed class HuntTests : FightingGame
{
    const int WOLF = 443, SCARECROW = 0;

    static BagPopupQor Bag => BagPopupQor.gI();

    public HuntTests()
    {
        enterMeadow(1, "/level 40", $"/item {WOLF}");
        // The request names a bag slot, not a template, so the slot is looked up in the client's
        // bag after the wolf has been given.
        Service.gI().useItem(Me.getItemHanhTrang(WOLF).indexUI);
        exchange();
        (AutomaticPopupQor.isGoBack, AutomaticPopupQor.isTheoDuoiMucTieu) = (true, true);
        pressAutoPlay();
    }

    Player Own => server.Game.Players.Single();

    /// <summary>
    /// The goal counts from the kills at the time of the call. It reads the server's counter, so
    /// the closing exchange is needed to bring the results of the last kill to the client.
    /// </summary>
    void AwaitKills(int count)
    {
        int enough = Own.Self.Kills + count;
        within(60, () => Own.Self.Kills >= enough, "monsters to die");
        exchange();
    }

    /// <summary>
    /// Searches the window that is open at the moment of the call, so a repeated call also finds an
    /// object that an update has put in place of an earlier one.
    /// </summary>
    static UIObject Named(string name) => (UIObject)GameCanvas.currentPop.objBg.Find(name);

    // Holds the button down until so many monsters have died.
    void PressFor(UIObject button, int kills)
    {
        Input.Touch(0, TouchPhase.Began, middle(button));
        frames();
        AwaitKills(kills);
        // The release is aimed at the object found before the press, so the button must still be
        // in its place after the kills.
        Input.Touch(0, TouchPhase.Ended, middle(button));
        exchange();
    }

    [Fact]
    public void The_mounts_page_shows_its_progress_and_can_dismount_it()
    {
        const int LAST_BEFORE_STAR = 9, NEARLY_FULL = 990;
        Map.doHanhTrang();
        Bag.clickTab(BagPopupQor.TAB_MOUNTS);
        tap(Named("click"));
        // Starting right below a star makes the next kills change the stars of the open panel, not
        // just its numbers. Two star images are expected afterwards.
        line.Push(() => (Own.Self.Mounts[MountPage.RIDDEN].Upgrade, Own.Self.Mounts[MountPage.RIDDEN].Experience) = (LAST_BEFORE_STAR, NEARLY_FULL));
        AwaitKills(3);
        within(2, () => Me.listItemThuNuoi[MountPage.RIDDEN].options.All(option => shown(option.getOptString()) != null), "its current options");
        var panel = (UIObject)Named("objPopupHanhTrangInfo").Find("list");
        Assert.Equal(2, panel.Children.Count(piece => piece is UIImage image && image.Sprite == LoadData.sprStarThuCuoi[1]));

        PressFor((UIObject)shown(mText.boRa).Parent, kills: 2);
        Assert.Null(Me.listItemThuNuoi[MountPage.RIDDEN]);
    }

    [Fact]
    public void The_book_counts_kills_and_keeps_its_scroll_position()
    {
        line.Push(() =>
        {
            Own.Self.Book[SCARECROW] = new() { Unlocked = 0 };
            Server.Book.SendAll(Own);
        });
        BookPopup.gI().init();
        ScrollView bonuses = Named("scrollDes").Get<ScrollView>();
        bonuses.Position = 0.5f;
        // The object itself is kept: if an update rebuilt the page instead of changing its texts,
        // this portrait would be destroyed.
        DisplayObject portrait = Named("objObjAva");
        int before = ManagerDataGame.getBook(SCARECROW).number;
        AwaitKills(3);

        // The number is read afresh at each attempt because the hunt goes on and the count may
        // rise while waiting.
        until(() => shown($"{ManagerDataGame.getBook(SCARECROW).number}/10") != null, "the count");
        Assert.True(ManagerDataGame.getBook(SCARECROW).number > before);
        Assert.Equal((0.5f, false), (bonuses.Position, portrait.Destroyed));
    }

    [Fact]
    public void A_press_in_the_battle_pass_counts_despite_new_kills()
    {
        const int KILLS_FOR_EXPERIENCE = 10;
        command("/pass 250");
        PassBattlePopupQor.gI().indexTab = 0;
        PassBattlePopupQor.gI().init();
        UIObject cell = (UIObject)Named("track 0").Find("cell 1");
        tap(cell);
        short before = MapScr.expPassBattle[0];
        PressFor(Named("claim one"), KILLS_FOR_EXPERIENCE);
        // Proves that the experience did change during the press. Without this, the claim below
        // would say nothing about updates.
        Assert.NotEqual(before, MapScr.expPassBattle[0]);
        Assert.NotNull(Named("track 0").Find("cell 1").Find("claimed"));
    }

    [Fact]
    public void A_new_list_of_gifts_keeps_the_chosen_one()
    {
        const int LAST = 2;
        command("/gifts");
        Map.clickTypeSubMenu(MapScr.SUB_GIFTS);
        tap(Named("row " + LAST));
        string chosen = MapScr.listGift[LAST].name;

        // The first gift moves to the end of the list during the press.
        Input.Touch(0, TouchPhase.Began, middle(Named("collect")));
        line.Push(() => Own.Self.Presents.Parcels.RemoveAt(0));
        command("/gifts");
        // With gifts A, B, C and C chosen at index 2, the new list is B, C, A. Index 2 now holds
        // A, so a window that remembers just the index would collect the wrong gift on release.
        Assert.NotEqual(chosen, MapScr.listGift[LAST].name);
        Input.Touch(0, TouchPhase.Ended, middle(Named("collect")));
        exchange();
        Assert.Equal((2, false), (MapScr.listGift.Count, MapScr.listGift.Exists(gift => gift.name == chosen)));
    }

    [Fact]
    public void After_each_claimed_present_the_next_one_is_in_view()
    {
        const int DAYS = 9;
        Own.Self.Presents.CheckIns = DAYS;
        command("/level 41");
        Map.clickTypeSubMenu(MapScr.SUB_CHECK_IN);
        ScrollView row = Named("ladder 0").Find("rect").Get<ScrollView>();
        for (int day = 0; day < DAYS; day++)
        {
            var next = (UIObject)row.Content.Find("tier " + day);
            Clip area = ((UIObject)row.Object).ScreenRect;
            // Cutting a rectangle by the visible area leaves it unchanged only if it lies wholly
            // inside. The day stands on both sides so that a failure names it.
            Assert.Equal((day, next.ScreenRect), (day, next.ScreenRect.Cut(area)));

            // Halfway, at day 4 of 9, the row is pushed to its end, so the next claim has to
            // scroll back from a place where the player left it.
            if (day == DAYS / 2) row.Position = 1;
            tap(Named("claim 0"));
            exchange();
            GameCanvas.endDlg();
        }

        // An unrequested update does not scroll.
        row.Position = 1;
        Own.Self.Presents.CheckIns++;
        command("/level 42");
        Assert.Equal((DAYS, 1f), (MapScr.indexRewardGift[0], row.Position));
    }

    // Seconds of delay on the line and on the server.
    [Theory]
    [InlineData(0.3, 0)]
    [InlineData(3, 0)]
    [InlineData(0, 3)]
    [InlineData(0.3, 3)]
    public void An_impatient_buyer_pays_for_a_bundle_once(double lineTime, double serverTime)
    {
        DiemDanhRewardPopupQor.gI().indexTab = 2;
        DiemDanhRewardPopupQor.gI().init();
        exchange();
        command("/gold");
        (int gold, int price) = (Me.luong, ManagerDataGame.goiMuaChung[1].price);
        UIObject unlock = (UIObject)shown(mText.moKhoa).Parent;
        // Lag is counted in turns of TURN frames, hence the division. The cast drops a fraction of
        // a turn.
        line.Lag = (int)(lineTime * FRAMES_A_SECOND / TURN);
        if (serverTime > 0) server.Game.Refusals.Late(FeatureCommand.BuyTogether, serverTime);
        for (int time = 0; time < 2; time++)
        {
            click(middle(unlock));
            frames(FRAMES_A_SECOND);
            // The second round may bring no question while the first purchase is still unanswered,
            // so the confirmation is pressed only if it is there.
            if (shown(mText.YES) is { } yes) click(middle((UIObject)yes.Parent));
            // A notice about something else arrives meanwhile.
            if (line.Lag > 0) line.Push(() => Own.Note(Notices.GoldFull));
            frames(FRAMES_A_SECOND / 5);
        }
        // Outlasts the slowest case: even 3 seconds in each direction make 6, and 8 are waited. A
        // second charge would have arrived by then.
        frames(8 * FRAMES_A_SECOND);
        Assert.Equal(price, gold - Me.luong);

        // After the answer the player can buy again.
        GameCanvas.endDlg();
        press(mText.muaThem);
        press(mText.YES);
        frames(8 * FRAMES_A_SECOND);
        Assert.Equal(2 * price, gold - Me.luong);
    }

    [Fact]
    public void A_refused_bundle_can_be_bought_again_at_once()
    {
        DiemDanhRewardPopupQor.gI().indexTab = 2;
        DiemDanhRewardPopupQor.gI().init();
        exchange();
        command("/gold");
        // A refusal can reach the client in two ways, through Refuse or through Client.Tell, and
        // either must end the wait for the answer.
        Action<Player>[] refusals = [player => player.Refuse(Notices.BagFull), player => player.Client.Tell(Notices.BagFull)];
        foreach (Action<Player> refusal in refusals)
        {
            server.Game.Refusals.Otherwise(FeatureCommand.BuyTogether, refusal);
            press(mText.moKhoa);
            press(mText.YES);
            exchange();
            frames(6);
            GameCanvas.endDlg();
        }
        // The question opens again only if the client no longer regards the refused purchase as
        // under way.
        press(mText.moKhoa);
        Assert.NotNull(shown(mText.YES));
    }
}
