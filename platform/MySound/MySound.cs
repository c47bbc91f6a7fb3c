using Kessar.Engine;

namespace Kessar;

/// <summary>Music that fades from one track to the next, and short sounds by slot.</summary>
public static partial class MySound
{
    const string FOLDER_MUSIC = "ingame/nhacBg/", FOLDER_SOUND = "ingame/amThanh/";

    public const sbyte MLogin = 0, Toga = 2, Udo = 3, Hitome = 4, Kotan = 5, MOshin = 6, MEchigo = 7, Kusa = 8, Vedorero = 9,
        Razavoza = 10, Vodudava = 11, MGiotuyet = 12, MHangdong = 13, MDeKeu = 14, MChimKeu = 15, MNuocChay = 17, MDoiKeu = 18,
        MGhost = 19;

    public const sbyte sKiemGo = 0, sKiem = 1, sTieu = 2, sBuff = 3, sCung = 4, sDao = 5, sQuat = 6, sCung2 = 7, sTieu2 = 8,
        sTieu3 = 9, sKiem2 = 10, sKiem3 = 11, sDao2 = 12, sDao3 = 13, sCung3 = 14, sBClick = 15, sBuocChan = 16, sWalk = 17,
        sHit = 18, S_DRAGON_ATTACK = 19, S_WATER_ATTACK = 20, S_SHARK_ATTACK = 21, S_XOAY_ATTACK = 22, S_HIT_EXPLOSION = 23,
        S_UNLOCK = 24, S_LEVEL_UP = 25, S_STAR = 26, S_SKILL_KIEM_120 = 27, S_SKILL_KIEM_80 = 28, S_SKILL_KUNAI_80 = 29,
        S_SKILL_DAO_120 = 30, tiger_Roar = 31, sFuzi = 32, sTavrix = 33;

    public static readonly string[] pathMusic = [.. Enumerable.Range(0, 20).Select(i => "music" + i)];

    /// <summary>A slot can play as many sounds at once as it has copies.</summary>
    public static readonly string[][] pathSound =
    [
        ["sound0"], ["sound1"], ["sound2"], ["sound3"], ["23"], ["24"], ["sound6"], ["26"],
        ["27"], ["28"], ["29"], ["30"], ["sound12"], ["sound13"], ["33"], ["34"],
        ["35"], ["sound17"], ["32", "32", "32"], ["sound19"], ["sound20"], ["sound21"], ["sound22"], ["sound23"],
        ["sound24", "sound24", "sound24"], ["sound25"], ["sound26", "sound26", "sound26"], ["sound27", "sound27", "sound27"],
        ["sound28", "sound28", "sound28"], ["sound29", "sound29", "sound29"], ["sound30", "sound30", "sound30"], ["Tiger-Roar"],
        ["sound32"], ["sound33"],
    ];

    public static SoundClip[] musicMusic;
    public static SoundClip[][] musicSound;
    public static AudioSource[] audioMusic;
    public static AudioSource[][] audioSounds;

    /// <summary>The track fades in.</summary>
    public static bool[] isStart;

    /// <summary>False while the track fades out.</summary>
    public static bool[] isClose;

    public static bool isSound = true, isMusic = true;

    /// <summary>The volume of skills: the hero's, and those of others.</summary>
    public static float soundMe = 0.35f, soundNotMe = 0.2f;

    public static int indexMusicPLaying, l1;

    public static void init(int sizeM)
    {
        if (audioMusic != null) return;
        init();
        l1 = pathMusic.Length;
        musicMusic = new SoundClip[l1];
        audioMusic = new AudioSource[l1];
        isStart = new bool[l1];
        isClose = new bool[l1];
        musicSound = [.. pathSound.Select(copies => new SoundClip[copies.Length])];
        audioSounds = [.. pathSound.Select(copies => new AudioSource[copies.Length])];
        for (int i = 0; i < l1; i++) getAssetSoundFileMusic(FOLDER_MUSIC + pathMusic[i], i);
        for (int i = 0; i < pathSound.Length; i++) getAssetSoundFileSound(FOLDER_SOUND, i);
    }

    public static void init() => playSoundAll();

    public static void getAssetSoundFileMusic(string fileName, int pos)
    {
        stopMusic(pos);
        musicMusic[pos] = Resources.Clip(fileName);
        audioMusic[pos] = new AudioSource { Volume = 0 };
    }

    /// <summary>Loads the sounds of a slot. The name is not needed: every copy has its own file.</summary>
    public static void getAssetSoundFileSound(string fileName, int pos)
    {
        stopSound(pos);
        for (int i = 0; i < pathSound[pos].Length; i++)
        {
            musicSound[pos][i] = Resources.Clip(FOLDER_SOUND + pathSound[pos][i]);
            audioSounds[pos][i] = new AudioSource();
            if (musicSound[pos][i] is { } clip) Audio.Speaker?.Prepare(clip);
        }
    }

    public static void stopSoundAll() => Audio.Muted = true;

    public static void playSoundAll() => Audio.Muted = false;

    /// <summary>Without effect: sounds end by themselves, footsteps are ordinary sounds, and nothing needs to know what plays.</summary>
    public static void stop() { }
    public static void playSoundRun(int id, float volume) { }
    public static bool isPlaying() => false;
    public static bool isPlayingSoundBG(int id) => false;
}
