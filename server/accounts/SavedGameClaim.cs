using System.Diagnostics;

namespace Kessar.Server;

/// <summary>Reserves a saved game for one server at a time: two would overwrite each other's data.</summary>
static class SavedGameClaim
{
    // The error codes of a file that another process has open: on Windows, Linux and macOS.
    static readonly int[] inUse = [unchecked((int)0x80070020), 11, 35];

    // A server that is ending may still be saving.
    static readonly TimeSpan timeToSave = TimeSpan.FromSeconds(5);

    /// <summary>
    /// Reserves the game while the returned file is open; the system closes it with the process, however that ends. Null if nothing can be written: then
    /// nothing can be lost either.
    /// </summary>
    public static FileStream? Take(string folder)
    {
        Stopwatch waited = Stopwatch.StartNew();
        while (true)
        {
            try
            {
                Directory.CreateDirectory(folder);
                return new FileStream(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException e) when (inUse.Contains(e.HResult))
            {
                if (waited.Elapsed > timeToSave)
                    throw new IOException($"Another practice server is using the saved game in {folder}. End that one first, or name another folder with --data.", e);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return null;
            }
            Thread.Sleep(50);
        }
    }
}
