namespace Kessar.Server;

/// What skills leave behind beside their damage, and what effects do while they last.
partial class Person
{
    /// The skill whose fire does not go out by itself so soon.
    const int UndyingFireSkill = 143;

    const int AilmentPercent = 30, AilmentSeconds = 3, UndyingSeconds = 10, WeakenedPercent = 30;

    /// By the element of the class, from 1.
    static readonly Ailment[] ofElement = [Ailment.Burning, Ailment.Frozen, Ailment.Stunned, Ailment.Darkened];

    public bool IsHeld => Has(Iced) || Has(Dazed);

    /// Percent of the usual damage.
    int Vigour => 100 + effects.GetValueOrDefault(BladeOnFire).Value - (Has(Cursed) || Has(Bound) ? WeakenedPercent : 0);

    /// Every skill but the plain attack may leave the mark of its element.
    Ailment? RollAilment(int skill)
    {
        int element = Game.World.Classes[Self.Class].Element;
        if (skill == UndyingFireSkill) return Ailment.UndyingFire;
        if (skill == PlainAttack || element == 0 || !Rolls(AilmentPercent)) return null;
        return ofElement[element - 1];
    }

    void LeaveMark(int skill, Monster monster)
    {
        if (RollAilment(skill) is { } ailment) Room!.Afflict(monster, ailment, ailment == Ailment.UndyingFire ? UndyingSeconds : AilmentSeconds, this);
    }

    void LeaveMark(int skill, Person target)
    {
        int? effect = RollAilment(skill) switch
        {
            Ailment.Burning or Ailment.UndyingFire => Burning,
            Ailment.Frozen => Iced,
            Ailment.Stunned => Dazed,
            _ => null,
        };
        if (effect is not null && !target.IsDead) target.AddEffect(effect.Value, AilmentSeconds * 1000, 0);
    }

    /// Fire never kills a person.
    void Pulse(int effect, double end) => Game.Thread.After(Room.BurnBeat, () =>
    {
        if (effects.GetValueOrDefault(effect).End != end || Room is null || IsDead) return;
        int burn = Math.Min(MaxHp / Room.BurnShare, Self.Hp - 1);
        if (effect == Burning && burn > 0) TakeHit(burn, critical: false, by: null);
        if (effect == Mending) (this as Player)?.Heal(effects[effect].Value);
        Pulse(effect, end);
    });

    public void EndEffects(params int[] ended)
    {
        foreach (int effect in ended.Where(Has)) EndEffect(effect);
    }
}
