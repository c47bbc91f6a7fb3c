using System.Buffers;

namespace Kessar;

/// A file of the records' folder. Names come from the server and from players too.
static class RecordFile
{
    static readonly SearchValues<char> refused = SearchValues.Create("/\\:*?\"<>|\0");

    /// The file's place, or null for a name that could lead elsewhere.
    public static string path(string folder, string name) =>
        string.IsNullOrEmpty(name) || name is "." or ".." || name.AsSpan().ContainsAny(refused) || isDevice(name)
            ? null
            : Path.Combine(folder, name);

    /// Puts the new content in place of the old in one step: after a crash or a power cut one of them is there, whole.
    /// What can be fetched again may be lost or damaged by a power cut: to be safe from that costs a wait for the disk.
    public static void replace(string path, byte[] content, bool canBeFetched = false)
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
