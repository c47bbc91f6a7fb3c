/*
 * Carries out smith requests that rework a worn piece of equipment in return for stones or other
 * materials, without a fee. Each handler reads bag slots from the request, refuses unfit items
 * before it changes anything, then alters the item in place, answers the client and uses up the
 * materials. Moving, promoting and shifting succeed once the checks pass, while purifying depends
 * on a roll. Promoting takes the fixed row of bonuses for the item's type and shifting draws from
 * all rows; both pass through ForElement. Refine is the shared entry for two kinds of work and
 * hands scroll requests to ScrollWork.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The smith moves an upgrade to another piece, promotes and purifies equipment, and draws its bonuses anew. This costs only materials.</summary>
static class GearWork
{
    public const int FirstMovingStone = 269, Essence = 846, Essences = 15, TransferCrystal = 454, TransferCrystals = 20;

    /// <summary>
    /// An item with two or more bonuses counts as promoted. Shift gives at least one but never
    /// raises the count to two, so a shifted item can still be promoted.
    /// </summary>
    const int LeastPromoted = 14, LeastShifted = 12, PromotionBonuses = 2, MostRefined = 9;
    const int FireAttack = 88;

    // The highest upgrade that each of the moving stones can carry.
    static readonly int[] mostMoved = [8, 12, 16];

    // What each grade of amethyst adds to the chance of the first purifying; later ones are harder.
    static readonly int[] amethystPercents = [20, 60, 180];

    // The row of bonuses by an item's type.
    static readonly int[] rows = [0, 5, 1, 8, 3, 6, 2, 7, 4, 9];

    // The option that replaces the fire attack, by element.
    static readonly int[] attacks = [FireAttack, 88, 89, 90, 147];

    static readonly Text
        Unlike = new("Chỉ chuyển hóa sang trang bị cùng loại và cùng cấp trở lên.", "The other piece must be of the same kind, and of the same level or above.",
            "อุปกรณ์อีกชิ้นต้องเป็นชนิดเดียวกันและเลเวลเท่ากันขึ้นไป"),
        WeakStone = new("Đá chuyển hóa này không mang nổi cấp cường hóa đó.", "This stone can't carry so high an upgrade.", "หินนี้รับระดับอัปเกรดสูงขนาดนี้ไม่ได้"),
        Promoted = new("Trang bị đã được thăng cấp rồi.", "This equipment has been promoted already.", "อุปกรณ์นี้เลื่อนขั้นแล้ว"),
        Purified = new("Tinh luyện thành công.", "The equipment is purified.", "ขัดเกลาสำเร็จ"),
        NotPurified = new("Tinh luyện thất bại.", "Purifying failed.", "ขัดเกลาล้มเหลว"),
        Shifted = new("Trang bị đã có thuộc tính mới.", "The equipment has new attributes.", "อุปกรณ์ได้รับคุณสมบัติใหม่");

    public static void MoveUpgrade(Player player, ByteReader fields)
    {
        int from = fields.Byte();
        int to = fields.Byte();
        int stone = fields.Byte();

        WorldData world = player.Game.World;
        // The template's distance from the first moving stone is the index: 270 gives 1 and so a
        // limit of 12. An empty slot gives -1, and any index outside the table yields 0, which the
        // next check refuses.
        int most = mostMoved.ElementAtOrDefault(player.InBag(stone)?.Template - FirstMovingStone ?? -1);
        // One piece must have an upgrade and the other none, which also rules out naming the same
        // slot twice.
        if (most == 0 || Gear(player, from) is not { Upgrade: > 0 } source || Gear(player, to) is not { Upgrade: 0 } target)
        {
            player.Refuse(Notices.NotForThisWork);
            return;
        }
        (ItemTemplate giver, ItemTemplate taker) = (world.Items[source.Template], world.Items[target.Template]);
        if (giver.Type != taker.Type || giver.Level > taker.Level) player.Refuse(Unlike);
        else if (source.Upgrade > most) player.Refuse(WeakStone);
        else
        {
            (source.Upgrade, target.Upgrade) = (0, source.Upgrade);
            source.Locked = target.Locked = true;
            // The upgrades are written after the swap, so the client receives 0 for the giver and
            // the moved level for the taker.
            player.Send(ServiceCommand.MoveUpgrade, w => w.Byte(from).Byte(source.Upgrade).Byte(to).Byte(target.Upgrade));
            player.UseUp(stone);
        }
    }

    public static void Promote(Player player, ByteReader fields)
    {
        int slot = fields.Byte();
        int[] materials = fields.OtherSlots();

        // The essences must fill exactly fifteen named slots, one piece from each, so a single
        // stack of fifteen does not do.
        if (Gear(player, slot) is not { Upgrade: >= LeastPromoted } item || !Are(player, materials, Essence, Essences)) player.Refuse(Notices.NotForThisWork);
        else if (item.Bonuses.Length >= PromotionBonuses) player.Refuse(Promoted);
        else
        {
            // The array is replaced as a whole, so a bonus that Shift gave before is lost.
            item.Bonuses = ForElement(player, RowOf(player.Game.World, item));
            // Promotion lifts an unrefined item to refinement 1 and leaves a higher one as it is.
            item.Refinement = Math.Max(item.Refinement, 1);
            // The answer lists the slots that this call returns, so the materials have to go
            // before it is sent.
            int[] emptied = player.UseUpOneOfEach(materials);
            player.Send(MainCommand.RefineFurther, w => w.Byte(slot).Each(emptied, (_, material) => w.Byte(material)));
        }
    }

    public static void Shift(Player player, ByteReader fields)
    {
        int slot = fields.Byte();
        int[] stones = fields.OtherSlots();

        if (Gear(player, slot) is not { Upgrade: >= LeastShifted } item || !Are(player, stones, TransferCrystal, TransferCrystals))
        {
            player.Refuse(Notices.NotForThisWork);
            return;
        }
        // The number of bonuses is kept, with a minimum of one: 0 and 1 give 1, and 2 gives 2. The
        // old bonuses have no influence on the draw.
        item.Bonuses = DrawBonuses(player, Math.Max(item.Bonuses.Length, 1));
        player.Send(MainCommand.TransferOptions, w => w.Byte(slot).Byte(item.Upgrade));
        foreach (int stone in stones) player.UseUp(stone);
        player.Note(Shifted);
    }

    /// <summary>One request has two forms: a count and scrolls, or amethysts without a count.</summary>
    public static void Refine(Player player, ByteReader fields)
    {
        // The bytes are copied because they are read twice: here to tell the two forms apart, then
        // from the start by the chosen handler.
        byte[] request = fields.Rest().ToArray();
        // The first byte is the item's slot in both forms. The others are tested as slots, a
        // scroll count included, and one that does not point at an amethyst sends the request to
        // ScrollWork. The length check is needed because All is true for an empty sequence.
        bool areAmethysts = request.Length > 1 && request.Skip(1).All(slot => player.InBag(slot)?.Template is >= StoneWork.LowAmethyst and <= StoneWork.HighAmethyst);
        if (areAmethysts) Purify(player, new(request));
        else ScrollWork.RefineWeapon(player, new(request));
    }

    static void Purify(Player player, ByteReader fields)
    {
        int slot = fields.Byte();
        int[] amethysts = fields.OtherSlots();

        // A mount is accepted without the IsWorn test that Gear applies to other items.
        bool isMount = player.InBag(slot) is { } any && player.Game.World.Items[any.Template].IsMount();
        if ((isMount ? player.InBag(slot) : Gear(player, slot)) is not { Refinement: < MostRefined } item)
        {
            player.Refuse(Notices.NotForThisWork);
            return;
        }
        // Refine has let only amethysts through, so the index stays within 0 to 2. The sum may
        // exceed 100.
        int percent = amethysts.Sum(amethyst => amethystPercents[player.InBag(amethyst)!.Template - StoneWork.LowAmethyst]);
        // At refinement 2, three amethysts of 60 give 180 / 3 = 60 percent. A failure costs the
        // amethysts but no refinement.
        bool isSuccess = player.Rolls(percent / (item.Refinement + 1));
        if (isSuccess) item.Refinement++;
        player.Send(MainCommand.RefineWeapon, w => w.Bool(isSuccess).Byte(slot));
        foreach (int amethyst in amethysts) player.UseUp(amethyst);
        player.Note(isSuccess ? Purified : NotPurified);
    }

    /// <summary>
    /// Null stands both for an empty slot and for an item that cannot be worn, so callers need one
    /// check for the two.
    /// </summary>
    static Item? Gear(Player player, int slot) => player.InBag(slot) is { } item && player.Game.World.Items[item.Template].IsWorn() ? item : null;

    static bool Are(Player player, int[] slots, int template, int count) =>
        slots.Length == count && slots.All(slot => player.InBag(slot)?.Template == template);

    /// <summary>
    /// Type 3 leads to row 8. A type outside the table falls back to row 0.
    /// </summary>
    static int[] RowOf(WorldData world, Item item) => world.Refining.RefinedOptions[rows.ElementAtOrDefault(world.Items[item.Template].Type)];

    // From the rows of all types.
    static int[] DrawBonuses(Player player, int count)
    {
        // Distinct keeps an option that stands in several rows from being drawn twice. The shuffle
        // works on this new array, so the shared table keeps its order. There must be at least as
        // many options as bonuses wanted, or the slice throws.
        int[] options = [.. player.Game.World.Refining.RefinedOptions.SelectMany(row => row).Distinct()];
        player.Game.Random.Shuffle(options);
        return ForElement(player, options[..count]);
    }

    static int[] ForElement(Player player, int[] options)
    {
        int element = player.Game.World.Classes[player.Self.Class].Element;
        // Element 4 turns option 88 into 147, while elements 0 and 1 keep 88. ConvertAll returns a
        // new array, so the item does not share the row of the world's table.
        return Array.ConvertAll(options, option => option == FireAttack ? attacks[element] : option);
    }
}
