namespace Kessar;

/// <summary>Something to look at that has to come from the server, and waits in the PictureQueue for its turn.</summary>
public interface IQueuedPicture
{
    /// <summary>Bytes that one of its kind takes.</summary>
    int usualSize { get; }

    /// <summary>The player would see it now.</summary>
    bool isMissed { get; }

    void request();

    /// <summary>The picture does not come any more. Whoever needs it asks anew.</summary>
    void forgetRequest();
}
