/*
 * Starts and stops sounds by slot, using the copies that init has set up. The playing methods all
 * pass through play, which checks the player's setting, and end in startSound, which takes the
 * first idle copy. Until init has created the arrays, starting and stopping do nothing.
 */
using Kessar.Engine;

namespace Kessar;

public static partial class MySound
{
    public static void playClick() => playSound(sBClick, 0.5f);

    public static void playSound(int id, float volume) => play(id, volume, false);
    public static void playSound(int id, float volume, bool isLoop) => play(id, volume, isLoop);
    public static void playSound1(int id, float volume) => play(id, volume, false);

    /// <summary>
    /// Switching isSound off only blocks new sounds; those already playing go on. A direct call of
    /// startSound skips this check.
    /// </summary>
    public static void play(int id, float volume, bool isLoop)
    {
        if (isSound) startSound(volume, id, isLoop);
    }

    /// <summary>When all copies of a slot are busy, the request is dropped.</summary>
    public static void startSound(float volume, int pos, bool isLoop)
    {
        if (audioSounds == null) return;
        for (int i = 0; i < audioSounds[pos].Length; i++)
        {
            AudioSource source = audioSounds[pos][i];
            if (source == null || source.Playing) continue;
            // A clip that is still missing is loaded now and kept for the next time.
            source.Clip = musicSound[pos][i] ??= Resources.Clip(FOLDER_SOUND + pathSound[pos][i]);
            source.Volume = volume;
            source.Play();
            // Set at each start, because a reused copy would otherwise keep the value of its
            // previous sound.
            source.Loop = isLoop;
            return;
        }
    }

    /// <summary>Stops one copy, the first that plays.</summary>
    public static void stopSound(int pos)
    {
        // Loading a slot calls this before its sources exist, so null entries must be passed over
        // too.
        if (audioSounds == null) return;
        foreach (AudioSource source in audioSounds[pos])
            if (source is { Playing: true })
            {
                source.Stop();
                return;
            }
    }

    static void stopAllSounds()
    {
        for (int i = 0; i < pathSound.Length; i++) stopSound(i);
    }
}
