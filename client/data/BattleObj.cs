namespace Kessar;

/// <summary>The player's progress in one battle pass.</summary>
public class BattleObj
{
    /// <summary>States of a level.</summary>
    public const sbyte T_LOCK = 0, T_UNLOCK = 1, T_RECEIVED = 2;

    /// <summary>Tracks of the two passes.</summary>
    public const sbyte S_NORMAL = 0, S_VIP = 1, S_NORMAL_MUA_2 = 2, S_VIP_MUA_2 = 3;

    /// <summary>The levels' states by track; null while the track is not open.</summary>
    public sbyte[][] listBattle = new sbyte[2][];
}
