namespace Kessar;

/// <summary>A reward that the server has sent.</summary>
public class RewardObj
{
    /// <summary>Kinds of reward.</summary>
    public const sbyte T_ITEM = 0, T_XU = 1, T_YEN = 2, T_EXP = 3, T_THU_CUOI = 4;

    public short idReward;
    public long number;
    public sbyte type, expire;
}
