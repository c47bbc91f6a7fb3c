using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Kessar.Engine;

/// Fills a texture. Its density is the number of its pixels that make a design unit.
abstract class TextureArt : Artwork
{
    public const float FullDensity = 4;

    /// Every map brings backdrops. Beyond this many bytes of large pictures, those that were not seen for longest go.
    const long MostLarge = 56 << 20;
    const int RecentSteps = 100;

    static readonly ConcurrentDictionary<TextureArt, int> large = [];
    static long largeBytes;
    static int trimmed;

    readonly float density;
    Vector2? fitted;

    protected TextureArt(int width, int height, float density)
    {
        Texture = new(width, height) { Source = this };
        this.density = density;
    }

    public Texture Texture { get; }

    /// The step at which it was last on the screen, or was made.
    public int LastSeen { get; set; }

    /// Once a frame.
    public static void ReleaseUnseen()
    {
        if (GameLoop.LastStep - trimmed < RecentSteps) return;
        trimmed = GameLoop.LastStep;
        if (Interlocked.Read(ref largeBytes) <= MostLarge) return;
        foreach (TextureArt art in large.Select(entry => entry.Key).OrderBy(art => art.LastSeen))
            if (Interlocked.Read(ref largeBytes) > MostLarge && trimmed - art.LastSeen > RecentSteps) art.Release();
    }

    /// A backdrop is stretched to the screen: it is drawn again for the first size that it is shown in.
    public void Shown(Vector2 scale)
    {
        const float least = 0.5f, most = 2;
        if (fitted is not null) return;
        float natural = UIImage.PixelsPerUnit / density;
        if (Math.Min(scale.X, scale.Y) < least * natural || Math.Max(scale.X, scale.Y) > most * natural) return;
        if (TextureAtlas.Takes(Pixels(Texture.Width, scale.X), Pixels(Texture.Height, scale.Y))) return;
        fitted = scale;
        Redraw();
    }

    /// Paints the whole picture over the whole bitmap.
    protected abstract void Paint(SKBitmap bitmap);

    protected override void Draw()
    {
        Vector2 scale = fitted ?? new(UIImage.PixelsPerUnit / density);
        using var bitmap = new SKBitmap(Rgba(Pixels(Texture.Width, scale.X), Pixels(Texture.Height, scale.Y)));
        bitmap.Erase(SKColors.Transparent);
        Paint(bitmap);
        Texture.Store(bitmap.GetPixelSpan(), bitmap.Width, bitmap.Height, scale, TextureAtlas.Pictures);
        LastSeen = GameLoop.LastStep;
        Count(TextureAtlas.Takes(bitmap.Width, bitmap.Height) ? 0 : bitmap.ByteCount);
    }

    protected override void Forget()
    {
        fitted = null;
        Texture.Forget();
        Count(0);
    }

    void Count(int bytesOfOwnPage)
    {
        large.TryRemove(this, out int before);
        if (bytesOfOwnPage > 0) large[this] = bytesOfOwnPage;
        Interlocked.Add(ref largeBytes, bytesOfOwnPage - before);
    }

    protected static SKImageInfo Rgba(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    /// Rounded up, so that pictures that stand side by side leave no gap.
    static int Pixels(int length, float scale) => Math.Max(1, Texture.WholeTexels(length * scale));
}
