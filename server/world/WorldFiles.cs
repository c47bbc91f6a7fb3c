using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kessar.Server.World;

/// <summary>Reads the files of a world and gathers all their faults, so that their editor gets one complete list in plain words.</summary>
sealed class WorldFiles(string folder)
{
    static readonly JsonSerializerOptions json = new()
    {
        PropertyNameCaseInsensitive = true, AllowTrailingCommas = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true,
    };

    /// <summary>The JSON library needs longer to prepare for these types than to read their files. Meanwhile the others can be read.</summary>
    public static void Prepare() => Task.Run(static () =>
    {
        JsonSerializer.Deserialize<NpcTemplate[]>("[]", json);
        JsonSerializer.Deserialize<Quest[]>("[]", json);
        JsonSerializer.Deserialize<BattlePass>("{}", json);
        JsonSerializer.Deserialize<RefiningTables>("{}", json);
    });

    readonly HashSet<Slip> faults = [];

    // Unusable files, and files with lost entries. References to either are not checked: they may well be right.
    readonly HashSet<string> unreadable = [], incomplete = [];

    // Where each entry was read.
    readonly Dictionary<object, Spot> spots = new(ReferenceEqualityComparer.Instance);

    public bool IsWhole(string file) => !unreadable.Contains(file);

    public bool HasAll(string file) => IsWhole(file) && !incomplete.Contains(file);

    /// <summary>Further faults of an unusable file are dropped: they only follow from the first.</summary>
    public void Fault(Spot at, string what)
    {
        if (IsWhole(at.File)) faults.Add(new(at, what));
    }

    /// <summary>Notes a fault that hides which entry the line is about.</summary>
    public void Lose(Spot at, string what)
    {
        Fault(at, what);
        incomplete.Add(at.File);
    }

    /// <summary>Notes a fault that makes the file or folder unusable.</summary>
    public void Spoil(Spot at, string what)
    {
        faults.Add(new(at, what));
        PassOver(at.File);
    }

    public void PassOver(string file) => unreadable.Add(file);

    public Spot SpotOf(object thing) => spots[thing];

    public T Keep<T>(T thing, Spot at) where T : notnull
    {
        if (thing is not ValueType) spots[thing] = at;
        return thing;
    }

    /// <summary>Lines that are not checked further: results from an unreadable cell would mislead.</summary>
    public HashSet<Spot> FaultyLines => [.. faults.Select(fault => fault.At)];

    public void ThrowFaults()
    {
        if (faults.Count == 0) return;
        IEnumerable<string> lines = faults.OrderBy(fault => fault.At.File, StringComparer.Ordinal).ThenBy(fault => fault.At.Line).Select(fault => $"{fault.At}: {fault.What}");
        throw new WorldException($"The world in {folder} cannot begin before this is put right:\n{string.Join('\n', lines)}");
    }

    public string[] Names(string kind, string pattern)
    {
        string path = Path.Combine(folder, kind);
        if (!IsWhole(kind)) return [];
        if (Directory.Exists(path)) return [.. Directory.GetFiles(path, pattern).Select(file => Path.GetFileName(file)).Order(StringComparer.Ordinal)];
        Spoil(new(kind), "this folder is missing");
        return [];
    }

    public bool Has(string file) => File.Exists(Path.Combine(folder, file));

    /// <summary>Empty if the file cannot be read.</summary>
    public string Read(string file)
    {
        const char Unknown = '\uFFFD';
        try
        {
            string text = File.ReadAllText(Path.Combine(folder, file));
            int stranger = text.IndexOf(Unknown);
            if (stranger >= 0) Fault(new(file, 1 + text.AsSpan(0, stranger).Count('\n')), "a letter cannot be read: save the file as UTF-8");
            return text;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Spoil(new(file), e is FileNotFoundException or DirectoryNotFoundException ? "this file is missing" : e.Message);
            return "";
        }
    }

    public string[] Lines(string file) => Read(file).ReplaceLineEndings("\n").Split('\n');

