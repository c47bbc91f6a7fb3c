namespace Kessar.Engine;

/// <summary>A page's pixels for painting without a graphics device.</summary>
sealed class SoftwarePage(TexturePage page) : IDevicePage
{
    uint[] texels = new uint[page.Width * page.Height];
    int erasures = page.Erasures;

    /// <summary>The pictures on the page stay in the array, even if the page changes later.</summary>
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

    /// <summary>The pixels are an ordinary array.</summary>
    public void Dispose() { }
}
