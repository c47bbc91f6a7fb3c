using Kessar.Engine;

namespace Kessar.Tests;

// Returns to the game from any screen, by the controls that it offers.
sealed partial class RandomPlayer
{
    const int ANSWER_SECONDS = 15, RECOVERY_SECONDS = 120;

    static bool IsWaiting => UnderWay.request != null || GameCanvas.currentDlg is YesNoDialog { isWait: true };

    public void CloseAllAndWalk()
    {
        Note("closes all");
        ReleaseKeys();
        HoldLine(false);
        Persist(TryToWalk, "a hero who can walk");
    }

    /// <summary>Compares the hero's belongings with the server's, after waiting for requests of auto-play.</summary>
    public void CountBelongings()
    {
        exchange();
        exchange();
        if (IsInGame) Belongings.AssertSameAsKept(server.Game);
    }

    void Persist(Func<bool> attempt, string what)
    {
        long end = now + RECOVERY_SECONDS * 1000;
        while (!attempt())
        {
            Assert.True(now < end, "No way to " + what);
            exchange();
        }
    }

    bool TryToWalk()
    {
        if (!IsInGame) ComeBack();
        else if (GameCanvas.isLoading) until(() => !GameCanvas.isLoading, "the map");
        else if (IsWaiting) AwaitAnswer();
        else if (Me.isFallen && GameCanvas.currentDlg == null && shown(mText.dead[1]) != null) press(mText.dead[1]);
        else if (Modal.top != null) CloseTopmost();
        else if (InputField.Current != null) NoteAndStrike(Key.Escape);
        else if (Me.isFallen) NoteAndStrike(Key.Return);
        else return Walks(Any(-1, 1));
        return false;
    }

    /// <summary>
    /// Closes one layer with Escape: a panel, its picker or the window. Now and then it clicks a control instead,
    /// since some windows stay, and an NPC's question comes back as long as the hero is on a quest route.
    /// </summary>
    void CloseTopmost()
    {
        if (OneIn(5)) ClickControl();
        else NoteAndStrike(Key.Escape);
    }

    /// <summary>Whether the hero walks while a key is held, also on the server.</summary>
    bool Walks(int direction)
    {
        const int STRIDE = 15, FRAMES = 20;
        (int map, float x, int xKept) = (LoadMapgame.mapID, Me.x, XKept);
        Hold(direction < 0 ? Key.LeftArrow : Key.RightArrow);
        frames(FRAMES);
        ReleaseKeys();
        frames(FRAMES);
        bool isStillThere = IsInGame && LoadMapgame.mapID == map && Modal.top == null;
        return isStillThere && (Me.x - x) * direction > STRIDE && (XKept - xKept) * direction > 0;
    }

    int XKept => server.Game.Accounts.Characters.Single().X;

    void AwaitAnswer()
    {
        HoldLine(false);
        Note("waits");
        within(ANSWER_SECONDS, () => !IsWaiting, "the end of a please-wait");
    }

    void ComeBack()
    {
        Note("logs in again");
        HoldLine(false);
        Persist(TryToEnter, "the game");
    }

    bool TryToEnter()
    {
        bool isLoggingIn = IsWaiting || line.isConnected();
        if (isLoggingIn) return IsInGame;
        if (GameCanvas.currentDlg != null) NoteAndStrike(Key.Return);
        else if (shown(mText.vaoGame) != null) press(mText.vaoGame);
        return false;
    }
}
