/*
 * Generates the text fields at compile time from a tab-separated table. Initialize pairs the
 * table's content with the member names the class already has, and Write turns both into the
 * source of a partial class.
 */
using System.Xml.Linq;
using Microsoft.CodeAnalysis;

namespace Kessar.Engine.Analyzer;

/// <summary>Gives the class mText a field for each text in texts.tsv, with its English wording as the summary.</summary>
[Generator]
public sealed class TextFields : IIncrementalGenerator
{
    const string Class = "mText", English = "en";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var table = context.AdditionalTextsProvider
            .Where(file => Path.GetFileName(file.Path) == "texts.tsv")
            .Select((file, cancel) => file.GetText(cancel)!.ToString());
        // Members that the class declares itself get no field.
        var own = context.CompilationProvider.Select((code, _) =>
            string.Join(" ", code.GetTypeByMetadataName($"Kessar.{Class}")?.MemberNames ?? []));

        // The names travel as one string because strings compare by value: an edit elsewhere that
        // leaves them unchanged does not run Write again.
        context.RegisterSourceOutput(table.Combine(own), (output, from) => output.AddSource($"{Class}.g.cs", Write(from.Left, from.Right.Split(' '))));
    }

    static string Write(string table, string[] own)
    {
        string[][] rows = [.. table.Split('\r', '\n').Where(line => line != "" && line[0] != '#').Select(line => line.Split('\t'))];
        int english = Array.IndexOf(rows[0], English);
        // Rows whose keys differ only in leading "=" signs share one field.
        var fields = rows.Skip(1).GroupBy(row => row[0].TrimStart('=')).Where(field => !own.Contains(field.Key)).Select(field =>
        {
            // Each filled cell of the two after the key adds a dimension: both filled give
            // string[][].
            string lists = string.Concat(field.First().Skip(1).Take(2).Where(place => place != "").Select(_ => "[]"));
            // XElement escapes characters such as < and &, which would break the summary.
            XElement summary = new("summary", string.Join(" | ", field.Select(row => row[english].Replace(@"\s", " "))));
            return $"    /// {summary}\n    public static string{lists} {field.Key};";
        });
        return $"namespace Kessar;\n\npartial class {Class}\n{{\n{string.Join("\n", fields)}\n}}\n";
    }
}
