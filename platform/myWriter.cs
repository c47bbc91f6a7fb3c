/*
 * Encodes values one after another into an array that grows on demand. Multi-byte values go
 * through take, which makes room with checkLenght, moves posWrite on and hands back the bytes to
 * fill; single bytes go through writeSByteUncheck after the same check. getData then copies out
 * the first posWrite bytes, and has to be called before close drops the array.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;

namespace Kessar;

/// <summary>A growing big-endian writer: the encoding of requests and records.</summary>
public class myWriter
{
    public sbyte[] buffer = new sbyte[2048];
    public int posWrite;
    /// <summary>
    /// Equals buffer.Length; checkLenght relies on it, so the two must change together.
    /// </summary>
    public int lenght = 2048;

    public void writeSByte(sbyte value)
    {
        checkLenght(1);
        writeSByteUncheck(value);
    }

    public void writeByte(sbyte value) => writeSByte(value);
    public void writeByte(int value) => writeSByte((sbyte)value);
    public void writeUnsignedByte(byte value) => writeSByte((sbyte)value);
    public void write(sbyte value) => writeSByte(value);
    public void writeBoolean(bool value) => writeSByte(value ? (sbyte)1 : (sbyte)0);
    public void writeBool(bool value) => writeBoolean(value);

    public void writeShort(short value) => BinaryPrimitives.WriteInt16BigEndian(take(2), value);
    /// <summary>
    /// Keeps the low 16 bits: 40000 is stored as 9C 40 and has to be read back as unsigned.
    /// </summary>
    public void writeShort(int value) => writeShort((short)value);
    public void writeUnsignedShort(ushort value) => writeShort((short)value);
    public void writeInt(int value) => BinaryPrimitives.WriteInt32BigEndian(take(4), value);
    public void writeLong(long value) => BinaryPrimitives.WriteInt64BigEndian(take(8), value);

    public void writeChar(char value) => writeShort((short)(value & 0xFF));

    public void writeSByte(sbyte[] data) => write(data, 0, data.Length);
    public void writeUnsignedByte(byte[] data) => data.CopyTo(take(data.Length));
    public void write(sbyte[] data) => write(data, 0, data.Length);

    public void write(sbyte[] data, int offset, int count)
    {
        // A bad offset throws before take moves posWrite. The one-argument forms read data.Length
        // first, so they need an array.
        if (data != null && count >= 1) MemoryMarshal.AsBytes(data.AsSpan(offset, count)).CopyTo(take(count));
    }

    /// <summary>A text whose length does not fit its 16-bit count is refused: cut, it would shift all that follows.</summary>
    public void writeUTF(string value)
    {
        // Counts bytes, not characters, and before writing, so a refused text leaves the buffer
        // unchanged. "é" becomes 00 02 C3 A9.
        int count = Encoding.UTF8.GetByteCount(value);
        if (count > short.MaxValue) throw new ArgumentException($"text of {count} bytes is too long to write");
        writeShort(count);
        Encoding.UTF8.GetBytes(value, take(count));
    }

    /// <summary>One byte a character: the low half of each.</summary>
    public void writeString(string value)
    {
        if (value.Length > ushort.MaxValue) throw new ArgumentException($"text of {value.Length} characters is too long to write");
        writeShort(value.Length);
        Span<byte> bytes = take(value.Length);
        for (int i = 0; i < value.Length; i++) bytes[i] = (byte)value[i];
    }

    /// <summary>A copy of what was written; null when nothing was.</summary>
    public sbyte[] getData() => posWrite > 0 ? buffer[..posWrite] : null;

    public void close() => buffer = null;
    public void Close() => close();

    public byte convertSbyteToByte(sbyte value) => (byte)value;
    public byte[] convertSbyteToByte(sbyte[] data) => Util.cast(data);

    void writeSByteUncheck(sbyte value) => buffer[posWrite++] = value;

    /// <summary>
    /// posWrite moves before the bytes are filled, so the caller must fill them all, and do so
    /// before the next take, which may replace the array.
    /// </summary>
    Span<byte> take(int count)
    {
        checkLenght(count);
        Span<byte> room = MemoryMarshal.AsBytes(buffer.AsSpan(posWrite, count));
        posWrite += count;
        return room;
    }

    void checkLenght(int n)
    {
        if (posWrite + n <= lenght) return;
        // Adds the request plus 1024 to spare: 5000 bytes into a new writer give 2048 + 5000 +
        // 1024 = 8072.
        lenght += n + 1024;
        Array.Resize(ref buffer, lenght);
    }
}
