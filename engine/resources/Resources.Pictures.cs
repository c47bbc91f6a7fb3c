using System.Collections.Concurrent;
using System.Globalization;

namespace Kessar.Engine;

/// Pictures know their size at once; their pixels follow from worker threads a moment later.
public static partial class Resources
{
    static readonly ConcurrentDictionary<string, Sprite?> sprites = new(StringComparer.OrdinalIgnoreCase);

    public static Sprite? Sprite(string path) =>
        sprites.TryGetValue(path, out Sprite? known) ? known : sprites.GetOrAdd(path, Load);

    public static bool HasSprite(string path) => Files.Find(path, PictureFile.Endings) is not null;

    /// Every picture that lies directly in a folder, ordered by the number in its name.
    public static Sprite[] Sprites(string folder)
    {
        Sprite[] found = [.. Files.In(folder)
            .Where(f => PictureFile.Endings.Contains(Path.GetExtension(f).ToLowerInvariant()))
            .Select(f => f[..f.LastIndexOf('.')])
            .Distinct(StringComparer.OrdinalIgnoreCase)
            .OrderBy(Number).ThenBy(f => f, StringComparer.OrdinalIgnoreCase)
            .Select(Sprite).OfType<Sprite>()];
        if (found.Length == 0) ReportMissing(folder);
        return found;

        static int Number(string path)
        {
            int end = path.Length;
            while (end > 0 && !char.IsAsciiDigit(path[end - 1]) && path[end - 1] != '/') end--;
            int start = end;
            while (start > 0 && char.IsAsciiDigit(path[start - 1])) start--;
            return int.TryParse(path.AsSpan(start, end - start), NumberStyles.None, CultureInfo.InvariantCulture, out int n) ? n : int.MaxValue;
        }
    }

    /// Begins to load pictures by their paths, or all pictures directly in a folder.
    public static void Preload(params IEnumerable<string> pathsOrFolders)
    {
        foreach (string path in pathsOrFolders)
            if (Files.In(path).Count > 0) Sprites(path);
            else Sprite(path);
    }

    /// Pictures whose pixels are still being made.
    public static int Pending => PictureFile.Pending;

    /// Waits until every picture asked for so far has its pixels.
    public static void Finish() => PictureFile.Finish();

    /// A picture that came from elsewhere, PNG or JPEG; undecodable bytes give an empty texture of 1 x 1.
    public static Texture Decode(ReadOnlySpan<byte> picture) => PictureFile.Decode(picture) ?? new Texture(1, 1);

    internal static void Redraw()
    {
        PictureFile.Redraw();
        Attachment.Redraw();
    }

    static Sprite? Load(string path)
    {
        if (Files.Find(path, PictureFile.Endings) is { } file && PictureFile.Open(file, path) is { } sprite) return sprite;
        ReportMissing(path);
        return null;
    }
}
