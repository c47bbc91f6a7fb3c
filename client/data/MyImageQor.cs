using Kessar.Engine;

namespace Kessar;

/// <summary>An icon of the cache.</summary>
public class MyImageQor : IQueuedPicture
{
    const int USUAL_SIZE = 6 << 10;

    public int idImage;

    /// <summary>A blank of 1 x 1 until the server has answered; none for the id -1.</summary>
    public Sprite spr;
    public long timerequest;

    /// <summary>The server's answer is outstanding.</summary>
    public bool isRequest;
    public long timeUse = GameCanvas.getTime();

    int IQueuedPicture.usualSize => USUAL_SIZE;
    bool IQueuedPicture.isMissed => true;

    void IQueuedPicture.request()
    {
        timerequest = GameCanvas.getTime();
        Service.gI().requestIcon(idImage);
    }

    void IQueuedPicture.forgetRequest() => ManagerImgSmall.forget(this);
}
