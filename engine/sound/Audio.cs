namespace Kessar.Engine;

/// <summary>What makes sounds heard. The window brings the machine's speakers; without them everything plays in silence.</summary>
public interface ISpeaker
{
    /// <summary>Begins to make a clip ready, so that it is heard at once when it is played.</summary>
    void Prepare(SoundClip clip);

    /// <summary>Plays the source's clip from its beginning.</summary>
    void Play(AudioSource source);

    /// <summary>False as long as the clip that the source plays is still being made.</summary>
    bool IsHeard(AudioSource source);

    void Stop(AudioSource source);

    /// <summary>Volume or looping of a playing source has changed.</summary>
    void Adjust(AudioSource source);

    void Mute(bool muted);
}

public static class Audio
{
    public static ISpeaker? Speaker { get; set; }

    /// <summary>Nothing is heard, while all sources play on.</summary>
    public static bool Muted
    {
        get;
        set
        {
            field = value;
            Speaker?.Mute(value);
        }
    }
}
