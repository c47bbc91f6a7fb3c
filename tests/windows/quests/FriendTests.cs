/*
 * Plays a newcomer's first quests while sending a chat line again and again, to show that chat
 * opens over lessons, talks and quizzes without disturbing them. Answer runs about once a second
 * and before each simulated touch. It compares the view before and after, and the test counts the
 * chat requests that went out.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// A new player answers a friend in the chat all the time, whatever tutorial step or dialogue is open.
public sealed class FriendTests() : StoryGame(isNewcomer: true)
{
    const int ONE_SECOND = 1000;

    readonly HashSet<int> lessons = [];
    long timeAnswered;
    int talks, quizzes, answers;

    [Fact]
    public void Space_opens_the_chat_during_every_lesson_and_talk()
    {
        arrive("Mai");
        GameCanvas.instance.isStartGame = true;
        int heard = 0;
        line.OnSend = request => heard += request.command == CmdMsg.CHAT_MAP ? 1 : 0;
        follow(() =>
        {
            // Skipped while a dialog is open or another answer is due, since the keys would go
            // there.
            if (GameCanvas.currentDlg == null && !Answers.areDue && now - timeAnswered > ONE_SECOND) Answer();
            return Me.questStep == (2, 1);
        });
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(answers, heard);
        Assert.Superset(new HashSet<int> { TutorialStep.FIRST_QUEST, TutorialStep.MENU, TutorialStep.BAG, TutorialStep.WEAPON }, lessons);
        Assert.True(talks > 10 && quizzes > 0, $"{talks} talks, {quizzes} quizzes");
    }

    protected override void touchPointer()
    {
        // A lesson waits for this touch, so chatting first guarantees that it is tried during the
        // lesson.
        Answer();
        base.touchPointer();
    }

    void Answer()
    {
        // Taken before the keys are struck: if space, letter or return also reached the lesson or
        // quiz, the second view would differ.
        var view = View();
        strike(Key.Space);
        Assert.True(ChatTextFieldQor.gI().isShow, $"lesson {view.Lesson}, {GameCanvas.currentPop} at {Progress}");
        Input.Press(Key.D, true);
        write("d");
        Input.Press(Key.D, false);
        strike(Key.Return);
        Assert.False(ChatTextFieldQor.gI().isShow);
        Assert.Equal(view, View());

        (timeAnswered, answers) = (now, answers + 1);
        if (view.Lesson >= 0) lessons.Add(view.Lesson);
        if (Box != null) talks++;
        if (view.Quiz != null) quizzes++;
    }

    static (int Lesson, ChatTaskPopupQor Quiz) View() =>
        (GameCanvas.isShowTaskUI ? GameCanvas.indexSubTask : -1, Box is { answersByItself: false, vmenu.Count: > 0 } quiz ? quiz : null);
}
