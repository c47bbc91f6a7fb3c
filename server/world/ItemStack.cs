using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kessar.Server.World;

/// Some of an item. The data files write "13x30" for thirty of item 13 and "94+4" for item 94 at upgrade 4.
[JsonConverter(typeof(Converter))]
readonly record struct ItemStack(int Item, int Quantity = 1, int Upgrade = 0)
{
    public static ItemStack Parse(string text)
    {
        int Number(string part) => int.TryParse(part, CultureInfo.InvariantCulture, out int value) ? value : throw new FormatException($"\"{text}\" is no item");
        string[] upgrade = text.Split('+'), count = upgrade[0].Split('x');
        return new(Number(count[0]), count.Length > 1 ? Number(count[1]) : 1, upgrade.Length > 1 ? Number(upgrade[1]) : 0);
    }

    sealed class Converter : JsonConverter<ItemStack>
    {
        public override ItemStack Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Parse(reader.GetString() ?? "");
        public override void Write(Utf8JsonWriter writer, ItemStack value, JsonSerializerOptions options) => writer.WriteStringValue($"{value.Item}x{value.Quantity}+{value.Upgrade}");
    }
}
