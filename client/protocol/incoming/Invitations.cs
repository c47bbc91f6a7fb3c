/*
 * Turns requests of other players into rows of the inbox and questions on the screen, and leads a
 * trade from its offer to its end. A handler builds a PartyObj, receive gives it its kind and a
 * row, and ask shows the question if the player has not refused such requests. Requests for a
 * party or friendship only get a row. A trade runs from tradeStarted through partnerLocked to
 * tradeDone or tradeCancelled, with its state in TradePopupQor.
 */
using Kessar.Engine;

namespace Kessar;

// Requests of other players, and trades with them.
public partial class GlobalMessage
{
    /// <summary>
    /// MOST_NEWS has to fit into an sbyte, which ends at 127.
    /// </summary>
    const int MOST_NEWS = 100, TRADE_PLACES = 12;

    /// <summary>Seconds for which a request stays in the inbox.</summary>
    const int REQUEST_SECONDS = 20, TRADE_REQUEST_SECONDS = 30, NOT_LISTED = 0;

    /// <summary>Reads a player's name, class and strength, with which most requests begin.</summary>
    static PartyObj readAsker(ReaderQor r)
    {
        string name = r.readUTF();
        int classId = r.readByte();
        int level = r.readInt();
        // Arguments are evaluated from left to right, so the four calls take the fields in the
        // order of the message.
        return new(classId, level, name, r.readInt(), r.readInt(), r.readInt(), r.readInt(), 0);
    }

    /// <summary>Adds a request to the inbox, if it has a row there. Returns whether the player is to be asked.</summary>
    static bool receive(PartyObj asker, sbyte type, int seconds)
    {
        // The kind has to be set before invite, which looks for an earlier row of the same player
        // and kind.
        asker.type = type;
        // A request without a row can still be asked, and a refused one still gets its row: the
        // two decisions are independent.
        if (seconds != NOT_LISTED && asker.name != null) invite(asker, seconds);
        return !RefusedRequests.has(asker);
    }

    /// <summary>Keeps one row for each player and kind. A repeated request only renews its time, unless the stake differs.</summary>
    static void invite(PartyObj invitation, int seconds)
    {
        List<PartyObj> inbox = MapScr.listPartyInvite;
        PartyObj earlier = inbox.Find(invitation.isRepeatOf);
        // The earlier object stays in the list and the counters do not rise, so repeated requests
        // do not look like new ones.
        if (earlier?.hasStakeOf(invitation) == true)
        {
            earlier.timeRemove = (short)seconds;
            return;
        }
        // The "Yes" to the old stake would accept the new one.
        if (earlier != null) TeamListPopupQor.lapse(earlier);
        invitation.timeRemove = (short)seconds;
        inbox.Add(invitation);
        // The limit is applied before the cast: 100 + 1 becomes 100 again, and the counter cannot
        // overflow.
        TeamListPopupQor.iNew = (sbyte)Math.Min(TeamListPopupQor.iNew + 1, MOST_NEWS);
        TeamListPopupQor.iNewYeuCau = (sbyte)Math.Min(TeamListPopupQor.iNewYeuCau + 1, MOST_NEWS);
        TeamListPopupQor.gI().refreshRequests();
    }

    /// <summary>Asks in the banner or in a dialog. Invitations to a party or a clan use the banner, unless a window covers it.</summary>
    public static void ask(PartyObj asker, string question, CommandGame yes)
    {
        // This player's question is already open in the dialog. No second one is queued; only its
        // "Yes" is replaced.
        if (GameCanvas.requestAsked?.isRepeatOf(asker) == true)
        {
            // "Yes" to the old stake leads to the question about the new one.
            bool isSameStake = GameCanvas.msgdlg.text == question;
            GameCanvas.msgdlg.left = isSameStake ? yes : new(mText.YES, new Call(() => ask(asker, question, yes)));
            return;
        }
        if (TopRequestDialog.gI().request?.isRepeatOf(asker) == true) return;
        // The key keeps the questions of different players and kinds apart. Whether the banner is
        // covered is checked when the question is shown, not when it arrives.
        News.showQuestion($"request {asker.type} {asker.charId} {asker.name}", () =>
        {
            if (asker.isForTop && !News.isBannerCovered) TopRequestDialog.gI().show(question, yes, asker);
            else GameCanvas.startRequestDlg(question, yes, asker);
        }, asker);
    }

