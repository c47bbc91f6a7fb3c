using Kessar.Engine;

namespace Kessar;

// What other players ask for, and trades with them.
public partial class GlobalMessage
{
    const int MOST_NEWS = 100, TRADE_PLACES = 12;

    /// <summary>How long a request waits for its answer.</summary>
    const int REQUEST_SECONDS = 20, TRADE_REQUEST_SECONDS = 30, NOT_LISTED = 0;

    /// <summary>What is shown at the top edge goes when its time is up: with less of it left, nobody could read and answer it.</summary>
    const int READING_SECONDS = 5;

    /// <summary>A name with class and strength, as it stands before most requests.</summary>
    static PartyObj readAsker(ReaderQor r)
    {
        string name = r.readUTF();
        int classId = r.readByte();
        int level = r.readInt();
        return new(classId, level, name, r.readInt(), r.readInt(), r.readInt(), r.readInt(), 0);
    }

    /// <summary>Takes a request into the inbox, if it has a row there. False if the player is to be left alone: then no question follows.</summary>
    static bool receive(PartyObj asker, sbyte type, int seconds)
    {
        asker.type = type;
        if (seconds != NOT_LISTED && asker.name != null) invite(asker, seconds);
        bool isAskedNow = isRepeated(GameCanvas.requestAsked) || isRepeated(TopRequestDialog.gI().request);
        if (isAskedNow || !RefusedRequests.has(asker)) return true;
        // The yes to an earlier stake would be one to this.
        News.withdraw(earlier => isRepeated(earlier) && !earlier.hasStakeOf(asker));
        return false;

        bool isRepeated(PartyObj earlier) => earlier?.isRepeatOf(asker) == true;
    }

    /// <summary>One row a person and kind. A repeat only makes it wait longer, unless it asks for another stake.</summary>
    static void invite(PartyObj invitation, int seconds)
    {
        List<PartyObj> inbox = MapScr.listPartyInvite;
        PartyObj earlier = inbox.Find(invitation.isRepeatOf);
        if (earlier?.hasStakeOf(invitation) == true)
        {
            earlier.timeRemove = (short)seconds;
            return;
        }
        if (earlier != null) TeamListPopupQor.forget(earlier);
        invitation.timeRemove = (short)seconds;
        inbox.Add(invitation);
        TeamListPopupQor.iNew = (sbyte)Math.Min(TeamListPopupQor.iNew + 1, MOST_NEWS);
        TeamListPopupQor.iNewYeuCau = (sbyte)Math.Min(TeamListPopupQor.iNewYeuCau + 1, MOST_NEWS);
    }

    /// <summary>A player's question stays until it is answered, however many others come. They are asked in their turn.</summary>
    static void ask(PartyObj asker, string question, CommandGame yes)
    {
        TopRequestDialog banner = TopRequestDialog.gI();
        if (GameCanvas.requestAsked?.isRepeatOf(asker) == true)
        {
            GameCanvas.msgdlg.left = answerTo(GameCanvas.msgdlg.text);
            return;
        }
        if (banner.request?.isRepeatOf(asker) == true)
        {
            banner.cmd = answerTo(banner.text);
            return;
        }
        News.showQuestion(subjectOf(asker), inDialog(asker, question, yes), asker, inBanner(asker, question, yes));

        // "Yes" to the old stake leads to the question about the new one.
        CommandGame answerTo(string asked) => asked == question ? yes : new(mText.YES, new Call(() => ask(asker, question, yes)));
    }

    static Action inDialog(PartyObj asker, string question, CommandGame yes) =>
        ifOpen(asker, () => GameCanvas.startY_NDlg(question, yes, refusal(asker)));

    static Action inBanner(PartyObj asker, string question, CommandGame yes, int ticks = TopRequestDialog.LIFE) =>
        ifOpen(asker, () => TopRequestDialog.gI().show(question, yes, asker, ticks), READING_SECONDS);

    /// <summary>What another player asks just now is asked again in its turn.</summary>
    public static void putOffQuestion()
    {
        if (GameCanvas.requestAsked is not { } asker) return;
        (string question, CommandGame yes) = (GameCanvas.msgdlg.text, GameCanvas.msgdlg.left);
        GameCanvas.endDlg();
        putBack(asker, question, yes);
    }

    /// <summary>What another player asks at the top edge can't be seen there: it goes on later, or is asked above the window that covers it.</summary>
    public static void putOffBanner()
    {
        TopRequestDialog banner = TopRequestDialog.gI();
        putBack(banner.request, banner.text, banner.cmd, banner.time);
    }

    /// <summary>He had no eyes for the top edge: he is asked again once he rests, if the request is still open by then.</summary>
    public static void askAtRest()
    {
        TopRequestDialog banner = TopRequestDialog.gI();
        PartyObj asker = banner.request;
        if (asker.isOnlyAsked || isListed(asker)) putBack(asker, banner.text, banner.cmd, isForRest: true);
    }

    static void putBack(PartyObj asker, string question, CommandGame yes, int ticks = TopRequestDialog.LIFE, bool isForRest = false) =>
        News.putBackQuestion(subjectOf(asker), inDialog(asker, question, yes), asker, inBanner(asker, question, yes, ticks), isForRest);

    static bool isListed(PartyObj asker, int secondsLeft = 0) =>
        MapScr.listPartyInvite.Exists(row => row.isRepeatOf(asker) && row.timeRemove >= secondsLeft);

    /// <summary>Each row of the inbox is asked about. Whoever has none there waits with his last question only.</summary>
    public static string subjectOf(PartyObj asker) => isListed(asker) ? $"request {asker.type} {asker.charId} {asker.name}" : $"request {asker.name}";

