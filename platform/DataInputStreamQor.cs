namespace Kessar;

/// <summary>Reads records and resources.</summary>
public class DataInputStreamQor
{
    // Milliseconds that another thread waits for the main thread.
    const int MAXTIME = 2500;

    public readonly ReaderQor r;

    public DataInputStreamQor(sbyte[] data) => r = new(data);
    public DataInputStreamQor(string filename) => r = new(filename);

    public sbyte readByte() => r.readByte();
    public bool readBoolean() => r.readBoolean();
    public short readShort() => r.readShort();
    public int readInt() => r.readInt();
    public long readLong() => r.readLong();
    public string readUTF() => r.readUTF();
    public ushort readUnsignedShort() => r.readUnsignedShort();
    public int readUnsignedByte() => r.readUnsignedByte();
    public int read() => r.readUnsignedByte();
    public int read(sbyte[] data) => r.read(data);
    public int readFully(sbyte[] data) => r.read(data);
    public int read(sbyte[] byteData, int p, int size) => throw new NotSupportedException("not implemented");
    public int available() => r.available();
    public void close() => r.close();
    public void Close() => r.close();

    /// <summary>A stream over the resource at that path; null when there is none.</summary>
    public static DataInputStreamQor getResourceAsStream(string filename)
    {
        try
        {
            return new DataInputStreamQor(filename);
        }
        catch (Exception)
        {
            return null;
        }
    }

    /// <summary>For a worker thread: a stream over the resource, which the main thread opens.</summary>
    public static DataInputStreamQor _getResourceAsStream(string filename)
    {
        if (!MainThread.ask(() => getResourceAsStream(filename), MAXTIME, out DataInputStreamQor stream))
            Out.printError("TOO LONG FOR CREATE INPUTSTREAM " + filename);
        return stream;
    }
}
