namespace Kessar;

/// <summary>
/// Servers of one list may have different tables. Each server's data lies on a shelf of its own, a prefix of the names of its records. Servers
/// with the same version share one copy.
/// </summary>
static class DataShelf
{
    /// <summary>The first shelf has no prefix, since older records have none. Servers beyond the last shelf share that one.</summary>
    static readonly string[] all = ["", "1.", "2.", "3."];

    const string OWNER = "server";

    /// <summary>The shelf that holds a version; null if none does. The record begins with the version.</summary>
    public static string find(string record, int version) => Array.Find(all, shelf => RmsQor.loadRMSInt(shelf + record) == version);

    /// <summary>The shelf for data of the chosen server.</summary>
    public static string choose(string record, int version) => find(record, version) ?? own();

    static string own()
    {
        string server = ServerSelectScr.chosenName ?? "";
        string[] owners = Array.ConvertAll(all, static shelf => RmsQor.loadRMSString(shelf + OWNER));
        int place = Array.IndexOf(owners, server);
        if (place < 0) place = Array.IndexOf(owners, null);
        // The operator may have renamed the servers since.
        if (place < 0) place = Array.FindIndex(owners, static owner => !GameMidlet.nameSV.Contains(owner));
        if (place < 0) place = all.Length - 1;
        RmsQor.saveRMSString(all[place] + OWNER, server, canBeFetched: true);
        return all[place];
    }
}
