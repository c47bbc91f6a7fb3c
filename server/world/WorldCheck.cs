/*
 * Goes through the loaded world and reports broken references and numbers out of range as faults
 * at the spot in the data files where they stand. Run calls one Check method for each sort of
 * record; these state their rules through the Need helpers, which end in Require, and Require
 * passes the message to WorldFiles. Need keeps quiet if the table it points into was not read in
 * full, Require if the spot itself is known to be faulty, so one bad line does not cause a string
 * of further messages. The world has to be loaded before Run is called.
 */
namespace Kessar.Server.World;

/// <summary>Checks that everything exists that the files name. Paths and pictures are left to the tests.</summary>
sealed class WorldCheck(WorldData world, WorldFiles files)
{
    /// <summary>
    /// The largest counts that fit into a signed byte, 127, and into an unsigned one, 255.
    /// </summary>
    const int MostInList = sbyte.MaxValue, MostCells = byte.MaxValue;

    /// <summary>
    /// Spots that the files list as faulty. Require says nothing more about them.
    /// </summary>
    readonly HashSet<Spot> garbled = files.FaultyLines;

    public void Run()
    {
        foreach (GameMap map in world.Maps.Values) CheckMap(map);
        foreach (Shop shop in world.Shops.Values) CheckShop(shop);
        foreach (StallGoods goods in world.Stalls) NeedItem(files.SpotOf(goods), goods.Item.Item);
        foreach (ClassTemplate own in world.Classes) CheckClass(own);
        // Entries whose id Knows denies are passed over, as there is no item to check.
        foreach (ItemTemplate item in world.Items.Where(item => world.Knows(item.Id))) CheckItem(item);
        foreach (MonsterTemplate monster in world.Monsters) CheckMonster(monster);
        // Option 0 stands for none and needs no exception: IsIn accepts 0 as soon as the table has
        // an entry.
        foreach (TimedEffect effect in world.TimedEffects) Need(files.SpotOf(effect), IsIn(effect.Option, world.SkillOptions), "option", effect.Option, "skill-options.tsv");
        foreach (BookEntry entry in world.Books) CheckBook(entry);
        foreach (NpcTemplate npc in world.Npcs) CheckNpc(npc);
        CheckQuests();
        CheckPresents();
        CheckSmithy();
        foreach (Clan clan in world.FirstClans()) CheckClan(clan);
        CheckSizes();
        // Levels and classes are counted from index 0, so a length of 1 holds only number 0. Two
        // entries are the least with which number 1 exists.
        Require(new("levels.tsv"), world.Experience.Length > 1, "a world needs a level 1");
        Require(new("classes.tsv"), world.Classes.Length > 1, "a world needs a class for its heroes");
        Require(new("maps"), world.Maps.Count > 0, "a world needs a map");
    }

    /// <summary>
    /// Every rule ends here. The caller carries on after a fault, so that one run can collect many;
    /// code behind a Require therefore has to cope with the broken value itself.
    /// </summary>
    void Require(Spot at, bool isGood, string rule)
    {
        if (!isGood && !garbled.Contains(at)) files.Fault(at, rule);
    }

    /// <summary>
    /// For references to another file. Nothing is reported unless that file was read in full: if a
    /// line of items.tsv is garbled, the missing item 13 may be the one on that line. Kind and
    /// number serve only the message.
    /// </summary>
    void Need(Spot at, bool isThere, string kind, int number, string file)
    {
        if (!isThere && files.HasAll(file)) Require(at, false, $"there is no {kind} {number} in {file}");
    }

    void NeedItem(Spot at, int item) => Need(at, world.Knows(item), "item", item, "items.tsv");

    void NeedItems(Spot at, IEnumerable<int> items)
    {
        foreach (int item in items) NeedItem(at, item);
    }

    void NeedItems(Spot at, ItemStack[] items)
    {
        foreach (ItemStack stack in items) NeedItem(at, stack.Item);
    }

    /// <summary>
    /// Only items and mounts carry the id of an item. "yen 500" has Id 0, which would otherwise be
    /// looked up as item 0.
    /// </summary>
    void NeedItems(Spot at, Reward[] rewards)
    {
        foreach (Reward reward in rewards)
            if (reward.IsItem) NeedItem(at, reward.Id);
    }

