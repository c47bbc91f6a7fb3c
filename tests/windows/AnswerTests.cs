/*
 * Plays messages of the server, written as hex bytes and quoted strings, against requests made
 * through Service, and checks what the player then sees. A request that waits shows in
 * UnderWay.request, a talk with an NPC in MapScr.locksKeys. The tests call receive for a message
 * and frames or pause to let the client act on it, then look at the current dialog, window and
 * menu of GameCanvas. What arrives at a bad moment is queued, so many tests close one dialog and
 * run some frames to see the next. The bytes recorded by the session show what was really sent.
 */
using Kessar.Engine;
using static Kessar.Tests.Samples;

namespace Kessar.Tests;

// An answer from the server ends its own request and leaves the player's other windows alone.
public sealed class AnswerTests : SmithyTest
{
    /// <summary>
    /// Silver is no message of its own but the tail of a reward, added after its words. Its last
    /// eight bytes, 1388 in hex, are 5000.
    /// </summary>
    const string Buff = "E2 9C 0A", Emptied = "0A 05", Question = "41 0000000A", Silver = "01 FFFF 0000000000001388",
        Split = "16 02 03 0002 04 0002", Promoted = "71 01 02 FF", ScrollMade = $"E1 13 05 0009 00 00 01 {Money} 00000006";

    // Another player's details.
    const string Sheet = """
        5D 0000000A 'Lan' 0000 02 FF 01 01 00 00000050 00000064 00000014 00000032 28 0007 0008 0009 000000C8 00000005 0001 0002 000000000000
        0003 0004 0005 0006 03 0000 '' 0028 0000000000000000000000000000000000000000 01 02 03 04 05
        """;

    // Requests that are answered by a message of another kind, each with that message alone.
    static readonly Dictionary<string, (Action Request, string Answer)> answers = new()
    {
        ["a gift"] = (() => Service.gI().getRewardFromListGift(0), "E1 0F 00"),
        ["an attendance reward"] = (() => Service.gI().getRewardGift(0), "E1 0A 00 00"),
        ["goods for the clan"] = (() => Service.gI().buyItem(ItemGame.U_CLANSHOP, 0, 1), ClanGoods),
        ["clan goods for a member"] = (() => Service.gI().sendClanItem("Lan"), ClanGoods),
        ["clan goods that are used"] = (() => Service.gI().useClanItem(), ClanGoods),
        ["money from the clan"] = (() => Service.gI().outputCoinClan(5), "E4 8C 0000000000000007"),
        ["a secret art"] = (() => Service.gI().unlockClanItem(1), "E4 8F 00 00"),
        ["a wider bag"] = (() => Service.gI().useItem(0), "E2 A5 1E 00"),
        ["a level of the book"] = (() => Service.gI().doUpdateThuCuoiBook(0, 0, 8), "E1 34 0008 02 03 0004"),
        ["tempered stones"] = (() => Service.gI().luyenthach([]), Emptied),
        ["a talk, answered in a bubble"] = (Talk, "26 0000 01 'Hello'"),
        ["a talk, answered in a line"] = (Talk, "E8 'Come back later'"),
        ["a talk, refused"] = (Talk, Refusal),
        ["a talk, answered in a dialog"] = (Talk, "E6 'Come back later'"),
        ["a talk that leads to a question"] = (Talk, "6B 07 'Ready?'"),
        ["a talk that leads to a quiz"] = (Talk, "5C 'Capital?' 0007"),
        ["a talk that leads to the chest"] = (Talk, "1E 04"),
        ["a talk that leads to the smith's tray"] = (Talk, $"1E {ItemGame.U_TINH_LUYEN_AO:X2}"),
        ["a talk about a new quest"] = (Talk, "2F 0002 00 'Hunt' '' 03 'Go' 'Hit' 'Back' 0009"),
        ["a talk about a step of a quest"] = (Talk, "30"),
        ["a talk about a finished quest"] = (Talk, "31"),
        ["a talk about a finished side quest"] = (Talk, "E1 21 02"),
    };

