namespace Kessar.Engine;

/// <summary>Plays one clip at a time. It follows the engine's clock, so it behaves the same without speakers.</summary>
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

    /// <summary>The sound has begun: at once without speakers.</summary>
    public bool Heard => Playing && Audio.Speaker?.IsHeard(this) != false;

    /// <summary>The speaker's own data for this source.</summary>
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