    /// <summary>
    /// Asks for the map's file and not for an entry in world.Maps, so a map that exists but could
    /// not be loaded does not count as missing.
    /// </summary>
    void NeedMap(Spot at, int map) => Need(at, files.Has($"maps/{map}.txt"), "map", map, "maps");

    void NeedNpc(Spot at, int npc) => Need(at, IsIn(npc, world.Npcs), "NPC", npc, "npcs.json");

    void NeedMonster(Spot at, int monster) => Need(at, IsIn(monster, world.Monsters), "monster", monster, "monsters.tsv");

    // None is -1.
    void NeedEffects(Spot at, params int[] effects)
    {
        foreach (int effect in effects) Need(at, effect == -1 || IsIn(effect, world.Effects), "effect", effect, "effects.tsv");
    }

    /// <summary>
    /// Skills and items number their options in separate tables, so table and file have to belong
    /// together: the first decides, the second is named in the message.
    /// </summary>
    void NeedOptions(Spot at, OptionValue[] options, Array table, string file)
    {
        foreach (OptionValue option in options) Need(at, IsIn(option.Option, table), "option", option.Option, file);
    }

    void NeedOptions(Spot at, int[] options, Array table, string file)
    {
        foreach (int option in options) Need(at, IsIn(option, table), "option", option, file);
    }

    /// <summary>
    /// Ids are positions in their table. With 5 entries the numbers 0 to 4 exist, while -1 and 5 do
    /// not.
    /// </summary>
    static bool IsIn(int number, Array table) => number >= 0 && number < table.Length;

    void CheckMap(GameMap map)
    {
        Spot at = files.SpotOf(map);
        Need(at, map.Id < world.MapNames.Length, "name for map", map.Id, "maps/names.tsv");
        Require(at, map.Kind is >= 0 and <= 3, "the kind of a map is 0 to 3");
        // The longest of the six lists stands for the others: if it has at most 127 entries, so
        // have they.
        int longest = new[] { map.Exits.Count, map.Npcs.Count, map.Monsters.Count, map.Items.Count, map.Dummies.Count, map.Decorations.Count }.Max();
        Require(at, longest <= MostInList, $"a map has at most {MostInList} things of a kind");
        Require(at, map.StandCells.Count <= MostCells, $"a map has at most {MostCells} signs {MapDresser.UnseenFloor}");
        NeedPlace(at, map, map.Start);
        foreach (MapExit exit in map.Exits)
        {
            Spot line = files.SpotOf(exit);
            NeedMap(line, exit.To);
            // An arrival lies on the map behind the exit, so it is measured against that map's
            // size. If that map is not loaded, there is nothing to measure against, and NeedMap
            // has dealt with a missing file.
            if (world.Maps.TryGetValue(exit.To, out GameMap? next)) NeedPlace(line, next, exit.Arrival);
        }
        foreach (MapNpc npc in map.Npcs)
        {
            NeedNpc(files.SpotOf(npc), npc.Template);
            NeedPlace(files.SpotOf(npc), map, npc.At);
        }
        foreach (MapItem item in map.Items)
        {
            NeedItem(files.SpotOf(item), item.Template);
            NeedPlace(files.SpotOf(item), map, item.At);
        }
        foreach (MapDummy dummy in map.Dummies) NeedPlace(files.SpotOf(dummy), map, dummy.At);
        foreach (MapMonster monster in map.Monsters)
        {
            Spot line = files.SpotOf(monster);
            NeedMonster(line, monster.Template);
            NeedPlace(line, map, monster.At);
            // The upper bound for the rank comes from Monster.BossRank, but the message spells it
            // out as a number. Both have to change together.
            Require(line, monster is { Level: >= 0 and <= byte.MaxValue, Rank: >= 0 and <= Monster.BossRank, Element: >= 0 and <= 4 }, "a level is at most 255, a rank 3, an element 4");
        }
        foreach (MapActor actor in map.Actors)
        {
            Spot line = files.SpotOf(actor);
            Need(line, IsIn(actor.Class, world.Classes), "class", actor.Class, "classes.tsv");
            NeedPlace(line, map, actor.At);
            Require(line, actor is { Gender: 0 or 1, Level: >= 0 and <= byte.MaxValue, Pk: >= 0 and <= 5, Name: not "" }, "an actor has a gender of 0 or 1, a level, and a name at the end");
        }
    }

