/*
 * Makes the samples of a score when its clip is asked for them; Clip itself only works out the
 * length. Render makes each different tone once in mono, lays it into the stereo mix wherever it
 * occurs, then applies the hall, the fade and the final level, in that order. Make begins with
 * Count, since sines and noise both read the waves it counts, and ends with Shape, which bends the
 * two together. Between calls only the sine table is kept.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kessar.Engine;

/// <summary>Turns scores into samples.</summary>
static class Synthesizer
{
    public const int Rate = 32000;
    const int Channels = 2;
    const float Peak = 0.9f;

    // Seconds after the last tone in which the hall falls silent.
    const float Echo = 1.2f;

    // Waves a sample. Near a half, a sine would fold back as a false tone.
    const float HighestStep = 0.45f;

    // The note A4, as a pitch and in waves a second.
    const float TuningPitch = 69, TuningFrequency = 440;

    /// <summary>
    /// Must be a power of two, as Make uses SineLength - 1 as a mask to wrap its index.
    /// </summary>
    const int SineLength = 4096;

    static readonly float[] sine = [.. Enumerable.Range(0, SineLength).Select(i => MathF.Sin(i * MathF.Tau / SineLength))];

    extension(Score score)
    {
        public SoundClip Clip(string name) => new(name, score.Samples, Channels, Rate, mix => Render(score, mix));

        // Samples of one channel. A set length wins; a loop needs no room for its tails, which are
        // laid over its beginning; otherwise the latest release and the echo are added.
        int Samples => (int)(Rate * (score.Length ?? (score.Loops ? score.Seconds
            : score.Tones.Max(t => t.Start + t.Length + t.Instrument.Release) + (score.Hall > 0 ? Echo : 0))));
    }

    static int SamplesOf(Tone tone) => (int)((tone.Length + tone.Instrument.Release) * Rate);

    static void Render(Score score, Span<float> mix)
    {
        mix.Clear();
        Span<Stereo> room = MemoryMarshal.Cast<float, Stereo>(mix);
        int longest = score.Tones.Select(SamplesOf).DefaultIfEmpty().Max();
        using NativeBuffer<float> tone = new(longest);
        using NativeBuffer<double> waves = new(longest);
        // The same tone occurs often: it is made once and added wherever it sounds.
        foreach (IGrouping<Tone, Tone> same in score.Tones.GroupBy(t => t with { Start = 0, Volume = 0 }))
        {
            Tone t = same.Key;
            int count = SamplesOf(t);
            Make(t, tone.Span[..count], waves.Span[..count]);
            float pan = t.Instrument.Pan;
            foreach (Tone place in same)
            {
                // Outside a loop a tone is cut at the end of the mix, and one that starts beyond
                // it gets 0 samples; Lay would otherwise carry the rest to the beginning.
                int at = (int)(place.Start * Rate), heard = score.Loops ? count : Math.Clamp(room.Length - at, 0, count);
                Lay(tone.Span[..heard], room, at, place.Volume * (1 - pan), place.Volume * (1 + pan));
            }
        }
        if (score.Hall > 0) new Hall(Rate).Fill(mix, score.Hall, score.Loops);
        if (score.Length != null) Fade(mix[(mix.Length / 2)..]);

        float loudest = 0;
        foreach (float sample in mix) loudest = Math.Max(loudest, Math.Abs(sample));
        if (loudest == 0) return;
        // Without a volume, quiet scores keep their level and louder ones come down to 0.9: a peak
        // of 1.8 is halved, one of 0.6 stays. Silence has to return before this, as it would
        // divide by 0.
        float scale = (score.Volume ?? Math.Min(loudest, Peak)) / loudest;
        for (int i = 0; i < mix.Length; i++) mix[i] = Math.Clamp(mix[i] * scale, -1, 1);
    }

    static void Fade(Span<float> samples)
    {
        for (int i = 0; i < samples.Length; i++)
        {
            float left = 1 - (float)i / samples.Length;
            samples[i] *= left * left;
        }
    }

    // Sound beyond the end of a loop continues at its beginning.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Lay(ReadOnlySpan<float> tone, Span<Stereo> mix, int at, float left, float right)
    {
        foreach (float sample in tone)
        {
            if (at >= mix.Length) at = 0;
            ref Stereo s = ref mix[at++];
            s.Left += sample * left;
            s.Right += sample * right;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Make(Tone tone, Span<float> samples, Span<double> waves)
    {
        Instrument i = tone.Instrument;
        int sustained = (int)(tone.Length * Rate);
        Count(tone, waves, sustained);
        samples.Clear();
        ReadOnlySpan<float> curve = sine;
        foreach (Partial partial in i.Partials)
        {
            if (Step(tone.Pitch) * partial.Ratio > HighestStep) continue;
            // The fade is applied at each sample and multiplies up to exp(-Decay) in a second: a
            // decay of 2.2 leaves 11 percent.
            float gain = partial.Gain, fade = MathF.Exp(-partial.Decay / Rate);
            double scale = partial.Ratio * SineLength;
            for (int k = 0; k < samples.Length; k++)
            {
                // The mask keeps only the fraction of a wave: 1.25 waves at ratio 1 give 5120,
                // which becomes 1024, a quarter of the table, where the sine is 1.
                samples[k] += curve[(int)(waves[k] * scale) & (SineLength - 1)] * gain;
                gain *= fade;
            }
        }
        if (i.Noise > 0) AddNoise(i, samples, waves);
        Shape(i, samples, sustained);
    }

    // Waves per sample at that pitch.
    static float Step(float pitch) => TuningFrequency * MathF.Pow(2, (pitch - TuningPitch) / 12) / Rate;

    // Counts the waves up to each sample.
    static void Count(Tone tone, Span<double> waves, int sustained)
    {
        Instrument i = tone.Instrument;
        // The slide is a factor that, applied once for each sustained sample, leads from the first
        // pitch to the last; the release then stays there.
        float step = Step(tone.Pitch), slide = MathF.Pow(Step(tone.EndPitch) / step, 1f / sustained);
        float strike = i.Strike, calm = MathF.Exp(-45f / Rate), sway = 0;
        double sum = 0;
        for (int k = 0; k < waves.Length; k++)
        {
            waves[k] = sum;
            sum += step * (1 + strike + i.Vibrato * sine[(int)sway]);
            if (k < sustained) step *= slide;
            strike *= calm;
            sway += i.VibratoRate * SineLength / Rate;
            if (sway >= SineLength) sway -= SineLength;
        }
    }

    // White noise through a filter that follows the pitch.
    static void AddNoise(Instrument i, Span<float> samples, ReadOnlySpan<double> waves)
    {
        // The fixed seed starts each tone with the same noise, so a clip comes out alike each time
        // it is made.
        uint seed = 12345;
        float low = 0, band = 0, gain = i.Noise * (1 - i.NoiseWidth * 0.5f), fade = MathF.Exp(-i.NoiseDecay / Rate);
        float damping = 0.08f + i.NoiseWidth * 1.3f;
        for (int k = 0; k < samples.Length - 1; k++)
        {
            seed = seed * 1664525 + 1013904223;
            float white = (int)seed * (1f / int.MaxValue);
            float f = Math.Min(1, MathF.Tau * (float)(waves[k + 1] - waves[k]));
            low += f * band;
            band += f * (white - low - damping * band);
            samples[k] += band * gain;
            gain *= fade;
        }
    }

    static void Shape(Instrument i, Span<float> samples, int sustained)
    {
        if (i.Swells)
        {
            for (int k = 0; k < samples.Length; k++)
            {
                // Half a sine, squared: 0 at the start, 1 in the middle and back towards 0. It
                // spans the release too, so no attack or fade follows.
                float part = sine[(int)((float)k / samples.Length * SineLength / 2)];
                samples[k] *= part * part;
            }
            return;
        }
        int attack = Math.Min((int)(i.Attack * Rate), sustained);
        for (int k = 0; k < attack; k++) samples[k] *= (float)k / attack;
        Fade(samples[sustained..]);
    }

    struct Stereo
    {
        /// <summary>
        /// The order is that of the interleaved samples, which Render casts to this struct; a
        /// further field would shift them.
        /// </summary>
        public float Left, Right;
    }
}
