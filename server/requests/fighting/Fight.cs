/*
 * Handles the messages of a fight: choosing a skill, attacking, casting a buff and coming back to
 * life. SelectSkill stores the skill on the player, and later attacks and buffs use it, since
 * their own messages do not name one. The three attack messages differ only in their target lists
 * and meet in Attack. Everything that costs mana goes through Pay.
 */
using Kessar.Server.World;

namespace Kessar.Server;

static class Fight
{
    // Gold, as clients show it.
    const int PriceOfRevival = 1;

    /// <summary>Clients send this with every key except the attack key, and never when a rush lands.</summary>
    public static void SelectSkill(Player player, ByteReader fields)
    {
        player.Skill = fields.Short();
        player.EndRush();
    }

    public static void AttackMonsters(Player player, ByteReader fields)
    {
        byte[] targets = ReadMonsters(fields);
        Attack(player, targets, []);
    }

    public static void AttackPlayers(Player player, ByteReader fields) => Attack(player, [], ReadPlayers(fields));

    public static void AttackBoth(Player player, ByteReader fields)
    {
        // The monsters must be read first: their list starts with its length, while the list of
        // players takes all that is left.
        byte[] monsters = ReadMonsters(fields);
        Attack(player, monsters, ReadPlayers(fields));
    }

    static byte[] ReadMonsters(ByteReader fields)
    {
        // The first byte is the number of targets; 0 gives an empty array.
        var targets = new byte[fields.Byte()];
        for (int i = 0; i < targets.Length; i++) targets[i] = fields.Byte();
        return targets;
    }

    static List<int> ReadPlayers(ByteReader fields)
    {
        List<int> targets = [];
        while (fields.Left > 0) targets.Add(fields.Int());
        return targets;
    }

    static void Attack(Player player, byte[] monsters, List<int> people)
    {
        // An unknown skill has no rank and costs 0 mana. Paying comes last in this condition, so a
        // dead player loses nothing, but it comes before the check for hindrance, so a hindered
        // attack still costs its mana.
        if (player.IsDead || player.Lands(player.Skill) || !Pay(player, player.RankOf(player.Skill)?.Mana ?? 0)) return;
        if (player.IsHindered) player.Note(Notices.Hindered);
        else player.Attack(player.Skill, monsters, people);
    }

    /// <summary>
    /// Takes the mana only if all of it is there; exactly enough will do. On false the player has
    /// already been told why.
    /// </summary>
    static bool Pay(Player player, int mana)
    {
        if (player.Self.Mp < mana)
        {
            player.Note(Notices.NotEnoughMana);
            return false;
        }
        player.Spend(mana);
        return true;
    }

    public static void CastBuff(Player player, ByteReader fields)
    {
        fields.SByte(); // facing
        // A message that ends after the facing means the caster.
        int targetId = fields.Left > 0 ? fields.Int() : player.Id;

        // Pay stands last, so no mana is lost when the rank or the target is missing.
        if (player.RankOf(player.Skill) is not { } rank || player.Room!.Find(targetId) is not { } target || !Pay(player, rank.Mana)) return;
        // A negative effect marks the skill that calls the clone, which needs no target or
        // strength.
        if (rank.Effect < 0)
        {
            player.CallClone(rank.Seconds);
            return;
        }
        // With a party, a skill for several targets helps the living members in the same room, and
        // the chosen target plays no part.
        bool isForParty = rank.Targets > 1 && player.Party is not null;
        IEnumerable<Person> helped = isForParty ? player.Party!.Members.Where(member => member.Room == player.Room && !member.IsDead) : [target];
        int strength = rank.Options is [var first, ..] ? first.Value : 0;
        if (rank.Effect == Person.Mending) strength = player.Stats.More(strength, Stat.Healing);
        // Ranks count in seconds and effects in milliseconds, so 5 becomes 5000.
        foreach (Person person in helped) person.AddEffect(rank.Effect, rank.Seconds * 1000, strength);
    }

    /// <summary>Free if only the client believes its character dead: its keys are locked until the answer.</summary>
    public static void ReviveHere(Player player)
    {
        int price = player.IsDead ? PriceOfRevival : 0;
        if (player.Self.Gold < price)
        {
            player.Refuse(Notices.NotEnoughMoney);
            return;
        }
        player.Self.Gold -= price;
        player.Revive();
        player.SendMoney();
    }

    /// <summary>The request may arrive twice.</summary>
    public static void ReturnToTown(Player player)
    {
        // A second request finds the player alive and only repeats the way to town.
        if (player.IsDead) player.Revive();
        player.GoTo(player.Town);
    }

    public static void ReviveOther(Player player, ByteReader fields)
    {
        Person? fallen = player.Room!.Find(fields.Int());

        SkillRank? rank = player.Self.Skills.Keys.Where(id => player.SkillOf(id)?.Type == SkillTemplate.RevivesOthers).Select(player.RankOf).FirstOrDefault();
        // Mana is paid only once the skill, the fallen person and the living helper are all
        // confirmed.
        if (rank is null || fallen is not { IsDead: true } || player.IsDead) player.Note(Notices.NothingHappens);
        else if (Pay(player, rank.Mana)) fallen.Revive();
    }
}
