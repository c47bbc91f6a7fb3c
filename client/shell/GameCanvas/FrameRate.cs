/*
 * Measures the frame rate for display; checkFPS must run once a frame, since each call counts as
 * one.
 */
using System.Globalization;
using Kessar.Engine;

namespace Kessar;

public partial class GameCanvas
{
    const float updateInterval = 0.5f;

    static int fps, frames, tick, minFPS = 80, result;
    static float accum, timeleft = updateInterval;
    static string textRate = "0";

    /// <summary>The frames a second, averaged over half a second.</summary>
    public static string checkFPS()
    {
        timeleft -= Clock.Delta;
        accum += Clock.Scale / Clock.Delta;
        frames++;
        if (timeleft <= 0)
        {
            timeleft = updateInterval;
            int last = fps;
            // This is the mean of the single frames' rates: alternating frames of 10 and 30 ms
            // give about 66, not 50.
            fps = (int)(accum / frames);
            // The text is rebuilt only on a change, which spares a new string.
            if (fps != last) textRate = fps.ToString(CultureInfo.InvariantCulture);
            accum = frames = 0;
        }
        if (++tick == 10) (tick, result, minFPS) = (0, minFPS, 80);
        minFPS = Math.Min(minFPS, fps);
        return textRate;
    }
}
