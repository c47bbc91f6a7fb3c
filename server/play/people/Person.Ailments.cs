/*
 * Turns an attack's skill options into lasting ailments on its target. Both Strike methods call
 * LeaveMarks after dealing damage; it runs through Marks and passes each ailment to the room for a
 * monster, or to AddEffect for a person. A Burning effect on a person starts Burn, which
 * reschedules itself every beat until that effect ends or is replaced.
 */
using Kessar.Server.World;

namespace Kessar.Server;

// The effects of attacks besides damage, by the skill's options and the attacker's effects.
partial class Person
{
    /// <summary>The skill whose fire clients show in a form of its own.</summary>
    const int UndyingFireSkill = 143;

    const int BurnSeconds = 3;

    /// <summary>Each beat, fire takes that part of a person's maximum health.</summary>
    const int BurnShare = 25;

    /// <summary>
    /// These share one Hindrance, so AddEffect refuses any of them while TryBegin does.
    /// </summary>
    static readonly int[] hindrances = [Iced, Dazed, Sealed];

    readonly Hindrance hindrance = new();

    public bool IsHindered => hindrance.IsOn;
    public bool IsHidden => Has(Hiding) || Has(BatForm);

    IEnumerable<(Ailment Ailment, double Seconds)> Marks(int skill, SkillRank rank)
    {
        if (rank[SkillOption.Stuns] is > 0 and var stunned) yield return (Ailment.Stunned, stunned / 1000.0);
        if (rank[SkillOption.Freezes] is > 0 and var frozen) yield return (Ailment.Frozen, frozen / 1000.0);
        // Slows is already in seconds, while Stuns and Freezes are in milliseconds.
        if (rank[SkillOption.Slows] is > 0 and var slowed) yield return (Ailment.Slowed, slowed);
        if (!Rolls(rank[SkillOption.Burns] + Stats[Stat.Burning])) yield break;
        yield return (skill == UndyingFireSkill ? Ailment.UndyingFire : Ailment.Burning, Math.Max(BurnSeconds, rank.Seconds));
    }

    void LeaveMarks(int skill, SkillRank rank, Monster monster)
    {
        foreach ((Ailment ailment, double seconds) in Marks(skill, rank)) Room!.Afflict(monster, ailment, seconds, this);
    }

    void LeaveMarks(int skill, SkillRank rank, Person target)
    {
        if (target.IsDead) return;
        foreach ((Ailment ailment, double seconds) in Marks(skill, rank))
        {
            // Both kinds of fire become Burning on a person.
            int effect = ailment switch { Ailment.Stunned => Dazed, Ailment.Frozen => Iced, Ailment.Slowed => Slow, _ => Burning };
            target.AddEffect(effect, (int)(seconds * 1000));
        }
    }

    /// <summary>Fire never kills a person.</summary>
    void Burn(double end) => Game.Thread.After(Room.BurnBeat, () =>
    {
        // A renewed burn has a new end and its own chain, so the old chain stops here; a removed
        // effect reads as end 0.
        if (effects.GetValueOrDefault(Burning).End != end || Room is null || IsDead) return;
        // With 1000 maximum health and 10 left, this takes 9, not 40.
        int burn = Math.Min(MaxHp / BurnShare, Self.Hp - 1);
        if (burn > 0) TakeHit(burn, critical: false, by: null);
        Burn(end);
    });

    public void EndEffects(params int[] ended)
    {
        foreach (int effect in ended.Where(Has)) EndEffect(effect);
    }
}
