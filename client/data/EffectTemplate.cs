namespace Kessar;

/// <summary>A kind of timed effect; the type determines what it does.</summary>
public class EffectTemplate
{
    /// <summary>Types.</summary>
    public const int FOOD = 0, BURN = 1, STUN = 2, FREEZE = 3, DODGE = 7, HIDDEN = 11, HIDDEN_STRONG = 12, ROOT = 14, MORE_HP = 23,
        OTHER_BURN = 29, MORE_HP_MP = 31;

    const int LOOK_DAZED = 43, LOOK_BURNING = 48, LOOK_ROOTED = 76, LOOK_FROZEN = 90;

    public sbyte id, type;
    public string name;
    public short iconId;

    /// <summary>The picture that stays on an affected character; -1 for none.</summary>
    public int lookOn(Char c) => type switch
    {
        BURN => LOOK_BURNING,
        FREEZE => c.me ? LOOK_FROZEN : LOOK_DAZED,
        ROOT => LOOK_ROOTED,
        OTHER_BURN => c.me ? LOOK_BURNING : LOOK_DAZED,
        _ => -1,
    };

    /// <summary>The picture shows stars around the head; all others rise from the ground.</summary>
    public static bool circlesHead(int look) => look is LOOK_DAZED or LOOK_FROZEN;
}
