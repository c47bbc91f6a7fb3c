using Kessar.Engine;
using SkiaSharp;

namespace Kessar.Tests;

/// <summary>Where a caption stands and what it looks like there, as the game paints it without a window.</summary>
sealed record Sight(string Caption, Clip Area, SKColor[] Pixels)
{
    // Of 255, on average: no two painters round alike.
    const int Tolerance = 8;

    public static Sight Of(UIText caption)
    {
        using SKBitmap screen = SoftwarePainter.Paint();
        return new(caption.Text, caption.LinesRect, [.. Cut(screen, caption.LinesRect)]);
    }

    public bool IsIn(SKBitmap screen) =>
        Cut(screen, Area).Zip(Pixels, (a, b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue)).Average() <= 3 * Tolerance;

    static IEnumerable<SKColor> Cut(SKBitmap screen, Clip area) =>
        from y in Enumerable.Range(area.Y, area.Height)
        from x in Enumerable.Range(area.X, area.Width)
        select screen.GetPixel(x, y);
}
