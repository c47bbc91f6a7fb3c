using Kessar.Engine;

namespace Kessar;

// The tab of other players' requests.
public partial class TeamListPopupQor
{
    const int KIND = 0xA6312C, STAKE = 0xFB675D, W_ACCEPT = 50;

    /// <summary>The next row moves up, under the second click of a double click. An acceptance cannot be undone.</summary>
    readonly ClickGuard accepting = new();

    void createTabYeuCau() => scroll.showRows(MapScr.listPartyInvite.Select(rowOf), mText.khongCoYeuCau, name: "listYeuCau");

    Row rowOf(PartyObj request) => rowOf(request, null, row => paintRequest(row, request));

    void paintRequest(PersonRow row, PartyObj request)
    {
        row.addButton(mText.dongY, W_ACCEPT, () => answer(request, isAccepted: true));
        row.addDelete(() => answer(request, isAccepted: false));
        row.addName(request.name);
        string kind = mText.INVITE[request.type];
        if (request.type == PartyObj.T_LOI_DAI_INVITE)
        {
            row.addPairLeft($"{PersonRow.inColor(kind, KIND)}  {mText.capDo}", request.level, PersonRow.MIDDLE, Colors.textLv);
            row.addPairLeft(mText.tienCuoc, $"{GameCanvas.getMoneys(request.moneyCuoc)} {mText.XU}", PersonRow.LOWER, STAKE);
            return;
        }
        // A call to war contains only the officer's name.
        bool hasLevel = request.level > 0;
        if (hasLevel) row.addPairLeft(mText.capDo, request.level, PersonRow.MIDDLE, Colors.textLv);
        if (request.clanName != null) kind += $": {PlainText.Of(request.clanName)}";
        row.addLeft(kind, hasLevel ? PersonRow.LOWER : PersonRow.MIDDLE, KIND);
    }

    public static void leaveMap() => withdraw(static request => request.needsAsker);

    public static void forgetRequests()
    {
        MapScr.listPartyInvite.Clear();
        iNew = iNewYeuCau = 0;
    }

    static void forgetAll(Predicate<PartyObj> isOver) => MapScr.listPartyInvite.FindAll(isOver).ForEach(forget);

    /// <summary>Takes a request out of the inbox. The badges count the last rows there.</summary>
    public static void forget(PartyObj request)
    {
        List<PartyObj> inbox = MapScr.listPartyInvite;
        int fromEnd = inbox.Count - inbox.IndexOf(request);
        inbox.Remove(request);
        if (iNew >= fromEnd) iNew--;
        if (iNewYeuCau >= fromEnd) iNewYeuCau--;
    }

    /// <summary>
    /// Removes requests that are answered or have become pointless from all places that ask: the inbox, the open question, the banner,
    /// and the questions that wait.
    /// </summary>
    public static void settle(Predicate<PartyObj> isSettled)
    {
        withdraw(isSettled);
        GameCanvas.withdrawRequests(isSettled);
        // A request that ends by itself keeps its row: the next row would move up just as the player accepts.
        if (!GlobalMessage.isUnrequested) gI().refreshRequests();
    }

    /// <summary>Called when a request was added or answered.</summary>
    public void refreshRequests() => repaint(TAB_REQUESTS);

    /// <summary>The time of a request is up. An open question stays, as the player may be about to answer it.</summary>
    public static void lapse(PartyObj request) => withdraw(request.isRepeatOf);

    /// <summary>The player is no longer asked about these. An open dialog stays.</summary>
    static void withdraw(Predicate<PartyObj> isOver)
    {
        forgetAll(isOver);
        News.withdraw(isOver);
        TopRequestDialog.gI().withdraw(isOver);
    }

    public static void settle(sbyte type, int charId) => settle(request => request.type == type && request.charId == charId);

    public static void refuse(PartyObj request)
    {
        settle(request.isRepeatOf);
        RefusedRequests.add(request);
    }

    /// <summary>Ends most requests of a player who has left the map.</summary>
    public static void takeBack(int charId) => settle(request => request.needsAsker && request.charId == charId);

    void answer(PartyObj request, bool isAccepted)
    {
        if (accepting.isHoldingHere) return;
        if (isAccepted)
        {
            accepting.hold();
            // A friend's row disappears when the server has added the friend: one of the two lists may be full.
            if (request.type != PartyObj.T_FRIEND_INVITE) settle(request.isRepeatOf);
            accept(request);
        }
        else refuse(request);
    }

    static void accept(PartyObj request)
    {
        Service service = Service.gI();
        switch (request.type)
        {
            case PartyObj.T_INVITE: service.addPartyAccept(request.charId); break;
            case PartyObj.T_PLEASE_ENTER: service.acceptPleaseParty(request.name); break;
            case PartyObj.T_LOI_DAI_INVITE: service.acceptInviteDun(request.charId); break;
            case PartyObj.T_TRADE_INVITE: service.acceptInviteTrade(request.charId); break;
            case PartyObj.T_CLAN_INVITE: service.acceptInviteClan(request.charId); break;
            case PartyObj.T_FRIEND_INVITE: service.addFriend(request.name); break;
            case PartyObj.T_XIN_VAO_CLAN: service.acceptPleaseClan(request.charId); break;
            case PartyObj.T_CALL_TO_WAR: goToClanWar(); break;
        }
    }

    /// <summary>Accepts a call to the clan war, which answers all other calls there too.</summary>
    public static void goToClanWar()
    {
        settle(static request => request.type == PartyObj.T_CALL_TO_WAR);
        MapScr.followToWar();
        Service.gI().acceptClanBattlefield();
    }
}