    /// <summary>
    /// Turns a position back into the cell on which it stands: X is the middle of a column, Y the
    /// lower edge of a row. An X of 3 sizes and a half with a Y of 5 sizes gives column 3, row 4.
    /// The message names cells, not the position.
    /// </summary>
    void NeedPlace(Spot at, GameMap map, Place place)
    {
        (int column, int row) = ((place.X - Tiles.Size / 2) / Tiles.Size, place.Y / Tiles.Size - 1);
        bool isInside = column >= 0 && column < map.Width && row >= 0 && row < map.Height;
        if (!isInside) Require(at, false, $"{column} {row} is beyond map {map.Id}, whose last column and row are {map.Width - 1} and {map.Height - 1}");
    }

    void CheckShop(Shop shop)
    {
        Spot at = files.SpotOf(shop);
        NeedItems(at, shop.Items);
        Require(at, Server.Shops.Currencies.Contains(shop.Currency), $"\"{shop.Currency}\" is no currency: a shop takes xu, yen or gold");
        // Shop.PriceOf divides by the rate and rounds up, so a price of 100 at rate 30 becomes 4.
        // A rate of 0 would throw there.
        Require(at, shop.Rate > 0, "the rate has to be 1 or more");
        // Items and slots are parallel lists. GoodsFor zips them, so a shorter list would drop
        // goods, and ItemAt takes the first match, so with slots 0, 1, 1 the third item could not
        // be bought.
        Require(at, shop.Slots.Length == shop.Items.Length && shop.Slots.Distinct().Count() == shop.Items.Length, "the slots have to be as many as the items, each with a number of its own");
        Require(at, shop.Slots.All(slot => slot <= byte.MaxValue), $"a slot is at most {byte.MaxValue}");
        // GoodsFor looks up each item in world.Items by its number, so the count below may run
        // only when all of them are known.
        if (!files.HasAll("items.tsv") || !shop.Items.All(world.Knows)) return;
        // Counted for each class, because GoodsFor hides the books of other classes. A shop with
        // more than 127 items passes if no class sees more than 127 of them.
        Require(at, world.Classes.All(own => shop.GoodsFor(own.Id, world).Count() <= MostInList), $"a shop shows at most {MostInList} items");
    }

    void CheckClass(ClassTemplate own)
    {
        Spot at = files.SpotOf(own);
        int[] worn = [.. own.WornByMen, .. own.WornByWomen];
        NeedItems(at, worn);
        NeedItems(at, own.Bag);
        NeedItems(at, own.Kit);
        // NeedItems has dealt with unknown items above. They are left out here because world.Items
        // is indexed by their number.
        foreach (int item in worn.Where(world.Knows)) Require(at, world.Items[item].IsWorn(), $"item {item} cannot be worn");
        // Bag and kit are measured one by one, not as a sum: each has to fit into a bag alone.
        Require(at, Math.Max(own.Bag.Length, own.Kit.Length) <= Character.BagSize, $"a bag holds {Character.BagSize} items");
        Require(at, own is { Element: >= 0 and <= 4, Potential: >= 0 and <= Stats.Chakra }, "an element is 0 to 4, a potential 0 to 3");
        if (own.Book != -1) NeedItem(at, own.Book);
        // The skills are sought among those of this class, so one that only another class has
        // counts as missing.
        foreach (int skill in own.FirstSkills.Concat(own.KitSkills)) Need(at, own.Skills.Any(each => each.Id == skill), $"class {own.Id} with a skill", skill, "skills.tsv");
        // Begun anew for each class, so two classes may use the same number. Add returns false for
        // a number already in the set: with 5, 6, 5 the third skill is reported.
        HashSet<int> numbers = [];
        foreach (SkillTemplate skill in own.Skills)
        {
            CheckSkill(skill);
            Require(files.SpotOf(skill), numbers.Add(skill.Id), $"the class has a skill {skill.Id} already");
        }
    }

    void CheckSkill(SkillTemplate skill)
    {
        Spot at = files.SpotOf(skill);
        // All ranks of a skill are read from one line and have the same effect, so the first rank
        // stands for the others.
        int state = skill.Ranks[0].Effect;
        NeedEffects(at, skill.HitEffect, skill.CastEffect);
        Need(at, state == -1 || IsIn(state, world.TimedEffects), "state", state, "timed-effects.tsv");
        // Arrow kinds count from 1, since 0 means none: kind 1 is at index 0, and with three
        // arrows the highest kind is 3.
        Need(at, skill.Arrow == 0 || IsIn(skill.Arrow - 1, world.Arrows), "arrow", skill.Arrow, "arrows.tsv");
        NeedOptions(at, skill.Ranks[0].Options, world.SkillOptions, "skill-options.tsv");

        // Clients keep as many animations as there are skills, each at its number.
        int places = world.Classes.Sum(own => own.Skills.Length);
        // A skill without frames has no animation to be kept, so its number may be larger.
        Require(at, skill.Frames == 0 || skill.Id < places, $"number {skill.Id} is too large: with {places} skills in all, the highest is {places - 1}");
    }

