using System.Buffers.Binary;
using System.Text;

namespace Kessar.Server;

/// Big-endian fields, read one after the other; reading past the end throws an EndOfStreamException.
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

    /// A text that is kept or passed on to others: one line, and no longer than people type.
    public string Line() => string.Concat(Text().EnumerateRunes().Where(letter => !Rune.IsControl(letter)).Take(LongestLine));

    /// A count, and so many bag slots; one that is named twice counts once.
    public int[] Slots() => [.. Next(Byte()).ToArray().Distinct()];

    /// Bag slots without a count, up to the end.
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
