namespace Kessar;

// Reports the bot's position to the server.
public partial class ControllerTestGame
{
    /// <summary>Milliseconds: between two reports of a walk, and until a stop is reported.</summary>
    const int delaySendmove = 250, STOP_DELAY = 500;

    /// <summary>Pixels that a bot walks without a report.</summary>
    const int STRIDE = 50;

    /// <summary>A report is due.</summary>
    public bool isSendMove;

    bool isUnreported => (int)p.x != p.cxSend || (int)p.y != p.cySend;

    public void setSendMove()
    {
        if (p.HP <= 0 || isInAir) return;

        bool isFar = Math.Abs(p.x - p.cxSend) > STRIDE || Math.Abs(p.y - p.cySend) > STRIDE;
        if (isFar && now - p.timeSendmove >= delaySendmove) isSendMove = true;
        if (isSendMove) sendMove(true);
        isSendMove = false;
    }

    void reportStop()
    {
        if (p.statusM is not (Char.S_STAND or Char.S_NOTHING)) (p.currMove, p.isLastMove) = (now, true);
        else if (p.isLastMove && now - p.currMove > STOP_DELAY) (p.currMove, p.isLastMove, isSendMove) = (now, false, true);
    }

    public void sendMove(bool isUpdate)
    {
        if (!isUnreported) return;
        charMove((int)p.x, (int)p.y, isUpdate);
        markReported();
    }

    public void sendMove(float dx, float dy)
    {
        charMove((int)p.x, (int)p.y, dx, dy);
        markReported();
    }

    void markReported() => (p.timeSendmove, p.cxSend, p.cySend) = (now, (int)p.x, (int)p.y);
}
