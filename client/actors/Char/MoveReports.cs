/*
 * Throttles position reports through the flag isSendMove: a long way or a lasting stop raises it,
 * setSendMove clears it and sends, and each report stamps the time and place that the next check
 * measures against.
 */
namespace Kessar;

// Reports the hero's position to the server: now and then on the way, and once after every stop.
public partial class Char
{
    const int REPORT_WAY = 100, REPORT_PAUSE = 250, STOP_PAUSE = 500;

    public void setSendMove()
    {
        if (!me || statusM == S_DEAD || HP <= 0) return;
        bool isRested = GameCanvas.getTime() - timeSendmove >= REPORT_PAUSE;
        bool isFar = Math.Abs(cxSend - x) > REPORT_WAY || Math.Abs(cySend - y) > REPORT_WAY;
        if (isFar && isRested) isSendMove = true;
        if (!isSendMove) return;
        // Cleared before sending, so a request that sendMove drops, as at an unchanged whole
        // pixel, is not retried.
        isSendMove = false;
        sendMove(statusM is not (S_JUMP or S_FALL));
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
        // updateJump compares vx with this on each call; left stale, it would report every time.
        vxSend = dx;
        stampMove();
    }

    protected virtual void report(bool isUpdate) => Service.gI().charMove((int)x, (int)y, isUpdate);

    protected virtual void report(float dx, float dy) => Service.gI().charMove((int)x, (int)y, dx, dy, statusM);

    bool isReporting() => isSteered && statusM != S_DEAD && !ischangingMap;

    void stampMove() => (timeSendmove, cxSend, cySend) = (GameCanvas.getTime(), (int)x, (int)y);

    void reportStop()
    {
        long now = GameCanvas.getTime();
        // Moving restarts the clock, so only a stand longer than STOP_PAUSE raises the flag, once
        // until the next move.
        if (statusM is not (S_STAND or S_NOTHING)) (currMove, isLastMove) = (now, true);
        else if (isLastMove && now - currMove > STOP_PAUSE) (currMove, isLastMove, isSendMove) = (now, false, true);
    }

    public virtual void updateTime()
    {
        sumonQuyenTruc?.updateTime();
        dropOverdueHolds();
    }
}
