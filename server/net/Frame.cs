using System.Buffers.Binary;

namespace Kessar.Server;

/// <summary>A command byte, the length of the payload in two bytes, the payload. Long payloads have a marker in front and four bytes of length.</summary>
static class Frame
{
    const sbyte LongForm = -32;

    public static byte[] Write(Command command, ReadOnlySpan<byte> fields)
    {
        bool grouped = command.Group != 0;
        int length = fields.Length + (grouped ? 1 : 0);
        var frame = new ByteWriter();

        bool isLong = length > ushort.MaxValue;
        if (isLong) frame.Byte(LongForm);
        frame.Byte(grouped ? command.Group : command.Number);
        if (isLong) frame.Int(length);
        else frame.Short(length);
        if (grouped) frame.Byte(command.Number);
        return frame.Raw(fields).ToArray();
    }

    /// <summary>Reads the next frame of a client, which only ever writes the short form; null when the stream has ended.</summary>
    public static async Task<(sbyte First, byte[] Payload)?> ReadAsync(Stream stream)
    {
        var header = new byte[3];
        if (await stream.ReadAtLeastAsync(header, header.Length, throwOnEndOfStream: false) < header.Length) return null;

        var payload = new byte[BinaryPrimitives.ReadUInt16BigEndian(header.AsSpan(1))];
        await stream.ReadExactlyAsync(payload);
        return ((sbyte)header[0], payload);
    }
}
