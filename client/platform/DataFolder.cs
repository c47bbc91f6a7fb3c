namespace Kessar;

/// Where the game keeps things on this machine. The log and the preferences lie at the top;
/// what a host has sent, and the login for it, lie in a folder of that host's own.
public static class DataFolder
{
    /// This file says that the game made the folder, and may empty it.
    public const string MARK = "made-by-kessar";

    public static string root = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "kessar");

    /// The folder for the records of a host of server lists; null stands for the practice server.
    /// A folder of that name that holds somebody else's files is passed over.
    public static string claimRecords(Uri host)
    {
        string name = host == null ? "practice" : FormattableString.Invariant($"{host.Scheme}_{Uri.EscapeDataString(host.IdnHost)}_{host.Port}");
        string first = Path.Combine(root, "records", name), folder = first;
        for (int n = 2; isForeign(folder); n++) folder = FormattableString.Invariant($"{first}.{n}");
        try
        {
            RecordFile.replace(Path.Combine(folder, MARK), []);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Out.printError("no records are kept: " + e.Message);
        }
        return folder;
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
