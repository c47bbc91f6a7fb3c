using Kessar.Engine;

namespace Kessar;

// After the computer has slept, the game asks before it logs in again: the player may be playing on another one.
public partial class ServerSelectScr
{
    /// <summary>Milliseconds without a step of the game that count as sleep.</summary>
    const int LONGEST_NAP = 60000;

    /// <summary>The last step, by the clock that also counts sleep.</summary>
    static long? timeAwake;

    /// <summary>When the computer woke up; null once the connection has proved to work, or has ended.</summary>
    public static long? timeWoken;

    /// <summary>Called once a step.</summary>
    public static void watchSleep()
    {
        long now = Clock.Sleepless();
        bool hasSlept = now - timeAwake > LONGEST_NAP;
        timeAwake = now;
        if (!hasSlept) return;

        if (isReconnecting || GameCanvas.currentScr is MapScr) timeWoken = GameCanvas.getTime();
        // Abort a pending automatic login, or it would take the hero from the other computer.
        if (isReconnecting) GameCanvas.isDisconnect = true;
    }

    /// <summary>The server has answered a ping that was sent at this time.</summary>
    public static void onPing(long sent)
    {
        if (sent > timeWoken) timeWoken = null;
    }

    /// <summary>The connection has ended. True if the game would log in again, but the computer has slept: the player is asked first.</summary>
    public static bool staysOut()
    {
        if (timeWoken == null || !isReconnecting) return false;
        isChangeKenh = false;
        endReturn(ReturnEnd.Slept);
        return true;
    }

    /// <summary>The player may wake the computer with any key, so for a moment no key answers.</summary>
    public void askToReturn()
    {
        GameCanvas.startY_NDlg(mText.T_MayDaNgu, new(mText.YES, this, RETURN), new(mText.khong, GameCanvas.instance, CanvasAction.CLOSE));
        GameCanvas.msgdlg.modal.protect(Guard.Question);
    }

    static bool isAskedToReturn => GameCanvas.currentDlg?.left is { idAction: RETURN, actionLis: ServerSelectScr };

    /// <summary>The player has agreed: logs in again as soon as the server list is there, which may take a while.</summary>
    static void returnNow()
    {
        onLineBroken();
        timeLoginAgain = 0;
    }
}
