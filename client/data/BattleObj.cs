namespace Kessar;

/// How far the player is in one battle pass.
public class BattleObj
{
    /// States of a level.
    public const sbyte T_LOCK = 0, T_UNLOCK = 1, T_RECEIVED = 2;

    /// Tracks of the two passes.
    public const sbyte S_NORMAL = 0, S_VIP = 1, S_NORMAL_MUA_2 = 2, S_VIP_MUA_2 = 3;

    /// The levels' states by track; null while the track is not open.
    public sbyte[][] listBattle = new sbyte[2][];
}
