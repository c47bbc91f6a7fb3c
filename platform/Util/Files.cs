using System.Runtime.InteropServices;
using Kessar.Engine;

namespace Kessar;

// Bytes between protocol, files and pictures.
public static partial class Util
{
    /// <summary>Only keeps the files from being opened as pictures by chance; it protects nothing.</summary>
    static readonly byte[] keyCode = [75, 19, 142, 201, 88, 7, 230, 113];

    public static byte[] cast(sbyte[] data) => MemoryMarshal.AsBytes(data.AsSpan()).ToArray();
    public static sbyte[] cast(byte[] data) => MemoryMarshal.Cast<byte, sbyte>(data).ToArray();
    public static sbyte[] convertToSbyte(byte[] scr) => cast(scr);
    public static byte convertSbyteToByte(sbyte value) => (byte)value;

    public static sbyte[] readByteArray(Message msg) => readByteArray(msg.reader());

    /// <summary>A counted array; null when the count does not fit what is left.</summary>
    public static sbyte[] readByteArray(ReaderQor reader)
    {
        try
        {
            return reader.readBytes(reader.readInt());
        }
        catch (Exception e)
        {
            Out.printError(e);
            return null;
        }
    }

    public static DataInputStreamQor loadFile(string path) => DataInputStreamQor.getResourceAsStream("ingame" + path);

    /// <summary>For pictures, which are fetched again when their file is missing or damaged.</summary>
    public static bool writeFile(string path, sbyte[] dat, bool encode)
    {
        if (dat == null || RecordFile.path(RmsQor.folder, path) == null) return false;
        RmsQor.saveRMS(path, encode ? cast(encodeData(cast(dat))) : dat, canBeFetched: true);
        return true;
    }

    public static byte[] readFiles(string path, bool isencode)
    {
        if (RecordFile.path(RmsQor.folder, path) is not { } file || RecordFile.read(file, canBeFetched: true) is not { } bytes) return null;
        return isencode ? decodeData(bytes) : bytes;
    }

    public static void deleteFile(string path)
    {
        if (File.Exists(path)) File.Delete(path);
        Out.printLine("deleteFile: " + path);
    }

    public static byte[] encodeData(byte[] data) => shift(data, 1);
    public static byte[] decodeData(byte[] data) => shift(data, -1);

    static byte[] shift(byte[] data, int sign)
    {
        for (int i = 0; i < 16 && i < data?.Length; i++) data[i] = (byte)(data[i] + sign * keyCode[i % 8]);
        return data;
    }

    /// <summary>A PNG or JPEG picture in a part of the array.</summary>
    public static Texture createTexture(sbyte[] imageData, int offset, int lenght) =>
        offset + lenght > imageData.Length ? null : createTexture(cast(imageData[offset..(offset + lenght)]));

    /// <summary>Bytes that are no picture give a texture of 1 x 1.</summary>
    public static Texture createTexture(byte[] imageData)
    {
        if (imageData == null || imageData.Length == 0)
        {
            Out.printLine("imageData null");
            return null;
        }
        Texture texture = Resources.Decode(imageData);
        texture.Sampling = Sampling.Nearest;
        return texture;
    }
}
