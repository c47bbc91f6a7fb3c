/*
 * Checks a loaded saved game against the tables of the current world and takes out what they have
 * no entry for. LetGo goes through characters, side quests and clan stores; the Keeps overloads
 * tell whether a number is known and log each loss, while their callers do the removing. A loss
 * sets hasRemoved, on which LetGo has the store keep the former file at its next save, so no save
 * may come in between.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Removes from a loaded saved game what the current world no longer defines, and logs it.</summary>
sealed class Leftovers(WorldData world, ServerLog log)
{
    const int Unschooled = 0;

    bool hasRemoved;

    public void LetGo(AccountStore accounts)
    {
        foreach (Character hero in accounts.SavedCharacters)
        {
            // The class comes first, because TidySkills looks up the class's skills by this
            // number.
            if (!Keeps(hero.Name, "class", hero.Class, world.Classes.Length)) hero.Class = Unschooled;
            TidyThings(hero);
            TidySkills(hero);
            TidyCostumes(hero);
            hero.States.RemoveAll(state => !Keeps(hero.Name, "state", state.Effect, world.TimedEffects.Length));
            foreach ((int kind, DailyTask task) in hero.Tasks.ToArray())
                if (!Keeps(hero.Name, task)) hero.Tasks.Remove(kind);
        }
        TidySideQuests(accounts);
        foreach (Clan clan in accounts.Clans) clan.Store.RemoveAll(item => !Keeps(clan.Name, item));
        // Keep the old file: the loss may come from a mistake in a data table.
        if (hasRemoved) log.Line($"the saved game of before that is kept in {accounts.KeepFormer()}");
    }

    bool Keeps(string owner, Item item) => Keeps(owner, "item", item.Template, world.Knows(item.Template));

    bool Keeps(string owner, DailyTask task) =>
        Keeps(owner, "the order for monster", task.Monster, task.Monster < world.Monsters.Length && world.Maps.ContainsKey(task.Map));

    bool Keeps(string owner, string kind, int number, int count) => Keeps(owner, kind, number, number < count);

    /// <summary>
    /// Only answers and logs. The result is passed through so that callers can use it directly as
    /// the condition for removing.
    /// </summary>
    bool Keeps(string owner, string kind, int number, bool isKnown)
    {
        if (!isKnown) NoteLoss(owner, $"{kind} {number}");
        return isKnown;
    }

    void NoteLoss(string owner, string what)
    {
        log.Line($"{owner} loses {what}, which is not in this world any more");
        hasRemoved = true;
    }

    /// <summary>Moves into the bag what no longer belongs where it is worn, and the gems of removed equipment.</summary>
    void TidyThings(Character hero)
    {
        // Loose items wait until all places are checked: PutIntoBag may replace the bag's array,
        // and Belongs compares arrays by reference.
        List<Item> loose = [];
        foreach (Item?[] places in (Item?[][])[hero.Bag, hero.Chest, hero.Body, hero.Fashion, hero.Mounts])
            for (int place = 0; place < places.Length; place++)
            {
                if (places[place] is not { } item) continue;
                bool isKept = Keeps(hero, item, loose);
                // Belongs looks up the item's template in the world, so it may only be asked about
                // items that are kept.
                if (isKept && Belongs(hero, item, places, place)) continue;
                if (isKept) loose.Add(item);
                places[place] = null;
            }
        hero.Listings.RemoveAll(listing => !Keeps(hero, listing.Item, loose));
        foreach (Item item in loose) PutIntoBag(hero, item);
    }

    /// <summary>
    /// Any place in the bag or chest will do. Elsewhere both the array and the index have to be
    /// those that PlaceOf gives for the item.
    /// </summary>
    bool Belongs(Character hero, Item item, Item?[] places, int place) =>
        places == hero.Bag || places == hero.Chest || (places, place) == Belongings.PlaceOf(hero, world.Items[item.Template]);

    /// <summary>
    /// Unknown gems go first, so that only known ones reach the loose items when the equipment
    /// itself is lost.
    /// </summary>
    bool Keeps(Character owner, Item item, List<Item> loose)
    {
        item.Gems.RemoveAll(gem => !Keeps(owner.Name, gem));
        item.Bonuses = Array.FindAll(item.Bonuses, bonus => Keeps(owner.Name, "bonus", bonus, world.ItemOptions.Length));
        bool isKept = Keeps(owner.Name, item);
        if (!isKept) loose.AddRange(item.Gems);
        return isKept;
    }

    /// <summary>Adds a slot if the bag is full.</summary>
    static void PutIntoBag(Character hero, Item item)
    {
        int free = Array.IndexOf(hero.Bag, null);
        if (free >= 0) hero.Bag[free] = item;
        else hero.Bag = [.. hero.Bag, item];
    }

    void TidyCostumes(Character hero)
    {
        int count = world.Collections[hero.Gender].Length;
        foreach (int costume in hero.Costumes.Keys.ToArray())
            if (!Keeps(hero.Name, "costume", costume, count)) hero.Costumes.Remove(costume);
        if (hero.Costume >= count) hero.Costume = Costumes.None;
    }

    /// <summary>Lowers a skill to its highest remaining rank and refunds the points for those above.</summary>
    void TidySkills(Character hero)
    {
        foreach ((int skill, int rank) in hero.Skills.ToArray())
        {
            // A skill that the class lacks gets -1 as its highest rank, so even rank 0 of it is
            // removed.
            SkillTemplate? known = Array.Find(world.Classes[hero.Class].Skills, each => each.Id == skill);
            int highest = known?.Ranks.Length - 1 ?? -1;
            if (rank <= highest) continue;
            if (known is null) hero.Skills.Remove(skill);
            else hero.Skills[skill] = highest;
            // Ranks up to RankOfBook are not refunded. If that is below 4, a skill cut from rank 7
            // to 4 gives back 3 points.
            hero.SkillPoints += Math.Max(0, rank - Math.Max(Player.RankOfBook, highest));
            NoteLoss(hero.Name, $"rank {rank} of skill {skill}");
        }
    }

    /// <summary>Renumbers the side quests by which characters count. A removed quest ends, and the next is offered.</summary>
    void TidySideQuests(AccountStore accounts)
    {
        // Names identify quests across versions of the world. A saved game without names counts as
        // matching the current order.
        string[] now = [.. world.SideQuests.Select(quest => quest.Name.Vi)], before = accounts.SideQuests ?? now;
        accounts.SideQuests = now;
        if (before.SequenceEqual(now)) return;

        foreach (Character hero in accounts.SavedCharacters)
        {
            bool isRunning = hero.SideStep >= 0 && hero.SideQuest < before.Length;
            if (isRunning && !now.Contains(before[hero.SideQuest]))
            {
                NoteLoss(hero.Name, $"the side quest \"{before[hero.SideQuest]}\"");
                (hero.SideStep, hero.SideCount) = (-1, 0);
            }
            // The hero goes to the first remaining quest from the current one on. With A, B, C
            // before and A, C now, number 1 (B) becomes 1 (C). If none remains there, it is the
            // place after the last remaining earlier quest, or 0 if there is none: IndexOf gives
            // -1 for null.
            string? next = before.Skip(hero.SideQuest).FirstOrDefault(now.Contains), last = before.Take(hero.SideQuest).LastOrDefault(now.Contains);
            hero.SideQuest = next is not null ? Array.IndexOf(now, next) : Array.IndexOf(now, last) + 1;
        }
    }
}
