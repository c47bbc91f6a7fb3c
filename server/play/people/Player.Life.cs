using Kessar.Server.World;

namespace Kessar.Server;

partial class Player
{
    int meal;
    bool digesting;

    public override void Die()
    {
        base.Die();
        Send(MainCommand.Die, w => w.Byte(0).Short(Self.X).Short(Self.Y));
        if (Client.IsBot) Bots.ReviveSoon(this);
    }

    public override void Revive()
    {
        base.Revive();
        Send(MainCommand.ReviveHere);
    }

    /// Not the dead: their client takes no health, and would ask in vain to be revived.
    public void Heal(int hp)
    {
        if (IsDead) return;
        Self.Hp = Math.Min(MaxHp, Self.Hp + hp);
        Room?.Tell(StateCommand.Health, w => w.Int(Self.Hp).Int(hp).Int(Id));
    }

    /// Food heals a little at every beat as long as it lasts.
    public void Eat(ItemTemplate food)
    {
        const int HalfAnHour = 30 * 60_000;
        AddEffect(Fed, HalfAnHour, food.Strength);
        meal = food.Strength;
        if (!digesting) Digest();
    }

    void Digest()
    {
        const double Beat = 3;
        digesting = Has(Fed) && Room is not null;
        if (!digesting) return;
        if (!IsDead && Self.Hp < MaxHp) Heal(meal);
        Game.Thread.After(Beat, Digest);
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

    /// Where this character's class has its home.
    public GameMap Town => Game.World.Maps.GetValueOrDefault(Game.TownOf(Self.Class)) ?? Game.FirstMap;
}
