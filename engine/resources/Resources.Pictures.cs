using System.Globalization;

namespace Kessar.Engine;

// The size of a picture is known at once; its pixels follow later.
public static partial class Resources
{
    /// <summary>Enough for a picture that fills the largest window.</summary>
    const int LargestReceived = 2048;

    static readonly Shelf<Sprite> sprites = new(Load);

    /// <summary>Raised for received pictures that are too large.</summary>
    public static event Action<string>? Refused;

    /// <summary>Workers draw every picture as soon as it is requested, as a window needs it. Otherwise a picture is drawn only when code waits for it.</summary>
    public static bool DrawsAhead
    {
        get;
        set
        {
            field = value;
            if (value) Artwork.BeginAll();
        }
    }

    public static Sprite? Sprite(string path) => sprites[path];

    /// <summary>The picture in a given size, for use outside the game's screen: four bytes a pixel, red first, rows from the top.</summary>
    public static byte[]? Pixels(string path, int width, int height) => (Sprite(path)?.Texture.Source as TextureArt)?.Pixels(width, height);

    public static bool HasSprite(string path) => Files.Find(path, PictureFile.Endings) is not null;

    /// <summary>Every picture that lies directly in a folder, ordered by the number in its name.</summary>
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

    /// <summary>Begins to load pictures by their paths, or all pictures directly in a folder.</summary>
    public static void Preload(params IEnumerable<string> pathsOrFolders)
    {
        foreach (string path in pathsOrFolders)
            if (Files.In(path).Any()) Sprites(path);
            else Sprite(path);
    }

    public static int Pending => Studio.Pending;

    /// <summary>Called a second after the last picture was drawn, by the thread that drew it.</summary>
    public static Action? AllDrawn { get; set; }

    /// <summary>Waits until every picture requested so far has its pixels.</summary>
    public static void Finish() => Artwork.FinishAll();

    /// <summary>Waits only for the pictures on the screen.</summary>
    public static void FinishShown() => Artwork.FinishShown();

    /// <summary>A received picture, PNG or JPEG; undecodable bytes, and too large a picture, give an empty texture of 1 x 1. Most are never shown, so none is decoded ahead.</summary>
    public static Texture Decode(ReadOnlySpan<byte> picture) => OpenReceived(picture.ToArray())?.Texture ?? new Texture(1, 1);

    /// <summary>Whether the bytes are a PNG or JPEG picture from the first pixel to the last, and not too large.</summary>
    public static bool IsPicture(byte[] bytes) => OpenReceived(bytes)?.IsWhole() ?? false;

    static BitmapArt? OpenReceived(byte[] bytes)
    {
        if (BitmapArt.Open(bytes, TextureArt.FullDensity) is not { } art) return null;
        (int width, int height) = (art.Texture.Width, art.Texture.Height);
        if (width > LargestReceived || height > LargestReceived)
        {
            Refused?.Invoke($"a picture of {width} x {height}; the most is {LargestReceived} x {LargestReceived}");
            return null;
        }
        art.IsMadeOnDemand = true;
        return art;
    }

    static Sprite? Load(string path)
    {
        if (Files.Find(path, PictureFile.Endings) is { } file && PictureFile.Open(file, path) is { } sprite) return sprite;
        ReportMissing(path);
        return null;
    }
}
