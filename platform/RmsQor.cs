using System.Buffers.Binary;
using System.Globalization;

namespace Kessar;

/// <summary>Named records that outlive the run: one file each in a folder of their own. Only the main thread touches them.</summary>
public static class RmsQor
{
    /// <summary>The record of the last login, and the suffix of the records that say whether a hero blocks requests to join the clan.</summary>
    public const string LOGIN = "accloginqor", CLAN_REQUESTS = "viewclanin";

    // Milliseconds that another thread waits for the main thread.
    const int MAXTIME = 2500;

    /// <summary>The folder of the records, which the game has claimed at its start: a wipe deletes everything but the saved login, its server and the settings.</summary>
    public static string folder;

    public static string GetiPhoneDocumentsPath() => folder;

    /// <summary>Saves a record. One that the server would send again does without the wait for the disk.</summary>
    public static void saveRMS(string filename, sbyte[] data, bool canBeFetched = false)
    {
        if (MainThread.isHere) write(filename, data, canBeFetched);
        else MainThread.ask(() => { write(filename, data, canBeFetched); return true; }, MAXTIME, out _);
    }

    public static void saveRMSImage(string name, sbyte[] data) => saveRMS(name, data);

    /// <summary>The record's bytes; null when it is missing or cannot be read, none when it is damaged.</summary>
    public static sbyte[] loadRMS(string filename, bool canBeFetched = false)
    {
        if (MainThread.isHere) return read(filename, canBeFetched);
        if (!MainThread.ask(() => read(filename, canBeFetched), MAXTIME, out sbyte[] data)) Out.printError("TOO LONG TO LOAD RMS " + filename);
        return data;
    }

    public static void saveRMSInt(string file, int x, bool canBeFetched = false)
    {
        byte[] bytes = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(bytes, x);
        saveRMS(file, Util.cast(bytes), canBeFetched);
    }

    /// <summary>-1 when the record is missing.</summary>
    public static int loadRMSInt(string file)
    {
        sbyte[] data = loadRMS(file);
        return data == null || data.Length < 4 ? -1 : new ReaderQor(data).readInt();
    }

    public static void saveRMSString(string filename, string data)
    {
        DataOutputStreamQor stream = new();
        stream.writeUTF(data);
        saveRMS(filename, stream.toByteArray());
    }

    public static string loadRMSString(string fileName)
    {
        sbyte[] data = loadRMS(fileName);
        if (data == null) return null;
        try
        {
            return new DataInputStreamQor(data).readUTF();
        }
        catch (Exception)
        {
            return null;
        }
    }

    public static void update() => RecordFile.update();

    /// <summary>Called with every save, and at the end: restores the mark and the login if the folder was emptied while the game runs.</summary>
    public static void refill()
    {
        if (DataFolder.mark(folder)) GameHooks.restoreLogin();
    }

    /// <summary>A new build starts over; only the saved login, its server and the settings stay.</summary>
    public static void Delete() => wipe(isKept);

    static bool isKept(string name) => name.Contains(LOGIN) || name.Contains("saveIPSv") || isSetting(name);

    /// <summary>Copies the records that a new build would keep to another folder.</summary>
    public static void copyKept(string from, string to)
    {
        foreach (string path in RecordFile.list(from))
        {
            string name = Path.GetFileName(path);
            if (isKept(name) && RecordFile.read(path) is { } content) RecordFile.save(Path.Combine(to, name), content);
        }
    }

    /// <summary>After a change of language: deletes what the server sent in the old one.</summary>
    public static void DeleteChangeNgonNgu() => wipe(static name =>
        name.Contains("version1") || isSetting(name) || name.Contains("acc") || name.Contains("saveIPSv") || name == "pass");

    /// <summary>Settings of the game, or those of a hero that the server does not keep.</summary>
    static bool isSetting(string name) => name.Contains("loadSetting") || name.EndsWith(CLAN_REQUESTS, StringComparison.Ordinal);

    /// <summary>Deletes, once, what earlier builds kept for other servers: tables under names with a number in front, and the servers' names.</summary>
    public static void deleteOtherServers()
    {
        const string OWNER = "server";
        if (loadRMS(OWNER) != null) wipe(static name => name is not (OWNER or [>= '1' and <= '3', '.', ..]));
    }

    /// <summary>Deletes the records whose names begin with the prefix.</summary>
    public static void deleteAll(string prefix) => wipe(name => !name.StartsWith(prefix, StringComparison.Ordinal));

    public static void deleteKey(string key) => Preferences.delete(key);
    public static void deleteRecord(string name) => Preferences.delete(name);
    public static void clearRMS(string str) => deleteRecord(str);

    public static string ByteArrayToString(byte[] ba) => Convert.ToHexString(ba);

    public static byte[] StringToByteArray(string hex)
    {
        byte[] bytes = new byte[hex.Length / 2];
        for (int i = 0; i < bytes.Length; i++)
            bytes[i] = byte.Parse(hex.AsSpan(i * 2, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return bytes;
    }

    public static byte[] convertSbyteToByte(sbyte[] data) => Util.cast(data);

    static void wipe(Func<string, bool> keeps)
    {
        try
        {
            foreach (string path in RecordFile.list(folder))
            {
                string name = Path.GetFileName(path);
                if (name != DataFolder.MARK && !keeps(name)) RecordFile.delete(path);
            }
        }
        catch (Exception e)
        {
            Out.printError(e);
        }
    }

    static void write(string name, sbyte[] data, bool canBeFetched)
    {
        if (RecordFile.path(folder, name) is not { } path) return;
        refill();
        RecordFile.save(path, Util.cast(data ?? []), canBeFetched);
    }

    static sbyte[] read(string name, bool canBeFetched) =>
        RecordFile.path(folder, name) is { } path && RecordFile.read(path, canBeFetched) is { } data ? Util.cast(data) : null;
}
