namespace Kessar;

/// <summary>What the player has refused of a stranger's: for a minute he is not asked for the same again, whatever the stake. Friends and his party are always heard.</summary>
public static class RefusedRequests
{
    const int QUIET_MS = 60_000;

    /// <summary>So many strangers have had a "No" in that minute: the next ones wait in the inbox.</summary>
    const int MANY = 5;

    /// <summary>So many times one stranger has stood at the top edge, whatever he asked: he is heard no more.</summary>
    const int MOST_PASSED_OVER = 2;

    enum Deed { Refused, SaidNo, PassedOver, Addressed }

    sealed record Row(Deed Deed, string Name, PartyObj Request)
    {
        public readonly long Until = GameCanvas.getTime() + QUIET_MS;
    }

    /// <summary>What he has done in the last minute.</summary>
    static readonly List<Row> rows = [];

    public static void add(PartyObj request) => note(Deed.Refused, request);

    /// <summary>The player has said "No" to a question. A row that he deletes in the inbox has not disturbed him.</summary>
    public static void sayNo(PartyObj request)
    {
        if (count(Deed.SaidNo, request.isBySameAs) == 0 && isStranger(request)) note(Deed.SaidNo, request);
    }

    /// <summary>A request has gone from the top edge without a yes.</summary>
    public static void passOver(PartyObj request) => note(Deed.PassedOver, request);

    public static bool has(PartyObj request)
    {
        bool isRefused = count(Deed.Refused, request.isRepeatOf) > 0 || count(Deed.PassedOver, request.isBySameAs) >= MOST_PASSED_OVER;
        return isOneOfTooMany(request) || (isRefused && isStranger(request));
    }

    /// <summary>An officer of his own clan is not, nor is whom he has just turned to himself.</summary>
    public static bool isOneOfTooMany(PartyObj request)
    {
        bool isCrowd = count(Deed.SaidNo, static _ => true) >= MANY;
        bool isAddressed = rows.Exists(row => row.Deed == Deed.Addressed && row.Name == request.name);
        return isCrowd && !isAddressed && request.type != PartyObj.T_CALL_TO_WAR && isStranger(request);
    }

    static bool isStranger(PartyObj request)
    {
        bool isInParty = TeamListPopupQor.listParty.Exists(member => member.name == request.name);
        return !isInParty && !FriendListPopupQor.gI().isFriend(request.name);
    }

    static void note(Deed deed, PartyObj request) => rows.Add(new(deed, request.name, request));

    static int count(Deed deed, Predicate<PartyObj> isMeant)
    {
        rows.RemoveAll(static row => row.Until <= GameCanvas.getTime());
        return rows.Count(row => row.Deed == deed && isMeant(row.Request));
    }

    /// <summary>The player has asked him for something himself.</summary>
    public static void address(string name)
    {
        rows.RemoveAll(row => row.Name == name);
        rows.Add(new(Deed.Addressed, name, null));
    }

    public static void clear() => rows.Clear();
}
