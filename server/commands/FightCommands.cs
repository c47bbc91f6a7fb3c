/*
 * Gives skills, full mana, rage and afflicted monsters without a long fight. The rows for ailments
 * share AfflictAll, which is called once for each of them while the table is built and returns the
 * handler that runs at every use. LearnAll fills in the missing skills, sends them, and then
 * replaces the shortcuts.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Commands for what otherwise takes luck or levels in a fight.</summary>
static class FightCommands
{
    const int UsualSeconds = 6;

    public static readonly CommandTable Table = new(new("Chiến đấu", "Fighting", "การต่อสู้"))
    {
        { "skills", "[id ...]", "học mọi kỹ năng của lớp; các số này vào phím 2 đến 7", "learn all skills of your class; these go on the keys 2 to 7", LearnAll },
        { "mana", "", "hồi đầy MP", "full MP", (player, _) => player.Refresh(player.MaxMp) },
        { "rage", "[giây] | [seconds]", "vào trạng thái nộ", "rage, which the greatest skills need", (player, seconds) => player.AddEffect(Person.Rage, seconds.Seconds(60) * 1000, 100) },
        { "burn", "[giây] | [seconds]", "quái vật bốc cháy; chính bạn: /effect 1", "the monsters burn; for yourself: /effect 1", AfflictAll(Ailment.Burning) },
        { "freeze", "[giây] | [seconds]", "quái vật đóng băng; chính bạn: /effect 2", "the monsters freeze; for yourself: /effect 2", AfflictAll(Ailment.Frozen) },
        { "stun", "[giây] | [seconds]", "quái vật bị choáng; chính bạn: /effect 3", "the monsters are stunned; for yourself: /effect 3", AfflictAll(Ailment.Stunned) },
    };

    static Action<Player, Arguments> AfflictAll(Ailment ailment) => (player, seconds) =>
    {
        bool works = false;
        // The operator |= calls Afflict for every monster, even after one has succeeded; a
        // short-circuiting || would stop there. The refusal comes only if it worked on none, or
        // the room has no monsters.
        foreach (Monster monster in player.Room!.Monsters) works |= player.Room.Afflict(monster, ailment, seconds.Seconds(UsualSeconds), player);
        if (!works) player.Refuse(Notices.NothingHappens);
    };

    static void LearnAll(Player player, Arguments wanted)
    {
        // TryAdd leaves skills that are already learned at their rank. A new one starts at rank
        // index 1, or at 0 if it has a single rank.
        foreach (SkillTemplate skill in player.Game.World.Classes[player.Self.Class].Skills)
            player.Self.Skills.TryAdd(skill.Id, Math.Min(1, skill.Ranks.Length - 1));
        player.SendSkills();

        // Each slot reads the number at its own position, and slots without one get the plain
        // attack: "/skills 12 15" sets the first two and leaves the rest plain.
        IEnumerable<int> first = Enumerable.Range(0, Shortcuts.Slots).Select(position => wanted.Number(Person.PlainAttack, byte.MaxValue, position));
        Shortcuts.Replace(player, [Person.PlainAttack, .. first]);
    }
}
