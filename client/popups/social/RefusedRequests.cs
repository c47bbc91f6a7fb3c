namespace Kessar;

/// <summary>What the player has refused of a stranger's: for a minute he is not asked for the same again, whatever the stake. Friends and his party are always heard.</summary>
public static class RefusedRequests
{
    const int QUIET_MS = 60_000;

    /// <summary>So many strangers have had a "No" in that minute: the next ones wait in the inbox.</summary>
    const int MANY = 5;

    /// <summary>So many times one stranger has stood at the top edge, whatever he asked: he is heard no more.</summary>
    const int MOST_PASSED_OVER = 2;

    static readonly List<(PartyObj Request, long Until)> refused = [], passedOver = [], crowd = [];
    static readonly List<(PartyObj Request, long Until)>[] all = [refused, passedOver, crowd];

    public static void add(PartyObj request) => note(refused, request);

    /// <summary>A request has gone from the top edge without a yes.</summary>
    public static void passOver(PartyObj request) => note(passedOver, request);

    /// <summary>The player has said "No" to a question.</summary>
    public static void countStranger(PartyObj request)
    {
        bool isCounted = crowd.Exists(row => row.Request.isBySameAs(request));
        if (!isCounted && isStranger(request)) note(crowd, request);
    }

    public static bool has(PartyObj request)
    {
        forgetOld(refused);
        forgetOld(passedOver);
        bool isRefused = refused.Exists(row => row.Request.isRepeatOf(request));
        bool isPassedOver = passedOver.Count(row => row.Request.isBySameAs(request)) >= MOST_PASSED_OVER;
        return isOneOfTooMany(request) || ((isRefused || isPassedOver) && isStranger(request));
    }

    /// <summary>An officer of his own clan is not.</summary>
    public static bool isOneOfTooMany(PartyObj request)
    {
        forgetOld(crowd);
        return crowd.Count >= MANY && request.type != PartyObj.T_CALL_TO_WAR && isStranger(request);
    }

    static bool isStranger(PartyObj request)
    {
        bool isInParty = TeamListPopupQor.listParty.Exists(member => member.name == request.name);
        return !isInParty && !FriendListPopupQor.gI().isFriend(request.name);
    }

    static void note(List<(PartyObj, long)> list, PartyObj request) => list.Add((request, GameCanvas.getTime() + QUIET_MS));

    static void forgetOld(List<(PartyObj Request, long Until)> list) => list.RemoveAll(static row => row.Until <= GameCanvas.getTime());

    /// <summary>The player has asked him for something himself.</summary>
    public static void forget(string name)
    {
        foreach (List<(PartyObj Request, long)> list in all) list.RemoveAll(row => row.Request.name == name);
    }

    public static void clear()
    {
        foreach (List<(PartyObj, long)> list in all) list.Clear();
    }
}