    static void ask(PartyObj asker, string question, int idYes, mObjectQor pYes) =>
        ask(asker, question, new CommandGame(mText.YES, GameCanvas.instance, idYes, pYes));

    static void partyRequested(Message m)
    {
        PartyObj asker = readAsker(m.reader());

        // A player who is admitted at once leaves no row; isChoice tells that nobody was asked.
        if (TeamListPopupQor.gI().isAdmittedAtOnce(asker.name)) Service.gI().acceptPleaseParty(asker.name, isChoice: false);
        else receive(asker, PartyObj.T_PLEASE_ENTER, REQUEST_SECONDS);
    }

    static void friendshipOffered(Message m)
    {
        PartyObj asker = readAsker(m.reader());

        bool isFriend = FriendListPopupQor.gI().getFriend(asker.name) != null;
        if (!isFriend) receive(asker, PartyObj.T_FRIEND_INVITE, PartyObj.UNTIL_ANSWERED);
    }

    /// <summary>
    /// Unlike readAsker, this sets charId, since the asker stands on the map.
    /// </summary>
    static PartyObj askerOf(Char c) => new(c.classChar.classId, c.level, c.name, c.getHP(), c.maxHP, c.MP, c.maxMP, 0) { charId = c.charID };

    static void arenaDuelOffered(Message m)
    {
        ReaderQor r = m.reader();
        // An asker who is no longer on the map is ignored.
        if (MapScr.getCharInMap(r.readInt()) is not { } c) return;
        PartyObj asker = askerOf(c);
        asker.moneyCuoc = r.readInt();
        if (r.available() > 0) asker.sizeParty = r.readByte();

        if (!receive(asker, PartyObj.T_LOI_DAI_INVITE, REQUEST_SECONDS)) return;
        // A stake of 0 or less counts as none and selects the text without an amount.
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

        TradePopupQor trade = TradePopupQor.gI();
        LastChoice.forget();
        trade.begin(partner);
        trade.openUIGiaoDich();
        // Only this partner's trade request is settled; those of other players stay.
        TeamListPopupQor.settle(request => request.type == PartyObj.T_TRADE_INVITE && request.name == partner);
    }

    static void partnerLocked(Message m)
    {
        ReaderQor r = m.reader();
        int coins = r.readInt();
        // The offer is read completely before the window gets it, so a read that fails leaves the
        // earlier one in place. Places that are not sent stay null.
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
        // Which fields follow depends on the template, so upgrade and experience are read only for
        // a known kind. Passing false still reads the upgrade of equipment, gems and fashion
        // weapons; mounts are marked as untold.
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
        // The promised units are forgotten without being subtracted, so the bag keeps them.
        trade.promised.Clear();
        trade.tellEnd();
        trade.close();
    }

    static void tradeDone(Message m)
    {
        long xu = m.reader().readLong();

        TradePopupQor trade = TradePopupQor.gI();
        // The partner's coins are shown before both amounts are reset below.
        if (trade.xuGiaoDichOrder > 0)
        {
            addTraded($"{GameCanvas.getMoneys(trade.xuGiaoDichOrder)} {mText.XU}");
            rise(m, Char.itMe(), signed(trade.xuGiaoDichOrder), FlyTextObjMap.ADDMONEY, ABOVE);
        }
        string received = trade.itemNameGiaoDich;
        trade.xuGiaoDich = trade.xuGiaoDichOrder = 0;
        trade.offer.giveBack();
        // What was promised leaves the bag only now: of 10 units with 4 promised, 6 remain. The
        // copy lets the loop continue even if promised changes meanwhile.
        foreach ((int slot, int units) in trade.promised.ToArray())
            if (inBag(slot) is { } item) countSlot(slot, item.quantity - units);
        trade.promised.Clear();
        trade.close();
        // This is the whole new balance, so the coins given and received are not added up here.
        Char.itMe().xu = xu;
        if (!string.IsNullOrEmpty(received)) InfoMeObj.addInfo($"{mText.RECEIVE} {received}");
    }
}
