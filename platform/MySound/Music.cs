/*
 * Plays music tracks and fades them by two flags per track, which the methods here set and update
 * acts on once a frame. While isStart is true the volume rises; while isClose is false it falls
 * until the track stops. A fade therefore needs update to keep running.
 */
using Kessar.Engine;

namespace Kessar;

public static partial class MySound
{
    const float FADE = 0.006f, FULL = 0.2f;
    const int NO_TRACK = -1;

    /// <summary>Starts a track, unless it is already playing.</summary>
    public static void playMus(int type, float vl, bool loop)
    {
        if (!isMusic || audioMusic == null || isOn(type)) return;
        startMusic(vl, type, loop);
        // Has to follow startMusic, whose loop may clear isStart for this track too.
        isStart[type] = true;
    }

    public static void startMusic(float volume, int pos, bool isLoop)
    {
        if (audioMusic?[pos] is not { } source) return;
        if (!isAmbient(pos))
            for (int i = 0; i < l1; i++) fadeOut(i);
        // The loop above may have marked this track as fading out as well; without this line
        // update would lower and stop it.
        isClose[pos] = true;
        source.Clip = musicMusic[pos] ??= Resources.Clip(FOLDER_MUSIC + pathMusic[pos]);
        source.Volume = volume;
        source.Play();
        source.Loop = isLoop;
        indexMusicPLaying = pos;
    }

    /// <summary>Ambient sounds join the music instead of replacing it.</summary>
    static bool isAmbient(int track) => track is MGiotuyet or MHangdong or MDeKeu or MChimKeu or MDoiKeu or MGhost;

    static void fadeOut(int track) => isStart[track] = isClose[track] = false;

    public static void stopMusic(int pos)
    {
        if (audioMusic?[pos] is not { Playing: true } source) return;
        // Ends a fade-out under way, so that update leaves the stopped track alone.
        isClose[pos] = true;
        source.Stop();
    }

    // The track plays, and is not fading out.
    static bool isOn(int track) => audioMusic[track].Playing && isClose[track];

    public static void stopAllMusic(int but = NO_TRACK)
    {
        for (int i = 0; i < l1; i++)
            if (audioMusic[i].Playing && i != but) fadeOut(i);
    }

    public static void stopAllMusicMap(int but = NO_TRACK)
    {
        stopAllMusic(but);
        stopAllSounds();
    }

    public static void stopAllz()
    {
        for (int i = 0; i < l1; i++) stopMusic(i);
        stopAllSounds();
    }

    /// <summary>Updates the fades, once a frame.</summary>
    public static void update()
    {
        for (int i = 0; i < l1; i++)
        {
            AudioSource source = audioMusic[i];
            if (isStart[i] && source.Heard)
            {
                // From 0 this takes 34 frames, as 33 steps of 0.006 make only 0.198.
                source.Volume += FADE;
                if (source.Volume >= FULL) isStart[i] = false;
            }
            if (isClose[i]) continue;
            // From 0.2 the volume is used up after 34 steps; the next frame stops the track and
            // sets isClose, which ends the fade.
            if (source.Volume > 0) source.Volume -= FADE;
            else
            {
                isClose[i] = true;
                source.Stop();
            }
        }
    }
}
