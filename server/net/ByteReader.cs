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

    /// <summary>Reads a chosen name. Systems send an accent as part of its letter, or as a separate character.</summary>
    public string Name() => Text().Trim().Normalize();

    /// <summary>Reads a text that is stored or passed on: one line of limited length.</summary>
    public string Line() => string.Concat(Text().EnumerateRunes().Where(letter => !Rune.IsControl(letter)).Take(LongestLine));

    /// <summary>Reads a count and as many bag slots; duplicates count once.</summary>
    public int[] Slots() => [.. Next(Byte()).ToArray().Distinct()];

    /// <summary>Reads bag slots up to the end; duplicates count once.</summary>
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
