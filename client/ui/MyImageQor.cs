using Kessar.Engine;

namespace Kessar;

/// An icon of the cache.
public class MyImageQor
{
    public int idImage;

    /// A blank of 1 x 1 until the server has answered; none for the id -1.
    public Sprite spr;
    public long timerequest;

    /// The server's answer is outstanding.
    public bool isRequest;
    public long timeUse = GameCanvas.getTime();
}
