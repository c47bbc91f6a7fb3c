using System.Buffers;
using System.Buffers.Binary;
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The game's files. Their names come from the server and from players too.
/// A file that the disk refuses counts as saved until the game ends, and is written as soon as there is room.
/// </summary>
public static class RecordFile
{
    const int MILLISECONDS_TO_RETRY = 2000;

    // Files that can be fetched again begin with this number and a checksum. Older records begin with a version, which was never this number.
    const int SEAL = -0x61B4ACAE, SEAL_LENGTH = 2 * sizeof(int);

    static readonly SearchValues<char> refused = SearchValues.Create("/\\:*?\"<>|\0");

    // By path, in the order of saving. A file without content is to be deleted.
    static readonly OrderedDictionary<string, (byte[] content, bool canBeFetched)> unsaved = [];

    static long timeTried;

    /// <summary>The file's place, or null for a name that could lead elsewhere.</summary>
    public static string path(string folder, string name) =>
        string.IsNullOrEmpty(name) || name is "." or ".." || name.AsSpan().ContainsAny(refused) || isDevice(name)
            ? null
            : Path.Combine(folder, name);

    public static void save(string path, byte[] content, bool canBeFetched = false)
    {
        if (put(path, content, canBeFetched) is { } fault) Out.printError(fault);
    }

    public static void delete(string path) => save(path, null);

    public static bool isUnsaved(string path) => unsaved.ContainsKey(path);

    /// <summary>Null when it is missing or cannot be read; empty when a power cut has damaged it.</summary>
    public static byte[] read(string path, bool canBeFetched = false)
    {
        if (unsaved.TryGetValue(path, out var file)) return file.content?.ToArray();
        try
        {
            return File.Exists(path) ? open(File.ReadAllBytes(path), canBeFetched) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>The paths of a folder's files, with those that wait for room.</summary>
    public static string[] list(string folder)
    {
        string[] saved = Directory.Exists(folder) ? Directory.GetFiles(folder) : [];
        return [.. saved.Union(unsaved.Keys.Where(path => Path.GetDirectoryName(path) == folder))];
    }

    /// <summary>Once a frame.</summary>
    public static void update()
    {
        if (unsaved.Count == 0 || Clock.Milliseconds - timeTried < MILLISECONDS_TO_RETRY) return;
        timeTried = Clock.Milliseconds;
        saveUnsaved();
    }

    /// <summary>Begins with files that cannot be fetched again. Stops at the first other one that fails: hundreds of tries would block the game.</summary>
    public static void saveUnsaved()
    {
        foreach ((string path, (byte[] content, bool canBeFetched)) in unsaved.OrderBy(file => file.Value.canBeFetched).ToArray())
            if (put(path, content, canBeFetched) != null && canBeFetched) return;
    }

    static Exception put(string path, byte[] content, bool canBeFetched)
    {
        unsaved.Remove(path);
        try
        {
            if (content != null) replace(path, content, canBeFetched);
            else if (File.Exists(path)) File.Delete(path);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            unsaved.Add(path, (content, canBeFetched));
            return e;
        }
    }

    static byte[] seal(byte[] content)
    {
        byte[] file = new byte[SEAL_LENGTH + content.Length];
        BinaryPrimitives.WriteInt32BigEndian(file, SEAL);
        BinaryPrimitives.WriteUInt32BigEndian(file.AsSpan(sizeof(int)), checksum(content));
        content.CopyTo(file, SEAL_LENGTH);
        return file;
    }

    // Older records have no seal. If one holds only zeros, a power cut has damaged it: the file had its length before its content.
    static byte[] open(byte[] file, bool canBeFetched)
    {
        bool isSealed = file.Length >= SEAL_LENGTH && BinaryPrimitives.ReadInt32BigEndian(file) == SEAL;
        if (!isSealed) return canBeFetched && !file.AsSpan().ContainsAnyExcept((byte)0) ? [] : file;
        byte[] content = file[SEAL_LENGTH..];
        return BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(sizeof(int))) == checksum(content) ? content : [];
    }

    static uint checksum(ReadOnlySpan<byte> content)
    {
        uint sum = (uint)content.Length;
        for (; content.Length >= sizeof(ulong); content = content[sizeof(ulong)..])
            sum = BitOperations.Crc32C(sum, BinaryPrimitives.ReadUInt64LittleEndian(content));
        foreach (byte b in content) sum = BitOperations.Crc32C(sum, b);
        return sum;
    }

    // Replaces the old content in one step: after a crash or a power cut one of the two is there, whole.
    // A file that can be fetched again does without the wait for the disk: its seal shows whether a power cut has damaged it.
    static void replace(string path, byte[] content, bool canBeFetched)
    {
        if (canBeFetched) content = seal(content);
        // Reading costs far less than waiting for the disk, and much is saved again as it was loaded.
        if (File.Exists(path) && File.ReadAllBytes(path).AsSpan().SequenceEqual(content)) return;

        Directory.CreateDirectory(Path.GetDirectoryName(path));
        string fresh = path + ".new~";
        try
        {
            // Flush reports no errors on Linux, so the write itself has to reach the disk.
            FileOptions options = canBeFetched ? FileOptions.None : FileOptions.WriteThrough;
            using (FileStream file = new(fresh, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0, options))
            {
                file.Write(content);
                file.Flush(flushToDisk: !canBeFetched);
            }
            File.Move(fresh, path, overwrite: true);
        }
        catch
        {
            File.Delete(fresh);
            throw;
        }
    }

    static bool isDevice(string name) =>
        OperatingSystem.IsWindows() && (Path.GetFileNameWithoutExtension(name).ToUpperInvariant()
            is "CON" or "PRN" or "AUX" or "NUL" or ['C', 'O', 'M', _] or ['L', 'P', 'T', _]);
}
