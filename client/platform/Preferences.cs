using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kessar;

/// Small settings of this device that no wipe of the records takes along.
public static class Preferences
{
    static Dictionary<string, string> values;

    static string file => Path.Combine(Path.GetDirectoryName(Path.GetFullPath(RmsQor.folder)), "preferences.json");

    public static string get(string key) => load().GetValueOrDefault(key);

    public static void set(string key, string value)
    {
        load()[key] = value;
        save();
    }

    public static void delete(string key)
    {
        if (load().Remove(key)) save();
    }

    /// Forgets what was read, so that the file is read again.
    public static void reload() => values = null;

    static Dictionary<string, string> load()
    {
        if (values != null) return values;
        try
        {
            if (File.Exists(file)) values = JsonSerializer.Deserialize(File.ReadAllBytes(file), PreferencesJson.Default.DictionaryStringString);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException) { }
        return values ??= [];
    }

    static void save()
    {
        try
        {
            RecordFile.replace(file, JsonSerializer.SerializeToUtf8Bytes(values, PreferencesJson.Default.DictionaryStringString));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Out.printError(e);
        }
    }
}

/// The file is read before the window opens, and this starts faster than reflection.
[JsonSerializable(typeof(Dictionary<string, string>))]
sealed partial class PreferencesJson : JsonSerializerContext;
