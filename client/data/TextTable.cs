using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

namespace Kessar;

/// <summary>An embedded table of texts: a row for each text, a column for each language. The first language replaces missing texts.</summary>
public sealed partial class TextTable
{
    /// <summary>A text of a field, or of the element i, or i and j, of its list; null in a language that lacks it.</summary>
    public sealed record Row(string field, string i, string j, string[] texts, bool isCompared);

    const char COMPARED = '=';
    const string NO_LINE = "~";

    public readonly string[] languages;
    public readonly ILookup<string, Row> fields;

    public TextTable(string resource) : this(typeof(TextTable).Assembly.GetManifestResourceStream(resource)) { }

    public TextTable(Stream table)
    {
        using var reader = new StreamReader(table);
        string[] all = reader.ReadToEnd().Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
        string[][] lines = [.. all.Where(line => line[0] != '#').Select(line => line.Split('\t'))];
        languages = lines[0][3..];
        fields = lines.Skip(1).Select(readRow).ToLookup(row => row.field);
    }

    Row readRow(string[] cells)
    {
        var texts = new string[languages.Length];
        for (int n = 3; n < cells.Length; n++) texts[n - 3] = readCell(cells[n]);
        return new(cells[0].TrimStart(COMPARED), cells[1], cells[2], texts, cells[0][0] == COMPARED);
    }

    static string readCell(string cell) => cell switch
    {
        "" => null,
        "\"\"" => "",
        _ => cell.Replace(@"\s", " ").Replace(@"\n", "\n"),
    };

    /// <summary>Sets every text field of the class.</summary>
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

    public string[] list(string field, int language) => [.. texts(fields[field], language)];

    /// <summary>The texts of a list of lists. Each entry has as many lines as its language needs.</summary>
    public string[][] lists(string field, int language) =>
        [.. fields[field].GroupBy(row => row.i).Select(entry => texts(entry, language).Where(line => line != NO_LINE).ToArray())];

    /// <summary>The field of each compared text, by its wording in every language. The wordings are in composed form.</summary>
    public Dictionary<string, string> comparedFields()
    {
        Dictionary<string, string> byWording = [];
        foreach (Row row in fields.SelectMany(rows => rows).Where(row => row.isCompared))
        {
            for (int language = 0; language < languages.Length; language++) byWording[text(row.field, language).Normalize()] = row.field;
        }
        return byWording;
    }

    IEnumerable<string> texts(IEnumerable<Row> rows, int language) => rows.Select(row => compose(row.texts[language] ?? row.texts[0], language));

    string compose(string text, int language) =>
        placeholder().Replace(text, name => fields.Contains(name.Groups[1].Value) ? this.text(name.Groups[1].Value, language) : name.Value);

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex placeholder();
}
