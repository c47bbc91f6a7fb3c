namespace Kessar.Engine;

/// <summary>Plays sounds. The window sets the machine's speakers; without them all is silent.</summary>
public interface ISpeaker
{
    /// <summary>Makes a clip ready, so that it is heard at once when it is played.</summary>
    void Prepare(SoundClip clip);

    /// <summary>Plays the source's clip from its beginning.</summary>
    void Play(AudioSource source);

    /// <summary>False while the source's clip is still being made.</summary>
    bool IsHeard(AudioSource source);

    void Stop(AudioSource source);

    /// <summary>Volume or looping of a playing source has changed.</summary>
    void Adjust(AudioSource source);

    void Mute(bool muted);
}

public static class Audio
{
    public static ISpeaker? Speaker { get; set; }

    /// <summary>Sources play on in silence.</summary>
    public static bool Muted { set => Speaker?.Mute(value); }
}
