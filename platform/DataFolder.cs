using System.Diagnostics;

namespace Kessar;

/// <summary>
/// The game's folder on this machine. The log and the preferences lie at the top;
/// what a host has sent, and the login for it, lie in a folder of that host's own.
/// All of it belongs to one running game: two would write over each other's records.
/// </summary>
public static class DataFolder
{
    /// <summary>The file that marks a folder as made by the game, which may therefore empty it.</summary>
    public const string MARK = "made-by-kessar";

    public static string root = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "kessar");

    // The exception codes of a file that another process has open: on Windows, Linux and macOS.
    static readonly int[] inUse = [unchecked((int)0x80070020), 11, 35];

    // How long to wait for the end of a game that was just closed.
    static readonly TimeSpan timeToEnd = TimeSpan.FromSeconds(3);

    // The folder is this game's as long as the file is open, and the system closes it with the process, however that ends.
    static FileStream claimed;

    // This file exists until the game that has claimed the folder has a window.
    static string loading => Path.Combine(root, "loading");

    public static bool isLoading => File.Exists(loading);

    /// <summary>False when the folder belongs to another game, which is loading or runs.</summary>
    public static bool claim()
    {
        Stopwatch waited = Stopwatch.StartNew();
        FileStream taken;
        while (!take("in-use", out taken))
        {
            if (isLoading || waited.Elapsed >= timeToEnd) return false;
            Thread.Sleep(50);
        }
        claimed = taken;
        if (claimed != null) RecordFile.save(loading, [], canBeFetched: true);
        return true;
    }

    /// <summary>Opens a file that one process can hold at a time; false while another holds it. True without a file if it cannot be written.</summary>
    public static bool take(string name, out FileStream file)
    {
        file = null;
        try
        {
            file = new(Path.Combine(Directory.CreateDirectory(root).FullName, name), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (IOException e) when (inUse.Contains(e.HResult))
        {
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    public static void onWindowOpen() => RecordFile.delete(loading);

    public static void release() => claimed?.Dispose();

    /// <summary>
    /// The folder for the records of a host of server lists; null stands for the practice server.
    /// A folder of that name with files that are not the game's is skipped.
    /// </summary>
    public static string findRecords(Uri host)
    {
        string name = host == null ? "practice" : FormattableString.Invariant($"{host.Scheme}_{Uri.EscapeDataString(host.IdnHost)}_{host.Port}");
        string first = Path.Combine(root, "records", name), folder = first;
        for (int n = 2; isForeign(folder); n++) folder = FormattableString.Invariant($"{first}.{n}");
        return folder;
    }

    /// <summary>
    /// The folder with the last login for the host's http list, if this is its https list, which takes the login over.
    /// Never the other way round, since http can be read on the way.
    /// </summary>
    public static string former { get; private set; }

    /// <summary>The folder for the records of that host, marked as the game's own.</summary>
    public static string claimRecords(Uri host)
    {
        string folder = findRecords(host);
        mark(folder);
        former = host?.Scheme == Uri.UriSchemeHttps ? findFormer(host) : null;
        if (former != null && !hasLogin(folder)) RmsQor.copyKept(former, folder);
        return folder;
    }

    static bool hasLogin(string folder) => RecordFile.read(Path.Combine(folder, RmsQor.LOGIN)) != null;
    static DateTime timeOfLogin(string folder) => File.GetLastWriteTimeUtc(Path.Combine(folder, RmsQor.LOGIN));

    static string findFormer(Uri host)
    {
        string name = $"{Uri.UriSchemeHttp}_{Uri.EscapeDataString(host.IdnHost)}_";
        try
        {
            return Directory.GetDirectories(Path.Combine(root, "records"), name + "*")
                .Where(folder => isOfPort(Path.GetFileName(folder)[name.Length..]) && File.Exists(Path.Combine(folder, MARK)) && hasLogin(folder))
                .MaxBy(timeOfLogin);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }

        // Hosts may have a "_" in their names, too.
        static bool isOfPort(string end) => end.All(c => char.IsAsciiDigit(c) || c == '.');
    }

    /// <summary>False when the folder is marked already.</summary>
    public static bool mark(string folder)
    {
        string file = Path.Combine(folder, MARK);
        if (RecordFile.read(file) != null) return false;
        RecordFile.save(file, []);
        return true;
    }

    static bool isForeign(string folder)
    {
        if (!Path.Exists(folder) || File.Exists(Path.Combine(folder, MARK))) return false;
        try
        {
            return Directory.EnumerateFileSystemEntries(folder).Any();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }
}
