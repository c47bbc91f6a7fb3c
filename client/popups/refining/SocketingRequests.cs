namespace Kessar;

/// What the unanswered socketing requests were about. The answers name nothing, but come in the order of the requests.
static class SocketingRequests
{
    static readonly Queue<(ItemGame equipment, ItemGame gem)> pending = [];

    /// A refusal names no request either. If it meant another, this one's answer still comes.
    static (ItemGame equipment, ItemGame gem) refused;

    public static void add(ItemGame equipment, ItemGame gem) => pending.Enqueue((equipment, gem));

    public static (ItemGame equipment, ItemGame gem) takeAnswered()
    {
        if (!pending.TryDequeue(out var request)) (request, refused) = (refused, default);
        return request;
    }

    public static void onRefusal()
    {
        if (pending.Count > 0) refused = pending.Dequeue();
    }

    public static void forget()
    {
        pending.Clear();
        refused = default;
    }
}
