/*
 * Turns the short reward notation of the data files into a kind, an id and a number. The converter
 * hands a JSON string to Parse, which throws a FormatException for text that does not fit.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kessar.Server.World;

/// <summary>The numbers are those of the protocol.</summary>
enum RewardKind { Item, Xu, Yen, Exp, Mount, Gold, Badge }

/// <summary>The data files write "item 13 x5", "yen 500", "gold 20" or "badge 1".</summary>
[JsonConverter(typeof(Converter))]
readonly record struct Reward(RewardKind Kind, int Id, int Number)
{
    public bool IsItem => Kind is RewardKind.Item or RewardKind.Mount;

    public static Reward Parse(string text)
    {
        string[] words = text.Split(' ');
        if (words.Length < 2 || !Enum.TryParse(words[0], true, out RewardKind kind) || !int.TryParse(words[1], CultureInfo.InvariantCulture, out int value))
            throw new FormatException($"\"{text}\" is no reward");
        // A third word that is missing or unreadable means one piece: "item 13" gives 1, "item 13
        // x5" gives 5.
        int number = words.Length > 2 && int.TryParse(words[2].TrimStart('x'), CultureInfo.InvariantCulture, out int count) ? count : 1;
        // Only items, mounts and badges have an id. Otherwise the second word is the amount: "yen
        // 500" becomes Id 0, Number 500.
        return kind is RewardKind.Item or RewardKind.Mount or RewardKind.Badge ? new(kind, value, number) : new(kind, 0, value);
    }

    sealed class Converter : JsonConverter<Reward>
    {
        public override Reward Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Parse(reader.GetString() ?? "");
        public override void Write(Utf8JsonWriter writer, Reward value, JsonSerializerOptions options) => writer.WriteStringValue($"{value.Kind} {value.Id} x{value.Number}");
    }
}
