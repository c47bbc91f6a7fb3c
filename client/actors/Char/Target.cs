namespace Kessar;

// Whom he faces, by a name for each kind. The player faces one at a time: whoever is set takes the place of the one before.
public partial class Char
{
    /// <summary>
    /// Whether the player or a fight has chosen the target. Among foes a friend is his choice only until he attacks, and one whom he has met or
    /// helped until his next key.
    /// </summary>
    enum Choice { None, Made, UntilAttack, UntilKey }

    /// <summary>Whoever it is, or nobody.</summary>
    public mObj target
    {
        get;
        set
        {
            if (value == field) return;
            // Whoever turns away from an NPC has heard enough.
            if (field is NpcGame npc) npc.chatPopup = null;
            bool hasFallen = field is Char { isFallen: true } or MonsterGame { isAlive: false };
            if (hasFallen && field == struck) noteFall();
            (field, choice) = (value, Choice.None);
        }
    }

    Choice choice;

    /// <summary>The search leaves the target to the player.</summary>
    public static bool isManualFocus
    {
        get => itMe().target != null && itMe().choice != Choice.None;
        set => itMe().choice = value ? Choice.Made : Choice.None;
    }

    /// <summary>The player or a fight chooses him.</summary>
    public void aimAt(mObj chosen)
    {
        // A blow that is still due was for the one before.
        if (chosen != target) isPress5 = false;
        bool isFriendInFight = chosen is Char other && !isHostileTo(other) && areEnemiesInSight;
        (target, choice) = (chosen, isFriendInFight ? Choice.UntilAttack : Choice.Made);
    }

    public MonsterGame monsterFocus { get => target as MonsterGame; set => replace(monsterFocus, value); }

    public NpcGame npcFocus { get => target as NpcGame; set => replace(npcFocus, value); }

    public ItemInMapObj itemFocus { get => target as ItemInMapObj; set => replace(itemFocus, value); }

    /// <summary>Of others the server may name a person beside the monster.</summary>
    public Char charFocus
    {
        get => me ? (target is NpcGame ? null : target as Char) : field;
        set
        {
            if (me) replace(charFocus, value);
            else field = value;
        }
    }

    /// <summary>Whoever clears one kind leaves a target of another alone.</summary>
    void replace(mObj before, mObj next)
    {
        if (next != before) target = next;
    }
}
