namespace Kessar;

/// <summary>Players to whom the player has said "No". For a minute their requests only get rows in the inbox.</summary>
public static class RefusedRequests
{
    const int QUIET_MS = 60_000;

    static readonly List<(string name, long end)> refused = [];

    public static void add(PartyObj request) => refused.Add((request.name, GameCanvas.getTime() + QUIET_MS));

    /// <summary>The player is not asked. Friends, members of the party and requests without a row in the inbox are always asked about.</summary>
    public static bool has(PartyObj request)
    {
        refused.RemoveAll(static row => row.end <= GameCanvas.getTime());
        if (request.isOnlyAsked || request.name == null) return false;
        bool isKnown = FriendListPopupQor.gI().isFriend(request.name) || TeamListPopupQor.listParty.Exists(member => member.name == request.name);
        return !isKnown && refused.Exists(row => row.name == request.name);
    }

    public static void clear() => refused.Clear();
}
