/*
 * Turns a picture file into a sprite whose size and borders are known at once, while the pixels
 * are only requested. Open takes the density from the folder name, and Read chooses between vector
 * and bitmap by the extension. ReadRoot takes size and borders from the SVG's root element alone.
 * Malformed content gives null, but read errors pass through to the caller, whose shelf tries
 * again later.
 */
using System.Globalization;
using System.Xml;

namespace Kessar.Engine;

/// <summary>Makes sprites from picture files.</summary>
static class PictureFile
{
    const string Vector = ".svg";

    // Graphics devices take no larger textures.
    const int LargestSide = 8192 - 2 * Raster.Rim;

    /// <summary>The first that exists is used: a finished bitmap replaces the vector picture.</summary>
    public static readonly string[] Endings = [".png", ".jpg", ".jpeg", Vector];

    public static Sprite? Open(string file, string path)
    {
        try
        {
            float density = DensityOf(file);
            TextureArt? art = Read(file, path, density, out Borders borders);
            if (art is null || Math.Max(art.Texture.Width, art.Texture.Height) > LargestSide) return null;
            // Asked for only after the size check, so a refused picture is never queued for
            // drawing.
            art.Ask();
            return new Sprite(art.Texture, Path.GetFileName(path)) { Path = path, Borders = borders, Density = density };
        }
        catch (Exception e) when (e is XmlException or InvalidDataException or FormatException)
        {
            return null;
        }
    }

    // Pictures drawn for one zoom lie in a folder named after it.
    static float DensityOf(string file)
    {
        string folder = Path.GetFileName(Path.GetDirectoryName(file)!);
        return folder is "2" or "3" ? folder[0] - '0' : TextureArt.FullDensity;
    }

    static TextureArt? Read(string file, string path, float density, out Borders borders)
    {
        byte[] bytes = File.ReadAllBytes(file);
        if (file.EndsWith(Vector, StringComparison.OrdinalIgnoreCase))
        {
            (int width, int height) = ReadRoot(bytes, out borders);
            return new VectorArt(bytes, width, height, density);
        }
        // A bitmap that replaces a vector picture keeps the borders that were declared there.
        borders = default;
        if (Resources.Files.Find(path, Vector) is { } drawn)
        {
            ReadRoot(File.ReadAllBytes(drawn), out borders);
            // Borders are declared in the vector's pixels, so they are converted to the bitmap's
            // density; equal densities leave them as they are.
            borders = borders.Scaled(density / DensityOf(drawn));
        }
        return BitmapArt.Open(bytes, density);
    }

    static (int Width, int Height) ReadRoot(byte[] svg, out Borders borders)
    {
        // By default the reader throws at a DOCTYPE, which SVG files often carry.
        using var xml = XmlReader.Create(new MemoryStream(svg), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
        xml.MoveToContent();
        float[] box = Numbers(xml.GetAttribute("viewBox"));
        float width = Length(xml.GetAttribute("width"), box is [_, _, var w, _] ? w : 0);
        float height = Length(xml.GetAttribute("height"), box is [_, _, _, var h] ? h : 0);
        borders = Numbers(xml.GetAttribute("data-slice")) is [var left, var top, var right, var bottom] ? new(left, top, right, bottom) : default;
        // Written as a negation so that NaN is refused as well.
        if (!(width >= 1 && height >= 1)) throw new InvalidDataException("a picture without a size");
        return ((int)MathF.Round(width), (int)MathF.Round(height));

        // Percentages and missing lengths fall back to the viewBox: "100%" with "0 0 64 32" gives
        // a width of 64, "48px" gives 48. Other units, such as "2em", throw a FormatException.
        static float Length(string? text, float otherwise) =>
            text is null || text.EndsWith('%') ? otherwise : Numbers(text.Replace("px", "")) is [var n] ? n : otherwise;

        static float[] Numbers(string? text) => text is null ? []
            : [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
    }
}