    void CheckItem(ItemTemplate item)
    {
        Spot at = files.SpotOf(item);
        NeedOptions(at, item.Options, world.ItemOptions, "item-options.tsv");
        Need(at, IsIn(item.Class, world.Classes), "class", item.Class, "classes.tsv");
        Require(at, item.Gender is >= 0 and <= 2, "a gender is 0, 1 or 2");
        // The strength of a book is the number of the skill that it teaches, which has to belong
        // to the book's class. If there is no such class, the check above has dealt with it and
        // this one is skipped.
        if (item.IsBook() && Array.Find(world.Classes, own => own.Id == item.Class) is { } school)
            Need(at, school.Skills.Any(skill => skill.Id == item.Strength), $"class {item.Class} with a skill", item.Strength, "skills.tsv");
        // For a pet, strength is the number of a monster.
        if (item.Type == ItemTypes.Pet) NeedMonster(at, item.Strength);
    }

    void CheckMonster(MonsterTemplate monster)
    {
        Spot at = files.SpotOf(monster);
        NeedItems(at, monster.Drops);
        NeedEffects(at, monster.Near, monster.Far, monster.Shot);
        Require(at, files.Has($"monsters/{monster.Look}.svg"), $"there is no picture monsters/{monster.Look}.svg");
        Require(at, monster is { Width: > 0, Height: > 0, Hp: > 0 }, "a monster needs a width, a height and hp");
        // Pictures.Monster recolours a sheet only if there are exactly three colours, and writes
        // each behind a # into a style. Two colours would be ignored without a word, so any count
        // but 0 and 3 is reported here.
        bool isPainted = monster.Colours is [] or [_, _, _] && monster.Colours.All(colour => colour.Length == 6 && colour.All(char.IsAsciiHexDigit));
        Require(at, isPainted, "colours are three, each of six signs like F2A93B, or none");
    }

    void CheckBook(BookEntry entry)
    {
        Spot at = files.SpotOf(entry);
        NeedOptions(at, entry.Options, world.ItemOptions, "item-options.tsv");
        // BookEntry.FoodOf picks a badge's food by level and gets 0 where the list is too short,
        // so a missing number would quietly become item 0.
        Require(at, entry.Need.Length > 0 && (entry.Kind != BookEntry.Badge || entry.Food.Length == entry.Need.Length), "each level needs a number, and for a badge a food");
        NeedItems(at, entry.Food);
        // The kind decides in which table What is a number: monsters, items or badges.
        switch (entry.Kind)
        {
            case BookEntry.Monster: NeedMonster(at, entry.What); break;
            case BookEntry.Beast: NeedItem(at, entry.What); break;
            case BookEntry.Badge: Need(at, IsIn(entry.What, world.Badges), "badge", entry.What, "badges.tsv"); break;
            default: Require(at, false, "a kind is 0, 2 or 3"); break;
        }
    }

    void CheckNpc(NpcTemplate npc)
    {
        // What comes from a JSON file is located by its English name instead of a line.
        Spot at = new("npcs.json", Name: npc.Name.En);
        Require(at, npc.Talk.Length > 0, "an NPC needs something to say in \"talk\"");
        // An entry with Sub only opens a second ring, so its sub-entries are checked in its place
        // and its own Do is not looked at.
        foreach (NpcMenuEntry entry in npc.Menu.SelectMany(entry => entry.Sub ?? [entry])) CheckMenu(at, entry);
    }

