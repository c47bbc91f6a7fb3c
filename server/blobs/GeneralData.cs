/*
 * Encodes the general data as one stream without field names, so the order and width of the writes
 * are the format. Parts pairs each section with its source file, and Write runs the sections in
 * that order into one writer, leaving out the file names. The first three are built in writers of
 * their own and go in as blocks; the others write straight into the shared one.
 */
namespace Kessar.Server.World;

/// <summary>Everything that belongs to no other reply: animations, quests, experience, refining, badges, collections and books.</summary>
static class GeneralData
{
    // Additional steps that keep a client from landing the attack before the projectile has left.
    const int StepsAfterShot = 3;

    public static ByteWriter Write(WorldData world, int language) => new ByteWriter().Each(Parts(world, language), (w, part) => part.Write(w));

    /// <summary>The parts in their order, each with its source file.</summary>
    public static (string File, Action<ByteWriter> Write)[] Parts(WorldData world, int language) =>
    [
        ("arrows.tsv", w => w.Block(Arrows(world).Written)),
        ("effects.tsv", w => w.Block(Effects(world).Written)),
        ("skills.tsv", w => w.Block(Skills(world).Written)),
        ("quests.json", w => Quests(w, world, language)),
        ("levels.tsv", w => w.Byte(world.Experience.Length).Each(world.Experience, (_, exp) => w.Long(exp))),
        ("refining.json", w => Enhancing(w, world.Refining)),
        ("timed-effects.tsv", w => w.List(world.TimedEffects, (_, effect) => w.Byte(effect.Id).Byte(effect.Type).Text(effect.Name.In(language)).Short(effect.Icon))),
        ("badges.tsv", w => w.LongList(world.Badges, (_, badge) => w.Byte(badge.Type).Text(badge.Name.In(language)).Short(badge.Icon).Short(badge.Effect))),
        ("refining.json", w => Gems(w, world.Refining)),
        ("guide.json", w => Guide(w, world, language)),
        ("refining.json", w => OrnateWeapons(w, world.Refining)),
        ("collections.json", w => Collections(w, world)),
        ("refining.json", w => RefinableWeapons(w, world.Refining)),
        ("collections.json", w => w.Each(world.Collections.SelectMany(group => group), (_, look) => w.Short(look.Icon).Text(look.Skin))),
        ("refining.json", w => w.List(world.Refining.GemOptions, (_, option) => w.Short(option))),
        ("books.tsv", w => Books(w, world)),
    ];

    /// <summary>
    /// No id is written, so only the order tells the arrows apart.
    /// </summary>
    static ByteWriter Arrows(WorldData world) => new ByteWriter().LongList(world.Arrows, (w, arrow) =>
        w.Short(arrow.Kind).Short(arrow.First).Short(arrow.Second).Short(arrow.Third));

    /// <summary>
    /// Hold is the number of steps for which a picture stays. With Count 3 and Hold 2 there are six
    /// steps, showing the first picture plus 0, 0, 1, 1, 2, 2. A negative picture gives -1 in every
    /// step.
    /// </summary>
    static ByteWriter Effects(WorldData world) => new ByteWriter().LongList(world.Effects, (w, effect, id) => w
        .Short(id).Byte(effect.Flip)
        .List([.. Enumerable.Range(0, effect.Count * effect.Hold)], (_, step) => w
            .Short(effect.Picture < 0 ? -1 : effect.Picture + step / effect.Hold).Short(effect.X).Short(effect.Y)));

    // The plain attack is listed once, though every class has it.
    static ByteWriter Skills(WorldData world) => new ByteWriter().LongList(
        [.. world.Classes.SelectMany(each => each.Skills).Where(skill => skill.Frames > 0).DistinctBy(skill => skill.Id)],
        (w, skill) =>
        {
            // Effect numbers are shifted by one here and in Step, which leaves 0 for no effect: a
            // HitEffect of -1 is written as 0.
            w.Short(skill.Id).Short(skill.HitEffect + 1).Byte(1);
            // Both passes write the same steps.
            for (int use = 0; use < 2; use++) // on the ground, in the air
                w.List([.. Enumerable.Range(0, skill.Frames + (skill.Arrow > 0 ? StepsAfterShot : 0))], (_, step) => Step(w, skill, step));
        });

