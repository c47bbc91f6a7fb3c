namespace Kessar.Engine;

/// What makes sounds heard. The window brings the machine's speakers; without them everything plays in silence.
public interface ISpeaker
{
    /// Begins to make a clip ready, so that it is heard at once when it is played.
    void Prepare(SoundClip clip);

    /// Plays the source's clip from its beginning.
    void Play(AudioSource source);

    /// False as long as the clip that the source plays is still being made.
    bool IsHeard(AudioSource source);

    void Stop(AudioSource source);

    /// Volume or looping of a playing source has changed.
    void Adjust(AudioSource source);

    void Mute(bool muted);
}

public static class Audio
{
    public static ISpeaker? Speaker { get; set; }

    /// Nothing is heard, while all sources play on.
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