    void CheckMenu(Spot at, NpcMenuEntry entry)
    {
        string[] words = entry.Do.Split(' ');
        // A missing or unreadable number becomes -1, which the cases below refuse: "go" and "go
        // home" both end up there.
        int number = words.Length > 1 && int.TryParse(words[1], out int value) ? value : -1;
        Require(at, NpcActions.Knows(entry.Do), $"a menu cannot do \"{entry.Do}\"");
        switch (words[0])
        {
            // The condition holds for all three words. This case has to stay before the plain
            // "go", so that NeedMap gets only numbers from 0 to 255.
            case "go" or "open" or "top" when number is < 0 or > byte.MaxValue:
                Require(at, false, $"\"{entry.Do}\" needs a number behind \"{words[0]}\"");
                break;
            case "go":
                NeedMap(at, number);
                break;
            case "change":
                bool isPrice = number > 0 && words is [_, _, "xu" or "gold"];
                Require(at, isPrice, $"\"{entry.Do}\" has to be written like \"change 10 gold\"");
                // Points that group digits are removed first, so "1.000 gold" suits "change 1000
                // gold". The space after the number keeps "100 gold" from passing for "change 10
                // gold". If the action itself is miswritten, the caption is not judged.
                Require(at, !isPrice || entry.Name.En.Replace(".", "").StartsWith($"{number} "), $"the caption of \"{entry.Do}\" has to begin with {number}");
                break;
        }
    }

    void CheckQuests()
    {
        foreach (Quest quest in world.Quests)
        {
            Spot at = new("quests.json", Name: quest.Name.En);
            NeedItems(at, quest.Gifts);
            NeedItems(at, quest.Rewards);
            // OwnSchool stands for a different NPC in each class, so there is no single one to
            // look for on a map.
            if (quest.Npc != Quest.OwnSchool) NeedNpcOnMap(at, quest.Npc, quest.Map);
            CheckSteps(at, quest.Steps);
        }

        // Clients would choose the main quest first.
        HashSet<int> ofMainQuests = [.. world.Quests.Select(quest => quest.Npc), .. world.Quests.SelectMany(quest => quest.Steps).Select(step => step.Npc)];
        foreach (SideQuest quest in world.SideQuests)
        {
            Spot at = new("side-quests.json", Name: quest.Name.En);
            NeedNpcOnMap(at, quest.Npc, quest.Map);
            // The count includes the quest itself, so 1 means that no other has the name.
            Require(at, world.SideQuests.Count(other => other.Name.Vi == quest.Name.Vi) == 1, "another side quest has this Vietnamese name, by which heroes know it");
            Require(at, !ofMainQuests.Contains(quest.Npc), $"NPC {quest.Npc} has a part in a main quest, so he can give no side quest");
            // Both parts are needed: without the test of the length, a quest with no steps would
            // throw at the last one.
            Require(at, quest.Steps.Length > 0 && quest.Steps[^1].Npc == quest.Npc, "the last step has to lead back to whoever gives the quest");
            Require(at, quest.Steps.SkipLast(1).All(step => CanBeAside(step.Kind)), "a side quest can ask to kill, win, take, use, skill, point, friend or upgrade, and then comes the report");
            // Steps without a map have None, which is -2, and pass. The highest map allowed is
            // 254.
            Require(at, quest.Map < byte.MaxValue && quest.Steps.All(step => step.Map < byte.MaxValue), $"a side quest can name no map beyond {byte.MaxValue - 1}");
            CheckSteps(at, quest.Steps);
        }
        foreach (GuideEntry entry in world.Guide)
        {
            Spot at = new("guide.json", Name: entry.Name.En);
            NeedNpc(at, entry.Npc);
            NeedMap(at, entry.Map);
        }
        Require(new("guide.json"), world.Guide.Length > 0, "the guide needs an entry");
    }

    /// <summary>
    /// Report is left out on purpose: it may come only at the end, and the caller skips the last
    /// step before it asks.
    /// </summary>
    static bool CanBeAside(StepKind kind) =>
        kind is StepKind.Kill or StepKind.Win or StepKind.Take or StepKind.Use or StepKind.Skill or StepKind.Point or StepKind.Friend or StepKind.Upgrade;

    /// <summary>
    /// If the map is not loaded, IsOn gives the benefit of the doubt for any number from 0, so a
    /// missing map brings only the message of NeedMap. A negative map fails both tests.
    /// </summary>
    void NeedNpcOnMap(Spot at, int npc, int map)
    {
        NeedMap(at, map);
        Require(at, IsOn(map, place => place.Npcs.Any(each => each.Template == npc)), $"NPC {npc} does not stand on map {map}");
    }

    // What seems to be missing may be on a map, or in a line of it, that could not be read.
    bool IsOn(int map, Func<GameMap, bool> holds) =>
        world.Maps.TryGetValue(map, out GameMap? place) ? holds(place) || !files.HasAll(files.SpotOf(place).File) : map >= 0;

