namespace Kessar.Server.World;

/// The goods of one shop. Currency: "xu", "yen" or "gold".
sealed record Shelf(int Code, Text Name, string Currency, int Rate, int[] Items)
{
    public static Shelf Read(DataRow row) =>
        new(row.Int("code"), row.Text("name"), row["currency"], row.Int("rate"), [.. row.Words("items").SelectMany(word => Range(row, word))]);

    public int PriceOf(ItemTemplate template) => (template.Price + Rate - 1) / Rate;

    /// What is paid in yen is bound to its buyer.
    public Item ItemAt(int slot) => new() { Template = Items[slot], Locked = Currency == "yen" };

    /// "13-17" or "13".
    static IEnumerable<int> Range(DataRow row, string word)
    {
        int[] ends = [.. word.Split('-').Select(end => row.Number(end, "items"))];
        if (ends[^1] < ends[0]) throw row.Fault($"\"{word}\" runs backwards");
        return Enumerable.Range(ends[0], ends[^1] - ends[0] + 1);
    }
}
