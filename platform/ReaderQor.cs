using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;

namespace Kessar;

/// <summary>
/// A big-endian reader over a received payload, a record or a resource.
/// A single byte read past the end is 0 and reports the connection as broken; anything wider fails, and so does an index.
/// </summary>
public class ReaderQor
{
    public sbyte[] buffer;
    public int posRead;
    public int posMark;

    /// <summary>The data did not come over the game's connection: reading past its end does not mean that the connection is broken.</summary>
    public bool isAside;

    public ReaderQor() { }

    public ReaderQor(sbyte[] data) => buffer = data;

    public ReaderQor(string filename) =>
        buffer = Util.cast(Engine.Resources.Bytes(filename) ?? throw new FileNotFoundException(filename));

    public sbyte readSByte()
    {
        if (posRead < buffer.Length) return buffer[posRead++];
        posRead = buffer.Length;
        if (!isAside) CanvasState.isDisconnected = true;
        return 0;
    }

    public sbyte readsbyte() => readSByte();
    public sbyte readByte() => readSByte();
    public byte readUnsignedByte() => (byte)readSByte();
    public bool readBoolean() => readSByte() > 0;
    public bool readBool() => readBoolean();

    /// <summary>A slot or another index, 0 to 255. Fails if it is missing, since 0 would be the first entry.</summary>
    public int readIndex() => take(1)[0];

    public short readShort() => BinaryPrimitives.ReadInt16BigEndian(take(2));
    public ushort readUnsignedShort() => BinaryPrimitives.ReadUInt16BigEndian(take(2));
    public int readInt() => BinaryPrimitives.ReadInt32BigEndian(take(4));
    public long readLong() => BinaryPrimitives.ReadInt64BigEndian(take(8));

    public string readUTF() => Encoding.UTF8.GetString(take(readShort()));
    public sbyte[] readBytes(int count) => MemoryMarshal.Cast<byte, sbyte>(take(count)).ToArray();

    public string readStringUTF() => readUTF();
    public string readString() => readUTF();

    /// <summary>The next byte as a signed value, or -1 at the end.</summary>
    public int read() => posRead >= buffer.Length ? -1 : buffer[posRead++];

    public int read(sbyte[] data)
    {
        if (data == null) return 0;
        read(data, 0, data.Length);
        return data.Length;
    }

    public void read(sbyte[] data, int offset, int count)
    {
        if (data == null) return;
        for (int i = 0; i < count; i++) data[offset + i] = readSByte();
    }

    /// <summary>Fills the array, or leaves it alone when less is left.</summary>
    public void readFully(sbyte[] data)
    {
        if (data != null && data.Length <= available()) read(data);
    }

    /// <summary>A count from outside, checked before anything is made of it: that many entries of at least size bytes must follow.</summary>
    public int checkCount(int count, int size) => (long)count * size <= available()
        ? Math.Max(count, 0)
        : throw new EndOfStreamException($"{count} entries announced, {available()} bytes left");

    public int available() => buffer.Length - posRead;
    public void mark(int readlimit) => posMark = posRead;
    public void reset() => posRead = posMark;
    public void close() => buffer = null;
    public void Close() => close();

    public byte convertSbyteToByte(sbyte value) => (byte)value;
    public byte[] convertSbyteToByte(sbyte[] data) => Util.cast(data);

    // Bytes of a count that came from outside: it must fit what is left before anything is made of it.
    ReadOnlySpan<byte> take(int count)
    {
        if (count < 0 || count > available())
            throw new EndOfStreamException($"{count} bytes wanted, {available()} left");
        ReadOnlySpan<byte> bytes = MemoryMarshal.AsBytes(buffer.AsSpan(posRead, count));
        posRead += count;
        return bytes;
    }
}
