namespace Kessar;

/// <summary>What the player has refused of a stranger's: for a minute he is not asked for the same again, whatever the stake. Friends and his party are always heard.</summary>
public static class RefusedRequests
{
    const int QUIET_MS = 60_000;

    /// <summary>So many times in that minute: he has many strangers about, and all of them wait in the inbox.</summary>
    const int MANY = 5;

    /// <summary>So many times one stranger has stood at the top edge, whatever he asked, and is heard no more.</summary>
    const int MOST_PASSED_OVER = 2;

    static readonly List<(PartyObj Request, long Until)> refused = [], passedOver = [];

    public static void add(PartyObj request) => note(refused, request);

    /// <summary>A request has gone from the top edge without a yes.</summary>
    public static void passOver(PartyObj request) => note(passedOver, request);

    public static bool has(PartyObj request)
    {
        forgetOld(refused);
        forgetOld(passedOver);
        bool isQuiet = refused.Count >= MANY || refused.Exists(row => row.Request.isRepeatOf(request))
            || passedOver.Count(row => row.Request.isBySameAs(request)) >= MOST_PASSED_OVER;
        return isQuiet && isStranger(request);
    }

    static bool isStranger(PartyObj request) =>
        !FriendListPopupQor.gI().isFriend(request.name) && !TeamListPopupQor.listParty.Exists(member => member.name == request.name);

    // Friends don't make the crowd.
    static void note(List<(PartyObj, long)> list, PartyObj request)
    {
        if (isStranger(request)) list.Add((request, GameCanvas.getTime() + QUIET_MS));
    }

    static void forgetOld(List<(PartyObj Request, long Until)> list) => list.RemoveAll(static row => row.Until <= GameCanvas.getTime());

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