    /// <summary>
    /// Answers three different requests. As a constant it can be used by the static dictionary
    /// above, whatever the order of initialisation.
    /// </summary>
    const string ClanGoods = "E4 91 00";

    /// <summary>
    /// Only the names are handed to the test runner, since delegates cannot be written out as test
    /// data. The test looks up the request and its answer by name.
    /// </summary>
    public static TheoryData<string> Answered => [.. answers.Keys];

    /// <summary>
    /// The lock on the keys comes from startWait, so a test of a talk has to look at locksKeys.
    /// </summary>
    static void Talk()
    {
        Service.gI().openMenu(0);
        MapScr.startWait();
    }

    [Theory, MemberData(nameof(Answered))]
    public void An_answer_of_another_kind_ends_the_wait(string what)
    {
        (Action request, string answer) = answers[what];
        request();
        frames(2);
        // Proves that the wait has begun. Without this, a request that never waits would pass the
        // last assertion.
        Assert.True(IsWaiting());
        receive(answer);
        frames(6);
        Assert.False(IsWaiting());

        // Either kind of wait counts: that of a request or that of a talk.
        static bool IsWaiting() => UnderWay.request != null || MapScr.locksKeys;
    }

    // Else a second menu would follow on a slow line.
    [Fact]
    public void A_notice_to_all_players_is_no_answer_of_an_npc()
    {
        Talk();
        receive("E7 'Lan has won'");
        // As many frames as suffice for a true answer in the test above. The keys are still
        // locked, so the notice was ignored.
        frames(6);
        Assert.True(MapScr.locksKeys);
    }

    // The bag has more room in the next town: the reward may have needed it.
    [Theory]
    [InlineData("E4 AD 000A 0000 00 0001", "08 02 0001 00 00 00000003")]
    [InlineData("E4 AD 000A 0000 00 0001", "F8 0000000000000032")]
    [InlineData("E4 B0 'Won' 01", "5F 0000000000000032")]
    [InlineData("E4 B0 'Won' 01", null)]
    public void A_reward_that_was_paid_is_not_offered_again(string review, string payment)
    {
        pause();
        receive(review);
        press(mText.nhanThuong);
        if (payment != null) receive(payment);
        frames(6);
        // Makes room in the bag by emptying the array in place. Without the room, the offer might
        // be missing for another reason than the payment.
        Array.Clear(Me.listItemBag);
        receive(MapArrival);
        pause();
        // The case without a payment is the counterpart: there the offer has to come back on
        // arrival.
        Assert.Equal(payment == null, shown(mText.nhanThuong) != null);
    }

    // The server handles messages in order. A purchase with gold would be paid twice if a late answer followed after all.
    [Theory]
    [InlineData("a sale", false)]
    [InlineData("a purchase for silver", false)]
    [InlineData("a purchase for gold", true)]
    [InlineData("a missed day", true)]
    public void An_answered_ping_ends_the_wait_for_an_earlier_request(string what, bool isPaidInGold)
    {
        receive("21 02 01 00 0001");
        // The purchases for silver and for gold send the same request. Only this price tells them
        // apart, so it is set before buyItem.
        ShopItemPopup.itemOf(ItemGame.U_WEAPON, 0).buyGold = isPaidInGold ? 5 : 0;
        while (GlobalMessage.pingsUnderWay > 0) receive("7E");
        // The loop above has used up older pings. This one goes out before the request, so its
        // answer says nothing about it and the wait goes on. The ping after the request is the one
        // that counts: once it is answered, the server has passed the request, and the wait ends
        // unless gold was to be paid.
        Service.gI().ping();
        if (what == "a missed day") Service.gI().doBoSung();
        else if (what == "a sale") Service.gI().sellItem(1, 1);
        else Service.gI().buyItem(ItemGame.U_WEAPON, 0, 1);
        Service.gI().ping();
        receive("7E");
        frames(10);
        Assert.NotNull(UnderWay.request);
        receive("7E");
        frames(10);
        Assert.Equal(isPaidInGold, UnderWay.request != null);
    }

