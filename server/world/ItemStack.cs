/*
 * Reads and writes a stack of items in its short text form, for data tables and for JSON. Parsing
 * goes through TryParse, which gives null for bad text; Parse turns that null into an exception
 * for the JSON converter.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kessar.Server.World;

/// <summary>A quantity of an item. The data files write "13x30" for thirty of item 13 and "94+4" for item 94 at upgrade 4.</summary>
[JsonConverter(typeof(Converter))]
readonly record struct ItemStack(int Item, int Quantity = 1, int Upgrade = 0)
{
    public static ItemStack Parse(string text) => TryParse(text) ?? throw new FormatException($"\"{text}\" is no item");

    /// <summary>
    /// The upgrade is split off first, so it must come last: "13x30+4" is thirty of item 13 at
    /// upgrade 4, but "13+4x30" gives null. A quantity below 1 or an upgrade above
    /// Mounts.TopUpgrade gives null too.
    /// </summary>
    public static ItemStack? TryParse(string text)
    {
        string[] withUpgrade = text.Split('+');
        string[] withCount = withUpgrade[0].Split('x');
        int? item = Number(withCount[0]);
        int? quantity = withCount.Length > 1 ? Number(withCount[1]) : 1;
        int? upgrade = withUpgrade.Length > 1 ? Number(withUpgrade[1]) : 0;
        return (item, quantity, upgrade) is ({ } id, >= 1 and var count, >= 0 and <= Mounts.TopUpgrade and var level) ? new(id, count, level) : null;
    }

    static int? Number(string part) => int.TryParse(part, CultureInfo.InvariantCulture, out int value) ? value : null;

    sealed class Converter : JsonConverter<ItemStack>
    {
        public override ItemStack Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Parse(reader.GetString() ?? "");
        /// <summary>
        /// Writes all three numbers, as in "13x30+0", which Parse reads back to an equal stack.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, ItemStack value, JsonSerializerOptions options) => writer.WriteStringValue($"{value.Item}x{value.Quantity}+{value.Upgrade}");
    }
}
