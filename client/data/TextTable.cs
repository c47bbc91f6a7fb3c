using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

namespace Kessar;

/// An embedded table of texts: one row a text, one column a language. The first language stands in where another lacks a text.
public sealed partial class TextTable
{
    /// A text of a field, or of the place i, or i and j, in its list; null in a language that lacks it.
    public sealed record Row(string field, string i, string j, string[] texts);

    public readonly string[] languages;
    public readonly ILookup<string, Row> fields;

    public TextTable(string resource)
    {
        using var reader = new StreamReader(typeof(TextTable).Assembly.GetManifestResourceStream(resource));
        string[][] lines = [.. reader.ReadToEnd().Split('\n').Where(line => line != "" && line[0] != '#').Select(line => line.Split('\t'))];
        languages = lines[0][3..];
        fields = lines.Skip(1).Select(readRow).ToLookup(row => row.field);
    }

    Row readRow(string[] cells)
    {
        var texts = new string[languages.Length];
        for (int n = 3; n < cells.Length; n++) texts[n - 3] = readCell(cells[n]);
        return new(cells[0], cells[1], cells[2], texts);
    }

    static string readCell(string cell) => cell switch
    {
        "" => null,
        "\"\"" => "",
        _ => cell.Replace(@"\s", " ").Replace(@"\n", "\n"),
    };

    /// Gives every text field of the class a new value.
    public void fill([DynamicallyAccessedMembers(DynamicallyAccessedMemberTypes.PublicFields)] Type type, int language)
    {
        foreach (var field in type.GetFields())
        {
            if (!fields.Contains(field.Name)) continue;

            field.SetValue(null, field.FieldType == typeof(string) ? text(field.Name, language)
                : field.FieldType == typeof(string[]) ? list(field.Name, language)
                : lists(field.Name, language));
        }
    }

    public string text(string field, int language) => list(field, language)[0];

    public string[] list(string field, int language) =>
        [.. fields[field].Select(row => compose(row.texts[language] ?? row.texts[0], language))];

    /// The lines of an entry belong together, so they are all of one language.
    public string[][] lists(string field, int language) =>
        [.. fields[field].GroupBy(row => row.i).Select(entry =>
        {
            int own = entry.Any(row => row.texts[language] != null) ? language : 0;
            return entry.Where(row => row.texts[own] != null).Select(row => compose(row.texts[own], language)).ToArray();
        })];

    string compose(string text, int language) =>
        placeholder().Replace(text, name => fields.Contains(name.Groups[1].Value) ? this.text(name.Groups[1].Value, language) : name.Value);

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex placeholder();
}
