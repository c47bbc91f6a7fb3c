using Kessar.Server.World;

namespace Kessar.Server;

partial class Player
{
    /// <summary>Seconds between two regenerations.</summary>
    const double Beat = 3;

    double nextBeat;

    public override void Die()
    {
        base.Die();
        Self.ArenaWins = 0; // the client resets them too
        Send(MainCommand.Die, w => w.Byte(0).Short(Self.X).Short(Self.Y));
        if (Client.IsBot) Bots.ReviveSoon(this);
    }

    public override void Revive()
    {
        base.Revive();
        Send(MainCommand.ReviveHere);
    }

    /// <summary>Heals only the living: the client of a dead player ignores health, and would ask in vain to be revived.</summary>
    public void Heal(int hp)
    {
        if (IsDead) return;
        Self.Hp = Math.Min(MaxHp, Self.Hp + hp);
        Room?.Tell(StateCommand.Health, w => w.Int(Self.Hp).Int(hp).Int(Id));
    }

    /// <summary>Regenerates HP and MP. Called several times a second.</summary>
    public void Recover()
    {
        if (IsDead || Game.Thread.Now < nextBeat) return;
        nextBeat = Game.Thread.Now + Beat;
        Stats stats = Stats;
        if (stats[Stat.HpEachBeat] > 0 && Self.Hp < stats.MaxHp) Heal(stats[Stat.HpEachBeat]);
        if (stats[Stat.MpEachBeat] > 0 && Self.Mp < stats.MaxMp) Refresh(stats[Stat.MpEachBeat]);
    }

    /// <summary>Sends speed and limits.</summary>
    public void ShowLimits()
    {
        SendLevel();
        KeepToLimits();
    }

    /// <summary>Cuts HP and MP to their maxima, and tells this client and the others.</summary>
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
        Send(StateCommand.Mana, w => w.Int(Self.Mp));
    }

    /// <summary>The class's home town, or the first town until the master has accepted the character.</summary>
    public GameMap Town => (IsPupil ? Game.World.Maps.GetValueOrDefault(Game.TownOf(Self.Class)) : null) ?? Game.FirstMap;

    /// <summary>The quest that gives the book comes from the master.</summary>
    bool IsPupil => Self.Quest >= Array.FindIndex(Game.World.Quests, static quest => quest.GivesBook);
}
