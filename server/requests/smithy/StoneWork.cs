/*
 * Turns stones into better ones, turns an item's upgrade back into stones, and raises amethysts by
 * one kind. The template of a stone is its grade and also its index in Crystals, which holds its
 * worth. Combine and Temper ask PlaceForResult for a slot before anything is spent, then use up
 * the materials, and only then store the result. Split works from the costs that Enhancing.CostsOf
 * gives and needs a free slot for each stone.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The smith combines stones, splits them out of equipment, and tempers amethysts. Each stack loses one piece.</summary>
static class StoneWork
{
    /// <summary>
    /// The amethysts have consecutive templates. GearWork uses these bounds to recognize them and
    /// to index their percentages.
    /// </summary>
    public const int LowAmethyst = 455, HighAmethyst = 457;

    const int LeastStones = 2, MostStones = 24, MostSplit = 40;
    const int StoneForLow = 10, AmethystsAlone = 9, AmethystsWithStone = 3;

    static readonly Text Tempered = new("Luyện thạch thành công.", "The Amethysts are refined.", "หลอมอเมทิสต์สำเร็จ");

    public static void CombineForSilver(Player player, ByteReader fields) => Combine(player, fields.OtherSlots(), isForYen: false);

    public static void CombineForYen(Player player, ByteReader fields) => Combine(player, fields.OtherSlots(), isForYen: true);

    // A failure gives a stone of the grade below. The answer puts it into its slot, which the materials may have to leave first.
    static void Combine(Player player, int[] slots, bool isForYen)
    {
        Character self = player.Self;
        RefiningTables tables = player.Game.World.Refining;
        // Stones of the top grade are excluded, since there is nothing above them. An empty slot
        // compares as false and fails the check.
        bool areStones = slots.All(slot => player.InBag(slot)?.Template < tables.Crystals.Length - 1);
        if (!areStones || slots.Length is < LeastStones or > MostStones)
        {
            player.Refuse(Notices.NotForThisWork);
            return;
        }
        int worth = slots.Sum(slot => tables.Crystals[player.InBag(slot)!.Template]);
        // This is the lowest grade worth at least as much as the stones, given that Crystals
        // rises. With worths of 1, 4 and 16, three stones of grade 0 aim at grade 1 with 75
        // percent, and five aim at grade 2 with 31. Two stones already exceed the worth of grade
        // 0, so the grade is at least 1 and a failure still has a grade below.
        int grade = Math.Min(tables.Crystals.Count(needed => needed < worth), tables.Crystals.Length - 1);
        int price = tables.CoinUpCrystals[grade];
        // The place is sought first, so a full bag costs no money.
        if (PlaceForResult(player, slots) is not { } place || !player.PaySmith(isForYen ? price : 0, silver: isForYen ? 0 : price)) return;

        bool isSuccess = player.Rolls(worth * 100 / tables.Crystals[grade]);
        // Payment in yen locks the result, and otherwise one locked material is enough. The locks
        // are read while the materials are still in the bag.
        Item stone = new() { Template = isSuccess ? grade : grade - 1, Locked = isForYen || slots.Any(slot => player.InBag(slot)!.Locked) };
        // The result may take the slot of a material, so storing it before this loop would let the
        // loop consume it.
        foreach (int slot in slots) player.UseUp(slot);
        self.Bag[place] = stone;
        player.Send(isForYen ? MainCommand.CombineLockedStones : MainCommand.CombineStones, w =>
        {
            w.Bool(isSuccess).Byte(place).Short(stone.Template).Bool(stone.Locked).Bool(false);
            if (isForYen) w.Long(self.Yen);
            w.Long(self.Silver);
        });
    }

    /// <summary>Half of the stones' worth that the upgrade needed comes back.</summary>
    public static void Split(Player player, ByteReader fields)
    {
        int slot = fields.Byte();

        Item?[] bag = player.Self.Bag;
        WorldData world = player.Game.World;
        if (player.InBag(slot) is not { Upgrade: > 0 } item || !world.Items[item.Template].IsWorn())
        {
            player.Refuse(Notices.NotForThisWork);
            return;
        }
        // The stones come in falling order of grade, so the limit of 40 cuts off the smallest
        // ones.
        int[] grades = [.. StonesOf(world, item).Take(MostSplit)];
        int[] places = [.. Enumerable.Range(0, bag.Length).Where(place => bag[place] is null).Take(grades.Length)];
        if (places.Length < grades.Length)
        {
            player.Refuse(Notices.BagFull);
            return;
        }
        // StonesOf reads the upgrade, so it is cleared only after the stones are worked out and
        // the space is confirmed.
        item.Upgrade = 0;
        foreach ((int place, int grade) in places.Zip(grades)) bag[place] = new() { Template = grade, Locked = item.Locked };
        player.Send(MainCommand.SplitItem, w => w.List(places, (_, place) => w.Byte(place).Short(bag[place]!.Template)));
    }

    /// <summary>Nine amethysts of a kind make a better one, or three with the right stone. The protocol has no answer to this: a dialog ends the waiting.</summary>
    public static void Temper(Player player, ByteReader fields)
    {
        int[] slots = fields.OtherSlots();

        // Sorting puts nulls first, then the stone, then the amethysts, whose templates are
        // higher. The last entry is therefore the kind, and an empty slot makes both comparisons
        // fail.
        int?[] offered = [.. slots.Select(slot => player.InBag(slot)?.Template).Order()];
        // Template 455 goes with stone 10 and 456 with stone 11. An empty request gives kind 0,
        // which matches no recipe.
        int kind = offered.LastOrDefault() ?? 0, stone = StoneForLow + kind - LowAmethyst;
        bool isRecipe = offered.SequenceEqual(Enumerable.Repeat<int?>(kind, AmethystsAlone))
            || offered.SequenceEqual(Enumerable.Repeat<int?>(kind, AmethystsWithStone).Prepend(stone));
        // The highest amethyst is refused because kind + 1 would leave the range.
        if (!isRecipe || kind is < LowAmethyst or >= HighAmethyst) player.Refuse(Notices.NotForThisWork);
        else if (PlaceForResult(player, slots) is { } place)
        {
            Item amethyst = new() { Template = kind + 1, Locked = slots.Any(slot => player.InBag(slot)!.Locked) };
            // The materials go first, because the result may be put into a slot that one of them
            // occupied.
            foreach (int slot in slots) player.UseUp(slot);
            player.Put(place, amethyst);
            player.Client.Tell(Tempered);
        }
    }

    static IEnumerable<int> StonesOf(WorldData world, Item item)
    {
        RefiningTables tables = world.Refining;
        int[] needs = Enhancing.CostsOf(tables, world.Items[item.Template]).Needs;
        // The needs of all levels reached are added up before halving, so rounding down happens
        // once.
        int rest = needs.Take(item.Upgrade).Sum() / 2;
        // The highest grade that still fits is taken first. With worths of 1, 4 and 16, a rest of
        // 21 gives one stone of each grade, from the highest down.
        for (int grade = tables.Crystals.Length - 1; grade >= 0; grade--)
            for (; rest >= tables.Crystals[grade]; rest -= tables.Crystals[grade]) yield return grade;
    }

    // A slot that is free once the materials are gone; null, with a refusal, if there is none.
    static int? PlaceForResult(Player player, int[] materials)
    {
        // A stack of one among the materials counts as free, since each material loses one piece.
        // Larger stacks keep their slot.
        Item?[] bag = player.Self.Bag;
        for (int slot = 0; slot < bag.Length; slot++)
            if (bag[slot] is not { } item || (item.Quantity == 1 && materials.Contains(slot))) return slot;
        player.Refuse(Notices.BagFull);
        return null;
    }
}
