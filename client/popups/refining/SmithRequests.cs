namespace Kessar;

/// What the unanswered requests to the smith were about, each kind of work in a record of its own.
/// Some answers name no item, but all come in the order of the requests. A refusal names no request, and a server may also refuse
/// by a line in the ticker or by silence. So such a request is only doubted: it gets an answer that no other is waiting for.
static class SmithRequests
{
    static readonly List<(object request, long time)> pending = [];
    static readonly List<object> doubted = [];

    /// To be called before the request is sent.
    public static void add(object request)
    {
        if (pending.Count > 0) MapScr.gI().sendPing();
        pending.Add((request, GameCanvas.getTime()));
    }

    /// What was asked before an answered ping has its answer, or gets none.
    public static void onPing(long pingSent)
    {
        while (pending.Count > 0 && pending[0].time < pingSent) onRefusal();
    }

    /// Null when no such work was asked for.
    public static T takeAnswered<T>() where T : class => takePending<T>() ?? takeDoubted<T>();

    /// The server has said something that may be a no.
    public static void onRefusal()
    {
        if (pending.Count == 0) return;
        doubted.Add(pending[0].request);
        pending.RemoveAt(0);
    }

    public static void forget()
    {
        pending.Clear();
        doubted.Clear();
    }

    static T takePending<T>() where T : class
    {
        int first = pending.FindIndex(entry => entry.request is T);
        if (first < 0) return null;
        T request = (T)pending[first].request;
        pending.RemoveAt(first);
        return request;
    }

    static T takeDoubted<T>() where T : class
    {
        int last = doubted.FindLastIndex(request => request is T);
        if (last < 0) return null;
        T request = (T)doubted[last];
        doubted.RemoveAt(last);
        return request;
    }
}