    /// <summary>
    /// Serves main and side quests alike. Numbers below 0 mean that a step has no fixed NPC, map or
    /// item, and are not looked up.
    /// </summary>
    void CheckSteps(Spot at, QuestStep[] steps)
    {
        Require(at, steps.Length > 0 && steps[^1].Kind == StepKind.Report, "the last step has to be a report");
        foreach (QuestStep step in steps)
        {
            // A step that names an NPC also has to name the NPC's map: left out, Map is -2, where
            // nobody stands.
            if (step.Npc >= 0) NeedNpcOnMap(at, step.Npc, step.Map);
            else if (step.Map >= 0) NeedMap(at, step.Map);
            if (step.Item >= 0) NeedItem(at, step.Item);
            NeedItems(at, step.Gifts);

            string name = step.Name.En;
            // The kinds of step for which the NPC needs words when they are done. A talk with a
            // menu entry of its own is exempt.
            bool isHunt = step.Kind == StepKind.Kill, speaks = step.Kind is StepKind.Deliver or StepKind.Answer || (step.Kind == StepKind.Talk && step.Entry is null);
            // Worked out for every step but used only for a hunt. Elsewhere Map and Monster may be
            // unset, and the result then means nothing.
            bool isThere = IsOn(step.Map, map => map.Monsters.Any(monster => monster.Template == step.Monster));
            Require(at, !isHunt || isThere, $"monster {step.Monster} of \"{name}\" does not live on map {step.Map}");
            Require(at, !speaks || step.Say is not null, $"\"{name}\" needs words in \"say\"");
            Require(at, step.Kind != StepKind.Answer || step is { Ask: not null, Answers.Length: > 1 }, $"\"{name}\" needs a question in \"ask\", and two answers or more");
        }
    }

    void CheckPresents()
    {
        Spot at = new("battle-pass.json");
        BattlePass pass = world.BattlePass;
        // Kept apart from the full list below, because the ban on gold and badges holds for the
        // tracks alone.
        Reward[][] onTracks = [.. pass.Tracks.SelectMany(track => track.Levels)];
        // Gathers the rewards from all corners of the battle pass, so that one loop can look up
        // their items. A new place for rewards has to be added here, or its items go unchecked.
        // Groups without gifts add nothing.
        Reward[][] all = [.. onTracks, .. pass.Cards, pass.ForRating, .. pass.Bundles.Select(bundle => bundle.Rewards), .. pass.Parcels.Select(parcel => parcel.Rewards),
            .. pass.Groups.SelectMany(group => group.Gifts ?? []).Select(gift => gift.Rewards)];
        foreach (Reward[] rewards in all) NeedItems(at, rewards);
        foreach (ScrollRecipe scroll in pass.Scrolls)
        {
            NeedItem(at, scroll.Item);
            NeedItems(at, scroll.Materials);
        }
        Require(at, pass is { Tracks.Length: 4, Cards.Length: 3, Groups.Length: 9, Bundles.Length: 2, Expiry.Length: 2, Offered.Length: 2 },
            "clients know 4 tracks, 3 sets of cards, 9 groups, 2 bundles, and 2 passes with \"expiry\" and \"offered\"");
        Require(at, pass.Groups.Count(group => group.Gifts is not null) == 7, "the first 7 groups have gifts, the others none");
        Require(at, onTracks.All(level => Array.TrueForAll(level, reward => reward.Kind is not (RewardKind.Gold or RewardKind.Badge))), "a track can show neither gold nor badges");
        // IsItem covers mounts too, so a card can also hold one of these.
        Require(at, pass.Cards.All(set => set.Length >= 9 && Array.TrueForAll(set, prize => prize.IsItem || prize.Kind == RewardKind.Yen)), "a set of cards needs nine prizes or more, of items or yen");
        Require(at, pass.Scrolls.All(scroll => scroll.Seconds.Length >= scroll.Materials.Length && scroll is { Odds.Length: 3, OddsWithGold.Length: 3 }),
            "a scroll needs seconds for each material, and three odds");

        foreach (CommunityLink link in world.Links) NeedItems(new("community.json", Name: link.Name.En), link.Rewards);
        Require(new("collections.json"), world.Collections.Length == 2, "there is one list for women and one for men");
        foreach (CollectedLook look in world.Collections.SelectMany(looks => looks))
        {
            Spot collected = new("collections.json", Name: look.Skin);
            NeedItems(collected, [look.Item, look.Piece]);
            NeedOptions(collected, look.Options, world.ItemOptions, "item-options.tsv");
            Require(collected, look is { Pieces.Length: Costumes.TopLevel, Values.Length: Costumes.TopLevel }, $"\"pieces\" and \"values\" need {Costumes.TopLevel} numbers, one for each level");
        }
    }

