namespace Kessar;

// The character's target, with one property for each kind. The hero has one target at a time.
public partial class Char
{
    /// <summary>
    /// How the target was chosen. Made: by the player or a fight. With enemies in sight, a friend stays the target only until the next attack,
    /// and after a talk or help only until the next attack key.
    /// </summary>
    enum Choice { None, Made, UntilAttack, UntilKey }

    /// <summary>The target of any kind, or null.</summary>
    public mObj target
    {
        get;
        set
        {
            if (value == field) return;
            // Close the NPC's speech bubble when the hero turns away.
            if (field is NpcGame npc) npc.chatPopup = null;
            bool hasFallen = field is Char { isFallen: true } or MonsterGame { isAlive: false };
            if (hasFallen && field == lastAttacked) noteDeath();
            (field, choice, nearest) = (value, Choice.None, float.MaxValue);
        }
    }

    /// <summary>The target for the displays. Auto-play that stands also selects enemies out of reach, but soon drops them.</summary>
    public mObj shownTarget => MapScr.isStandingGround && isEnemyOutOfReach ? null : target;

    bool isEnemyOutOfReach => hasEnemyAsTarget && myskill != null && !MapScr.reaches(this, target);

    Choice choice;

    /// <summary>The least distance to the target so far, and the ticks for which the hero has come no nearer.</summary>
    float nearest;
    int ticksAway;

    /// <summary>The player or a fight has chosen the target: the search doesn't change it.</summary>
    public static bool isManualFocus
    {
        get => itMe().target != null && itMe().choice != Choice.None;
        set => itMe().choice = value ? Choice.Made : Choice.None;
    }

    /// <summary>Sets a target that the player or a fight has chosen.</summary>
    public void aimAt(mObj chosen)
    {
        // Cancel the queued attack: it was aimed at the previous target.
        if (chosen != target) isPress5 = false;
        bool isFriendInFight = chosen is Char other && !isHostileTo(other) && areEnemiesInSight;
        (target, choice) = (chosen, isFriendInFight ? Choice.UntilAttack : Choice.Made);
    }

    public MonsterGame monsterFocus { get => target as MonsterGame; set => replace(monsterFocus, value); }

    public NpcGame npcFocus { get => target as NpcGame; set => replace(npcFocus, value); }

    public ItemInMapObj itemFocus { get => target as ItemInMapObj; set => replace(itemFocus, value); }

    /// <summary>For other players, the server may name a character beside the monster.</summary>
    public Char charFocus
    {
        get => me ? (target is NpcGame ? null : target as Char) : field;
        set
        {
            if (me) replace(charFocus, value);
            else field = value;
        }
    }

    /// <summary>Setting one kind to null does not clear a target of another kind.</summary>
    void replace(mObj before, mObj next)
    {
        if (next != before) target = next;
    }
}
