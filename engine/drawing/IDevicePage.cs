namespace Kessar.Engine;

/// <summary>Holds the pixels of a page: a texture of the graphics device, or plain memory.</summary>
public interface IDevicePage : IDisposable
{
    /// <summary>Writes the rows of the area, which begin at the start of the array.</summary>
    void Write(Clip area, uint[] pixels);
}
