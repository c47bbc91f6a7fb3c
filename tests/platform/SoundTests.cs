/*
 * Checks the game's sounds and music without listening to them: a Listener records what MySound
 * plays, and clips are measured by their samples. MySound keeps its state in static members, so
 * the constructor rebuilds it for each test and Dispose clears it. Music changes volume by one
 * step per MySound.update(), which fade() calls once per frame, so the tests can predict exact
 * volumes. The base class's clock `now` is moved only where a sound needs time to finish.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class SoundTests : GameTest
{
    readonly Listener listener = new();

    public SoundTests()
    {
        MySound.audioMusic = null;
        MySound.isSound = MySound.isMusic = true;
        MySound.init(5);
        // New sources begin as if fading out.
        MySound.update();
    }

    public override void Dispose()
    {
        listener.Dispose();
        MySound.audioMusic = null;
        base.Dispose();
    }

    [Fact]
    public void Every_track_and_sound_exists_and_can_be_made()
    {
        SoundClip[] clips = [.. MySound.musicMusic, .. MySound.musicSound.SelectMany(copies => copies)];

        Assert.All(clips, Assert.NotNull);
        // Copies of a sound can share one clip, so Distinct() keeps the same samples from being
        // computed repeatedly.
        Parallel.ForEach(clips.Distinct(), clip =>
        {
            float[] samples = clip.Samples();
            // Length counts samples per channel, so a stereo clip holds twice as many values.
            Assert.Equal(clip.Length * clip.Channels, samples.Length);
            float loudest = samples.Max(Math.Abs);
            Assert.True(loudest is > 0.05f and <= 1, $"{clip.Name}: {loudest}");
        });
    }

    [Fact]
    public void Sounds_do_not_drown_the_music_and_quiet_ones_are_heard()
    {
        // Clips are measured at the volumes given here, since a loud clip played softly can match
        // a quiet one played loudly. Music has to lie within 1 of LEVEL, ambient tracks 4 to 10
        // below it, and fanfares 5 to 10 above it.
        const float MUSIC = 0.2f, AMBIENT = 0.4f, SKILL = 0.35f;
        const int LEVEL = -27;
        Assert.All(MySound.musicMusic.Where((_, track) => track is < 12 or 16), clip => Assert.InRange(Loudness.OfAll(clip, MUSIC), LEVEL - 1, LEVEL + 1));
        foreach (int track in new[] { MySound.MGiotuyet, MySound.MChimKeu, MySound.MGhost })
            Assert.InRange(Loudness.OfAll(MySound.musicMusic[track], AMBIENT), LEVEL - 10, LEVEL - 4);

        int[] fanfares = [MySound.S_HIT_EXPLOSION, MySound.S_UNLOCK, MySound.S_LEVEL_UP, MySound.S_STAR];
        Assert.All(fanfares, slot => Assert.InRange(peak(slot, 1), LEVEL + 5, LEVEL + 10));
        int[] attacks = [.. Enumerable.Range(0, MySound.sBClick), .. Enumerable.Range(MySound.S_SKILL_KIEM_120, 4), MySound.sFuzi, MySound.sTavrix];
        Assert.All(attacks, slot => Assert.InRange(peak(slot, SKILL), LEVEL - 3, LEVEL + 1));
        Assert.InRange(peak(MySound.sWalk, 0.05f), LEVEL - 8, LEVEL);
        Assert.InRange(Loudness.OfLoudest(Resources.Clip("ingame/amThanh/thunder"), PlayThunder.VOLUME), LEVEL - 2, LEVEL + 5);

        static double peak(int slot, float volume) => Loudness.OfLoudest(MySound.musicSound[slot][0], volume);
    }

    [Fact]
    public void A_sound_plays_at_once_as_often_as_it_has_copies()
    {
        // The slot has three copies, so the fourth request in the same moment is dropped. The
        // click has one copy and loses its second request.
        for (int i = 0; i < 4; i++) MySound.playSound(MySound.sHit, 0.5f);
        for (int i = 0; i < 2; i++) MySound.playSound(MySound.sBClick, 1);

        Assert.Equal([("ingame/amThanh/32", 0.5f), ("ingame/amThanh/32", 0.5f), ("ingame/amThanh/32", 0.5f), ("ingame/amThanh/34", 1)], listener.heard);

        MySound.stopSound(MySound.sHit);
        // Stopping a sound silences its first copy only; the other two play on.
        Assert.Equal([false, true, true], MySound.audioSounds[MySound.sHit].Select(copy => copy.Playing));

        // By now the click's only copy is free again, which makes the fifth sound heard.
        now += 5000;
        MySound.playSound(MySound.sBClick, 1);
        Assert.Equal(5, listener.heard.Count);
    }

    [Fact]
    public void Both_clicks_of_a_double_click_are_heard()
    {
        MySound.playSound(MySound.sBClick, 1);
        now += 150;
        MySound.playSound(MySound.sBClick, 1);

        Assert.Equal(2, listener.heard.Count);
    }

    [Fact]
    public void A_new_track_fades_over_the_old_one_and_ambient_sounds_join()
    {
        MySound.playMus(MySound.Toga, 0.1f, true);
        // Each frame adds 0.006 to the starting volume of 0.1. After 16 frames it is 0.196 and
        // still rising; the 17th gives 0.202, which passes 0.2 and ends the fade.
        fade(16);
        Assert.True(MySound.isStart[MySound.Toga]);
        fade(1);
        Assert.False(MySound.isStart[MySound.Toga]);
        Assert.Equal(0.202f, volume(MySound.Toga), 4);

        // With false as the last argument the track joins in, so the current music keeps its
        // volume. With true, below, it replaces the music.
        MySound.playMus(MySound.MDeKeu, 0.1f, false);
        fade(20);
        Assert.Equal(0.202f, volume(MySound.Toga), 4);

        MySound.playMus(MySound.Kusa, 0.1f, true);
        // Ten frames move both tracks by 0.06: the old one from 0.202 to 0.142, the new one from
        // 0.1 to 0.16. The old one needs 24 frames in all to reach zero, so 30 more are enough.
        fade(10);
        Assert.Equal(0.142f, volume(MySound.Toga), 4);
        Assert.Equal(0.16f, volume(MySound.Kusa), 4);
        fade(30);
        Assert.False(MySound.audioMusic[MySound.Toga].Playing);
        Assert.True(MySound.audioMusic[MySound.Kusa].Playing);
    }

    [Fact]
    public void Music_fades_in_once_its_clip_is_ready()
    {
        listener.isMaking = true;
        MySound.playMus(MySound.Toga, 0.1f, true);
        fade(100);
        // The fade must not advance while the clip is being made, or the music would begin at a
        // higher volume than asked for.
        Assert.Equal(0.1f, volume(MySound.Toga));

        listener.isMaking = false;
        fade(1);
        Assert.Equal(0.106f, volume(MySound.Toga), 4);
    }

    [Fact]
    public void A_track_can_fade_out_while_it_fades_in()
    {
        MySound.playMus(MySound.Toga, 0.1f, true);
        fade(3);
        MySound.stopAllMusic();
        // Three frames raised the volume to 0.118, which takes 20 frames to fall to zero. If the
        // rise went on beside the fall, the track would never get there.
        fade(25);

        Assert.False(MySound.audioMusic[MySound.Toga].Playing);
        Assert.Equal(0, volume(MySound.Toga));
    }

    [Fact]
    public void Sounds_switched_off_or_out_of_sight_are_silent()
    {
        (GameCanvas.w, GameCanvas.h) = (480, 270);
        // The view spans x from 100 to 580 and y from 50 to 320. Thus 581 is just outside, while
        // the corner (580, 320) still counts as visible.
        LoadMapgame.cm = new(100, 50);
        MySound.playSoundArena(MySound.sHit, 1, 581, 50);
        MySound.isSound = MySound.isMusic = false;
        MySound.playSoundArena(MySound.sHit, 1, 580, 320);
        MySound.playMus(MySound.Toga, 0.1f, true);
        Assert.Empty(listener.heard);
        Assert.False(MySound.isStart[MySound.Toga]);

        MySound.isSound = true;
        MySound.playSoundArena(MySound.sHit, 1, 580, 320);
        Assert.Single(listener.heard);
    }

    [Fact]
    public void A_score_may_end_before_its_last_note_begins()
    {
        ResourceFiles own = Resources.Files;
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kessar-sounds-");
        // Four notes of 0.5 fill 2, twice the stated length, so the last would begin at 1.5, after
        // the end.
        File.WriteAllText(Path.Combine(folder.FullName, "cut.score"), "length 1\ndrum 7 C4:0.5 C4:0.5 C4:0.5 C4:0.5");
        Resources.Files = new(folder.FullName);
        try
        {
            Assert.Contains(Resources.Clip("cut").Samples(), sample => sample != 0);
        }
        finally
        {
            // Resources.Files is shared by all tests, so it is put back even when the check fails.
            Resources.Files = own;
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public void A_wave_file_becomes_a_clip()
    {
        using MemoryStream file = new();
        using BinaryWriter wave = new(file);
        // Dots fill the place of the file's size, so the reader has to manage without it.
        wave.Write("RIFF....WAVEfmt "u8);
        wave.Write(16);
        wave.Write((short)1);
        wave.Write((short)2);
        wave.Write(8000);
        wave.Write(32000);
        wave.Write((short)4);
        wave.Write((short)16);
        wave.Write("data"u8);
        // Eight bytes are four 16-bit samples, or two for each of the two channels.
        wave.Write(8);
        foreach (short sample in (short[])[0, short.MinValue, short.MaxValue, -16384]) wave.Write(sample);

        SoundClip clip = MySound.FromPcmBytes(file.ToArray(), "knock");

        Assert.Equal((2, 2, 8000), (clip.Length, clip.Channels, clip.Rate));
        // -16384 / 32768 gives -0.5, yet 32767 must give exactly 1, so a single divisor for both
        // signs would not pass.
        Assert.Equal([0, -1, 1, -0.5f], clip.Samples());
    }

    static float volume(int track) => MySound.audioMusic[track].Volume;

    static void fade(int frames)
    {
        for (int i = 0; i < frames; i++) MySound.update();
    }
}
