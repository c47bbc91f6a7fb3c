/*
 * Feeds raw server messages, written as hex bytes and quoted texts, to the client and checks how
 * the NPC box and the quest log react. A test first sets the static quest state in Me and MapScr,
 * then receives a message, and last acts by a click or by moving the clock. The results are read
 * from the open popup, the notice and session.Bytes, which holds what the client sent in reply.
 */
namespace Kessar.Tests;

// The box in which an NPC speaks, and the quest log.
public class QuestBoxTests : PlayingTest
{
    /// <summary>
    /// Offer carries two answers, and a reply names the chosen one by index: 2F0000 for 'Later',
    /// 2F0001 for 'Nhận'. Refusal is Words with one more byte, which is enough to keep the box open
    /// where Words closes.
    /// </summary>
    const string Offer = "27 0000 'Will you?' 02 'Later' 'Nhận'", Words = "26 0000 00 'Well done.'", Refusal = Words + " 01";

    static bool IsOpen => GameCanvas.currentPop is ChatTaskPopupQor;

    /// <summary>
    /// Moves the clock and updates only the box, once, so that a test can stop exactly on either
    /// side of a time limit.
    /// </summary>
    void Wait(int milliseconds)
    {
        now += milliseconds;
        ChatTaskPopupQor.gI().update();
    }

    [Theory]
    [InlineData(Offer, true, false, "2F0001")]
    [InlineData(Offer, false, true, "")]
    [InlineData("27 0000 'Which?' 02 'This' 'That'", true, true, "")]
    [InlineData(Words, true, false, "")]
    [InlineData(Refusal, true, true, "")]
    public void On_a_quest_route_the_box_answers_after_five_seconds(string message, bool isOnRoute, bool staysOpen, string sent)
    {
        Me.taskMaint = new(2, 0, "", "", ["a"], [-1], 0);
        if (isOnRoute) MapScr.lead = Lead.MainRow;
        receive(message);

        // The limit is exclusive: at 5000 ms every case is still open, and one millisecond more
        // decides. Offer then answers itself with index 1, while 'Which?', which differs only in
        // its texts, goes on waiting for the player.
        Wait(5000);
        Assert.True(IsOpen);
        Wait(1);
        Assert.Equal((staysOpen, sent), (IsOpen, session.Bytes));
    }

    // The route that led to the question would only ask it again. Another route continues.
    [Theory]
    [InlineData(MapScr.MAIN_ROW, "", false)]
    [InlineData(MapScr.MAIN_ROW, " FF 01", true)]
    [InlineData(MapScr.SIDE_ROW, " FF 01", false)]
    [InlineData(MapScr.SIDE_ROW, "", true)]
    public void A_closed_question_ends_only_its_own_route(int leading, string ofSideQuest, bool goesOn)
    {
        Me.taskMaint = new(1, 0, "", "", ["a"], [-1], 0);
        // The route has to be running before the question arrives, so that the box can be matched
        // with the row that led to it.
        MapScr.gI().resetImgTask(leading);
        receive(Offer + ofSideQuest);
        // A click on the background closes the question without choosing, so nothing may be sent.
        ChatTaskPopupQor.gI().clickButton(ChatTaskPopupQor.IActionButton.T_BG, 0);
        Assert.Equal((false, goesOn, false, ""), (IsOpen, MapScr.isTaskRoute, Me.isAutoTask, session.Bytes));
    }

    // A player who clicks quickly through a talk does not want to close the question.
    [Theory]
    [InlineData("26 0000 00 'Well?'", false)]
    [InlineData("27 0000 'Well?' 02 'Later' 'Nhận'", true)]
    [InlineData("3F 03 'Well?' 'Yes' 'No'", true)]
    public void A_click_on_words_that_need_an_answer_does_nothing(string message, bool staysOpen)
    {
        receive(message);
        frames(100);
        tap(shown("Well?"));
        Assert.Equal(staysOpen, GameCanvas.currentPop != null);
        // Only a question still has a popup here. A tap beside its words closes it, whereas plain
        // words were already closed by the first tap.
        if (staysOpen) tap(GameCanvas.currentPop.objBg);
        Assert.Null(GameCanvas.currentPop);
    }

