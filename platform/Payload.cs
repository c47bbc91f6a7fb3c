using System.Runtime.InteropServices;

namespace Kessar;

static class Payload
{
    const int PIECE = 65536;

    /// <summary>Reads that many bytes. The memory grows with what arrives: a wrong length alone costs nothing.</summary>
    public static sbyte[] read(Stream stream, int length)
    {
        sbyte[] data = new sbyte[Math.Min(length, PIECE)];
        for (int done = 0; ;)
        {
            stream.ReadExactly(MemoryMarshal.AsBytes(data.AsSpan(done)));
            done = data.Length;
            if (done == length) return data;
            Array.Resize(ref data, (int)Math.Min(length, (long)done * 2));
        }
    }
}
