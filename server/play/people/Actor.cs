using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>A character that the server plays: it walks about, talks, and hunts where there are monsters.</summary>
sealed class Actor : Person
{
    const int FirstId = 1_000_000, Street = 130, Sight = 260, Reach = 40, Elbow = 60;
    /// <summary>Seconds.</summary>
    public const int AnswersAfter = 2;
    // Seconds that a dead actor lies on the ground, for a healer to come.
    const int LiesFor = 30;
    // Pixels a second at which clients move a character of this speed.
    const double Pace = Stats.UsualSpeed * 5;

    static readonly Text[] remarks =
    [
        new("Trời hôm nay đẹp quá!", "What a lovely day!", "วันนี้อากาศดีจัง!"),
        new("Ai ra đồng săn thú với mình không?", "Anyone coming hunting in the fields?", "มีใครไปล่าสัตว์ที่ทุ่งบ้าง"),
        new("Cẩn thận với Hổ Chúa ngoài kia nhé.", "Mind the Tiger Lord out there.", "ออกไปข้างนอกระวังพญาเสือด้วยนะ"),
        new("Mình cần thêm vài bình thuốc.", "I could do with a few more potions.", "อยากได้ยาเพิ่มอีกสักหน่อย"),
        new("Trong làng, trèo thùng gỗ là lên được mái nhà.", "In the village, crates get you onto the roofs.", "ในหมู่บ้าน เหยียบลังขึ้นหลังคาได้นะ"),
        new("Dì Gạo nấu cơm thơm thật.", "Auntie Rice's cooking smells good.", "กับข้าวของป้าข้าวหอมจัง"),
    ];

    static int nextId = FirstId;

    /// <summary>Represents another character, and therefore says nothing.</summary>
    public bool IsDouble { get; init; }

    readonly int home;
    double nextRemark, busyUntil, liesUntil;

    public Actor(Game game, MapActor role) : base(game, Dress(game, role))
    {
        PkMode = role.Pk;
        home = role.At.X;
        nextRemark = game.Thread.Now + 4 + game.Random.Next(16);
        (Self.Hp, Self.Mp) = (MaxHp, MaxMp);
    }

    public static Character Dress(Game game, MapActor role)
    {
        var self = new Character
        {
            Id = Interlocked.Increment(ref nextId), Name = role.Name, Gender = role.Gender, Hair = 1 + role.Name.Length % 3, Class = role.Class,
            Exp = Stats.Threshold(game.World, role.Level), X = role.At.X, Y = role.At.Y,
        };
        game.Dress(self);
        self.Skills[PlainAttack] = 0;
        return self;
    }

    /// <summary>Called several times a second while a player is near.</summary>
    public void Act()
    {
        double now = Game.Thread.Now;
        if (IsDead) return;
        if (now > nextRemark && !IsDouble)
        {
            nextRemark = now + 15 + Game.Random.Next(20);
            Say(remarks[Game.Random.Next(remarks.Length)]);
        }
        if (now < busyUntil || IsHindered || TradesWith is not null) return;

        if (Rival is { } rival) Fight(rival);
        else if (PkMode == Peaceful) PassTime();
    }

    // Follows only along the own floor, and waits while the rival is hidden.
    void Fight(Person rival)
    {
        const double Breath = 1.5;
        if (rival.IsHidden) return;
        if (!IsNear(rival.Self.X, rival.Self.Y, Elbow + Tiles.Size, Reach)) WalkTo(rival.Self.X - Math.Sign(rival.Self.X - Self.X) * Reach);
        else
        {
            Attack(PlainAttack, [], [rival.Id]);
            Pause(Breath);
        }
    }

    void PassTime()
    {
        if (Prey() is not { } prey) Stroll();
        else if (!WalkTo(prey.Spawn.At.X - Math.Sign(prey.Spawn.At.X - Self.X) * Reach)) Strike(prey);
    }

    Monster? Prey() => Room!.Monsters
        .Where(monster => monster is { Hp: > 0, IsBoss: false } && monster.Spawn.At.Y == Self.Y && Math.Abs(monster.Spawn.At.X - home) < Sight)
        .MinBy(monster => Math.Abs(monster.Spawn.At.X - Self.X));

    void Strike(Monster prey)
    {
        Attack(PlainAttack, [(byte)prey.Index], []);
        Pause(prey.Hp > 0 ? 1 : 4);
    }

    // Avoids places in front of an NPC, whose name the actor would cover.
    void Stroll()
    {
        int goal = home + Game.Random.Next(-Street, Street);
        int stop = Room!.Map.WalkTo(goal, Self.X, Self.Y);
        if (Room.Map.Npcs.Any(npc => npc.At.Y == Self.Y && Math.Abs(npc.At.X - stop) < Elbow)) return;

        WalkTo(goal);
        Pause(2 + Game.Random.Next(5));
    }

    // Clients walk the whole way by themselves. Returns false if there is nowhere to go.
    bool WalkTo(int goal)
    {
        int x = Room!.Map.WalkTo(goal, Self.X, Self.Y);
        if (Math.Abs(x - Self.X) < Tiles.Size) return false;

        Pause(Math.Abs(x - Self.X) / Pace);
        Self.X = x;
        Room.Tell(MainCommand.Move, w => w.Int(Id).Short(Self.X).Short(Self.Y));
        return true;
    }

    void Pause(double seconds) => busyUntil = Math.Max(busyUntil, Game.Thread.Now) + seconds;

    /// <summary>Offers half the shop's price for goods, and potions for silver.</summary>
    public TradeOffer Bargain(TradeOffer offer)
    {
        const int Potion = 14, MostPotions = 999;
        ItemTemplate[] templates = Game.World.Items;
        Self.Silver = Math.Min(int.MaxValue, offer.Items.Sum(place => (long)templates[place.Goods.Template].Price * place.Goods.Quantity) / 2);
        Item potions = Self.Bag[0] = new() { Template = Potion, Quantity = Math.Min(MostPotions, offer.Silver / templates[Potion].Price) };
        return new((int)Self.Silver, potions.Quantity > 0 ? [(0, potions.With(potions.Quantity))] : []);
    }

    /// <summary>Restores HP and MP before each duel: an actor has no potions.</summary>
    public void Recover()
    {
        (Self.Hp, Self.Mp) = (MaxHp, MaxMp);
        Room?.Tell(StateCommand.OtherHealth, w => w.Int(Id).Int(Self.Hp));
    }

    public override void Die()
    {
        base.Die();
        double until = liesUntil = Game.Thread.Now + LiesFor;
        Game.Thread.After(LiesFor, () =>
        {
            if (IsDead && liesUntil == until) Revive();
        });
    }

    public void Say(Text text)
    {
        foreach (Player player in Room!.Players)
            player.Send(MainCommand.ChatOnMap, w => w.Int(Id).Text(player.Read(text)));
    }
}
