namespace Kessar;

/// An entry of a group of rewards, of the bundles on sale, or of the community links.
public class RewardGiftTemplateQor
{
    /// Kinds of reward.
    public const sbyte T_ITEM = 0, T_XU = 1, T_YEN = 2, T_EXP = 3, T_THU_CUOI = 4;

    /// Groups of rewards.
    public const sbyte T_DIEM_DANH = 0, T_THANG_CAP = 1, T_NAP = 2, T_TIEU_PHI = 3, T_ONLINE = 4, T_CUONG_HOA = 5, T_TAN_THU = 6;

    /// Bundles.
    public const sbyte T_GOI_MUA_CUONG_HOA = 0, T_GOI_MUA_TAN_THU = 1;

    /// The price in gold of a missed day.
    public static short LUONG_BO_SUNG;

    public short ID, price, iconID;

    /// What unlocks the entry: a day, a level, an amount or a time, by its group.
    public int level;
    public short[] idReward;
    public long[] number;
    public sbyte[] expire, type;
    public string name, link;

    public RewardObj[] rewards => [.. type.Select((kind, i) => new RewardObj { type = kind, idReward = idReward[i], number = number[i] })];
}
