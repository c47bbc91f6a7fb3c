/*
 * Walks through the tabs of the character window and the view of another player as a user would,
 * with a server in the same process whose state the tests can read and change. The constructor
 * brings a level 30 hero into the game; Open then chooses a tab, Send presses a button, Answer
 * fills in the input dialog and Refusal collects the message that came back. Calls to exchange()
 * stand between an action and its check, since results depend on the server's answer. Several
 * tests log in again to see what the server has kept.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// The pages of the character window and the view of another player, against the practice server.
public sealed class PageJourneyTests : SteppedGame
{
    const int WIND_CUT = 1, BLADE_SPIRIT = 4, WOLF = 443, BAT_PUP = 1130, CAVE_BAT = 5, FRAGMENT = 975;

    static BagPopupQor Bag => BagPopupQor.gI();
    static PlayerInfoPopupQor View => PlayerInfoPopupQor.gI();

    /// <summary>
    /// Writes the skill keys as template ids in slot order, with a dash for an empty slot, so one
    /// string comparison covers the whole layout.
    /// </summary>
    static string Keys => string.Join(' ', MapScr.listSkillFire.Select(skill => skill?.template.id.ToString() ?? "-"));

    public PageJourneyTests()
    {
        arrive("Mai", language: mText.L_EN);
        GameCanvas.closeTaskUI();
        command("/level 30");
    }

    void Open(int tab)
    {
        Map.doHanhTrang();
        TapNamed("tab " + tab);
        exchange();
    }

    static UIObject Named(string name) => (UIObject)GameCanvas.currentPop.objBg.Find(name);

    void TapNamed(string name) => tap(Named(name));

    void Send(string caption)
    {
        press(caption);
        exchange();
    }

    void Answer(params string[] typed)
    {
        InputDialog dialog = GameCanvas.inputDlg;
        // Zip stops at the shorter list, so a single answer fills only the first field and leaves
        // the others alone.
        foreach ((TFieldQor field, string text) in new[] { dialog.tfInput, dialog.tfInput2, dialog.tfInput3 }.Zip(typed)) field.setText(text);
        dialog.clickButton(1);
        exchange();
    }

    // Closes the open message and returns its text.
    static string Refusal()
    {
        // Gives null when no such dialog is open, which the tests use to show that nothing was
        // refused.
        string text = (GameCanvas.currentDlg as YesNoDialog)?.text;
        GameCanvas.endDlg();
        return text;
    }

    void Wear(int id)
    {
        command($"/item {id}");
        // The use request needs the bag place, which is looked up by template id, so the item must
        // have reached the client's bag by then.
        Service.gI().useItem(Me.getItemHanhTrang((short)id).indexUI);
        exchange();
    }

    void LogInAgain()
    {
        GameCanvas.doResetToLoginScr();
        login("Mai");
        until(() => isOnMap(1), "the town");
        exchange();
    }

    [Theory, InlineData(TutorialStep.SKILL), InlineData(TutorialStep.POTENTIAL)]
    public void The_lessons_report_no_success_without_points(int lesson)
    {
        command("/quest 9");
        Map.clickTask(MapScr.MAIN_ROW, null);
        within(60, () => GameCanvas.isShowTaskUI, "the lesson");
        // The potential lesson comes after the skill lesson, so that one is completed first and
        // the guide is started again for step 2 of the quest.
        if (lesson == TutorialStep.POTENTIAL)
        {
            tap(GameCanvas.rectSubTaskUI);
            until(() => Me.questStep == (9, 2), "the next step");
            Map.clickTask(MapScr.MAIN_ROW, null);
        }
        (Me.sPoint, Me.pPoint) = (0, 0);
        // The points were set to zero on the client only, while the server keeps its own count.
        // Earlier notices are dropped here so that a success message from the first lesson is not
        // taken for a new one.
        InfoMeObj.infoWaitToShow.Clear();
        tap(GameCanvas.rectSubTaskUI);
        // The server decides whether the potential can be raised.
        Assert.Equal(lesson == TutorialStep.SKILL ? mText.NOT_ENOUGH_POINT : null, Refusal());
        Assert.DoesNotContain(InfoMeObj.infoWaitToShow, info => info.s == mText.congKyNangThanhCong || info.s == mText.congTiemNangThanhCong);
    }

    [Fact]
    public void The_quest_tells_where_to_buy_a_lost_skill_book()
    {
        const int BOOK = 40;
        command("/quest 9");
        var pupil = server.Game.Players.Single();
        // The keys are copied to an array because entries are removed during the loop. Skill 0
        // stays; with the others gone and the bag emptied, the pupil has neither the skill nor the
        // book.
        foreach (int skill in pupil.Self.Skills.Keys.Where(skill => skill > 0).ToArray()) pupil.Self.Skills.Remove(skill);
        Array.Clear(pupil.Self.Bag);
        pupil.SendSkills();
        pupil.SendBag();
        pupil.TakeMainQuest();
        exchange();
        Map.clickTask(MapScr.MAIN_ROW, null);
        within(60, () => GameCanvas.currentDlg != null, "the notice about the book");
        string told = Refusal();
        GameCanvas.endPopup();

        // The shop sells it there.
        ShopItemPopup shop = ShopItemPopup.gI();
        shop.openShop();
        exchange();
        // The tab and the category are found by their names in the notice, so the text must use
        // the shop's own wording. Without a match the index is -1 and the lookup of the categories
        // fails.
        int group = Array.FindIndex(mText.TAB_SHOP, name => told.Contains(name));
        shop.clickTabLeft(group);
        shop.clickTabCate(Array.FindIndex(mText.TAB_SHOP_CATE[group], name => told.Contains(name)));
        exchange();
        Assert.Contains(shop.listItem, item => item.template.id == BOOK);
    }

    [Fact]
    public void A_chosen_skill_key_outlasts_upgrades_and_logins()
    {
        command($"/skills {WIND_CUT} {BLADE_SPIRIT}");
        Open(BagPopupQor.TAB_SKILLS);
        // No skill is chosen yet, so there is nothing to upgrade; the button must wait for the tap
        // on the strip.
        Assert.Null(shown(mText.cong));
        tap(Bag.skills.strip[1]);

        // A worn item that is looked at in between does not become the chosen skill.
        tap(Bag.equipment.body[ItemGame.T_PHU].obj);
        press(mText.gan);
        Assert.Null(shown(mText.TAB_INVEN[0]));
        TapNamed("Skill 5");
        press(mText.gan);
        TapNamed("clear 2");
        strike(Key.Escape);
        Assert.Equal("0 - - 3 5 1 7", Keys);

        int points = Me.sPoint;
        Send(mText.cong);
        Assert.NotNull(shown(mText.LEVELNOW + 2));
        Assert.NotNull(shown($"{points - 1}"));
        // Slot 5 holds the "1" of the string above, the Wind Cut skill. The string shows only ids,
        // so this separate check proves that the key now refers to the skill at level 2.
        Assert.Equal(2, MapScr.listSkillFire[5].point);

        // Keys is worked out anew at each reading, so the layout is copied before the logout for
        // the comparison afterwards.
        string keys = Keys;
        Bag.close();
        exchange();
        LogInAgain();
        Assert.Equal(keys, Keys);
    }

    [Fact]
    public void Potential_goes_to_the_chosen_stat_up_to_the_free_points()
    {
        Open(BagPopupQor.TAB_POTENTIAL);
        TapNamed("stat 2");
        Send(mText.cong);
        // Read after one point was spent, so stat 2 already stands at 6 and the amounts below are
        // measured against what remains.
        int free = Me.pPoint, asked = 0;
        line.OnSend = request => asked += request.command == CmdMsg.SUB_COMMAND ? 1 : 0;

        (string typed, string refusal)[] refused =
        [
            ("", mText.NOT_INPUT_POINT), ("0", mText.INVALID_NUMSPLIT), ("-3", mText.INVALID_NUMSPLIT), ("many", mText.INVALID_NUMSPLIT), ($"{free + 1}", mText.NOT_ENOUGH_POINT), ("99999999999", mText.NOT_ENOUGH_POINT),
        ];
        foreach ((string typed, string refusal) in refused)
        {
            // Bad input must be caught on the client: no request may go out. The last value is too
            // large for an int and still counts as too many points, not as an invalid number.
            Bag.potential.addTyped(typed);
            exchange();
            Assert.Equal((typed, refusal, 0), (typed, Refusal(), asked));
        }

        press(mText.congNhieu);
        Answer($"{free}");
        // The whole remainder went to the chosen stat: 5 at the start, 1 from the single press,
        // then the free points.
        Assert.Equal([5, 5, 6 + free, 5], Me.potential);
        Assert.NotNull(shown($"{6 + free}"));
        // All points are spent by now, so the 10 must come from the new level and appear on the
        // page without reopening it.
        command("/level");
        Assert.NotNull(shown("10"));
    }

    [Fact]
    public void The_first_click_beside_an_item_panel_only_closes_it()
    {
        Open(BagPopupQor.TAB_POTENTIAL);
        tap(Bag.equipment.body[ItemGame.T_WEAPON].obj);
        exchange();
        Assert.True(Bag.isShowPopupInfo);
        int points = Me.pPoint;
        // The first click of the pair closes the panel and the second must not reach the button
        // beneath, so the points stay equal. The normal press afterwards shows that the button
        // itself works.
        doubleClick(Bag.potential.addOne.obj);
        exchange();
        Assert.Equal((false, points), (Bag.isShowPopupInfo, Me.pPoint));
        Send(mText.cong);
        Assert.Equal(points - 1, Me.pPoint);
    }

    [Fact]
    public void Account_data_is_masked_and_missing_data_can_be_added()
    {
        Me.dame = 0;
        Open(BagPopupQor.TAB_ACCOUNT);
        // The damage was set to zero before the tab was opened, so a different value proves that
        // opening it fetches fresh figures.
        Assert.NotEqual(0, Me.dame);
        // The lower bound is a tenth less, with the tenth rounded down: 95 would give 86-95.
        Assert.NotNull(shown($"{Me.dame - Me.dame / 10}-{Me.dame}"));
        Assert.Null(shown(mText.T_CapNhat));
        TapNamed("eye");
        TapNamed("link");
        Assert.Equal(GameCanvas.linkXacThuc, Assert.Single(pages).OriginalString);
        command("/phone 0912");

        // With a phone number on record, the same button now opens the form for the birth date
        // instead of a web page.
        TapNamed("link");
        // An empty month makes the form incomplete. The refusal also ends the form, so it is
        // opened again for the full date.
        Answer("14", "", "1999");
        Assert.Equal(mText.nhapDayDu, Refusal());
        TapNamed("link");
        Answer("14", "2", "1999");
        Assert.All(["0912", "14/2/1999"], value => Assert.NotNull(shown(value)));
        Assert.Null(shown(mText.T_CapNhat));

        TapNamed("tab 3");
        exchange();
        // The number was visible a moment ago; choosing the tab anew must hide it.
        Assert.Null(shown("0912"));

        // Only phones of one maker offer this, and only in the review mode.
        (GameCanvas.isSubmit, Service.CLIENT_TYPE) = (true, Service.IOS);
        TapNamed("tab 3");
        exchange();
        press(mText.xoaTaiKhoan);
        press(mText.YES);
        until(() => GameCanvas.currentScr is ServerSelectScr, "the login screen");
        // The login screen can appear while the account still exists, so the check waits for the
        // server's thread.
        AwaitServer();
        Assert.Empty(server.Game.Accounts.Characters);
    }

    // The server closes the connection first, and then deletes the account.
    void AwaitServer() => server.Game.Thread.Run(static () => { }).Wait();

    [Fact]
    public void Mount_and_pet_stay_with_the_hero_until_taken_off()
    {
        Wear(WOLF);
        Wear(BAT_PUP);
        command("/train 21250");
        LogInAgain();
        travel(72);
        Assert.Equal(CAVE_BAT, Me.petMe.templateId);

        Open(BagPopupQor.TAB_MOUNTS);
        // Training of 21250 at 1000 a level makes 21 full levels, so the mount shows level 22 with
        // 250 towards the next.
        Assert.All(["22", "250/1000", "1000/1000"], figure => Assert.NotNull(shown(figure)));
        Assert.Equal(2, Me.listItemThuNuoi[MountPage.RIDDEN].sys);
        TapNamed("click");
        Send(mText.boRa);
        Assert.NotNull(shown(mText.MON_NAME));
        // One check for three things that must all be gone after the mount is taken off: riding,
        // the open panel and the picture.
        Assert.False(Me.isThuCuoi || Bag.isShowPopupInfo || Named("objPet") != null);

        tap(Bag.equipment.body[ItemGame.T_THUNUOI].obj);
        exchange();
        Send(mText.MOVETOBAG);
        Assert.Null(Me.petMe);
    }

    [Fact]
    public void Hero_and_mount_show_that_they_are_at_their_top_level()
    {
        Wear(WOLF);
        command("/train 60000");
        Open(BagPopupQor.TAB_MOUNTS);
        // By the same count 60000 would lead past level 60, but the mount stops at 50 and shows
        // the word for the maximum instead of its progress.
        Assert.All(["50", mText.toiDa, "1000/1000"], figure => Assert.NotNull(shown(figure)));
        GameCanvas.endPopup();

        command("/level 130");
        Assert.NotNull(shown(" + 0%"));
        int rising = 0;
        // The first gain is far more than any level needs, yet half the range of a long, which
        // leaves room for adding it to what the hero has. The second comes when the top is reached
        // and must raise no floating text, so the sum is 1.
        foreach (long exp in new[] { long.MaxValue / 2, 1 })
        {
            Me.closeFlyText();
            server.Game.Thread.Post(() => server.Game.Players.Single().Gain(exp));
            exchange();
            rising += Me.listFlyText.Count;
        }
        Assert.Equal(1, rising);
        Assert.NotNull(shown(" " + mText.toiDa));
    }

    [Fact]
    public void A_costume_costs_fragments_and_is_worn_after_the_login()
    {
        const int ALL_LEVELS = 415, DRIFTER = 2;
        Open(BagPopupQor.TAB_COLLECTION);
        tap(Bag.collection.strip[DRIFTER]);
        Send(mText.moKhoa);
        Assert.Equal("You need Mysterious fragments to unlock it", Refusal());
        command($"/item {FRAGMENT} 4");
        Send(mText.moKhoa);
        Assert.Equal((-1, 4), (Me.arrCollectFushion[DRIFTER], Me.countInBag(item => item.id == FRAGMENT)));

        // With the 4 already there this makes 422, which the next call splits into 415 and 7.
        // Unlocking and nine upgrades must cost exactly 415 together and leave 7.
        command($"/item {FRAGMENT} {ALL_LEVELS - 4 + 7}");
        Service.gI().inputNumSplit(Me.getItemHanhTrang(FRAGMENT).indexUI, ALL_LEVELS);
        exchange();
        // While the line is held no answer arrives, so the button is pressed repeatedly for one
        // unlock. Only one may count: the loop below still has to find nine upgrades from level 0
        // to 9.
        line.IsHeld = true;
        doubleClick((UIObject)shown(mText.moKhoa).Parent);
        frames(20);
        if (shown(mText.cancel) != null) press(mText.cancel);
        press(mText.moKhoa);
        line.IsHeld = false;
        exchange();
        for (int level = 1; level < 10; level++) Send(mText.nangCap);
        Assert.Null(shown(mText.nangCap));
        Assert.Equal(7, Me.countInBag(item => item.id == FRAGMENT));
        Send(mText.suDung);

        LogInAgain();
        Assert.Equal([-1, -1, 9, -1], Me.arrCollectFushion);
        // The worn costume and the one selected on the page are separate values; the login
        // restores the first and leaves the selection at 0.
        Assert.Equal((DRIFTER, 0), (Me.indexColectFashion, Bag.indexBST));
        Open(BagPopupQor.TAB_COLLECTION);
        tap(Bag.collection.strip[DRIFTER]);
        Send(mText.goRa);
        Assert.Equal(-1, Me.indexColectFashion);
    }

    // The second click lands where "Use" or "Upgrade" has appeared.
    [Theory]
    [InlineData(-20, 0)]
    [InlineData(-20, 3)]
    [InlineData(20, 0)]
    [InlineData(20, 3)]
    public void A_double_click_unlocks_a_costume_and_does_no_more(int beside, int lag)
    {
        command($"/item {FRAGMENT} 100");
        Open(BagPopupQor.TAB_COLLECTION);
        frames(FRAMES_A_SECOND);
        // Taken while the costume is locked: 20 units left of the middle lies where "Use" will
        // appear, 20 units right where "Upgrade" will.
        Vector2 place = middle((UIObject)shown(mText.moKhoa).Parent) + new Vector2(beside * UIImage.PixelsPerUnit, 0);
        line.Lag = lag;
        for (int i = 0; i < 2; i++)
        {
            click(place);
            frames(7);
        }
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal((0, -1), (Me.arrCollectFushion[0], Me.indexColectFashion));
        click(place);
        frames(FRAMES_A_SECOND);
        // After a pause the same place works as a normal button: on the left the costume is worn
        // at level 0, on the right it rises to level 1 and stays unworn.
        Assert.Equal(beside < 0 ? (0, 0) : (1, -1), (Me.arrCollectFushion[0], Me.indexColectFashion));
    }

    [Fact]
    public void Late_answers_do_not_change_the_view_of_another_player()
    {
        command("/join");
        Char first = MapScr.listCharInMap[0], second = MapScr.listCharInMap[^1];
        foreach (Char other in new[] { first, second })
        {
            Service.gI().viewInfo(other.name, other.charID, false, 0);
            exchange();
            Assert.NotNull(shown($"{other.getHP()}/{other.maxHP}"));
            Assert.Same(other.listItemBody[ItemGame.T_WEAPON], View.equipment.body[ItemGame.T_WEAPON].item);
        }

        ItemCell weapon = View.equipment.body[ItemGame.T_WEAPON];
        tap(weapon.obj);
        exchange();
        Assert.NotNull(shown(weapon.item.options[0].getOptString()));

        // Both cells are tapped before any answer can arrive. When the answers come in together,
        // they must not open the panel again.
        line.IsHeld = true;
        tap(View.equipment.body[2].obj);
        tap(View.equipment.body[ItemGame.T_THUNUOI].obj);
        line.IsHeld = false;
        exchange();
        Assert.False(View.objPopupInfo.Active);

        strike(Key.Escape);
        Assert.False(GameCanvas.currentPop != null || Map.isOpenUI());
    }
}
