namespace Kessar;

/// <summary>One level of a battle-pass track, with its rewards.</summary>
public class BattleRewardTemplate
{
    /// <summary>Kinds of reward.</summary>
    public const sbyte T_ITEM = 0, T_XU = 1, T_YEN = 2, T_EXP = 3, T_THU_CUOI = 4, T_LUONG = 5, T_HUY_HIEU = 6;

    /// <summary>The price in gold that opens each pass.</summary>
    public static int[] UNLOCK_GOLD = new int[2];
    public static string[] detailUnlock = new string[2], detailUnlockPass, desExpire;

    public short ID;
    public short[] idReward;
    public int[] number;

    /// <summary>The pass level at which this level opens.</summary>
    public sbyte unlock;
    public sbyte[] expire, type;

    public RewardObj[] rewards => [.. type.Select((kind, i) => new RewardObj { type = kind, idReward = idReward[i], number = number[i] })];
}
