namespace Kessar.Server.World;

/// <summary>The goods of one shop, and the slots by which clients name them. Currency: "xu", "yen" or "gold".</summary>
sealed record Shop(int Code, Text Name, string Currency, int Rate, int[] Items, int[] Slots)
{
    public static Shop Read(DataRow row)
    {
        int[] items = Numbers(row, "items"), slots = Numbers(row, "slots");
        if (slots.Length == 0) slots = [.. Enumerable.Range(0, items.Length)];
        return new(row.Int("code"), row.Text("name"), row["currency"], row.Int("rate"), items, slots);
    }

    /// <summary>Goods by slot, without the books of other classes.</summary>
    public IEnumerable<(int Slot, int Item)> GoodsFor(int @class, WorldData world) =>
        Slots.Zip(Items).Where(goods => !world.Items[goods.Second].IsBook() || world.Items[goods.Second].Class == @class);

    public int PriceOf(ItemTemplate template) => (template.Price + Rate - 1) / Rate;

    /// <summary>Null for a slot that the shop does not have. Goods paid in yen are locked to their buyer.</summary>
    public Item? ItemAt(int slot)
    {
        int place = Array.IndexOf(Slots, slot);
        return place < 0 ? null : new() { Template = Items[place], Locked = Currency == "yen" };
    }

    static int[] Numbers(DataRow row, string column) => [.. row.Words(column).SelectMany(word => Range(row, column, word))];

    // "13-17" or "13".
    static IEnumerable<int> Range(DataRow row, string column, string word)
    {
        int[] ends = [.. word.Split('-').Select(end => ushort.TryParse(end, out ushort number) ? number : -1)];
        bool isRange = ends.Length <= 2 && ends[0] >= 0 && ends[^1] >= ends[0];
        if (isRange) return Enumerable.Range(ends[0], ends[^1] - ends[0] + 1);
        row.Fault($"\"{word}\" in column \"{column}\" is neither a number nor a range like 13-17");
        return [];
    }
}