    /// <summary>Asks only if the request is still open: by its turn it may have run out, or been answered in the inbox.</summary>
    static Action ifOpen(PartyObj asker, Action ask, int secondsLeft = 0)
    {
        bool wasListed = isListed(asker);
        return () =>
        {
            bool isOpen = !wasListed || isListed(asker, secondsLeft);
            if (isOpen && !RefusedRequests.isOneOfTooMany(asker)) ask();
        };
    }

    static void ask(PartyObj asker, string question, int idYes, mObjectQor pYes) =>
        ask(asker, question, new CommandGame(mText.YES, GameCanvas.instance, idYes, pYes));

    static CommandGame refusal(PartyObj asker) => new(mText.khong, GameCanvas.instance, CanvasAction.REFUSE, new(asker));

    static void partyRequested(Message m)
    {
        PartyObj asker = readAsker(m.reader());

        if (TeamListPopupQor.gI().isAdmittedAtOnce(asker.name)) Service.gI().acceptPleaseParty(asker.name);
        else receive(asker, PartyObj.T_PLEASE_ENTER, REQUEST_SECONDS);
    }

    static void friendshipOffered(Message m)
    {
        PartyObj asker = readAsker(m.reader());

        bool isFriend = FriendListPopupQor.gI().getFriend(asker.name) != null;
        if (!isFriend) receive(asker, PartyObj.T_FRIEND_INVITE, PartyObj.UNTIL_ANSWERED);
    }

    static PartyObj askerOf(Char c) => new(c.classChar.classId, c.level, c.name, c.getHP(), c.maxHP, c.MP, c.maxMP, 0) { charId = c.charID };

    static void arenaDuelOffered(Message m)
    {
        ReaderQor r = m.reader();
        if (MapScr.getCharInMap(r.readInt()) is not { } c) return;
        PartyObj asker = askerOf(c);
        asker.moneyCuoc = r.readInt();
        if (r.available() > 0) asker.sizeParty = r.readByte();

        if (!receive(asker, PartyObj.T_LOI_DAI_INVITE, REQUEST_SECONDS)) return;
        bool hasStake = asker.moneyCuoc >= 1;
        string offer = hasStake ? $"{mText.INVITETESTDUN_0}{GameCanvas.getMoneys(asker.moneyCuoc)}{mText.INVITETESTDUN_1}" : mText.thachDauKhongCuoc;
        ask(asker, $"{PlainText.Of(c.name)} {offer}", CanvasAction.ACCEPT_DUNGEON, new(c.charID));
    }

    static void tradeOffered(Message m)
    {
        if (MapScr.getCharInMap(m.reader().readInt()) is not { } c) return;
        PartyObj asker = askerOf(c);
        if (!receive(asker, PartyObj.T_TRADE_INVITE, TRADE_REQUEST_SECONDS)) return;
        string question = $"{PlainText.Of(c.name)} {mText.INVITETRADE}";
        ask(asker, question, CanvasAction.ACCEPT_TRADE, new(c.charID));
    }

    static void tradeStarted(Message m)
    {
        string partner = m.reader().readUTF();

        TradePopupQor.gI().begin(partner);
        openWindow(TradePopupQor.gI().openUIGiaoDich);
        TeamListPopupQor.settle(request => request.type == PartyObj.T_TRADE_INVITE && request.name == partner);
    }

    static void partnerLocked(Message m)
    {
        ReaderQor r = m.reader();
        int coins = r.readInt();
        ItemGame[] offer = new ItemGame[TRADE_PLACES];
        for (int slot = 0, n = r.readByte(); slot < n; slot++) offer[slot] = readOffered(r, slot);

        TradePopupQor trade = TradePopupQor.gI();
        trade.type_GiaoDichOrder = TradePopupQor.LOCKED;
        trade.xuGiaoDichOrder = coins;
        TradePopupQor.listItemGiaoDichOrder = offer;
        trade.refreshTradeB();
    }

    static ItemGame readOffered(ReaderQor r, int slot)
    {
        int templateId = r.readShort();
        ItemGame item = new() { typeUI = ItemGame.U_BAG, indexUI = slot, template = ManagerDataGame.getItemTemplate(templateId) };
        bool known = isKnown(item.template, "item", templateId);
        if (known) readUpgrade(r, item, isUpgraded: false);
        if (known && item.isTypeGem()) item.exp = r.readInt();
        item.isExpires = r.readBool();
        item.quantity = r.readUnsignedShort();
        item.numberTrade = r.readUnsignedShort();
        return known ? item : null;
    }

    static void tradeCancelled(Message m)
    {
        TradePopupQor trade = TradePopupQor.gI();
        trade.promised.Clear();
        News.withdraw(nameof(tradeStarted));
        trade.tellEnd();
        trade.close();
    }

    static void tradeDone(Message m)
    {
        long xu = m.reader().readLong();

        TradePopupQor trade = TradePopupQor.gI();
        if (trade.xuGiaoDichOrder > 0)
        {
            addTraded($"{GameCanvas.getMoneys(trade.xuGiaoDichOrder)} {mText.XU}");
            rise(m, Char.itMe(), signed(trade.xuGiaoDichOrder), FlyTextObjMap.ADDMONEY, ABOVE);
        }
        string received = trade.itemNameGiaoDich;
        trade.xuGiaoDich = trade.xuGiaoDichOrder = 0;
        trade.offer.giveBack();
        foreach ((int slot, int units) in trade.promised.ToArray())
            if (inBag(slot) is { } item) countSlot(slot, item.quantity - units);
        trade.promised.Clear();
        trade.close();
        Char.itMe().xu = xu;
        if (!string.IsNullOrEmpty(received)) InfoMeObj.addInfo($"{mText.RECEIVE} {received}");
    }
}
