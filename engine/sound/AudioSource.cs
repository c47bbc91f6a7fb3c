namespace Kessar.Engine;

/// Plays one clip at a time. It keeps time by the engine's clock, so it goes the same way with and without speakers.
public sealed class AudioSource
{
    bool started;
    long end;

    public SoundClip? Clip { get; set; }

    /// 0 to 1.
    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            if (Playing) Audio.Speaker?.Adjust(this);
        }
    } = 1;

    /// May change while the clip plays.
    public bool Loop
    {
        get;
        set
        {
            started = Playing;
            field = value;
            if (started) Audio.Speaker?.Adjust(this);
        }
    }

    public bool Playing => started && (Loop || Clock.Milliseconds < end);

    /// Its sound has begun. Without speakers that is at once.
    public bool Heard => Playing && Audio.Speaker?.IsHeard(this) != false;

    /// What the speaker keeps for the source.
    public object? Voice { get; set; }

    public void Play()
    {
        if (Clip is null) return;
        started = true;
        end = Clock.Milliseconds + Clip.Milliseconds;
        Audio.Speaker?.Play(this);
    }

    public void Stop()
    {
        if (!started) return;
        started = false;
        Audio.Speaker?.Stop(this);
    }
}
