/*
 * Applies the server's answers about attendance rewards, bundles, gifts and votes. Each handler
 * reads its message in wire order, stores the result in static fields or in the popup's own, and
 * then has the popup redraw or open. readReward and readRewards are the shared readers, and their
 * isTimed flag must match the message, because it decides whether every reward ends with one more
 * byte.
 */
namespace Kessar;

// Attendance, bundles, gifts and votes.
public partial class GlobalMessage
{
    /// <summary>
    /// Handles two blocks: pairs of reached and claimed for the reward groups, then the bundles.
    /// The values are compared with those of the last answer, so that only changed rows are
    /// refreshed.
    /// </summary>
    static void attendance(Message m)
    {
        ReaderQor r = m.reader();
        DiemDanhRewardPopupQor popup = DiemDanhRewardPopupQor.gI();
        int groups = r.checkCount(r.readByte(), 2);
        // Both arrays grow together and never shrink here, so they can be longer than the current
        // answer. New ones hold zeros, with which the first pairs are compared.
        if (MapScr.indexRewardGift == null || MapScr.indexRewardGift.Length < groups)
            (MapScr.indexRewardGift, MapScr.indexDaNhanRewardGift) = (new sbyte[groups], new sbyte[groups]);
        for (int group = 0; group < groups; group++)
        {
            (sbyte reached, sbyte claimed) = (r.readByte(), r.readByte());
            if ((reached, claimed) == (MapScr.indexRewardGift[group], MapScr.indexDaNhanRewardGift[group])) continue;
            (MapScr.indexRewardGift[group], MapScr.indexDaNhanRewardGift[group]) = (reached, claimed);
            popup.refeshDiemDanhHieu(group);
        }

        // Nine bytes make one bundle: two ints and a byte.
        int bundles = r.checkCount(r.readByte(), 9);
        if (DiemDanhRewardPopupQor.IDGoiMuaChung == null || DiemDanhRewardPopupQor.IDGoiMuaChung.Length < bundles)
        {
            DiemDanhRewardPopupQor.countPlayerMuaChung = new int[bundles];
            DiemDanhRewardPopupQor.maxMuaChung = new int[bundles];
            DiemDanhRewardPopupQor.IDGoiMuaChung = new sbyte[bundles];
        }
        for (int i = 0; i < bundles; i++)
        {
            int buyers = r.readInt();
            // The maximum is stored before the comparison, so it is up to date even when the row
            // is skipped.
            DiemDanhRewardPopupQor.maxMuaChung[i] = r.readInt();
            sbyte id = r.readByte();
            if ((buyers, id) == (DiemDanhRewardPopupQor.countPlayerMuaChung[i], DiemDanhRewardPopupQor.IDGoiMuaChung[i])) continue;
            (DiemDanhRewardPopupQor.countPlayerMuaChung[i], DiemDanhRewardPopupQor.IDGoiMuaChung[i]) = (buyers, id);
            // Groups and bundles share one numbering: bundle 2 is row T_CUONG_HOA + 2.
            popup.refeshDiemDanhHieu(RewardGiftTemplateQor.T_CUONG_HOA + i);
        }
        popup.updateGoiMuaChung();
        MapScr.gI().refreshNewGift();
    }

    static void bundleBought(Message m)
    {
        Out.printLine3("NEW_BUY_GOI_MUA_CHUNG");
        DiemDanhRewardPopupQor.gI().buyGoiMuaChungFinish(m.reader().readByte());
    }

    /// <summary>
    /// The initialisers run in the order written, which is the wire order; reordering them would
    /// misread the message.
    /// </summary>
    static RewardObj readReward(ReaderQor r, bool isTimed) =>
        new() { type = r.readByte(), idReward = r.readShort(), number = r.readLong(), expire = isTimed ? r.readByte() : (sbyte)0 };

    static List<RewardObj> readRewards(ReaderQor r, bool isTimed)
    {
        List<RewardObj> rewards = [];
        // A count of zero or less gives an empty list, not null.
        for (int n = r.readByte(); n > 0; n--) rewards.Add(readReward(r, isTimed));
        return rewards;
    }

    static void rewardsShown(Message m)
    {
        string title = m.reader().readUTF();
        List<RewardObj> rewards = readRewards(m.reader(), isTimed: false);

        RewardDialog.gI().init(rewards, title);
    }

    static void giftsListed(Message m)
    {
        ReaderQor r = m.reader();
        List<RewardGiftTemplateQor> gifts = [];
        for (int n = r.readByte(); n > 0; n--)
        {
            string name = r.readUTF();
            List<RewardObj> rewards = readRewards(r, isTimed: true);
            // The four arrays run in parallel: index i in each describes the same reward.
            gifts.Add(new()
            {
                name = name,
                type = [.. rewards.Select(reward => reward.type)],
                idReward = [.. rewards.Select(reward => reward.idReward)],
                number = [.. rewards.Select(reward => reward.number)],
                expire = [.. rewards.Select(reward => reward.expire)],
            });
        }

        // The list is replaced only once all gifts are read, so a failed read leaves the old one
        // in place.
        MapScr.listGift = gifts;
        ListGiftPopupQor.gI().refeshList();
    }

    static void votesOpened(Message m)
    {
        string link = m.reader().readUTF();
        List<RewardObj> rewards = readRewards(m.reader(), isTimed: true);

        GameCanvas.linkVote = link;
        VotePopupQor.gI().listReward = rewards;
        // If objBg is set, only the link and the rewards change and no window is opened.
        if (VotePopupQor.gI().objBg == null) News.showWindow(nameof(VotePopupQor), VotePopupQor.gI().init);
    }
}
