using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kessar.Server.World;

/// <summary>A text in all languages. The data files write it as "tiếng Việt | English | ไทย"; without Thai, the English is used.</summary>
[JsonConverter(typeof(Converter))]
readonly record struct Text(string Vi, string En, string? Th = null)
{
    public const int Vietnamese = 0, English = 1, Thai = 2;

    public static readonly Text Empty = new("", "");

    public string In(int language) => language switch
    {
        Vietnamese => Vi ?? "",
        Thai => Th ?? En ?? "",
        _ => En ?? "",
    };

    /// <summary>Joins this text and another one on a line below.</summary>
    public Text Above(Text next) => new($"{Vi}\n{next.Vi}", $"{En}\n{next.En}", $"{In(Thai)}\n{next.In(Thai)}");

    public static Text Parse(string line)
    {
        string[] parts = line.Split('|', 3, StringSplitOptions.TrimEntries);
        return new(parts[0], parts.ElementAtOrDefault(English) ?? parts[0], parts.ElementAtOrDefault(Thai));
    }

    public override string ToString() => Th is not null ? $"{Vi} | {En} | {Th}" : Vi == En ? Vi : $"{Vi} | {En}";

    sealed class Converter : JsonConverter<Text>
    {
        public override Text Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Parse(reader.GetString() ?? "");
        public override void Write(Utf8JsonWriter writer, Text value, JsonSerializerOptions options) => writer.WriteStringValue(value.ToString());
    }
}
