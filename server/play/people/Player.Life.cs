using Kessar.Server.World;

namespace Kessar.Server;

partial class Player
{
    /// <summary>Seconds between what comes back by itself.</summary>
    const double Beat = 3;

    double nextBeat;

    public override void Die()
    {
        base.Die();
        Self.ArenaWins = 0; // his client forgets them too
        Send(MainCommand.Die, w => w.Byte(0).Short(Self.X).Short(Self.Y));
        if (Client.IsBot) Bots.ReviveSoon(this);
    }

    public override void Revive()
    {
        base.Revive();
        Send(MainCommand.ReviveHere);
    }

    /// <summary>Not the dead: their client takes no health, and would ask in vain to be revived.</summary>
    public void Heal(int hp)
    {
        if (IsDead) return;
        Self.Hp = Math.Min(MaxHp, Self.Hp + hp);
        Room?.Tell(StateCommand.Health, w => w.Int(Self.Hp).Int(hp).Int(Id));
    }

    /// <summary>Gives what comes back by itself. Called several times a second.</summary>
    public void Recover()
    {
        if (IsDead || Game.Thread.Now < nextBeat) return;
        nextBeat = Game.Thread.Now + Beat;
        Stats stats = Stats;
        if (stats[Stat.HpEachBeat] > 0 && Self.Hp < stats.MaxHp) Heal(stats[Stat.HpEachBeat]);
        if (stats[Stat.MpEachBeat] > 0 && Self.Mp < stats.MaxMp) Refresh(stats[Stat.MpEachBeat]);
    }

    /// <summary>Speed and limits as they are now.</summary>
    public void ShowLimits()
    {
        SendLevel();
        KeepToLimits();
    }

    /// <summary>Nobody keeps more than he can have. Everybody sees what that leaves him, and what he wears.</summary>
    public void KeepToLimits()
    {
        (Self.Hp, Self.Mp) = (Math.Min(Self.Hp, MaxHp), Math.Min(Self.Mp, MaxMp));
        SendStrength();
        ShowLooks();
    }

    public void Refresh(int mp)
    {
        Self.Mp = Math.Min(MaxMp, Self.Mp + mp);
        Send(StateCommand.Mana, w => w.Int(Self.Mp).Int(mp));
    }

    public void Spend(int mana)
    {
        if (mana == 0) return;
        Self.Mp -= mana;
        TellMana();
    }

    public void TellMana() => Send(StateCommand.Mana, w => w.Int(Self.Mp));

    /// <summary>Where his class has its home. Until its master has taken him on, he knows only the first town.</summary>
    public GameMap Town => (IsPupil ? Game.World.Maps.GetValueOrDefault(Game.TownOf(Self.Class)) : null) ?? Game.FirstMap;

    /// <summary>The master's first quest comes with his book.</summary>
    bool IsPupil => Self.Quest >= Array.FindIndex(Game.World.Quests, static quest => quest.GivesBook);
}
