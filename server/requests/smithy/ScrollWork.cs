/*
 * Produces scrolls of a random grade from recipes, and spends scrolls to raise an item's
 * Refinement. RefineWeapon is called by GearWork.Refine for requests that do not consist of
 * amethysts. RowOf finds the table row for the next step, which sets the grade and number of
 * scrolls, the price and the chance. Both handlers charge after all checks, and what they use up
 * is gone whatever the roll brings.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The smith makes scrolls, and refines weapons with them.</summary>
static class ScrollWork
{
    static readonly Text
        Refined = new("Trục luyện thành công.", "The weapon is refined.", "ลงอาคมอาวุธสำเร็จ"),
        NotRefined = new("Trục luyện thất bại.", "Refining failed.", "ลงอาคมอาวุธล้มเหลว");

    public static void Make(Player player, ByteReader fields)
    {
        int index = fields.Byte();
        bool isVip = fields.Bool();

        Character self = player.Self;
        ScrollRecipe? recipe = player.Game.World.BattlePass.Scrolls.ElementAtOrDefault(index);
        // The scroll is placed before the materials are used up, so a slot must be free already.
        // IndexOf gives -1 for a full bag.
        int slot = Array.IndexOf(self.Bag, null);
        if (recipe is null || !recipe.Materials.All(player.Owns)) player.Refuse(Notices.NotForThisWork);
        else if (slot < 0) player.Refuse(Notices.BagFull);
        else if (player.PaySmith(recipe.Yen, isVip ? recipe.Gold : 0))
        {
            Item scroll = self.Bag[slot] = new() { Template = recipe.Item, Upgrade = RollGrade(player, isVip ? recipe.OddsWithGold : recipe.Odds) };
            player.Send(FeatureCommand.RefineScroll, w => w
                .Byte(slot).Short(scroll.Template).Bool(scroll.Locked).Bool(false).Byte(scroll.Upgrade).Long(self.Silver).Long(self.Yen).Int(self.Gold));
            foreach (ItemStack material in recipe.Materials) player.UseUp(material);
        }
    }

    /// <summary>Scrolls that are not needed stay in the bag.</summary>
    public static void RefineWeapon(Player player, ByteReader fields)
    {
        int slot = fields.Byte();
        int[] offered = fields.Slots();

        WorldData world = player.Game.World;
        if (player.InBag(slot) is not { } weapon || RowOf(world.Refining, weapon) is not { } row)
        {
            player.Refuse(Notices.NotForThisWork);
            return;
        }
        // The position of the first positive count is the required grade: 0, 0, 3 asks for three
        // scrolls of grade 2. Each row needs such a count, because -1 is no valid index.
        int grade = Array.FindIndex(row.Scrolls, need => need > 0);
        // Each named slot counts as one scroll, whatever the size of its stack.
        int[] scrolls = [.. offered.Where(place => player.InBag(place) is { } item && world.IsScroll(item.Template) && item.Upgrade == grade)];
        if (scrolls.Length < row.Scrolls[grade]) player.Refuse(Notices.NotForThisWork);
        else if (player.PaySmith(row.Price))
        {
            bool isSuccess = player.Rolls(row.Percent);
            // A failure costs the money and the scrolls but leaves the refinement as it is.
            if (isSuccess) weapon.Refinement++;
            player.Send(MainCommand.RefineWeapon, w => w.Bool(isSuccess).Byte(slot));
            foreach (int scroll in scrolls.Take(row.Scrolls[grade])) player.UseUp(scroll);
            player.SendMoney();
            player.Note(isSuccess ? Refined : NotRefined);
        }
    }

    /// <summary>
    /// Refinement 0 and 1 both use the first row, 2 uses the second, and null follows after the
    /// last. The list of refinable weapons is consulted only at refinement 0.
    /// </summary>
    static WeaponRefining? RowOf(RefiningTables tables, Item weapon)
    {
        if (weapon.Refinement > 0) return tables.WeaponRefining.ElementAtOrDefault(weapon.Refinement - 1);
        return tables.RefinableWeapons.Contains(weapon.Template) ? tables.WeaponRefining[0] : null;
    }

    /// <summary>
    /// With odds of 70, 20 and 10, a roll of 85 loses 70, and the remaining 15 is below 20, so the
    /// grade is 1. The roll is below the sum of the odds, so the loop ends within the array.
    /// </summary>
    static int RollGrade(Player player, int[] odds)
    {
        int grade = 0, roll = player.Game.Random.Next(odds.Sum());
        while (roll >= odds[grade]) roll -= odds[grade++];
        return grade;
    }
}
