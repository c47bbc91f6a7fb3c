namespace Kessar;

/// <summary>What the player has refused of a stranger's: for a minute he is not asked for the same again, whatever the stake. Friends are always heard.</summary>
public static class RefusedRequests
{
    const int QUIET_MS = 60_000;

    static readonly List<(PartyObj Request, long Until)> refused = [], passedOver = [];

    public static void add(PartyObj request) => note(refused, request);

    /// <summary>A request has gone from the top edge without a yes. The second time he means it: only the inbox has it then.</summary>
    public static void passOver(PartyObj request)
    {
        if (holds(passedOver, request)) add(request);
        else note(passedOver, request);
    }

    public static bool has(PartyObj request) => holds(refused, request) && !FriendListPopupQor.gI().isFriend(request.name);

    static void note(List<(PartyObj, long)> list, PartyObj request) => list.Add((request, GameCanvas.getTime() + QUIET_MS));

    static bool holds(List<(PartyObj Request, long Until)> list, PartyObj request)
    {
        list.RemoveAll(static row => row.Until <= GameCanvas.getTime());
        return list.Exists(row => row.Request.isRepeatOf(request));
    }

    /// <summary>The player has asked him for something himself.</summary>
    public static void forget(string name)
    {
        refused.RemoveAll(row => row.Request.name == name);
        passedOver.RemoveAll(row => row.Request.name == name);
    }

    public static void clear()
    {
        refused.Clear();
        passedOver.Clear();
    }
}