    [Fact]
    public void A_notice_queued_before_a_request_is_not_its_answer()
    {
        Open(ItemGame.U_DUOC_PHAM);
        pause();
        // Keeps a dialog open, so that the next notice is queued before the request is made.
        GameCanvas.startOKDlg("First");
        receive("E6 'Soon'");
        Service.gI().createParty();
        GameCanvas.endDlg();
        frames(2);
        // The notice has just come up, after the first dialog was closed. The click on its button
        // must leave it open.
        click(middle((UIObject)shown(mText.ok).Parent));
        Assert.Equal("Soon", Dialog);
    }

    // The answer itself, a refusal, a dialog, a line, a reward, a menu, an NPC's words, and none. A click during the wait could name a slot that has changed.
    [Theory]
    [InlineData("0E")]
    [InlineData(Refusal)]
    [InlineData("E6 'Full'")]
    [InlineData("E8 'Full'")]
    [InlineData("E1 0E 'Won' 01 " + Silver)]
    [InlineData("22 '' 02 'Sell' 0001 'Mend' 0002")]
    [InlineData("26 0000 00 'Hello'")]
    [InlineData(null)]
    public void A_wait_ends_with_any_answer_or_after_ten_seconds(string answer)
    {
        Service.gI().sellItem(1, 1);
        // None of these four ends the wait, and the question is not shown during it. The 7E
        // answers no ping made after the sale.
        foreach (string message in new[] { Question, "11 01 02", "0D", "7E" })
        {
            receive(message);
            frames(120);
            Assert.Equal((true, null), (UnderWay.request != null, Dialog));
        }
        // A second sale during the wait is neither sent, as the single ITEM_SALE shows, nor does
        // it start the time anew.
        Service.gI().sellItem(2, 1);
        if (answer != null) receive(answer);
        // With 50 frames to the second, ten seconds are 500 frames. The loop has used 4 * 120 =
        // 480, so 30 more pass the limit. If the second sale had restarted the wait, they would
        // not be enough.
        frames(answer == null ? 30 : 6);
        Assert.Null(UnderWay.request);
        Assert.Single(session.Sent, m => m.command == CmdMsg.ITEM_SALE);
    }

    // What the first delayed click requests arrives before the next frame: details, the goods of a shop, the chest, and those of a stall.
    [Theory]
    [InlineData("details", "2A 03 01")]
    [InlineData("shop", "21 02 00")]
    [InlineData("chest", "1F 00000000 00")]
    [InlineData("stall", "67 'Lan' 00 00000000")]
    public void Delayed_clicks_do_not_wait_for_what_has_arrived(string what, string answer)
    {
        if (what == "stall") Open(ItemGame.U_MUA_VAT_PHAM);
        Service.gI().sellItem(1, 1);
        // Both clicks fall into the wait for the sale and are held back until its answer.
        click(new(300, 200));
        click(new(500, 200));
        receive("0E");
        // Makes the request that the first click would lead to, and the answer follows with no
        // frame in between. A wait that began only at the next frame would then have nothing left
        // to end it.
        if (what == "details") Service.gI().requestItemInfo(ItemGame.U_BAG, 1);
        else if (what == "stall") Service.gI().requestGianHang("Lan", 0);
        else Service.gI().requestItem(what == "chest" ? ItemGame.U_RUONG : ItemGame.U_WEAPON);
        receive(answer);
        frames(5);
        Assert.Null(UnderWay.request);
    }

    // A refused sale has no answer but the words.
    [Theory, InlineData(true), InlineData(false)]
    public void Words_shortly_before_the_answer_wait_for_a_pause(bool isSold)
    {
        strike(Key.F5);
        Service.gI().sellItem(1, 1);
        receive("E6 'Soon'");
        if (isSold) receive("0E");
        frames(10);
        // After a sale, the words are still held back ten frames after the answer. Without one,
        // they are themselves the answer and are shown by now. The pause brings them up in both
        // cases.
        Assert.Equal(isSold ? null : "Soon", Dialog);
        pause();
        Assert.Equal("Soon", Dialog);
    }

