using Kessar.Engine;

namespace Kessar;

// Whoever has left his computer may play on at another. The one that has slept does not take the hero from him by itself.
public partial class ServerSelectScr
{
    /// <summary>Milliseconds without a step of the game that count as sleep.</summary>
    const int LONGEST_NAP = 60000;

    /// <summary>When the last step was, by the clock that goes on in sleep.</summary>
    static long? timeAwake;

    /// <summary>When the computer woke up. None once the line has shown that it has outlived the sleep, or is over.</summary>
    public static long? timeWoken;

    /// <summary>Once a step.</summary>
    public static void watchSleep()
    {
        long now = Clock.Sleepless();
        bool hasSlept = now - timeAwake > LONGEST_NAP;
        timeAwake = now;
        if (!hasSlept) return;

        if (isOnWayBack || GameCanvas.currentScr is MapScr) timeWoken = GameCanvas.getTime();
        // A login that is under way would still succeed.
        if (isOnWayBack) GameCanvas.isDisconnect = true;
    }

    /// <summary>The server has answered a ping of this time.</summary>
    public static void onPing(long sent)
    {
        if (sent > timeWoken) timeWoken = null;
    }

    /// <summary>The connection is over. True if the game would log in again, but has slept: the player is asked first.</summary>
    public static bool staysOut()
    {
        if (timeWoken == null || !isOnWayBack) return false;
        isChangeKenh = false;
        endReturn(ReturnEnd.Slept);
        return true;
    }

    /// <summary>Asks whether to log in again. Whoever wakes the computer may strike any key at it, so none answers at once.</summary>
    public void askToReturn()
    {
        GameCanvas.startY_NDlg(mText.T_MayDaNgu, new(mText.YES, this, RETURN), new(mText.khong, GameCanvas.instance, CanvasAction.CLOSE));
        GameCanvas.msgdlg.modal.setUnasked();
    }

    static bool isAskedToReturn => GameCanvas.currentDlg?.left is { idAction: RETURN, actionLis: ServerSelectScr };

    /// <summary>By his wish he is led back, as soon as there is a list of servers. The network may need a while to wake up.</summary>
    static void returnNow()
    {
        onLineBroken();
        timeLoginAgain = 0;
    }
}
