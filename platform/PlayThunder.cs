using Kessar.Engine;

namespace Kessar;

/// <summary>Thunder at the start of each cycle of the particle effect that carries it.</summary>
public class PlayThunder : Behaviour
{
    public const float VOLUME = 0.25f;
    const float LATEST = 0.1f;

    public AudioSource audioThunder;
    public Particles part;
    public SoundClip source;

    protected override void Start()
    {
        part = ((IParticleObject)Object).Particles;
        source = Resources.Clip("ingame/amThanh/thunder");
        audioThunder = new AudioSource { Clip = source, Volume = VOLUME };
    }

    protected override void Frame()
    {
        if (part.Time <= LATEST && !audioThunder.Playing && MySound.isMusic) audioThunder.Play();
    }
}
