/*
 * Passes each call straight on to one myWriter, which is created with the stream and never
 * replaced, so the stream keeps no state besides it.
 */
namespace Kessar;

/// <summary>Writes records.</summary>
public class DataOutputStreamQor
{
    public readonly myWriter w = new();

    public void writeByte(int b) => w.writeByte(b);
    public void writeBoolean(bool b) => w.writeBoolean(b);
    public void writeShort(int i) => w.writeShort(i);
    public void writeInt(int i) => w.writeInt(i);
    public void write(sbyte[] data) => w.write(data);
    public void writeUTF(string name) => w.writeUTF(name);
    public sbyte[] toByteArray() => w.getData();
    public void close() => w.close();
}
