namespace Kessar;

/// The request that the player waits for: one that pays, uses something up, creates, or names a slot, a row or the next level.
/// Another before its answer would name what has changed by then, or pay twice. "Please wait" is its picture.
public static class UnderWay
{
    /// Pings are answered in their order: when each was sent, and the request that it went out behind.
    static readonly Queue<(long time, Message request)> pings = [];

    public static Message request { get; private set; }

    public static bool isSortingBag => request?.kind == (CmdMsg.SUB_COMMAND, CmdMsg.BAG_SORT);

    public static void begin(Message m)
    {
        request = m;
        GameCanvas.waitdlg?.pleasewait();
    }

    public static void addPing(Message behind) => pings.Enqueue((GameCanvas.getTime(), behind));

    /// An answer learns what it is about, and ends its own request.
    public static void onMessage(Message m)
    {
        if (request == null || request.kind != m.kind) return;
        m.about = request.about;
        end();
    }

    /// Whatever was asked before the ping has its answer, a refusal in whatever words, or none.
    /// Tells of the ping; null if nobody has sent it.
    public static (long time, Message request)? onPing()
    {
        if (!pings.TryDequeue(out (long time, Message request) ping)) return null;
        if (request != null && ping.request == request) end();
        return ping;
    }

    /// The connection is over: nothing has an answer any more.
    public static void forget()
    {
        pings.Clear();
        end();
    }

    static void end()
    {
        request = null;
        GameCanvas.waitdlg?.close();
    }
}
