/*
 * Shows rankings, the tournament table, notices and refusals. tableOrNotice reads the leading byte
 * and passes the same message on, so each reader starts right after that byte. Both tables become
 * TOPInfoQor rows for TopPopupQor, while a refusal goes either to the map's text line or to
 * whoever waits for an answer.
 */
namespace Kessar;

// Rankings, notices and refusals.
public partial class GlobalMessage
{
    /// <summary>
    /// A byte other than these three is ignored without any message.
    /// </summary>
    static void tableOrNotice(Message m)
    {
        const int NOTICE = 0, RANKING = 2, TOURNAMENT = 3;
        switch (m.reader().readByte())
        {
            case NOTICE:
                notice(m);
                break;
            case RANKING:
                ranking(m);
                break;
            case TOURNAMENT:
                tournament(m);
                break;
        }
    }

    static void notice(Message m)
    {
        // The first text is not used, but must be read to reach the second.
        m.reader().readUTF();
        string text = m.reader().readUTF();

        InfoDialog.hide();
        GameCanvas.showNotice(text);
    }

    static void requestRefused(Message m)
    {
        string reason = m.reader().readUTF();

        GameCanvas.giveUpPurchase();
        // Close the elite shop: without its list it would show an empty map.
        if (ShopItemPopup.isPaintEliteShop) MapScr.gI().resetViews();
        // The line for such texts is on the map, where an account window that waits for an answer covers it.
        bool isLineSeen = GameCanvas.currentScr is MapScr && GameCanvas.currentPop is not AccountWindow { isLoadding: true };
        // On the map the line is enough, and nothing else is ended. Elsewhere endWayIn and
        // tellWhoWaits have to run, or the refusal would go unseen.
        if (isLineSeen)
        {
            InfoMeObj.addOutcome(reason, NOTICE_SPEED);
            return;
        }
        endWayIn();
        tellWhoWaits(reason);
    }

    /// <summary>
    /// The fields of a row depend on the kind. T_GIATOC has name, level, mainName and des; T_DAIGIA
    /// has name and coin_lock; T_HANGDONG has name and des; a kind not tested here has the name
    /// alone.
    /// </summary>
    static void ranking(Message m)
    {
        ReaderQor r = m.reader();
        sbyte kind = r.readByte();
        int size = r.readByte();
        string title = r.readUTF().Trim();
        List<TOPInfoQor> rows = [];
        for (; size > 0; size--)
        {
            TOPInfoQor row = new() { name = r.readUTF() };
            if (kind == TopPopupQor.T_DAIGIA) row.coin_lock = r.readLong();
            bool hasLevel = kind is TopPopupQor.T_LEVEL or TopPopupQor.T_GIATOC or TopPopupQor.T_CUONG_HOA or TopPopupQor.T_CLASS;
            if (hasLevel) row.level = r.readShort();
            if (kind == TopPopupQor.T_GIATOC) row.mainName = r.readUTF();
            if (hasLevel || kind == TopPopupQor.T_HANGDONG) row.des = r.readUTF();
            rows.Add(row);
        }

        // The rows are complete before the window is asked for, so its opening reads nothing from
        // the message.
        openWindow(() => TopPopupQor.gI().initNew(kind, title, rows, false, 0), title);
    }

    static void tournament(Message m)
    {
        ReaderQor r = m.reader();
        bool isRegistered = r.readBool();
        int stages = r.readByte();
        int size = r.readByte();
        string title = r.readUTF().Trim();
        List<TOPInfoQor> rows = [];
        // The initialisers read the message in the order written: name, int, byte, mainName.
        for (; size > 0; size--)
            rows.Add(new() { name = r.readUTF(), coin_lock = r.readInt(), type = r.readByte(), mainName = r.readUTF() });

        News.showWindow(title, () => TopPopupQor.gI().init(TopPopupQor.T_GIAI_DAU, title, rows, isRegistered, stages));
    }
}
