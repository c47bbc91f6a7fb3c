/*
 * Composes sound clips from score files on first request and shelves them by path.
 */
namespace Kessar.Engine;

public static partial class Resources
{
    static readonly Shelf<SoundClip> clips = new(Compose);

    public static SoundClip? Clip(string path) => clips[path];

    static SoundClip? Compose(string path)
    {
        try
        {
            if (Files.Find(path, ".score") is { } file) return Score.Read(File.ReadAllText(file)).Clip(path);
            ReportMissing(path);
        }
        catch (FormatException e)
        {
            // A malformed score stays null on the shelf; read errors are not caught here, so the
            // shelf retries them.
            ReportMissing($"{path}: {e.Message}");
        }
        return null;
    }
}
