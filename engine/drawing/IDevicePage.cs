namespace Kessar.Engine;

/// <summary>What holds the pixels of a page: a texture of the graphics device, or plain memory.</summary>
public interface IDevicePage : IDisposable
{
    /// <summary>The pixels are the rows of the area, from the start of the array.</summary>
    void Write(Clip area, uint[] pixels);
}