    // It may be about something else than the sale, and so may the click.
    [Fact]
    public void A_question_during_a_request_is_read_before_it_is_answered()
    {
        Service.gI().sellItem(1, 1);
        receive("6B 07 'Ready?'");
        frames(10);
        UIObject yes = (UIObject)shown(mText.YES).Parent;
        // Ten frames are too few to read the question, so this click does nothing. The same click
        // counts after 50 more frames.
        click(middle(yes));
        Assert.Equal("Ready?", Dialog);
        frames(50);
        click(middle(yes));
        Assert.Null(GameCanvas.currentDlg);
    }

    // Meanwhile lines and alerts announce another player's win.
    [Theory]
    [InlineData("E6 'Full'")]
    [InlineData(null)]
    public void A_purchase_with_gold_is_paid_once(string refusal)
    {
        // Each turn lasts 50 frames, one second, and asks for the purchase again. None of the
        // repeated requests may be sent, and the news of another player's win must not end the
        // wait.
        for (int second = 0; second < 9; second++)
        {
            Service.gI().doBoSung();
            receive(second % 2 == 0 ? "E8 'Lan has won'" : "E7 'Lan has won'");
            frames(50);
        }
        Assert.Single(session.Sent, m => m.command == CmdMsg.CMD_NEW);
        if (refusal != null) receive(refusal);
        // Nine turns are 450 frames, and 60 more pass the ten seconds. A refusal ends the wait
        // within a few frames.
        frames(refusal == null ? 60 : 6);
        Assert.Null(UnderWay.request);
    }

    [Theory]
    [InlineData(Split, null)]
    [InlineData("E1 0E 'Won' 01 " + Silver, null)]
    [InlineData(Promoted, nameof(mText.tinhLuyenThanhCong))]
    [InlineData(ScrollMade, nameof(mText.luyenDaThanhCOng))]
    public void A_result_is_shown_after_the_open_question_is_answered(string answer, string success)
    {
        receive(Question);
        receive(answer);
        // The result has arrived, but the question must still be there to be answered.
        frames(5);
        Assert.NotNull(shown(mText.YES));

        press(mText.khong);
        pause();
        // The success text is looked up by the name of its field, because an attribute can hold
        // only constants. The dialog may go on after it, hence StartsWith.
        if (success == null) Assert.Same(RewardDialog.gI(), GameCanvas.currentDlg);
        else Assert.StartsWith((string)typeof(mText).GetField(success).GetValue(null), Dialog);
    }

    [Theory]
    [InlineData("text")]
    [InlineData("prize")]
    [InlineData("notice")]
    public void Questions_and_notices_wait_for_the_open_dialog_and_show_once(string what)
    {
        if (what == "text") GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_ANY);
        else receive(what == "prize" ? "E1 0E 'Won' 01 " + Silver : "E6 'First'");
        DialogGame open = GameCanvas.currentDlg;
        // Sends the same four messages twice. The second round must add nothing to the queue.
        for (int i = 0; i < 2; i++)
        {
            receive(Question);
            receive("E6 'Soon'");
            receive("E6 'Now'");
            receive("6B 07 'Sure?'");
        }
        frames();
        Assert.Same(open, GameCanvas.currentDlg);

