namespace Kessar.Server;

partial class Room
{
    public const double BurnBeat = 1;

    /// <summary>Percent of the damage of the person who lit the fire, at each beat.</summary>
    const int BurnPower = 20;

    /// <summary>Gives an ailment for some seconds, or prolongs it. Returns false if that is not possible now.</summary>
    public bool Afflict(Monster monster, Ailment ailment, double seconds, Person by)
    {
        if (monster.Hp <= 0) return false;
        if (Monster.Hinders(ailment) && !monster.Hindrance.TryBegin(Game.Thread.Now)) return false;
        bool isNew = !monster.Has(ailment);
        double end = monster.Ailments[ailment] = Game.Thread.Now + seconds;
        Game.Thread.After(seconds, () =>
        {
            if (monster.Ailments.GetValueOrDefault(ailment) == end) Cure(monster, ailment);
        });
        if (isNew) Begin(monster, ailment, by);
        return true;
    }

    void Begin(Monster monster, Ailment ailment, Person by)
    {
        TellAilment(monster, ailment, true);
        if (ailment is Ailment.Burning or Ailment.UndyingFire) Burn(monster, ailment, by);
    }

    void Cure(Monster monster, Ailment ailment)
    {
        monster.Ailments.Remove(ailment);
        if (Monster.Hinders(ailment)) monster.Hindrance.End(Game.Thread.Now);
        TellAilment(monster, ailment, false);
    }

    void CureAll(Monster monster)
    {
        foreach (Ailment ailment in monster.Ailments.Keys.ToArray()) Cure(monster, ailment);
    }

    void TellAilment(Monster monster, Ailment ailment, bool isOn)
    {
        if (ailment is Ailment.Slowed) return; // clients have no sign for it
        if (ailment is Ailment.Sealed) Tell(MainCommand.MonsterIsRooted, w => w.Byte(monster.Index).Bool(isOn).Bool(isOn));
        else if (ailment is Ailment.Bound) Tell(MainCommand.MonsterIsDisabled, w => w.Byte(monster.Index).Bool(isOn));
        else Tell(MainCommand.MonsterElement, w => w.Byte(monster.Index).Byte((int)ailment).Bool(isOn));
    }

    /// <summary>Burns only while the person who lit the fire is here to get the loot.</summary>
    void Burn(Monster monster, Ailment fire, Person by) => Game.Thread.After(BurnBeat, () =>
    {
        if (!monster.Has(fire) || by.Room != this) return;
        Hit(monster, by, Math.Max(1, by.Stats.Damage * BurnPower / 100), critical: false);
        Burn(monster, fire, by);
    });
}
