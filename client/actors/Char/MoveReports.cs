namespace Kessar;

// Tells the server where the player is: on the way now and then, and once after every stop.
public partial class Char
{
    const int RIGHT = 1;

    const int REPORT_WAY = 100, REPORT_PAUSE = 250, STOP_PAUSE = 500;

    /// <summary>The side that others see him face: that of his last step. 0 while it is not sure, as after a jump.</summary>
    int dirSend = RIGHT;

    /// <summary>Somebody has come since, and sees him face right.</summary>
    bool isNewToSomebody;

    /// <summary>He gathers, or waits for something else that he has begun.</summary>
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

    /// <summary>Tells his side before a blow, which all are to see go there. Who only stands there need not tell a newcomer.</summary>
    void reportSideOfBlow()
    {
        bool isSeenByAll = dir == dirSend && (dir == RIGHT || !isNewToSomebody);
        if (!isSeenByAll) reportSide();
    }

    /// <summary>
    /// Tells the others which side he faces. No message has a word for it, so he takes a step from behind to where he is, which
    /// nobody sees. Whoever can't move, trades or gathers takes none: a server may put him back for it, or break off what he does.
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

    /// <summary>Whoever comes to a map sees everybody face right until he hears of a step.</summary>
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

    /// <summary>A turn on the spot is told like a stop: mostly he goes or strikes that way before it is due, which tells it too.</summary>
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
