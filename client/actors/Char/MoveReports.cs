namespace Kessar;

// Reports the hero's position to the server: now and then on the way, and once after every stop.
public partial class Char
{
    const int RIGHT = 1;

    const int REPORT_WAY = 100, REPORT_PAUSE = 250, STOP_PAUSE = 500;

    /// <summary>The side that other players see the hero face: that of the last step reported; 0 while unknown, as after a jump.</summary>
    int dirSend = RIGHT;

    /// <summary>A player has joined the map since the last step, and sees the hero face right.</summary>
    bool isNewToSomebody;

    /// <summary>The hero gathers, or waits for another action to end.</summary>
    static bool isGathering => MapScr.timeWaitAction > 0 || InfoDialog.isLock;

    public void setSendMove()
    {
        if (!me || statusM == S_DEAD || HP <= 0) return;
        bool isRested = GameCanvas.getTime() - timeSendmove >= REPORT_PAUSE;
        bool isFar = Math.Abs(cxSend - x) > REPORT_WAY || Math.Abs(cySend - y) > REPORT_WAY;
        if (isFar && isRested) isSendMove = true;
        if (!isSendMove) return;
        isSendMove = false;
        sendMove(statusM is not (S_JUMP or S_FALL));
        if (dir != dirSend) reportSide();
    }

    public void sendMove(bool isUpdate)
    {
        bool isKnown = (int)x == cxSend && (int)y == cySend;
        if (isKnown || !isReporting()) return;
        report(isUpdate);
        stampMove();
    }

    public void sendMove(float dx, float dy)
    {
        if (!isReporting()) return;
        report(dx, dy);
        stampMove();
        dirSend = 0;
    }

    /// <summary>Reports the side before an attack, so that everybody sees its direction. New players are not told without an attack.</summary>
    void reportSideOfAttack()
    {
        bool isSeenByAll = dir == dirSend && (dir == RIGHT || !isNewToSomebody);
        if (!isSeenByAll) reportSide();
    }

    /// <summary>
    /// Tells other clients which way the hero faces. No message carries this, so it reports a position one unit back and then the real one. Not
    /// while bound, trading or gathering: a server might undo the step or end the action.
    /// </summary>
    void reportSide()
    {
        bool mayStep = statusM == S_STAND && !isLockMove && !MapScr.isShowTrade && !isGathering;
        if (!mayStep || !isReporting()) return;
        Service.gI().charMove((int)x - dir, (int)y, isUpdate: true);
        report(isUpdate: true);
        stampMove();
        showSide(dir);
    }

    void showSide(int side) => (dirSend, isNewToSomebody) = (side, false);

    /// <summary>Notes that a player has joined the map, who sees everybody face right until the next step.</summary>
    public void meetNewcomer() => isNewToSomebody = true;

    protected virtual void report(bool isUpdate) => Service.gI().charMove((int)x, (int)y, isUpdate);

    protected virtual void report(float dx, float dy) => Service.gI().charMove((int)x, (int)y, dx, dy, statusM);

    bool isReporting() => isSteered && statusM != S_DEAD && !ischangingMap;

    void stampMove()
    {
        int way = (int)x - cxSend;
        if (way != 0) showSide(Math.Sign(way));
        (timeSendmove, cxSend, cySend) = (GameCanvas.getTime(), (int)x, (int)y);
    }

    /// <summary>Reports a turn on the spot after STOP_PAUSE, like a stop. Usually a step or an attack before that reports it.</summary>
    void reportStop()
    {
        long now = GameCanvas.getTime();
        bool hasTurned = !isLastMove && dir != dirSend;
        if (hasTurned || statusM is not (S_STAND or S_NOTHING)) (currMove, isLastMove) = (now, true);
        else if (isLastMove && now - currMove > STOP_PAUSE) (currMove, isLastMove, isSendMove) = (now, false, true);
    }

    public virtual void updateTime()
    {
        sumonQuyenTruc?.updateTime();
        dropOverdueHolds();
    }
}
