using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kessar.Server.World;

/// A text in both languages. The data files write it as "tiếng Việt | English".
[JsonConverter(typeof(Converter))]
readonly record struct Text(string Vi, string En)
{
    public static readonly Text Empty = new("", "");

    /// 0 is Vietnamese; every other language reads the English text.
    public string In(int language) => language == 0 ? Vi : En;

    public static Text Parse(string line) =>
        line.IndexOf('|') is var cut and >= 0 ? new(line[..cut].Trim(), line[(cut + 1)..].Trim()) : new(line.Trim(), line.Trim());

    public override string ToString() => Vi == En ? Vi : Vi + " | " + En;

    sealed class Converter : JsonConverter<Text>
    {
        public override Text Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Parse(reader.GetString() ?? "");
        public override void Write(Utf8JsonWriter writer, Text value, JsonSerializerOptions options) => writer.WriteStringValue(value.ToString());
    }
}
