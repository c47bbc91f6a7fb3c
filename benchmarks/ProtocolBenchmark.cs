/*
 * Compares the game's message classes with hand-written code that writes and reads the same
 * fields. Both sides build a message of twelve entries, read it back and add what they read to a
 * shared sum. Run alternates them and reports the ratio of their best times.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Text;

namespace Kessar.Benchmarks;

/// <summary>Writing and reading protocol messages against the same bytes by plain BinaryPrimitives.</summary>
static class ProtocolBenchmark
{
    const int Rounds = 15, Messages = 20_000, Entries = 12;
    const string Name = "Chiến binh áo đỏ";

    /// <summary>
    /// Using the values read keeps the compiler from dropping the reads as dead code.
    /// </summary>
    static long sum;

    public static IEnumerable<Figure> Run()
    {
        List<double> game = [], primitives = [];
        // Alternating spreads slow phases of the machine over both sides.
        for (int i = 0; i < Rounds; i++)
        {
            game.Add(Measure(ByGame));
            primitives.Add(Measure(ByPrimitives));
        }
        // The minimum is the round least disturbed by other work.
        return [Figure.Ratio("message written and read", game.Min(), primitives.Min(), "us")];
    }

    static double Measure(Action message)
    {
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Messages; i++) message();
        // Microseconds for one message, averaged over 20,000.
        return Stopwatch.GetElapsedTime(start).TotalMicroseconds / Messages;
    }

    static void ByGame()
    {
        var request = new Message(13);
        myWriter w = request.writer();
        w.writeByte(Entries);
        for (int i = 0; i < Entries; i++)
        {
            w.writeInt(i);
            w.writeShort(i * 3);
            w.writeLong(i * 5L);
            w.writeBoolean(true);
            w.writeUTF(Name);
        }

        // Reads from the bytes just written, so a field read in another order than written would
        // garble the rest.
        ReaderQor r = new Message(13, request.getData()).reader();
        int count = r.readByte();
        for (int i = 0; i < count; i++)
        {
            sum += r.readInt() + r.readShort() + r.readLong();
            if (r.readBoolean()) sum += r.readUTF().Length;
        }
    }

    static void ByPrimitives()
    {
        // Room enough: the name takes 22 bytes, an entry 17 + 22 = 39, and the message 1 + 12 * 39
        // = 469.
        Span<byte> w = new byte[2048];
        int at = 0;
        w[at++] = Entries;
        for (int i = 0; i < Entries; i++)
        {
            // Offsets in an entry: int at 0, short at 4, long at 6, boolean at 14, text length at
            // 15, text at 17.
            BinaryPrimitives.WriteInt32BigEndian(w[at..], i);
            BinaryPrimitives.WriteInt16BigEndian(w[(at + 4)..], (short)(i * 3));
            BinaryPrimitives.WriteInt64BigEndian(w[(at + 6)..], i * 5L);
            w[at + 14] = 1;
            // The text goes first because its length in bytes is known only once it is encoded.
            int length = Encoding.UTF8.GetBytes(Name, w[(at + 17)..]);
            BinaryPrimitives.WriteInt16BigEndian(w[(at + 15)..], (short)length);
            at += 17 + length;
        }

        ReadOnlySpan<byte> r = w[..at].ToArray();
        at = 0;
        int count = r[at++];
        for (int i = 0; i < count; i++)
        {
            sum += BinaryPrimitives.ReadInt32BigEndian(r[at..]) + BinaryPrimitives.ReadInt16BigEndian(r[(at + 4)..]) + BinaryPrimitives.ReadInt64BigEndian(r[(at + 6)..]);
            int length = BinaryPrimitives.ReadInt16BigEndian(r[(at + 15)..]);
            if (r[at + 14] > 0) sum += Encoding.UTF8.GetString(r.Slice(at + 17, length)).Length;
            at += 17 + length;
        }
    }
}
