using SkiaSharp;

namespace Kessar.Server;

/// A picture with a code of four digits, which a person has to read.
sealed record CodePicture(int Code, byte[] Png)
{
    // Four pixels make one design unit of the client, which shows the picture 40 by 22 units large.
    const int Width = 160, Height = 88;

    /// The seven strokes of a digit as on a clock: top, upper left, upper right, middle, lower left, lower right, bottom.
    static readonly string[] strokes = ["1110111", "0010010", "1011101", "1011011", "0111010", "1101011", "1101111", "1010010", "1111111", "1111011"];

    static readonly (float X1, float Y1, float X2, float Y2)[] lines =
        [(0, 0, 1, 0), (0, 0, 0, 1), (1, 0, 1, 1), (0, 1, 1, 1), (0, 1, 0, 2), (1, 1, 1, 2), (0, 2, 1, 2)];

    public static CodePicture Draw(int code)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        using var ink = new SKPaint { Color = new SKColor(0x27, 0x32, 0x2E), StrokeWidth = 7, StrokeCap = SKStrokeCap.Round, IsAntialias = true };
        using var noise = new SKPaint { Color = new SKColor(0x3F, 0xA7, 0x7A), StrokeWidth = 2, IsAntialias = true };
        SKCanvas canvas = surface.Canvas;
        canvas.Clear(new SKColor(0xFB, 0xF8, 0xE0));

        for (int i = 0; i < 8; i++) canvas.DrawLine(0, Random.Shared.Next(Height), Width, Random.Shared.Next(Height), noise);
        for (int i = 0; i < 4; i++) DrawDigit(canvas, ink, code.ToString("0000")[i] - '0', 14 + i * 37 + Random.Shared.Next(4), 14 + Random.Shared.Next(10));

        using SKImage image = surface.Snapshot();
        using SKData png = image.Encode(SKEncodedImageFormat.Png, 100);
        return new(code, png.ToArray());
    }

    static void DrawDigit(SKCanvas canvas, SKPaint ink, int digit, int x, int y)
    {
        for (int i = 0; i < lines.Length; i++)
        {
            if (strokes[digit][i] == '0') continue;
            var (x1, y1, x2, y2) = lines[i];
            canvas.DrawLine(x + x1 * 22, y + y1 * 24, x + x2 * 22, y + y2 * 24, ink);
        }
    }
}
