namespace Kessar.Server.World;

/// The goods of one shop. Currency: "xu", "yen" or "gold".
sealed record Shelf(int Code, Text Name, string Currency, int[] Items)
{
    public static Shelf Read(DataRow row) => new(row.Int("code"), row.Text("name"), row["currency"], [.. row.Words("items").SelectMany(Range)]);

    static IEnumerable<int> Range(string word)
    {
        int[] ends = [.. word.Split('-').Select(int.Parse)];
        return Enumerable.Range(ends[0], ends[^1] - ends[0] + 1);
    }
}
