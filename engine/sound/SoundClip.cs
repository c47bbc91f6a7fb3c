namespace Kessar.Engine;

/// <summary>A sound whose length is known at once; its samples are made when somebody wants to hear it.</summary>
public sealed class SoundClip(string name, int length, int channels, int rate, Action<Span<float>> write)
{
    public string Name { get; } = name;

    /// <summary>Samples of one channel.</summary>
    public int Length { get; } = length;
    public int Channels { get; } = channels;

    /// <summary>Samples a second.</summary>
    public int Rate { get; } = rate;

    public long Milliseconds => Length * 1000L / Rate;

    /// <summary>All channels interleaved, -1 to 1. Any thread may ask; the clip does not keep them.</summary>
    public void Write(Span<float> samples) => write(samples);

    public float[] Samples()
    {
        float[] samples = new float[Length * Channels];
        Write(samples);
        return samples;
    }
}
