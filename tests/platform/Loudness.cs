/*
 * Measures a clip by filtering each channel, squaring the result and adding the channels up to one
 * power per moment. OfAll takes the mean over the clip, while OfLoudest takes the strongest window
 * of 0.4 seconds, moved in steps of 0.1. Both turn that power into a level on a logarithmic scale,
 * with the playing volume included.
 */
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>How loud people find a clip, in LUFS, as ITU-R BS.1770 measures it.</summary>
static class Loudness
{
    // Seconds: shorter sounds seem softer.
    const double Moment = 0.4, Step = 0.1;

    public static double OfAll(SoundClip clip, float volume) => Level(Weighted(clip).Average(), volume);

    public static double OfLoudest(SoundClip clip, float volume)
    {
        double[] power = Weighted(clip);
        int moment = (int)(Moment * clip.Rate), step = (int)(Step * clip.Rate);
        // The sum is divided by a whole window even where the clip ends sooner, so an even sound
        // of 0.2 seconds gets half the power, about 3 units less. The added 1 gives a clip shorter
        // than a step its window too.
        return Level(Enumerable.Range(0, power.Length / step + 1).Max(i => power.Skip(i * step).Take(moment).Sum()) / moment, volume);
    }

    /// <summary>
    /// Power grows with the square of the amplitude, so volume 0.5 lowers the level by about 6.
    /// Silence gives negative infinity.
    /// </summary>
    static double Level(double power, float volume) => -0.691 + 10 * Math.Log10(power * volume * volume);

    // The power of each moment, both channels together, with the high tones raised and the lowest left out.
    static double[] Weighted(SoundClip clip)
    {
        float[] samples = clip.Samples();
        double[] power = new double[clip.Length];
        for (int channel = 0; channel < clip.Channels; channel++)
        {
            // Filters remember earlier samples, so each channel needs a new pair.
            Filter shelf = Filter.HighShelf(clip.Rate), pass = Filter.HighPass(clip.Rate);
            for (int i = 0; i < power.Length; i++)
            {
                double heard = pass.Next(shelf.Next(samples[i * clip.Channels + channel]));
                power[i] += heard * heard;
            }
        }
        return power;
    }

    /// <summary>
    /// A second-order filter whose coefficients are already divided by a0, as Next expects.
    /// </summary>
    sealed class Filter(double b0, double b1, double b2, double a1, double a2)
    {
        double first, second;

        public static Filter HighShelf(int rate)
        {
            const double Width = 0.7071752, Gain = 1.5848647, Middle = 1.2587209;
            // The tangent fits the corner frequency to the clip's rate. High tones end up
            // multiplied by Gain, about 4 dB, and the lowest by 1.
            double k = Math.Tan(Math.PI * 1681.97445 / rate), a0 = 1 + k / Width + k * k;
            return new((Gain + Middle * k / Width + k * k) / a0, 2 * (k * k - Gain) / a0, (Gain - Middle * k / Width + k * k) / a0,
                2 * (k * k - 1) / a0, (1 - k / Width + k * k) / a0);
        }

        public static Filter HighPass(int rate)
        {
            const double Width = 0.5003270;
            double k = Math.Tan(Math.PI * 38.1354709 / rate), a0 = 1 + k / Width + k * k;
            // The factors 1, -2, 1 add up to 0, so a constant offset dies away.
            return new(1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / Width + k * k) / a0);
        }

        public double Next(double sample)
        {
            double result = b0 * sample + first;
            // The order matters: this needs the old second, which the next line replaces.
            first = b1 * sample - a1 * result + second;
            second = b2 * sample - a2 * result;
            return result;
        }
    }
}