    [Fact]
    public void The_words_of_the_escort_stay_until_they_are_tapped()
    {
        // The same Words close by themselves on the main route of quest 2. Quest 17 at step 1 is
        // the exception, so the box must outlast the limit.
        Me.taskMaint = new(17, 1, "", "", ["a", "b"], [-1, -1], 0);
        MapScr.lead = Lead.MainRow;
        receive(Words);

        Wait(5001);

        Assert.True(IsOpen);
    }

    [Fact]
    public void New_words_replace_the_old_and_answers_are_sent_by_index()
    {
        receive(Words);
        receive(Offer);
        Assert.Null(shown("Well done."));

        // The lookup finds the caption's text object, and the button that reacts is on its parent.
        shown("Later").Parent.Get<ImageClickButton>().press();

        Assert.Equal((false, "2F0000"), (IsOpen, session.Bytes));
    }

    [Fact]
    public void An_unanswered_side_quest_does_not_block_the_next_lesson()
    {
        // The side quest's question is closed together with the windows and never answered.
        // Nothing of it may remain that keeps the later words from opening their lesson.
        receive(Offer + " FF 01");
        MapScr.gI().closeWindows();
        receive($"26 0000 00 '{mText.TASK_6}'");

        ChatTaskPopupQor.gI().clickButton(ChatTaskPopupQor.IActionButton.T_BG, 0);

        Assert.True(GameCanvas.isShowTaskUI);
    }

    [Fact]
    public void The_end_of_a_quest_names_the_items_handed_over()
    {
        const int POTION = 1, LETTER = 4;
        // The letters lie in two stacks with an empty slot between them, so the notice must add 2
        // + 1 = 3, skip the null and leave out the potion.
        Me.listItemBag = [item(LETTER, 2), null, item(POTION, 5), item(LETTER, 1)];
        receive("31");
        Assert.Equal(mText.daGiao + " Letter x3", Notice);

        // Without this the first notice would still be there. The second message finds no letters
        // left to name, so the notice stays empty.
        InfoMeObj.clear();
        receive("31");
        Assert.Equal("", Notice);

        Me.taskMaint = new(17, 1, "", "", ["a", "b"], [-1, -1], 0);
        // A letter is put back so that the cancelled quest has something to take: slot 0 must be
        // null again afterwards.
        Me.listItemBag[0] = item(LETTER, 2);
        receive("E4 9E");
        Assert.Equal((mText.huyNhiemVu, null), (Notice, Me.listItemBag[0]));

        static ItemGame item(short id, int quantity) => new() { template = ManagerDataGame.getItemTemplate(id), quantity = quantity };
    }

    [Fact]
    public void The_quest_log_lists_the_steps_and_stays_closed_when_empty()
    {
        // Step 1 is the current one and 4 is its count. The step before it shows its full target,
        // 5/5, the current one 4/10, and the one after it 0/3.
        Me.taskMaint = new(5, 1, "Rice", "", ["Toads", "Boars", null, "Herbs"], [5, 10, -1, 3], 4);
        MapScr.gI().doTaskPopup();
        Assert.All(["- Toads", " 5/5", "- Boars 4/10", "- Boars", "- Herbs 0/3"], row => Assert.NotNull(shown(row)));
        GameCanvas.endPopup();
        Assert.False(MapScr.gI().isLockKey);

        (Me.taskMaint, Me.ctaskId) = (null, 0);
        (ManagerDataGame.tasks, ManagerDataGame.mapTasks) = ([[]], [[1]]);
        // With no quest and no tasks to list, the call must leave nothing behind: a remaining
        // cover or key lock would block the player without a window to close.
        MapScr.gI().doTaskPopup();
        Assert.Equal((null, null, false), (GameCanvas.currentPop, Engine.Stage.Find("cover"), MapScr.gI().isLockKey || MapScr.isShowTask));
    }
}
