using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Kessar.Engine.Desktop;

/// <summary>The machine's speakers. Clips are made on worker threads: a sound that is not ready yet plays a moment later.</summary>
sealed class Speakers : ISpeaker
{
    // Longer clips are music: they are made anew for each playing instead of being kept.
    const long KeptMilliseconds = 5000;

    readonly ConcurrentDictionary<SoundClip, Lazy<Task<SoundEffect>>> effects = new();

    // Sources whose clips are not ready yet, and sources with a voice.
    readonly List<AudioSource> waiting = [], voiced = [];

    // Buffer of the last clip, reused for the next one unless it has been garbage-collected.
    static WeakReference<byte[]>? lastRoom;

    readonly Lazy<SoundDevice> device = new();

    // All clips are made as soon as there is a device, perhaps during a fight: the game needs the other cores.
    readonly TaskScheduler makers = new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, maxConcurrencyLevel: 2).ConcurrentScheduler;

    public void Prepare(SoundClip clip) => _ = Effect(clip);

    Task<SoundEffect> Effect(SoundClip clip) =>
        effects.GetOrAdd(clip, clip => new(() => device.Value.Opened.ContinueWith(_ => Make(clip), makers))).Value;

    static SoundEffect Make(SoundClip clip)
    {
        using NativeBuffer<float> room = new(clip.Length * clip.Channels);
        Span<float> samples = room.Span;
        clip.Write(samples);
        int size = samples.Length * sizeof(short);
        byte[] pcm = TakeRoom(size);
        Span<short> words = MemoryMarshal.Cast<byte, short>(pcm.AsSpan());
        for (int i = 0; i < samples.Length; i++) words[i] = (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        var effect = new SoundEffect(pcm, 0, size, clip.Rate, (AudioChannels)clip.Channels, loopStart: 0, loopLength: 0);
        lastRoom = new(pcm);
        return effect;
    }

    // The device copies the samples. Without reuse, each change of map would leave megabytes of garbage for minutes.
    static byte[] TakeRoom(int size)
    {
        byte[]? room = null;
        Interlocked.Exchange(ref lastRoom, null)?.TryGetTarget(out room);
        return room?.Length >= size ? room : new byte[size];
    }

    public void Play(AudioSource source)
    {
        if (source.Voice is Voice known && known.Clip == source.Clip)
        {
            known.Sound.Stop();
            Start(source, known.Sound);
            return;
        }
        Stop(source);
        waiting.Add(source);
        Update();
    }

    public bool IsHeard(AudioSource source) => !waiting.Contains(source);

    /// <summary>Called once a frame.</summary>
    public void Update()
    {
        bool isInUse = waiting.Count + voiced.Count > 0;
        if (!isInUse || !device.Value.Opened.IsCompleted) return;
        if (device.Value.TakeReturn()) PlayOn();
        for (int i = waiting.Count - 1; i >= 0; i--)
        {
            AudioSource source = waiting[i];
            SoundClip clip = source.Clip!;
            Task<SoundEffect> effect = Effect(clip);
            if (!effect.IsCompleted) continue;
            waiting.RemoveAt(i);
            // The device may have been connected too late for the sound.
            if (!effect.IsCompletedSuccessfully || !source.Playing) continue;
            var voice = new Voice(clip, effect.Result.CreateInstance());
            source.Voice = voice;
            voiced.Add(source);
            Start(source, voice.Sound);
        }
    }

    // Restarts music after the device was gone. Short sounds are over.
    void PlayOn()
    {
        foreach (AudioSource source in voiced)
            if (source is { Playing: true, Loop: true, Voice: Voice voice })
            {
                voice.Sound.Stop();
                Start(source, voice.Sound);
            }
    }

    static void Start(AudioSource source, SoundEffectInstance sound)
    {
        sound.Volume = source.Volume;
        sound.IsLooped = source.Loop;
        sound.Play();
    }

    public void Stop(AudioSource source)
    {
        if (waiting.Remove(source)) Drop(source.Clip!);
        if (source.Voice is not Voice voice) return;
        voice.Sound.Stop();
        if (voice.Clip == source.Clip && voice.Clip.Milliseconds <= KeptMilliseconds) return;
        source.Voice = null;
        voiced.Remove(source);
        voice.Sound.Dispose();
        Drop(voice.Clip);
    }

    // Frees the samples of music, or lets them be freed as soon as they are made.
    void Drop(SoundClip clip)
    {
        if (clip.Milliseconds > KeptMilliseconds && effects.TryRemove(clip, out var effect))
            effect.Value.ContinueWith(static made => made.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
    }

    public void Adjust(AudioSource source)
    {
        if (source.Voice is not Voice voice) return;
        voice.Sound.Volume = source.Volume;
        voice.Sound.IsLooped = source.Loop;
    }

    public void Mute(bool muted) => SoundEffect.MasterVolume = muted ? 0 : 1;

    sealed record Voice(SoundClip Clip, SoundEffectInstance Sound);
}
