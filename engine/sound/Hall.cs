/*
 * Adds reverberation to finished stereo music, in place. Fill treats left and right one after the
 * other, each with filters of its own. Answer gives a sample to the combs side by side, adds up
 * what they return, and passes the sum through the all-passes in turn. The filters remember what
 * they were given, so samples must come in order.
 */
using System.Runtime.CompilerServices;

namespace Kessar.Engine;

/// <summary>The reverberation of the music: echoes that grow dense and dull.</summary>
sealed class Hall(int rate)
{
    const float Feedback = 0.8f, Dullness = 0.35f;

    static readonly float[] walls = [0.0297f, 0.0371f, 0.0411f, 0.0437f], corners = [0.0050f, 0.0017f];

    // Seconds after which nothing is left of an echo.
    const float Length = 1.5f;

    /// <summary>Adds the echo to interleaved stereo samples.</summary>
    public void Fill(Span<float> mix, float share, bool loops)
    {
        for (int side = 0; side < 2; side++)
        {
            // The right side's delays are 0.7 ms longer, 22 samples at a rate of 32000, so that
            // the two echoes differ.
            Comb[] combs = [.. walls.Select(w => new Comb((int)(rate * (w + side * 0.0007f))))];
            AllPass[] passes = [.. corners.Select(c => new AllPass((int)(rate * (c + side * 0.0003f))))];
            // A loop begins with the echo of its end.
            if (loops)
                for (int i = Math.Max(0, mix.Length - (int)(rate * Length) * 2); i < mix.Length; i += 2) Answer(mix[i + side], combs, passes);
            for (int i = side; i < mix.Length; i += 2) mix[i] += Answer(mix[i], combs, passes) * share;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static float Answer(float sample, Comb[] combs, AllPass[] passes)
    {
        float sum = 0;
        foreach (Comb comb in combs) sum += comb.Next(sample);
        foreach (AllPass pass in passes) sum = pass.Next(sum);
        return sum * 0.3f;
    }

    sealed class Comb(int delay)
    {
        readonly float[] line = new float[delay];
        int at;
        float dull;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public float Next(float sample)
        {
            // What was stored here a full delay ago; the place is then free for the new sample.
            float old = line[at];
            // Each round is smoothed, 65 percent new and 35 percent from the sample before, and
            // then loses a fifth of its loudness, so the echo grows dull and dies out.
            dull = old + (dull - old) * Dullness;
            line[at] = sample + dull * Feedback;
            if (++at == line.Length) at = 0;
            return old;
        }
    }

    sealed class AllPass(int delay)
    {
        readonly float[] line = new float[delay];
        int at;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public float Next(float sample)
        {
            float old = line[at];
            line[at] = sample + old * 0.5f;
            if (++at == line.Length) at = 0;
            return old - sample;
        }
    }
}
