/*
 * Builds the clan messages that the window's tests feed to the client, and opens the window in a
 * known state through Open.
 */
namespace Kessar.Tests;

/// <summary>The server's messages about the clan "Wind".</summary>
static class ClanWire
{
    /// <summary>Level 3, with two secret arts.</summary>
    public const string Particulars = "E4 8F 01 'Wind' 'Boss' '' 000C 01 03 0000000A 00000014 0000001E 00000028 00000032 '1/2' 'Hi' 00000006 02";

    public record Member(string Name, int Rank = 0, int Points = 0, int Week = 0, int Level = 1, bool IsOnline = true);

    /// <summary>
    /// The weekly points follow after all the rows, in the same order, and not inside each row.
    /// </summary>
    public static void List(params Member[] members) => Wire.Receive($"E4 90 {members.Length:X4}"
        + string.Concat(members.Select(m => $" 01 {m.Level:X2} {m.Rank:X2} '{m.Name}' {m.Points:X8} {(m.IsOnline ? 1 : 0):X2}"))
        + string.Concat(members.Select(m => $" {m.Week:X8}")));

    public static void Stock(params int[] templates) => Wire.Receive($"E4 91 {templates.Length:X2}" + string.Concat(templates.Select(id => $" 0002 {id:X4}")));

    /// <summary>The window, opened by a member of this rank.</summary>
    public static ClanPopupQor Open(int rank, int tab, params Member[] members)
    {
        // The rank comes first so that the window opens for a clan member; the particulars and the
        // list then fill it, as answers would.
        Wire.Receive($"E2 C2 00000001 'Wind' {rank:X2}");
        MapScr.gI().doClan();
        Wire.Receive(Particulars);
        ClanPopupQor.gI().changeTab(tab);
        List(members);
        return ClanPopupQor.gI();
    }
}
