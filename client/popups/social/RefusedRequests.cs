namespace Kessar;

/// <summary>Requests that the player has refused. For a minute the same one is not shown again; one with another stake is.</summary>
public static class RefusedRequests
{
    const int QUIET_MS = 60_000;

    static readonly List<(PartyObj Request, long Until)> refused = [];

    public static void add(PartyObj request) => refused.Add((request, GameCanvas.getTime() + QUIET_MS));

    public static bool has(PartyObj request)
    {
        refused.RemoveAll(static row => row.Until <= GameCanvas.getTime());
        return refused.Exists(row => row.Request.isRepeatOf(request) && row.Request.hasStakeOf(request));
    }

    /// <summary>The player has asked him for something himself.</summary>
    public static void forget(string name) => refused.RemoveAll(row => row.Request.name == name);

    public static void clear() => refused.Clear();
}
