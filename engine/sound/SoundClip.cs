namespace Kessar.Engine;

/// <summary>A sound whose length is known at once; its samples are made on request.</summary>
public sealed class SoundClip(string name, int length, int channels, int rate, Action<Span<float>> write)
{
    public string Name { get; } = name;

    /// <summary>Samples of one channel.</summary>
    public int Length { get; } = length;
    public int Channels { get; } = channels;

    /// <summary>Samples a second.</summary>
    public int Rate { get; } = rate;

    public long Milliseconds => Length * 1000L / Rate;

    /// <summary>Writes all channels interleaved, -1 to 1. Any thread may call it; the clip does not keep the samples.</summary>
    public void Write(Span<float> samples) => write(samples);

    public float[] Samples()
    {
        float[] samples = new float[Length * Channels];
        Write(samples);
        return samples;
    }
}
