/*
 * Turns WAV bytes into a playable clip, and a clip's samples into a simple byte format. For the
 * first, the header is parsed to learn the layout, then each integer sample is scaled to a float,
 * and the clip copies from that array on request. Convert goes the other way but writes no WAV
 * header, so its output cannot be fed back to FromPcmBytes.
 */
using System.Buffers.Binary;
using Kessar.Engine;

namespace Kessar;

public static partial class MySound
{
    public static SoundClip FromPcmBytes(byte[] bytes, string clipName)
    {
        PcmData pcm = PcmData.FromBytes(bytes);
        // The clip's length counts samples per channel, while the array holds those of all
        // channels: 88200 values in 2 channels give 44100. The callback copies from the start of
        // the array and fails if asked for more than it holds.
        return new SoundClip(clipName, pcm.Length / pcm.Channels, pcm.Channels, pcm.SampleRate, samples => pcm.Value.AsSpan(0, samples.Length).CopyTo(samples));
    }

    /// <summary>The number of samples, then each as a float, little-endian.</summary>
    public static byte[] Convert(SoundClip clip)
    {
        float[] samples = clip.Samples();
        // Three samples take 4 + 3 * 4 = 16 bytes, the last one starting at byte 12. Channels and
        // sample rate are not stored, so a reader must know them.
        byte[] bytes = new byte[4 + samples.Length * 4];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, samples.Length);
        for (int i = 0; i < samples.Length; i++) BinaryPrimitives.WriteSingleLittleEndian(bytes.AsSpan(4 + i * 4), samples[i]);
        Out.printLine3("Convert: " + samples.Length);
        return bytes;
    }

    /// <summary>The samples of an uncompressed WAV file, all channels interleaved, -1 to 1.</summary>
    public sealed record PcmData(float[] Value, int Channels, int SampleRate)
    {
        public int Length => Value.Length;

        public static PcmData FromBytes(byte[] bytes)
        {
            // The pattern also rejects null.
            if (bytes is not { Length: > 0 }) throw new ArgumentException("no samples", nameof(bytes));
            PcmHeader header = PcmHeader.FromBytes(bytes);
            ReadOnlySpan<byte> audio = bytes.AsSpan(header.AudioStartIndex);
            float[] value = new float[header.AudioSampleCount];
            for (int i = 0; i < value.Length; i++)
            {
                // The slice runs to the end of the file, and the readers below take only its first
                // bytes. If the file holds fewer samples than announced, this fails instead of
                // giving a shorter clip.
                ReadOnlySpan<byte> sample = audio[(i * header.AudioSampleSize)..];
                float number = header.BitDepth switch
                {
                    8 => sample[0],
                    16 => BinaryPrimitives.ReadInt16LittleEndian(sample),
                    32 => BinaryPrimitives.ReadInt32LittleEndian(sample),
                    _ => throw new ArgumentOutOfRangeException(nameof(header.BitDepth), "Supported values are: 8, 16, 32"),
                };
                // Signed integers reach one further below zero than above, so each side has its
                // own divisor: at 16 bits, -32768 / 32768 is -1 and 32767 / 32767 is 1.
                value[i] = number / (number < 0 ? header.NegativeDepth : header.PositiveDepth);
            }
            return new PcmData(value, header.Channels, header.SampleRate);
        }

        public sealed record PcmHeader(int BitDepth, int AudioSampleCount, int Channels, int SampleRate, int AudioStartIndex, int ByteRate, int BlockAlign)
        {
            const int SizeIndex = 16;

            public int AudioSampleSize => BitDepth / 8;
            public float PositiveDepth => MathF.Pow(2, BitDepth - 1) - 1;
            public float NegativeDepth => MathF.Pow(2, BitDepth - 1);

            public static PcmHeader FromBytes(byte[] bytes)
            {
                using BinaryReader reader = new(new MemoryStream(bytes) { Position = SizeIndex });
                int size = reader.ReadInt32();
                ushort code = reader.ReadUInt16();
                // The names serve only the error message below; an unlisted code already fails
                // here.
                string format = code switch
                {
                    1 => "PCM",
                    2 => "ADPCM",
                    3 => "IEEE",
                    7 => "?-law",
                    0xFFFE => "WaveFormatExtensible",
                    _ => throw new ArgumentOutOfRangeException(nameof(code), code, "Unknown wav code format."),
                };
                if (code is not (1 or 0xFFFE))
                    throw new ArgumentOutOfRangeException("pcmStream",
                        $"Detected format code '{code}' {format}, but only PCM and WaveFormatExtensible uncompressed formats are currently supported.");

                ushort channels = reader.ReadUInt16();
                int rate = reader.ReadInt32(), byteRate = reader.ReadInt32();
                ushort blockAlign = reader.ReadUInt16(), bits = reader.ReadUInt16();
                // The format block starts at byte 20 and is size bytes long; 4 more skip the next
                // block's name. With size 16 the count is at byte 40 and the audio at 44. The data
                // block must follow directly.
                reader.BaseStream.Position = size + 24;
                int count = reader.ReadInt32();
                // The count is in bytes. Max avoids a division by zero when the depth is below 8
                // bits.
                return new PcmHeader(bits, count / Math.Max(1, bits / 8), channels, rate, (int)reader.BaseStream.Position, byteRate, blockAlign);
            }
        }
    }
}