    // A projectile leaves when an attack would hit: as the last third of the frames begins.
    static void Step(ByteWriter w, SkillTemplate skill, int step)
    {
        // Every step writes the same fields, with zeros where nothing happens, so all steps have
        // one length.
        w.Byte(0);
        w.Short(step == 0 && skill.CastEffect > 0 ? skill.CastEffect + 1 : 0).Short(0).Short(0);
        for (int i = 0; i < 2; i++) w.Short(0).Short(0).Short(0);
        // With 8 frames the projectile leaves at step 6, since 8 / 3 is 2. With fewer than 3
        // frames the division gives 0, and it leaves in the first step after the frames, which
        // exists only for skills with an arrow.
        w.Short(step == skill.Frames - skill.Frames / 3 ? skill.Arrow : 0).Short(12).Short(-18);
    }

    static void Quests(ByteWriter w, WorldData world, int language)
    {
        // The count is one more than the steps, because the quest's own NPC and map go first in
        // the same layout as a step.
        w.List(world.Quests, (_, quest) => w.Byte(quest.Steps.Length + 1)
            .Byte(quest.Npc).Short(quest.Map)
            .Each(quest.Steps, (_, step) => w.Byte(step.Npc).Short(step.Map)));
        // Here a map takes a byte, not a short, and the -1 fills the monster's place in the
        // quest's own entry. The order is the one by which characters number their side quests.
        w.LongList(world.SideQuests, (_, quest) => w
            .Text(quest.Name.In(language))
            .Byte(quest.Steps.Length + 1)
            .Byte(quest.Npc).Byte(quest.Map).Short(-1)
            .Each(quest.Steps, (_, step) => w.Byte(step.Npc).Byte(step.Map).Short(step.Monster))
            .Text(quest.Note.In(language)));
    }

    static void Guide(ByteWriter w, WorldData world, int language) => w.List(world.Guide, (_, entry, i) => w
        .Byte(i).Text(entry.Name.In(language)).Text(entry.Info.In(language)).Short(entry.Npc).Short(entry.Map).Byte(entry.Quest).Byte(entry.Level));

    static void Enhancing(ByteWriter w, RefiningTables tables)
    {
        // The tables follow each other without names, so a new one in the middle would shift all
        // that come after it.
        foreach (int[] table in (int[][])[tables.Crystals, tables.UpClothe, tables.UpAdorn, tables.UpWeapon,
            tables.CoinUpCrystals, tables.CoinUpClothes, tables.CoinUpAdorns, tables.CoinUpWeapons, tables.GoldUps, tables.MaxPercents])
            w.Ints(table);
    }

    static void Gems(ByteWriter w, RefiningTables tables)
    {
        w.Ints(tables.KhamGem).Ints(tables.Price_gem).Ints(tables.GEM_EXP_LUYEN).Ints(tables.GEM_EXP_UP).Int(tables.GEM_YEN_UP);
        w.Ints(tables.Price_gem_thao).Ints(tables.Price_xu_got).Ints(tables.Crystals_Kham);
        w.List(tables.RefinedOptions, (_, options) => w.List(options, (_, option) => w.Short(option)));
        // The scroll counts go out without their number, so a reader has to know how many belong
        // to a level.
        w.List(tables.WeaponRefining, (_, level) => w.Int(level.Price).Byte(level.Percent).Each(level.Scrolls, (_, count) => w.Byte(count)));
    }

    static void OrnateWeapons(ByteWriter w, RefiningTables tables) =>
        w.List(tables.OrnateWeapons, (_, step) => w.Int(step.Fragments).Short(step.Stones).Short(step.Gold).Int(step.Yen));

    /// <summary>
    /// Numbers start again at 0 in each group. They are the keys under which characters keep their
    /// costumes, so inserting a look in the middle changes what saved characters own.
    /// </summary>
    static void Collections(ByteWriter w, WorldData world) => w.List(world.Collections, (_, group) => w.List(group, (_, look, i) => w
        .Byte(i).Short(look.Item).Short(look.Piece).Ints(look.Pieces)
        .List(look.Options, (_, option) => w.Short(option)).List(look.Values, (_, value) => w.Short(value))));

    static void RefinableWeapons(ByteWriter w, RefiningTables tables) =>
        w.List(tables.RefinableWeapons, (_, item) => w.Short(item)).Ints(tables.UpHoaThan).Ints(tables.CoinUpHoaThan);

    /// <summary>
    /// A book has as many levels as Need has entries. Options grow evenly with the level: a value
    /// of 5 is written as 5, 10 and 15 for the first three.
    /// </summary>
    static void Books(ByteWriter w, WorldData world) => w.LongList(world.Books, (_, book, id) => w
        .Short(id).Byte(book.Kind).Short(book.What).Short(book.Icon)
        .List(book.Need, (_, need, level) => w
            .Int(need).Short(book.FoodOf(level)).Byte((int)RewardKind.Xu).Int(book.PriceOf(level))
            .List(book.Options, (_, option) => w.Short(option.Option).Short(option.Value * (level + 1)))));
}
