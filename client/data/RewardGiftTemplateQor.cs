namespace Kessar;

/// <summary>An entry of a group of rewards, of the bundles on sale, or of the community links.</summary>
public class RewardGiftTemplateQor
{
    /// <summary>Kinds of reward.</summary>
    public const sbyte T_ITEM = 0, T_XU = 1, T_YEN = 2, T_EXP = 3, T_THU_CUOI = 4;

    /// <summary>Groups of rewards.</summary>
    public const sbyte T_DIEM_DANH = 0, T_THANG_CAP = 1, T_NAP = 2, T_TIEU_PHI = 3, T_ONLINE = 4, T_CUONG_HOA = 5, T_TAN_THU = 6;

    /// <summary>Bundles.</summary>
    public const sbyte T_GOI_MUA_CUONG_HOA = 0, T_GOI_MUA_TAN_THU = 1;

    /// <summary>The price in gold to make up for a missed day.</summary>
    public static short LUONG_BO_SUNG;

    public short ID, price, iconID;

    /// <summary>The condition that unlocks the entry: a day, a level, an amount or a time, by group.</summary>
    public int level;
    public short[] idReward;
    public long[] number;
    public sbyte[] expire, type;
    public string name, link;

    /// <summary>Equal for entries with the same rewards.</summary>
    public string contents => string.Join(' ', rewards.Select(reward => (reward.type, reward.idReward, reward.number)));

    public RewardObj[] rewards => [.. type.Select((kind, i) => new RewardObj { type = kind, idReward = idReward[i], number = number[i] })];
}
