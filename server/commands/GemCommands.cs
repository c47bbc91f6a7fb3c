/*
 * Puts together a kit of a weapon, gems, stones and scrolls from the world's tables and places it
 * in the player's bag, along with money. Fill checks the room in the bag before it changes
 * anything, so a refusal leaves the character as it was. The bag and the money are sent only after
 * all changes.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// What it takes to try the smith's work on gems and scrolls.
static class GemCommands
{
    const int Money = 2_000_000, Gold = 500, Stack = 20, FreeSlots = 6, BagRow = 6, LargestBag = 120;

    public static readonly CommandTable Table = new(new("Ngọc và trục", "Gems and scrolls"))
    {
        { "gems", "", "ngọc, đá, trục và tiền để thử ở thợ rèn", "gems, stones, scrolls and money to try at the smith's", (player, _) => Fill(player) },
    };

    /// The bag grows as far as it must.
    static void Fill(Player player)
    {
        Character self = player.Self;
        Item[] kit = [.. Kit(player.Game.World)];
        int slots = self.Bag.Count(item => item is not null) + kit.Length + FreeSlots;
        if (slots > LargestBag)
        {
            player.Refuse(Notices.BagFull);
            return;
        }
        // Rounds up to full rows of six: 37 slots become 42. LargestBag is itself a multiple of
        // six, so rounding can't exceed it.
        int size = (slots + BagRow - 1) / BagRow * BagRow;
        if (size > self.Bag.Length) self.Bag = [.. self.Bag, .. new Item?[size - self.Bag.Length]];
        // Searches for the first empty slot again for each item. There is always one, because the
        // bag now has room for its old items, the kit and FreeSlots more.
        foreach (Item item in kit) self.Bag[Array.IndexOf(self.Bag, null)] = item;
        self.Coins += Money;
        self.Yen += Money;
        self.Gold += Gold;
        player.SendBag();
        player.SendMoney();
    }

    static IEnumerable<Item> Kit(WorldData world)
    {
        RefiningTables tables = world.Refining;
        yield return new() { Template = tables.RefinableWeapons[0] };
        foreach ((int i, ItemTemplate gem) in world.Items.Where(item => item.Type == ItemTypes.Gem).Index())
        {
            // Two gems share each level: indexes 0 and 1 get level 1, 2 and 3 get level 2. The
            // experience is the sum of that many first entries of GEM_EXP_UP, so it grows with the
            // level.
            int level = 1 + i / 2;
            yield return new() { Template = gem.Id, Upgrade = level, Experience = tables.GEM_EXP_UP.Take(level).Sum() };
        }

        ScrollRecipe[] recipes = world.BattlePass.Scrolls;
        IEnumerable<int> stones = Enumerable.Range(0, tables.Crystals.Length / 2);
        // Union drops duplicates, so a material that is also among the stones comes as one stack.
        foreach (int material in stones.Union(recipes.Take(2).SelectMany(recipe => recipe.Materials).Select(material => material.Item)))
            yield return new() { Template = material, Quantity = Stack };
        foreach (ScrollRecipe recipe in recipes) yield return new() { Template = recipe.Item };
    }
}
