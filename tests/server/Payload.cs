using System.Buffers.Binary;
using System.Text;

namespace Kessar.Server.Tests;

/// <summary>Reads a received payload with code of its own, so that a mistake of the server's writer shows.</summary>
sealed class Payload(byte[] bytes)
{
    int at;

    public byte[] Bytes => bytes;
    public int Left => bytes.Length - at;

    public sbyte Byte() => (sbyte)bytes[at++];
    public short Short() => BinaryPrimitives.ReadInt16BigEndian(Take(2));
    public int Int() => BinaryPrimitives.ReadInt32BigEndian(Take(4));
    public long Long() => BinaryPrimitives.ReadInt64BigEndian(Take(8));
    public string Text() => Encoding.UTF8.GetString(Take(Short()));
    public byte[] Block() => Take(Int()).ToArray();
    public Payload Skip(int count)
    {
        at += count;
        return this;
    }

    ReadOnlySpan<byte> Take(int count)
    {
        at += count;
        return bytes.AsSpan(at - count, count);
    }
}