        GameCanvas.endDlg();
        List<string> told = [];
        // Closes one dialog after another and notes its words until none follows. The list then
        // shows both the order of arrival and that each came once.
        for (frames(); GameCanvas.currentDlg != null; frames())
        {
            told.Add(Dialog);
            GameCanvas.endDlg();
        }
        Assert.Equal([$"Lan {mText.INVITETEST}", "Soon", "Now", "Sure?"], told);
    }

    [Theory]
    [InlineData("5C 'Ready?' 0007")]
    [InlineData("6B 07 'Ready?'")]
    public void A_question_is_asked_after_a_notice_in_the_same_words(string question)
    {
        receive("E6 'Ready?'");
        // The words are those of the open notice, so a check for duplicates that compares words
        // alone would lose the question.
        receive(question);
        GameCanvas.endDlg();
        frames();
        Assert.NotNull(GameCanvas.currentDlg);
    }

    // A rating, an offer, an NPC's menu and words, a shop, a recommended page and a review.
    [Theory]
    [InlineData("E1 2F 'link' 00")]
    [InlineData("E4 96 01 02 'Gold' 00 'shop' 01 02")]
    [InlineData("22 '' 02 'Sell' 0001 'Mend' 0002")]
    [InlineData("26 0000 00 'Hello'")]
    [InlineData("1E 02")]
    [InlineData("E1 32 'News' 'link'")]
    [InlineData("E4 B0 'Won' 01")]
    public void Nothing_opens_while_the_player_types_a_number(string arriving)
    {
        MapScr.gI().doShowFriendUI();
        PopupQor window = GameCanvas.currentPop;
        GameCanvas.inputDlg.show("How many?", window, 0, mText.ok, TFieldQor.INPUT_TYPE_NUMERIC);
        // One digit is typed before the message and one after it. The text 12 shows that the
        // dialog kept both its content and the keyboard.
        write("1");
        receive(arriving);
        frames(2);
        write("2");
        Assert.Equal((GameCanvas.inputDlg, "12", window, null), (GameCanvas.currentDlg, GameCanvas.inputDlg.tfInput.text, GameCanvas.currentPop, GameCanvas.menu));

        GameCanvas.endDlg();
        GameCanvas.endPopup();
        // Dialog and window are closed by now, so the message has to open something. It was put
        // off, not dropped.
        pause();
        Assert.True(GameCanvas.menu != null || GameCanvas.currentDlg != null || GameCanvas.currentPop != null);
    }

    [Fact]
    public void Each_of_two_queued_windows_stays_open_to_be_read()
    {
        const int LONG_THOUGHT = 400;
        GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_ANY);
        receive("26 0000 00 'Hello'");
        receive("E1 2F 'link' 00");
        // Both windows wait behind the dialog all this time. The time spent in the queue must not
        // count as reading time of the first.
        frames(LONG_THOUGHT);
        GameCanvas.endDlg();
        frames(2);
        // On a quest route an NPC's words close by themselves after a while.
        MapScr.lead = Lead.MainRow;
        // One update on a quest route is enough to close a window whose time is up. The window has
        // only just appeared, so it has to stay. The lead is reset at once, so that later frames
        // cannot close it either.
        ChatTaskPopupQor.gI().update();
        MapScr.lead = Lead.Nobody;
        Assert.Same(ChatTaskPopupQor.gI(), GameCanvas.currentPop);

        GameCanvas.endPopup();
        frames(2);
        Assert.Same(VotePopupQor.gI(), GameCanvas.currentPop);
    }

    // Two clicks request the price twice. A second "yes" would agree to another price.
    [Theory]
    [InlineData("E1 02 01 00 0064")]
    [InlineData("E1 05 01 00 03 00000064")]
    [InlineData("E4 C2 02 004C4B40")]
    [InlineData("E1 1A 00 'Full'")]
    [InlineData("E4 9F 00000001")]
    public void An_answer_waits_for_the_open_question_and_shows_once(string answer)
    {
        receive("E1 01 01 05 0001 0002 00 00");
        MapScr.gI().clickTypeSubMenu(MapScr.SUB_PASS);
        pause();
        receive(Question);
        // Kept for comparison: the answer must not take the place of the open question.
        string question = Dialog;
        receive(answer);
        frames();
        Assert.Equal(question, Dialog);

        GameCanvas.endDlg();
        frames();
        Assert.NotNull(Dialog);
        // The same answer comes again while its dialog is open. After that one is closed, no
        // second may follow.
        receive(answer);
        GameCanvas.endDlg();
        frames();
        Assert.Null(Dialog);
    }

    // The player's answer names only the challenger: the server takes it for the last stake.
    [Theory]
    [InlineData(false, "1.000.000")]
    [InlineData(true, null)]
    public void Only_the_last_queued_stake_is_asked_about_if_unanswered(bool isAnswered, string stake)
    {
        GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_ANY);
        // Both challenges come from player 0A, that is 10. The stakes are 64 in hex, 100, and
        // F4240 in hex, 1,000,000. The second replaces the first in the queue, so a single
        // question is left.
        receive("63 0000000A 00000064");
        receive("63 0000000A 000F4240");
        // Settles the challenge of player 10 while its question is still queued. The question then
        // has to disappear unseen.
        if (isAnswered) TeamListPopupQor.settle(PartyObj.T_LOI_DAI_INVITE, 10);
        GameCanvas.endDlg();
        frames();
        if (stake == null) Assert.Null(Dialog);
        else Assert.Contains(stake, Dialog);

        GameCanvas.endDlg();
        frames();
        Assert.Null(Dialog);
    }

    [Theory]
    [InlineData(Buff)]
    [InlineData(Emptied)]
    [InlineData(Refusal)]
    public void A_menu_and_the_smiths_tray_outlast_unrelated_messages(string message)
    {
        receive("6D 02 02 'Sell' 03 'Swords' 04 01 'Mend' 05 01");
        receive(message);
        Assert.Same(MenuQor.gI(), GameCanvas.menu);
        // The menu is closed before the second half, which needs the smith's window.
        GameCanvas.closeMenu();

        Open(ItemGame.U_TINH_LUYEN_AO, Item(96, 12));
        receive(message);
        frames();
        Assert.True(ModeTray.isNeeded);
    }

    [Fact]
    public void Another_players_sheet_replaces_lists_chats_and_alerts()
    {
        MapScr map = MapScr.gI();
        // Six ways to open a window that a player's sheet may replace. Each is opened alone, and
        // the sheet is closed before the next turn.
        Action[] windows =
        [
            map.doShowListThachDau, () => map.doShowRankedListUI("", 0), () => receive("35 02 00 00 'Top'"), ListCharInMapPopupQor.gI().doShowCharInMap,
            () => MsgPopupQor.gI().init(ChatManagerQor.gI()), () => AlertPopupQor.gI().showAlert(null, "Read", false),
        ];
        foreach ((int i, Action open) in windows.Index())
        {
            open();
            Assert.NotNull(GameCanvas.currentPop);
            receive(Sheet);
            // The index stands on both sides only to name the window in the message of a failed
            // assertion.
            Assert.Equal((i, PlayerInfoPopupQor.gI(), true), (i, GameCanvas.currentPop, PlayerInfoPopupQor.isPaintInfoMe));
            GameCanvas.currentPop.closePopup();
        }
    }

    [Fact]
    public void A_texts_only_answer_is_not_chosen_automatically()
    {
        // A menu with a text and one choice. 0007 is the number of that choice, so finding it
        // among the bytes sent would mean that the client chose by itself.
        receive("22 'The gate is open' 01 'Go in' 0007");
        frames(100);
        Assert.DoesNotContain("0007", session.Bytes);
        Assert.NotNull(shown("The gate is open"));

        press("Go in");
        Assert.EndsWith("0007", session.Bytes);
        Assert.Null(GameCanvas.currentPop);
    }

    [Fact]
    public void Two_clicks_on_begin_make_one_scroll()
    {
        QuyenTrucTemplateQor recipe = ManagerDataGame.listQuyenTrucTemplate[0];
        // Three times the material of one scroll, so that a shortage cannot be what stops the
        // second.
        Open(ItemGame.U_LUYEN_TRUC, [.. recipe.nguyenLieu.Zip(recipe.numberNguyenLieu, (id, need) => Item(id, quantity: 3 * need))]);
        Touch("recipe");
        Touch("picker", "item0");
        doubleClick((UIObject)shown(mText.BEGIN).Parent);
        // Moves the clock on and runs some frames, so that a second click that was merely held
        // back gets its chance to act. The bytes must still be those of one request.
        now += 2000;
        frames(5);
        Assert.Equal("E1130000", session.Bytes);
    }

    // The notice may be about something else. Then the first scroll is made and paid.
    [Fact]
    public void An_impatient_click_before_a_notice_makes_no_second_scroll()
    {
        QuyenTrucTemplateQor recipe = ManagerDataGame.listQuyenTrucTemplate[0];
        Open(ItemGame.U_LUYEN_TRUC, [.. recipe.nguyenLieu.Zip(recipe.numberNguyenLieu, (id, need) => Item(id, quantity: 3 * need))]);
        Touch("recipe");
        Touch("picker", "item0");
        pause();
        // The first click sends the request, and the second falls into the wait.
        for (int i = 0; i < 2; i++)
        {
            click(middle((UIObject)shown(mText.BEGIN).Parent));
            frames(15);
        }
        receive("E6 'Soon'");
        // The notice has ended the wait, which would release the second click. It must be dropped,
        // and the notice must stay on the screen.
        frames(30);
        Assert.Equal(("E1130000", "Soon"), (session.Bytes, Dialog));
    }

    // The server sends the unchanged bag again.
    void ReceiveBagAnew()
    {
        // Builds the message from the number of slots and then every slot in order, empty ones
        // included, so that each item keeps its index.
        receive($"E1 27 {Bag.Length:X2}" + string.Concat(Bag.Select(listed)));

        static string listed(ItemGame item)
        {
            // The fields depend on the kind of item: a byte for the upgrade only if the kind has
            // one, and four bytes of experience only for gems. If one is missing or too many, the
            // slots after it are read wrongly. The quantity takes eight digits, so 9 becomes
            // 00000009. Fields left out leave just extra blanks.
            if (item == null) return "FFFF";
            bool isUpgraded = item.isTypeBody() || item.isTypeGem() || item.isTypeVkFashion() || item.isTypeMounts() || item.isQuyenTruc();
            string upgrade = isUpgraded ? $"{item.upgrade:X2}" : "", exp = item.isTypeGem() ? $"{item.exp:X8}" : "";
            return $"{item.template.id:X4} {(item.isLock ? "01" : "00")} {upgrade} {exp} 00 {item.quantity:X8}";
        }
    }

    [Theory]
    [InlineData(ItemGame.U_GHEP_NGOC, "materials:0 materials:1")]
    [InlineData(ItemGame.U_KHAM_NGOC, "equipment gem materials:0")]
    [InlineData(ItemGame.U_THAO_NGOC, "equipment")]
    [InlineData(ItemGame.U_LUYEN_NGOC, "gem materials:0")]
    [InlineData(ItemGame.U_GOT_NGOC, "gem")]
    [InlineData(ItemGame.UI_LUYEN_VK_FUSHION, "weapon materials:0")]
    [InlineData(ItemGame.U_TRUC_LUYEN, "equipment")]
    public void The_smith_keeps_the_chosen_items_when_the_bag_is_sent_again(int code, string choices)
    {
        // One bag with something for each of the seven windows; each window picks what it can use.
        Open(code, Item(291, 14), Gem(640, 2), Gem(641, 1), Item(2), Item(3), Item(967, 1), Item(975, quantity: 9));
        // The message names items by the id of their template alone, so the list has to hold the
        // same templates as the bag.
        foreach (ItemGame item in Bag) if (item != null) ManagerDataGame.listItemTemplate[item.template.id] = item.template;
        // A word alone is a slot to touch, which is then filled with the first item of the picker.
        // A word with a number, such as materials:1, is an entry of that list, here item1.
        foreach (string choice in choices.Split(' '))
        {
            string[] path = choice.Split(':');
            if (path.Length > 1) Touch("materials", "item" + path[1]);
            else
            {
                Touch(choice);
                Touch("picker", "item0");
            }
            if (shown(mText.select) != null) press(mText.select);
        }
        string before = Chosen();
        // Guards against a comparison of two empty strings, which would pass if no choice had been
        // made.
        Assert.NotEqual("", before);

        ReceiveBagAnew();
        frames(2);
        Assert.Equal(before, Chosen());

        // Compares names such as "gem item" instead of objects, since the icons may be made anew.
        // Their order is that of the window's tree, searched to any depth.
        string Chosen() => string.Join(' ', icons(GameCanvas.currentPop.objBg));

        // The filled slots and the ticked materials.
        static IEnumerable<string> icons(DisplayObject o) =>
            o.Children.SelectMany(child => child.Name is "tick" || (child.Name is "item" && o.Name is "equipment" or "gem" or "weapon") ? [$"{o.Name} {child.Name}"] : icons(child));
    }
}
