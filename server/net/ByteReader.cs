using System.Buffers.Binary;
using System.Text;

namespace Kessar.Server;

/// <summary>Big-endian fields, read one after the other; reading past the end throws an EndOfStreamException.</summary>
sealed class ByteReader(ReadOnlyMemory<byte> data)
{
    const int LongestLine = 300;

    int position;

    public int Left => data.Length - position;

    public sbyte SByte() => (sbyte)Next(1)[0];
    public byte Byte() => Next(1)[0];
    public bool Bool() => SByte() > 0;
    public short Short() => BinaryPrimitives.ReadInt16BigEndian(Next(2));
    public ushort UShort() => BinaryPrimitives.ReadUInt16BigEndian(Next(2));
    public int Int() => BinaryPrimitives.ReadInt32BigEndian(Next(4));
    public string Text() => Encoding.UTF8.GetString(Next(UShort()));

    /// <summary>What somebody wants to be called. Systems write an accent as part of its letter, or as a sign after it.</summary>
    public string Name() => Text().Trim().Normalize();

    /// <summary>A text that is kept or passed on to others: one line, and no longer than people type.</summary>
    public string Line() => string.Concat(Text().EnumerateRunes().Where(letter => !Rune.IsControl(letter)).Take(LongestLine));

    /// <summary>A count, and so many bag slots; one that is named twice counts once.</summary>
    public int[] Slots() => [.. Next(Byte()).ToArray().Distinct()];

    /// <summary>Bag slots without a count, up to the end.</summary>
    public int[] OtherSlots() => [.. Rest().ToArray().Distinct()];

    public ReadOnlySpan<byte> Rest() => Next(Left);

    ReadOnlySpan<byte> Next(int count)
    {
        if (count > Left) throw new EndOfStreamException($"{count} bytes wanted, {Left} left");
        ReadOnlySpan<byte> span = data.Span.Slice(position, count);
        position += count;
        return span;
    }
}
