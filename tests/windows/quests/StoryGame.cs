using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>A player who follows the guidance and touches only pointers, dialogs and questions.</summary>
public abstract class StoryGame(bool isNewcomer) : SteppedGame(isNewcomer: isNewcomer)
{
    // Longer than a monster takes to come back, shorter than the route takes until its next try.
    const int LONGEST_IDLE_MS = 12_000, LONGEST_STEP_MS = 150_000;

    /// <summary>Frames for which the player looks at a control before touching it.</summary>
    protected const int GLANCE = 15;
    const int LONG_THOUGHT = 1500;

    readonly HashSet<(string Question, string Answer)> tried = [];

    /// <summary>The tutorial's steps in the order in which they were touched.</summary>
    protected readonly List<int> pointers = [];
    protected readonly HashSet<int> maps = [];
    /// <summary>All texts that NPCs have said in the box.</summary>
    protected readonly HashSet<string> heard = [];

    protected static ChatTaskPopupQor Box => GameCanvas.currentPop as ChatTaskPopupQor;

    /// <summary>Frames for which the line holds requests back, again and again.</summary>
    protected int lag;
    int played;

    protected override void afterFrame()
    {
        if (lag > 0) line.IsHeld = ++played % (lag + TURN) >= TURN;
        base.afterFrame();
    }

    /// <summary>Plays until requests have their answers, also on a slow line.</summary>
    protected void hear() => frames(TURN + 2 * lag);

    protected static (int, int, int, int) Progress => (Me.ctaskId, Me.questStep.step, Char.taskFinishPhu, Char.taskPhu?.index ?? -1);

    /// <summary>Plays until the condition holds. ownPart is what the player does without guidance.</summary>
    protected void follow(Func<bool> isDone, Action ownPart = null)
    {
        (object Seen, long Since) step = default, motion = default;
        while (!isDone())
        {
            frames();
            maps.Add(LoadMapgame.mapID);
            if (Box != null) heard.Add(Box.info);

            if (GameCanvas.currentDlg is YesNoDialog) confirm();
            else if (GameCanvas.isShowTaskUI) touchPointer();
            else if (Box is { vmenu.Count: > 0, timeNhanNV: 0 }) guess();
            else ownPart?.Invoke();

            watch(ref step, Progress, LONGEST_STEP_MS, "The step does not end");
            watch(ref motion, (Progress, Me.x, Me.y, Me.MP, Box?.info, MapScr.listMob.Sum(monster => monster.hp)), LONGEST_IDLE_MS, "Nothing happens");
        }
    }

    void watch(ref (object Seen, long Since) last, object seen, int patience, string complaint)
    {
        if (!seen.Equals(last.Seen)) last = (seen, now);
        if (now - last.Since <= patience) return;
        Assert.Fail($"{complaint} at {Progress}, map {LoadMapgame.mapID} at {Me.x} {Me.y}, HP {Me.HP}, pointers {string.Join(' ', pointers.TakeLast(20))}, " +
            $"led {MapScr.isTaskRoute}, auto {AutomaticPopupQor.isAuto}, open: {GameCanvas.currentPop} {GameCanvas.currentDlg} {GameCanvas.menu} {Box?.info}");
    }

    void confirm()
    {
        frames(GLANCE);
        strike(Key.Return);
    }

    protected virtual void touchPointer()
    {
        frames(GLANCE);
        if (!GameCanvas.isShowTaskUI || GameCanvas.objSubTaskUI == null) return;
        pointers.Add(GameCanvas.indexSubTask);
        tap(GameCanvas.rectSubTaskUI != null ? GameCanvas.rectSubTaskUI : (UIObject)GameCanvas.objSubTaskUI.Find("objClick"));
        exchange();
    }

    // Guesses, but gives no answer twice.
    void guess()
    {
        string question = Box.info.Split('\n')[^1];
        // The player thinks about the first question for longer than a route waits.
        if (tried.Count == 0) frames(LONG_THOUGHT);
        press(Box.vmenu.First(answer => tried.Add((question, answer.caption))).caption);
        hear();
    }

    protected void tapRow(Func<UIObject> row = null)
    {
        row ??= () => Map.imgTaskTickUI;
        frames(GLANCE);
        until(() => row() != null && !InfoDialog.isShow, "the row");
        tap(row());
        exchange();
    }
}