    public List<DataRow> Rows(string table) => DataTable.Read(this, table + ".tsv");

    /// <summary>Reads a table in the order of the file.</summary>
    public T[] Table<T>(string table, Func<DataRow, T> read) where T : notnull => [.. Rows(table).Select(row => row.Keep(read(row)))];

    /// <summary>The file may have them in any order.</summary>
    public Dictionary<int, DataRow> ByNumber(string table, string number, int first = 0)
    {
        Dictionary<int, DataRow> rows = [];
        foreach (DataRow row in Rows(table))
        {
            string word = row[number];
            if (!IsWhole(table + ".tsv")) break; // without that column
            if (!short.TryParse(word, out short id) || id < first) Lose(row.At, $"\"{word}\" in column \"{number}\" cannot be the number of a row");
            else if (!rows.TryAdd(id, row)) row.Fault($"number {id} is taken by line {rows[id].At.Line}: each row needs a number of its own");
        }
        return rows;
    }

    /// <summary>Puts each entry at its number. Clients count the entries, so unused numbers need a filler.</summary>
    public T[] Numbered<T>(string table, string number, Func<DataRow, T> read, Func<int, T>? filler = null, int first = 0) where T : notnull
    {
        List<T> all = [];
        Dictionary<int, DataRow> rows = ByNumber(table, number, first);
        foreach (int id in rows.Keys.Order())
        {
            DataRow row = rows[id];
            T thing = row.Keep(read(row));
            int missing = first + all.Count;
            if (missing < id && filler is null && HasAll(row.At.File)) row.Fault($"no row above has the number {missing}, and none may be left out");
            for (; missing < id; missing++) all.Add(filler is null ? thing : filler(missing));
            all.Add(thing);
        }
        return [.. all];
    }

    public T? Json<T>(string file) where T : class => Parse<T>(file, Read(file));

    public T? Parse<T>(string file, string text) where T : class
    {
        if (!IsWhole(file)) return null;
        try
        {
            if (LineOfNull(text) is { } line)
            {
                Spoil(new(file, line), "\"null\" stands for nothing: take it out");
                return null;
            }
            T? content = JsonSerializer.Deserialize<T>(text, json);
            if (content is null) Spoil(new(file), "this file is empty");
            return content;
        }
        catch (JsonException e)
        {
            Spoil(new(file, (int)(e.LineNumber ?? 0) + 1), InWords(e));
        }
        catch (FormatException e)
        {
            Spoil(new(file), e.Message);
        }
        return null;
    }

    // A null would leave a hole in a list.
    static int? LineOfNull(string text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        Utf8JsonReader reader = new(bytes, new() { AllowTrailingCommas = json.AllowTrailingCommas });
        while (reader.Read())
            if (reader.TokenType == JsonTokenType.Null) return 1 + bytes.AsSpan(0, (int)reader.TokenStartIndex).Count((byte)'\n');
        return null;
    }

    static string InWords(JsonException e)
    {
        const string Whole = "$";
        if (e.Message.Split("missing required properties including: ") is [_, var names]) return $"what ends here lacks {names.TrimEnd('.').Replace('\'', '"').ToLowerInvariant()}";
        string name = (e.Path ?? Whole).Split('.')[^1].Split('[')[0];
        if (name == Whole) return "a comma, a quote or a bracket is missing or too many, here or on the line before";
        return e.Message.Contains("could not be mapped") ? $"\"{name}\" is not known here" : $"what stands behind \"{name}\" does not fit there";
    }
}

/// <summary>A place in a file: its line, or the name of what stands there.</summary>
sealed record Spot(string File, int Line = 0, string Name = "")
{
    public override string ToString() => Line > 0 ? $"{File}, line {Line}" : Name != "" ? $"{File}, \"{Name}\"" : File;
}

sealed record Slip(Spot At, string What);

/// <summary>A world with faults, each named on a line of its own.</summary>
sealed class WorldException(string message) : Exception(message);
