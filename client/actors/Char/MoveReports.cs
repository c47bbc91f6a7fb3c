namespace Kessar;

// Tells the server where the player is: on the way now and then, and once after every stop.
public partial class Char
{
    const int RIGHT = 1;

    const int REPORT_WAY = 100, REPORT_PAUSE = 250, STOP_PAUSE = 500;

    /// <summary>The side that everybody sees him face: that of his last step. 0 while it is not sure, as after a jump.</summary>
    int dirSend = RIGHT;

    public void setSendMove()
    {
        if (!me || statusM == S_DEAD || HP <= 0) return;
        bool isRested = GameCanvas.getTime() - timeSendmove >= REPORT_PAUSE;
        if (isRested) reportSide();
        bool isFar = Math.Abs(cxSend - x) > REPORT_WAY || Math.Abs(cySend - y) > REPORT_WAY;
        if (isFar && isRested) isSendMove = true;
        if (!isSendMove) return;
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
        stampMove();
        dirSend = 0;
    }

    /// <summary>
    /// No message has a word for it. So he takes a step from behind to where he is, which nobody sees.
    /// Whoever is held, or trades, takes none: a server may put him back for it, or end the trade.
    /// </summary>
    void reportSide()
    {
        bool mayStep = statusM == S_STAND && !isLockMove && !MapScr.isShowTrade;
        if (dir == dirSend || !mayStep || !isReporting()) return;
        Service.gI().charMove((int)x - dir, (int)y, isUpdate: true);
        report(isUpdate: true);
        stampMove();
        dirSend = dir;
    }

    /// <summary>Whoever comes to a map sees everybody face right until he hears of a step.</summary>
    public void meetNewcomer()
    {
        if (dirSend != RIGHT) dirSend = 0;
    }

    protected virtual void report(bool isUpdate) => Service.gI().charMove((int)x, (int)y, isUpdate);

    protected virtual void report(float dx, float dy) => Service.gI().charMove((int)x, (int)y, dx, dy, statusM);

    bool isReporting() => isSteered && statusM != S_DEAD && !ischangingMap;

    void stampMove()
    {
        int way = (int)x - cxSend;
        if (way != 0) dirSend = Math.Sign(way);
        (timeSendmove, cxSend, cySend) = (GameCanvas.getTime(), (int)x, (int)y);
    }

    void reportStop()
    {
        long now = GameCanvas.getTime();
        if (statusM is not (S_STAND or S_NOTHING)) (currMove, isLastMove) = (now, true);
        else if (isLastMove && now - currMove > STOP_PAUSE) (currMove, isLastMove, isSendMove) = (now, false, true);
    }

    public virtual void updateTime() => sumonQuyenTruc?.updateTime();
}
