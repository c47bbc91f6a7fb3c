using System.Text;

namespace Kessar;

/// <summary>Small settings of this device that survive a wipe of the records: a line "key=value" each.</summary>
public static class Preferences
{
    static Dictionary<string, string> values;

    static string file => Path.Combine(DataFolder.root, "preferences.txt");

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

    /// <summary>Forgets what was read, so that the file is read again.</summary>
    public static void reload() => values = null;

    static Dictionary<string, string> load()
    {
        if (values != null) return values;
        values = [];
        try
        {
            foreach (string line in File.Exists(file) ? File.ReadAllLines(file) : [])
                if (line.Split('=') is [var key, var value]) values[Uri.UnescapeDataString(key)] = Uri.UnescapeDataString(value);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Out.printError(e);
        }
        return values;
    }

    static void save()
    {
        string lines = string.Concat(values.Select(v => $"{Uri.EscapeDataString(v.Key)}={Uri.EscapeDataString(v.Value)}\n"));
        RecordFile.save(file, Encoding.UTF8.GetBytes(lines));
    }
}
