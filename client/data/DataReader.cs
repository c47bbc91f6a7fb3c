using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Reads game data completely or not at all: nothing past its end, and a count must fit what is left before memory is allocated for it.
/// What was read comes into use with publish().
/// </summary>
sealed class DataReader(ReaderQor d)
{
    readonly List<Action> taken = [];

    public int position => d.posRead;
    public int available => d.available();

    public sbyte readByte() => (sbyte)readUnsignedByte();
    public int readUnsignedByte() => d.buffer[skip(1)] & 0xFF;
    public bool readBool() => readByte() > 0;
    public short readShort() => d.readShort();
    public int readInt() => d.readInt();
    public long readLong() => d.readLong();
    public string readUTF() => d.readUTF();

    /// <summary>Reads a count of one byte, which must not exceed the rest.</summary>
    public int readCount() => check(readByte());

    /// <summary>Reads a length, then that many bytes.</summary>
    public sbyte[] readBlock() => since(skip(readInt()));

    /// <summary>Reads a block, and fails if it doesn't have the given layout.</summary>
    public sbyte[] readBlock(Func<DataReader, object> layout)
    {
        sbyte[] block = readBlock();
        layout(new(new ReaderQor(block)));
        return block;
    }

    /// <summary>The bytes from a position to the current one.</summary>
    public sbyte[] since(int start) => d.buffer[start..d.posRead];

    /// <summary>Reads a count of one byte, then that many ints.</summary>
    public int[] readTable() => readList(readByte(), readInt);

    public T[] readList<T>(int count, Func<T> read) => readList(count, _ => read());

    public T[] readList<T>(int count, Func<int, T> read)
    {
        T[] list = new T[check(count)];
        for (int i = 0; i < count; i++) list[i] = read(i);
        return list;
    }

    public Sprite[] readSprites(int count) => readList(count, readSprite);

    /// <summary>Reads a picture with four pixels per design unit.</summary>
    public Sprite readSprite()
    {
        sbyte[] picture = readBlock();
        Texture texture = Util.createTexture(picture, 0, picture.Length) ?? Texture.Empty;
        return mSpriteRender.createSprite(texture, 0, 0, texture.Width / 4, texture.Height / 4);
    }

    /// <summary>Skips bytes; returns where they began.</summary>
    public int skip(int count)
    {
        int start = d.posRead;
        d.posRead += check(count);
        return start;
    }

    public void take<T>(T value, Action<T> publish) => taken.Add(() => publish(value));

    public void publish() => taken.ForEach(publish => publish());

    int check(int count) => count >= 0 && count <= available
        ? count
        : throw new EndOfStreamException($"{count} wanted, {available} bytes left");
}
