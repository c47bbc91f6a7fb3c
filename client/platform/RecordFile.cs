using System.Buffers;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The files in which the game keeps things. Names come from the server and from players too.
/// What the disk does not take counts as saved until the game ends, and is saved as soon as there is room.
/// </summary>
static class RecordFile
{
    const int MILLISECONDS_TO_RETRY = 2000;

    static readonly SearchValues<char> refused = SearchValues.Create("/\\:*?\"<>|\0");

    // By path, in the order in which they came. A file without content is to go.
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

    /// <summary>Null when it is missing or cannot be read.</summary>
    public static byte[] read(string path)
    {
        if (unsaved.TryGetValue(path, out var file)) return file.content?.ToArray();
        try
        {
            return File.Exists(path) ? File.ReadAllBytes(path) : null;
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

    /// <summary>First what nobody would send again. Of the rest one refusal is enough: hundreds of tries would hold the game up.</summary>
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

    // Puts the new content in place of the old in one step: after a crash or a power cut one of them is there, whole.
    // What can be fetched again may be lost or damaged by a power cut: to be safe from that costs a wait for the disk.
    static void replace(string path, byte[] content, bool canBeFetched)
    {
        // Reading costs far less than waiting for the disk, and much is saved again as it was loaded.
        if (File.Exists(path) && File.ReadAllBytes(path).AsSpan().SequenceEqual(content)) return;

        Directory.CreateDirectory(Path.GetDirectoryName(path));
        string fresh = path + ".new~";
        try
        {
            using (FileStream file = File.Create(fresh))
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
