/*
 * Keeps a block of 32-bit pixels as Brotli data, compressed once in the constructor and unpacked
 * into the caller's memory on each request.
 */
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Kessar.Engine;

/// <summary>Some rows of pixels, compressed.</summary>
sealed class Band
{
    public const int MostPixels = 1 << 18;

    // The fastest compression that still finds repetition from row to row.
    const int Quality = 1, WindowBits = 18;

    readonly byte[] packed;

    /// <summary>
    /// The pixels must be whole rows, since the height is their count divided by the width: 12
    /// pixels of width 4 give 3 rows.
    /// </summary>
    public Band(ReadOnlySpan<uint> pixels, int width)
    {
        (Width, Height) = (width, pixels.Length / width);
        ReadOnlySpan<byte> bytes = MemoryMarshal.AsBytes(pixels);
        int most = BrotliEncoder.GetMaxCompressedLength(bytes.Length);
        using NativeBuffer<byte> room = new(most);
        if (!BrotliEncoder.TryCompress(bytes, room.Span, out int length, Quality, WindowBits)) throw new InvalidOperationException("pixels were not packed");
        packed = room.Span[..length].ToArray();
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>
    /// The span needs room for Width * Height pixels; with less, decompression fails and this
    /// throws.
    /// </summary>
    public void Unpack(Span<uint> pixels)
    {
        if (!BrotliDecoder.TryDecompress(packed, MemoryMarshal.AsBytes(pixels), out _)) throw new InvalidOperationException("pixels were not unpacked");
    }
}
