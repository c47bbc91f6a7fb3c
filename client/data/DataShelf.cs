namespace Kessar;

/// <summary>
/// Servers of one list may have different tables. What each of them sends lies on a shelf of its own, which stands in front of the names of its records.
/// Of the same version there is one copy for all of them, on whichever shelf.
/// </summary>
static class DataShelf
{
    /// <summary>The first is where all tables lay before there were others. Servers beyond the last one share that.</summary>
    static readonly string[] all = ["", "1.", "2.", "3."];

    const string OWNER = "server";

    /// <summary>Where that version is kept; null for nowhere. The record begins with the version.</summary>
    public static string find(string record, int version) => Array.Find(all, shelf => RmsQor.loadRMSInt(shelf + record) == version);

    /// <summary>Where what the chosen server sends goes.</summary>
    public static string choose(string record, int version) => find(record, version) ?? own();

    static string own()
    {
        string server = ServerSelectScr.chosenName ?? "";
        string[] owners = Array.ConvertAll(all, static shelf => RmsQor.loadRMSString(shelf + OWNER));
        int place = Array.IndexOf(owners, server);
        if (place < 0) place = Array.IndexOf(owners, null);
        // An operator may have given his servers other names since.
        if (place < 0) place = Array.FindIndex(owners, static owner => !GameMidlet.nameSV.Contains(owner));
        if (place < 0) place = all.Length - 1;
        RmsQor.saveRMSString(all[place] + OWNER, server, canBeFetched: true);
        return all[place];
    }
}
