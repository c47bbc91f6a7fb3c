using System.Diagnostics;

namespace Kessar.Server;

/// <summary>A saved game belongs to one server at a time, or each would write its own memory over the other's.</summary>
static class SavedGameClaim
{
    // What an exception calls a file that another process has open: on Windows, Linux and macOS.
    static readonly int[] inUse = [unchecked((int)0x80070020), 11, 35];

    // A server that is just ending still saves.
    static readonly TimeSpan timeToSave = TimeSpan.FromSeconds(5);

    /// <summary>
    /// The game is claimed as long as this file is open, and the system closes it with the process, however that ends.
    /// Null where nothing can be written, for nothing can be lost there either.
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
