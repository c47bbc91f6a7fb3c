/*
 * Applies a scroll to a monster or a person. Find checks that the scroll is known and owned and
 * that the player is alive, and gives its kind and duration. The kind then decides the effect, and
 * Answer reports success to the room or failure to the player alone. Summons needs no target and
 * ignores the one in the message.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Scrolls, used from the skill wheel. They stay in the bag; the client counts their cooldown from the answer.</summary>
static class Scrolls
{
    // The kind of a scroll is the position of its recipe, from 1.
    const int Seal = 1, Summons = 2, Curse = 3, Release = 4;

    public static void AtMonster(Player player, ByteReader fields)
    {
        short item = fields.Short();
        byte index = fields.Byte();

        // Find has already sent the refusal when it returns null.
        if (Find(player, item) is not var (kind, seconds)) return;
        bool works = true;
        if (kind == Summons) player.Summon(seconds);
        else
        {
            Ailment ailment = kind == Seal ? Ailment.Sealed : Ailment.Bound;
            // An index without a monster gives null, so the scroll fails without an exception.
            works = player.Room!.Monsters.ElementAtOrDefault(index) is { } monster && player.Room.Afflict(monster, ailment, seconds, player);
        }
        Answer(player, MainCommand.ScrollAtMonster, kind, works);
    }

    public static void AtPerson(Player player, ByteReader fields)
    {
        short item = fields.Short();
        int id = fields.Int();

        if (Find(player, item) is not var (kind, seconds)) return;
        bool works = true;
        if (kind == Summons) player.Summon(seconds);
        else if (kind == Release)
        {
            // The three ailments end first, then Released is added. While it lasts, the check
            // further down keeps scrolls from putting an ailment on this person.
            player.EndEffects(Person.Sealed, Person.Cursed, Person.Bound);
            player.AddEffect(Person.Released, seconds * 1000, 0);
        }
        else
        {
            int effect = kind switch { Seal => Person.Sealed, Curse => Person.Cursed, _ => Person.Bound };
            Person? target = player.Room!.Find(id);
            bool isOpen = target is not null && player.MayAttack(target) && !target.Has(Person.Released);
            // AddEffect is reached only for an open target, and its own result can still make the
            // scroll fail.
            works = isOpen && target!.AddEffect(effect, seconds * 1000);
        }
        Answer(player, MainCommand.ScrollAtPerson, kind, works);
    }

    // The best grade in the bag decides the duration.
    static (int Kind, int Seconds)? Find(Player player, int item)
    {
        ScrollRecipe[] recipes = player.Game.World.BattlePass.Scrolls;
        int place = Array.FindIndex(recipes, recipe => recipe.Item == item);
        // Max over nullable numbers gives null if the bag holds no such scroll, and this doubles
        // as the check for ownership.
        int? grade = player.Self.Bag.Where(owned => owned?.Template == item).Max(owned => owned?.Upgrade);
        // Position 0 gives kind 1, a Seal. A grade beyond the list uses the last duration: grade 5
        // with three durations takes index 2.
        if (place >= 0 && grade is not null && !player.IsDead)
            return (place + 1, recipes[place].Seconds[Math.Min(grade.Value, recipes[place].Seconds.Length - 1)]);
        player.Refuse(Notices.NoSuchThing);
        return null;
    }

    static void Answer(Player player, Command command, int kind, bool works)
    {
        if (works) player.Room!.Tell(command, w => w.Int(player.Id).Byte(kind));
        else player.Note(Notices.NothingHappens);
    }
}
