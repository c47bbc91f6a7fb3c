using Kessar.Engine;

namespace Kessar;

/// <summary>An icon of the cache.</summary>
public class MyImageQor
{
    public int idImage;

    /// <summary>A blank of 1 x 1 until the server has answered; none for the id -1.</summary>
    public Sprite spr;
    public long timerequest;

    /// <summary>The server's answer is outstanding.</summary>
    public bool isRequest;
    public long timeUse = GameCanvas.getTime();
}
