namespace Kessar;

/// What the unanswered requests to the smith were about, each kind of work in a record of its own.
/// Some answers name no item, but all come in the order of the requests.
static class SmithRequests
{
    static readonly List<object> pending = [];

    /// A refusal names no request either. If it meant another, this one's answer still comes.
    static object refused;

    public static void add(object request) => pending.Add(request);

    /// Null when no such work was asked for.
    public static T takeAnswered<T>() where T : class
    {
        T request = pending.OfType<T>().FirstOrDefault() ?? refused as T;
        if (!pending.Remove(request) && request != null) refused = null;
        return request;
    }

    public static void onRefusal()
    {
        if (pending.Count == 0) return;
        refused = pending[0];
        pending.RemoveAt(0);
    }

    public static void forget()
    {
        pending.Clear();
        refused = null;
    }
}
