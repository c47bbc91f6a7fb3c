namespace Kessar.Engine;

/// <summary>A page's pixels for painting without a graphics device.</summary>
sealed class SoftwarePage(TexturePage page) : IDevicePage
{
    uint[] texels = new uint[page.Width * page.Height];
    int erasures = page.Erasures;

    /// <summary>The pictures that are on the page now stay in the array, whatever happens to the page later.</summary>
    public static uint[] PixelsOf(TexturePage page)
    {
        var device = (SoftwarePage)(page.Device ??= new SoftwarePage(page));
        page.Flush();
        return device.texels;
    }

    public void Write(Clip area, uint[] pixels)
    {
        if (erasures != page.Erasures) (texels, erasures) = ([.. texels], page.Erasures);
        for (int row = 0; row < area.Height; row++)
            Array.Copy(pixels, row * area.Width, texels, (area.Y + row) * page.Width + area.X, area.Width);
    }

    /// <summary>Its pixels are an ordinary array.</summary>
    public void Dispose() { }
}
