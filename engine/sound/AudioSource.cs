namespace Kessar.Engine;

/// <summary>Plays one clip at a time. It keeps time by the engine's clock, so it goes the same way with and without speakers.</summary>
public sealed class AudioSource
{
    bool started;
    long end;

    public SoundClip? Clip { get; set; }

    /// <summary>0 to 1.</summary>
    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            if (Playing) Audio.Speaker?.Adjust(this);
        }
    } = 1;

    /// <summary>May change while the clip plays.</summary>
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

    /// <summary>Its sound has begun. Without speakers that is at once.</summary>
    public bool Heard => Playing && Audio.Speaker?.IsHeard(this) != false;

    /// <summary>What the speaker keeps for the source.</summary>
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
