namespace Kessar;

/// <summary>A picture or an animation from the server that waits in the <c>PictureQueue</c> for its turn.</summary>
public interface IQueuedPicture
{
    /// <summary>The usual bytes of one of its kind.</summary>
    int usualSize { get; }

    /// <summary>The picture is missing on the screen now.</summary>
    bool isMissed { get; }

    void request();

    /// <summary>Called when the picture will not arrive: it has to be requested again.</summary>
    void forgetRequest();
}
