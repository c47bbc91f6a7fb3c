using SkiaSharp;

namespace Kessar.Server;

/// <summary>A picture with a code of four digits, which a person has to read.</summary>
public sealed record CodePicture(int Code, byte[] Png)
{
    // Four pixels make one design unit of the client, which shows the picture 40 by 22 units large.
    const int Width = 160, Height = 88;

    // Each digit as one stroke of a pen, around its centre.
    static readonly string[] digits =
    [
        "M0 -22C-15 -22 -15 22 0 22C15 22 15 -22 0 -22", "M-8 -13L2 -22V22", "M-11 -13C-8 -28 18 -22 8 -3L-11 22H12",
        "M-10 -18C8 -30 18 -4 -2 -1C20 0 10 32 -11 18", "M6 22V-22L-12 9H13", "M10 -22H-7L-9 -3C20 -12 14 34 -11 18",
        "M7 -22C-16 -12 -15 22 0 22C16 22 14 -12 -10 2", "M-11 -22H11L-3 22",
        "M0 -2C-14 -8 -11 -22 0 -22C11 -22 14 -8 0 -2C-16 4 -13 22 0 22C13 22 16 4 0 -2",
        "M-7 22C16 12 15 -22 0 -22C-16 -22 -14 12 10 -2",
    ];

    public static CodePicture Draw(int code)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        using var ink = new SKPaint
        {
            Color = new SKColor(0x27, 0x32, 0x2E), IsStroke = true, StrokeWidth = 7,
            StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round, IsAntialias = true,
        };
        using var noise = new SKPaint { Color = new SKColor(0x3F, 0xA7, 0x7A), StrokeWidth = 2, IsAntialias = true };
        SKCanvas canvas = surface.Canvas;
        canvas.Clear(new SKColor(0xF3, 0xE2, 0xBC));

        for (int i = 0; i < 5; i++) canvas.DrawLine(0, Random.Shared.Next(Height), Width, Random.Shared.Next(Height), noise);
        for (int i = 0; i < 4; i++) DrawDigit(canvas, ink, code.ToString("0000")[i] - '0', 26 + i * 36);

        using SKImage image = surface.Snapshot();
        using SKData png = image.Encode(SKEncodedImageFormat.Png, 100);
        return new(code, png.ToArray());
    }

    static void DrawDigit(SKCanvas canvas, SKPaint ink, int digit, int x)
    {
        using SKPath stroke = SKPath.ParseSvgPathData(digits[digit]);
        canvas.Save();
        canvas.Translate(x, Height / 2 + Random.Shared.Next(-8, 9));
        canvas.RotateDegrees(Random.Shared.Next(-12, 13));
        canvas.DrawPath(stroke, ink);
        canvas.Restore();
    }
}
