namespace Kessar.Engine;

/// What holds the pixels of a page: a texture of the graphics device, or plain memory.
public interface IDevicePage : IDisposable
{
    /// The pixels are the rows of the area, from the start of the array.
    void Write(Clip area, uint[] pixels);
}