    void CheckSmithy()
    {
        Spot at = new("refining.json");
        RefiningTables smith = world.Refining;
        // These lists run in step, one number for each upgrade, so a shorter one would end before
        // the others do.
        int[][] upgrades = [smith.UpClothe, smith.UpAdorn, smith.UpWeapon, smith.UpHoaThan, smith.CoinUpClothes, smith.CoinUpAdorns, smith.CoinUpWeapons,
            smith.CoinUpHoaThan, smith.GoldUps, smith.MaxPercents];
        int[][] gems = [smith.KhamGem, smith.GEM_EXP_LUYEN, smith.GEM_EXP_UP, smith.Price_gem_thao, smith.Price_xu_got, smith.Crystals_Kham];
        // Compared apart from the upgrades below, because crystals go by the grade of the stone.
        Require(at, smith.Crystals.Length > 0 && smith.Crystals.Length == smith.CoinUpCrystals.Length, "\"crystals\" and \"coinUpCrystals\" need as many numbers");
        Require(at, AreAlike(upgrades), "the lists from \"upClothe\" to \"upHoaThan\", from \"coinUpClothes\" to \"coinUpHoaThan\", \"goldUps\" and \"maxPercents\" need as many numbers");
        Require(at, AreAlike(gems) && smith.Price_gem.Length > smith.KhamGem.Length, "the lists for gems need as many numbers, and \"price_gem\" one more");
        Require(at, smith is { RefinedOptions.Length: > 0, WeaponRefining.Length: > 0, RefinableWeapons.Length: > 0 }, "\"refinedOptions\", \"weaponRefining\" and \"refinableWeapons\" cannot be empty");
        NeedItems(at, smith.RefinableWeapons);
        // The gem options join the lists for each kind of gear, so one loop covers both.
        foreach (int[] options in smith.RefinedOptions.Append(smith.GemOptions)) NeedOptions(at, options, world.ItemOptions, "item-options.tsv");

        // Compares each list with the first and refuses empty ones: lengths 8, 8, 7 fail at the
        // third.
        static bool AreAlike(int[][] lists) => lists.All(list => list.Length > 0 && list.Length == lists[0].Length);
    }

    // Clients take most numbers as one byte or two, and no long lists.
    void CheckSizes()
    {
        (string File, Action<ByteWriter> Write)[] contents =
        [
            .. GeneralData.Parts(world, Text.English),
            ("npcs.json", _ => MapData.Write(world, Text.English)),
            ("skills.tsv", _ => SkillData.Write(world, Text.English)),
            ("item-options.tsv", _ => ItemData.Write(world, Text.English)),
            ("battle-pass.json", _ => BattlePassData.Write(world, Text.English)),
        ];
        // Each part is written once for trial and the result thrown away. A number that does not
        // fit raises ArgumentOutOfRangeException, which becomes a fault for the file named beside
        // the part. This ends only that part, so at most one such number a part is reported in a
        // run; other exceptions are not caught.
        foreach ((string file, Action<ByteWriter> write) in contents)
        {
            try
            {
                write(new());
            }
            catch (ArgumentOutOfRangeException e)
            {
                Require(new(file), false, $"{e.ActualValue} is more than clients can take");
            }
        }
    }

    void CheckClan(Clan clan)
    {
        Spot at = new("clans.json", Name: clan.Name);
        // Exactly one chief: a clan with none is refused, and so is one with two.
        Require(at, clan.Members.Count(member => member.Rank == ClanRank.Chief) == 1, "a clan needs one chief, a member of rank 4");
        // An enum can hold a number that has no name, so the rank is tested against the defined
        // ones.
        Require(at, clan.Members.TrueForAll(member => Enum.IsDefined(member.Rank)), "a rank is 0 to 4");
        foreach (ClanMember member in clan.Members) Need(at, IsIn(member.Class, world.Classes), "class", member.Class, "classes.tsv");
        foreach (Item item in clan.Store) NeedItem(at, item.Template);
    }
}
