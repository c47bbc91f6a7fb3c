/*
 * Splits an SVG into the parts of a skeleton and turns a part into a trimmed texture. The
 * constructor keeps the root tag with its defs as a common header, and lists each group directly
 * below the root once for every place that its class names. Draw puts one such group back between
 * header and end tag, renders it, cuts off the empty rows and columns and returns the picture with
 * its edges in drawing units.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Kessar.Engine;

/// <summary>An SVG file whose groups are the parts of a skeleton, drawn where they lie at rest.</summary>
sealed class SkeletonArt
{
    readonly string header;
    readonly SKRect area;
    readonly float density;

    public SkeletonArt(string svg, float density)
    {
        XElement root = XElement.Parse(svg);
        string box = (string?)root.Attribute("viewBox") ?? throw new FormatException("a skeleton's picture needs a viewBox");
        float[] edges = [.. box.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
        area = SKRect.Create(edges[0], edges[1], edges[2], edges[3]);
        this.density = density;
        var frame = new XElement(root.Name, root.Attributes(), root.Elements().Where(e => e.Name.LocalName == "defs"));
        frame.SetAttributeValue("width", edges[2]);
        frame.SetAttributeValue("height", edges[3]);
        // Empty text forces a separate end tag even without defs. Otherwise the element could
        // close with "/>" and the next line would cut into its attributes.
        frame.Add("");
        header = frame.ToString(SaveOptions.DisableFormatting)[..^"</svg>".Length];
        Parts = [.. root.Elements().Where(e => e.Name.LocalName == "g").SelectMany(Named)];
    }

    /// <summary>Slot, variant and drawing of every part.</summary>
    public (string Slot, string Variant, string Drawing)[] Parts { get; }

    static IEnumerable<(string, string, string)> Named(XElement group)
    {
        // The class "hand hand:open" gives the same drawing twice, as slot hand with variant ""
        // and with variant "open". A group without a class gives no part.
        string[] places = ((string?)group.Attribute("class") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        group.SetAttributeValue("class", null);
        string drawing = group.ToString(SaveOptions.DisableFormatting);
        foreach (string place in places)
            yield return place.Split(':') is [var slot, var variant] ? (slot, variant, drawing) : (place, "", drawing);
    }

    /// <summary>Draws a part as finely as the screen shows it and cuts it out of the empty area round it.</summary>
    public AttachmentPicture? Draw(string drawing, string name, float originX, float originY)
    {
        float density = this.density * UIImage.PixelsPerUnit / TextureArt.FullDensity;
        using var svg = new SKSvg();
        if (svg.FromSvg(header + drawing + "</svg>") is not { } picture) return null;

        int width = (int)MathF.Ceiling(area.Width * density), height = (int)MathF.Ceiling(area.Height * density);
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(density);
            canvas.DrawPicture(picture);
        }
        // One uint is one pixel. Alpha is premultiplied, so a fully transparent pixel is 0 in all
        // four bytes.
        ReadOnlySpan<uint> pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        int top = 0, bottom = height, left = width, right = 0;
        while (top < bottom && !Any(pixels, top)) top++;
        while (bottom > top && !Any(pixels, bottom - 1)) bottom--;
        if (top == bottom) return null;
        for (int y = top; y < bottom; y++)
        {
            ReadOnlySpan<uint> row = pixels.Slice(y * width, width);
            // An empty row between filled ones finds -1, which becomes width here and 0 below, so
            // it moves neither edge.
            left = Math.Min(left, row.IndexOfAnyExcept(0u) is >= 0 and int first ? first : width);
            right = Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1);
        }

        // An empty border keeps turned edges smooth.
        (left, top, right, bottom) = (left - 1, top - 1, right + 1, bottom + 1);
        int w = right - left, h = bottom - top;
        uint[] cut = new uint[w * h];
        // Only the inside is copied, since the border may lie outside the bitmap: ink in columns 0
        // to 9 gives left -1 and w 12, and 10 pixels are read from column 0.
        for (int y = 1; y < h - 1; y++)
            pixels.Slice((top + y) * width + left + 1, w - 2).CopyTo(cut.AsSpan(y * w + 1));

        var texture = new Texture(w, h);
        texture.Store(MemoryMarshal.AsBytes(cut.AsSpan()), w, h, Vector2.One, TextureAtlas.Parts);
        // Bitmap column 0 is the left edge of the viewBox. With area.Left -50, density 2 and left
        // 9, the picture starts at originX - 45.5.
        originX += area.Left;
        originY += area.Top;
        return new(new Sprite(texture, name), originX + left / density, originY + top / density,
            originX + right / density, originY + bottom / density);

        bool Any(ReadOnlySpan<uint> all, int row) => all.Slice(row * width, width).ContainsAnyExcept(0u);
    }
}
