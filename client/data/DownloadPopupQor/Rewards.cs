/*
 * Reads the reward tables from one message, strictly in the order in which they were written. Each
 * value is read while the arguments of d.take are evaluated, and the lambda beside it stores the
 * value in its static field. The small readers below each consume one record, so a field added,
 * dropped or moved in any of them shifts everything read after it.
 */
namespace Kessar;

// Battle passes, gifts, bundles and the recipes of scrolls.
public partial class DownloadPopupQor
{
    internal static void readPassBattle(DataReader d)
    {
        d.take(d.readInt(), v => verOldPassBattle = v);
        // Each track is read whole, then split into three arrays that share an index: price,
        // levels and text at position 1 belong to the same track.
        d.take(d.readList(d.readByte(), () => readPassTrack(d)), tracks =>
        {
            BattleRewardTemplate.UNLOCK_GOLD = Array.ConvertAll(tracks, track => track.price);
            ManagerDataGame.listPassBattleRewardTemplate = Array.ConvertAll(tracks, track => track.levels);
            BattleRewardTemplate.detailUnlockPass = Array.ConvertAll(tracks, track => track.text);
        });
        d.take(d.readShort(), v => RewardGiftTemplateQor.LUONG_BO_SUNG = v);
        d.take(d.readList(d.readByte(), d.readUTF), v => ManagerDataGame.textDesBoSung = v);
        d.take(d.readList(d.readByte(), () => (name: d.readUTF(), text: d.readUTF())), groups =>
        {
            ManagerDataGame.nameRewardGiftTemplate = Array.ConvertAll(groups, group => group.name);
            ManagerDataGame.nameDesRewardGiftTemplate = Array.ConvertAll(groups, group => group.text);
        });
        // A list of lists: the outer count is a byte, each inner count a short. The level follows
        // the fields that readGift consumes, so it must be read after that call.
        d.take(d.readList(d.readByte(), () => d.readList(d.readShort(), () =>
        {
            RewardGiftTemplateQor gift = readGift(d);
            gift.level = d.readInt();
            return gift;
        })), v => ManagerDataGame.listRewardGiftTemplate = v);
        d.take(d.readList(d.readByte(), () =>
        {
            RewardGiftTemplateQor bundle = readGift(d);
            // Bundles have the same beginning as gifts but end with a short price instead of an
            // int level.
            bundle.price = d.readShort();
            return bundle;
        }), v => ManagerDataGame.goiMuaChung = v);
        d.take(d.readList(d.readByte(), () => readScroll(d)), v => ManagerDataGame.listQuyenTrucTemplate = v);
        d.take(d.readUTF(), v => ManagerDataGame.desGoiMuaChung = v);
        // This list and the next have no count in the message; both sides rely on exactly two
        // entries.
        d.take(d.readList(2, d.readUTF), v => BattleRewardTemplate.desExpire = v);
        d.take(d.readList(2, d.readBool), v => ManagerDataGame.isShowPassBattle = v);
    }

    /// <summary>
    /// Tuple elements are evaluated from left to right, so their order here is the order in the
    /// message.
    /// </summary>
    static (int price, BattleRewardTemplate[] levels, string text) readPassTrack(DataReader d) =>
        (d.readInt(), d.readList(d.readByte(), () => readPassLevel(d)), d.readUTF());

    static BattleRewardTemplate readPassLevel(DataReader d)
    {
        short id = d.readShort();
        // Read into a local first, because the message stores rewards one after another while the
        // template wants one array per field. The unlock byte comes after all rewards, and the
        // initializer below reads it last.
        var rewards = readRewards(d);
        return new()
        {
            ID = id,
            type = Array.ConvertAll(rewards, reward => reward.type),
            idReward = Array.ConvertAll(rewards, reward => reward.id),
            number = Array.ConvertAll(rewards, reward => reward.number),
            expire = Array.ConvertAll(rewards, reward => reward.expire),
            unlock = d.readByte(),
        };
    }

    /// <summary>
    /// Reads only the part that gifts and bundles have in common; the caller must read the field
    /// that follows, level or price, before the next record.
    /// </summary>
    static RewardGiftTemplateQor readGift(DataReader d)
    {
        short id = d.readShort();
        var rewards = readRewards(d);
        return new()
        {
            ID = id,
            type = Array.ConvertAll(rewards, reward => reward.type),
            idReward = Array.ConvertAll(rewards, reward => reward.id),
            number = Array.ConvertAll(rewards, reward => (long)reward.number),
            expire = Array.ConvertAll(rewards, reward => reward.expire),
        };
    }

    /// <summary>
    /// Ten rewards give ten tuples of type, id, number and expire, eight bytes each; the callers
    /// turn them into parallel arrays.
    /// </summary>
    static (sbyte type, short id, int number, sbyte expire)[] readRewards(DataReader d) =>
        d.readList(d.readByte(), () => (d.readByte(), d.readShort(), d.readInt(), d.readByte()));

    static QuyenTrucTemplateQor readScroll(DataReader d)
    {
        QuyenTrucTemplateQor scroll = new()
        {
            ID = d.readByte(),
            idItemTemplate = d.readShort(),
            price = d.readInt(),
            gold = d.readShort(),
            cooldown = d.readByte(),
        };
        (short item, short number, sbyte live)[] materials = d.readList(d.readByte(), () => (d.readShort(), d.readShort(), d.readByte()));
        // Material, number and live at the same index describe one ingredient.
        scroll.nguyenLieu = Array.ConvertAll(materials, material => material.item);
        scroll.numberNguyenLieu = Array.ConvertAll(materials, material => material.number);
        scroll.live = Array.ConvertAll(materials, material => material.live);
        // Exactly two lists, each preceded by its own count byte, so their lengths may differ.
        scroll.perLuyen = d.readList(2, () => d.readList(d.readByte(), d.readByte));
        return scroll;
    }
}
