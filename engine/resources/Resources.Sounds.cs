using System.Collections.Concurrent;

namespace Kessar.Engine;

public static partial class Resources
{
    static readonly ConcurrentDictionary<string, SoundClip?> clips = new(StringComparer.OrdinalIgnoreCase);

    public static SoundClip? Clip(string path) => clips.GetOrAdd(path, static path =>
    {
        try
        {
            if (Files.Find(path, ".score") is { } file) return Score.Read(File.ReadAllText(file)).Clip(path);
            ReportMissing(path);
        }
        catch (FormatException e)
        {
            ReportMissing($"{path}: {e.Message}");
        }
        return null;
    });
}
