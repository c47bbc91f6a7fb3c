namespace Kessar;

/// What the unanswered requests to the smith were about, each kind of work in a record of its own.
/// Some answers name no item, but all come in the order of the requests. A refusal names no request, and a server may also refuse
/// by a line in the ticker or by silence. So such a request is only doubted: it gets an answer that no other is waiting for.
static class SmithRequests
{
    /// Less than it takes to give up waiting and to fill a window anew.
    const int PATIENCE_MS = 3000;

    static readonly List<(object request, long time)> pending = [];
    static readonly List<object> doubted = [];

    public static void add(object request)
    {
        long now = GameCanvas.getTime();
        while (pending.Count > 0 && now - pending[0].time > PATIENCE_MS) onRefusal();
        pending.Add((request, now));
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
