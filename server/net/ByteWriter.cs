using System.Buffers;
using System.Buffers.Binary;
using System.Text;

namespace Kessar.Server;

/// <summary>Big-endian fields, one after the other. Every operation returns the writer, so that a record reads as a list of its fields.</summary>
class ByteWriter
{
    readonly ArrayBufferWriter<byte> buffer = new(64);

    public ReadOnlySpan<byte> Written => buffer.WrittenSpan;
    public byte[] ToArray() => buffer.WrittenSpan.ToArray();

    /// <summary>Writes one byte, signed or unsigned.</summary>
    public ByteWriter Byte(int value)
    {
        Check(value, sbyte.MinValue, byte.MaxValue);
        Next(1)[0] = (byte)value;
        return this;
    }

    public ByteWriter Bool(bool value) => Byte(value ? 1 : 0);

    /// <summary>Writes two bytes, signed or unsigned.</summary>
    public ByteWriter Short(int value)
    {
        Check(value, short.MinValue, ushort.MaxValue);
        BinaryPrimitives.WriteInt16BigEndian(Next(2), (short)value);
        return this;
    }

    public ByteWriter Int(int value)
    {
        BinaryPrimitives.WriteInt32BigEndian(Next(4), value);
        return this;
    }

    public ByteWriter Long(long value)
    {
        BinaryPrimitives.WriteInt64BigEndian(Next(8), value);
        return this;
    }

    /// <summary>Writes UTF-8 after a short with its number of bytes.</summary>
    public ByteWriter Text(string value)
    {
        Short(Encoding.UTF8.GetByteCount(value));
        Encoding.UTF8.GetBytes(value, buffer);
        return this;
    }

    public ByteWriter Raw(ReadOnlySpan<byte> value)
    {
        buffer.Write(value);
        return this;
    }

    /// <summary>Writes raw bytes after an int with their number.</summary>
    public ByteWriter Block(ReadOnlySpan<byte> value) => Int(value.Length).Raw(value);

    public ByteWriter Each<T>(IEnumerable<T> items, Action<ByteWriter, T> write)
    {
        foreach (T item in items) write(this, item);
        return this;
    }

    /// <summary>Writes a list after a byte with its count, which readers take as signed.</summary>
    public ByteWriter List<T>(IReadOnlyCollection<T> items, Action<ByteWriter, T> write)
    {
        Check(items.Count, 0, sbyte.MaxValue);
        return Byte(items.Count).Each(items, write);
    }

    /// <summary>Writes a list in the same way, with the position of each element.</summary>
    public ByteWriter List<T>(IReadOnlyList<T> items, Action<ByteWriter, T, int> write) =>
        List([.. items.Index()], (w, item) => write(w, item.Item, item.Index));

    /// <summary>Writes a list after a short with its count.</summary>
    public ByteWriter LongList<T>(IReadOnlyCollection<T> items, Action<ByteWriter, T> write)
    {
        Check(items.Count, 0, short.MaxValue);
        return Short(items.Count).Each(items, write);
    }

    public ByteWriter LongList<T>(IReadOnlyList<T> items, Action<ByteWriter, T, int> write) =>
        LongList([.. items.Index()], (w, item) => write(w, item.Item, item.Index));

    /// <summary>Writes ints after a byte with their count.</summary>
    public ByteWriter Ints(int[] values) => List(values, (w, value) => w.Int(value));

    Span<byte> Next(int count)
    {
        Span<byte> span = buffer.GetSpan(count)[..count];
        buffer.Advance(count);
        return span;
    }

    static void Check(int value, int least, int most)
    {
        if (value < least || value > most)
            throw new ArgumentOutOfRangeException(nameof(value), value, $"does not fit between {least} and {most}");
    }
}
