using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Kessar.Engine.Desktop;

/// The machine's speakers. Clips are made on worker threads: who asks for one that is not ready is heard a moment later.
sealed class Speakers : ISpeaker
{
    /// Longer clips, music, are made anew for each playing instead of being kept.
    const long KeptMilliseconds = 5000;

    readonly ConcurrentDictionary<SoundClip, Lazy<Task<SoundEffect?>>> effects = new();
    readonly List<AudioSource> waiting = [];
    readonly Lazy<bool> open = new(Open);

    /// Opening the device takes a while and happens on the first worker that needs it.
    static bool Open()
    {
        try
        {
            SoundEffect.Initialize();
            return true;
        }
        catch (NoAudioHardwareException)
        {
            return false;
        }
    }

    public void Prepare(SoundClip clip) => _ = Effect(clip);

    Task<SoundEffect?> Effect(SoundClip clip) =>
        effects.GetOrAdd(clip, clip => new(() => Task.Run(() => open.Value ? Make(clip) : null))).Value;

    static SoundEffect Make(SoundClip clip)
    {
        using NativeBuffer<float> room = new(clip.Length * clip.Channels);
        Span<float> samples = room.Span;
        clip.Write(samples);
        byte[] pcm = new byte[samples.Length * 2];
        Span<short> words = MemoryMarshal.Cast<byte, short>(pcm.AsSpan());
        for (int i = 0; i < samples.Length; i++) words[i] = (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        return new SoundEffect(pcm, clip.Rate, (AudioChannels)clip.Channels);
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
        Prepare(source.Clip!);
        waiting.Add(source);
        Update();
    }

    /// Once a frame: starts what has become ready.
    public void Update()
    {
        for (int i = waiting.Count - 1; i >= 0; i--)
        {
            AudioSource source = waiting[i];
            SoundClip clip = source.Clip!;
            Task<SoundEffect?> effect = Effect(clip);
            if (!effect.IsCompleted) continue;
            waiting.RemoveAt(i);
            if (!effect.IsCompletedSuccessfully || effect.Result is not { } ready) continue;
            var voice = new Voice(clip, ready.CreateInstance());
            source.Voice = voice;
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
        waiting.Remove(source);
        if (source.Voice is not Voice voice) return;
        voice.Sound.Stop();
        if (voice.Clip == source.Clip && voice.Clip.Milliseconds <= KeptMilliseconds) return;
        source.Voice = null;
        voice.Sound.Dispose();
        if (voice.Clip.Milliseconds > KeptMilliseconds && effects.TryRemove(voice.Clip, out var effect)) effect.Value.Result?.Dispose();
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
