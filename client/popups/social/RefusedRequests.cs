namespace Kessar;

/// Whom the player has told "No" he does not hear for a while, if it is the same again.
public static class RefusedRequests
{
    const int QUIET_MS = 60_000;

    static readonly List<(PartyObj Request, long Until)> refused = [];

    public static void add(PartyObj request) => refused.Add((request, GameCanvas.getTime() + QUIET_MS));

    public static bool has(PartyObj request)
    {
        refused.RemoveAll(static row => row.Until <= GameCanvas.getTime());
        return refused.Exists(row => row.Request.isRepeatOf(request));
    }

    public static void clear() => refused.Clear();
}
