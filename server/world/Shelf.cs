namespace Kessar.Server.World;

/// The goods of one shop. Currency: "xu", "yen" or "gold".
sealed record Shelf(int Code, Text Name, string Currency, int Rate, int[] Items)
{
    public static Shelf Read(DataRow row) =>
        new(row.Int("code"), row.Text("name"), row["currency"], row.Int("rate"), [.. row.Words("items").SelectMany(Range)]);

    public int PriceOf(ItemTemplate template) => (template.Price + Rate - 1) / Rate;

    /// What is paid in yen is bound to its buyer.
    public Item ItemAt(int slot) => new() { Template = Items[slot], Locked = Currency == "yen" };

    static IEnumerable<int> Range(string word)
    {
        int[] ends = [.. word.Split('-').Select(int.Parse)];
        return Enumerable.Range(ends[0], ends[^1] - ends[0] + 1);
    }
}
