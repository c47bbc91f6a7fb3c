using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>Lists of people, filled by messages written by hand and worked by touch. The player is Mai, and Lan (10) is on her map.</summary>
public abstract class PeopleListTest : PlayingTest
{
    protected const string Vitals = " 0000000A 0000000B 0000000C 0000000D ";

    /// <summary>Frames after which a window shows what has arrived, and takes a click on a row that has moved.</summary>
    protected const int REFRESHED = 30;

    protected PeopleListTest() => frames(60);

    protected static string Party(params (int id, string name)[] members) =>
        "52 00" + string.Concat(members.Select(member => $" {member.id:X8} 01 '{member.name}' 0002 01 00"));

    protected static string FoundParties(params string[] leaders) =>
        $"E2 B3 {leaders.Length:X4}" + string.Concat(leaders.Select(name => $" 01 05 '{name}' {Vitals} 02 01 0001"));

    protected static string Friends(params string[] names) => "E2 AB" + string.Concat(names.Select(name => $" '{name}' 01 0005 {Vitals} 01 00 0001 03"));

    protected static string Enemies(params string[] names) => "E2 AC" + string.Concat(names.Select(name => $" '{name}' 00"));

    protected static string Rung(string name, int rank, string status, string nClass = "01") =>
        $" '{name}' {rank:X8} '{status}' 02 0001 01 FFFF 01 FFFF 01 01 {nClass} FF '1:00' ";

    protected static string Invitation(int id, string name) => $"4F {id:X8} '{name}' 01 00000005 {Vitals}";

    protected static string Joins(int id, string name) => $"03 00000000 {id:X8}" + Lan.Replace("'Lan'", $"'{name}'");

    protected static string Leaves(int id) => $"02 {id:X8}";

    protected void OpenSocial(int tab)
    {
        MapScr.gI().doShowTeam();
        tap((UIObject)GameCanvas.currentPop.objBg.Find("tab " + tab));
    }

    /// <summary>The row of the open window that contains the name.</summary>
    protected static UIObject RowOf(string name) => Rows(GameCanvas.currentPop.objBg).Single(row => row.Children.Any(o => o is UIText text && text.Text == name));

    static IEnumerable<UIObject> Rows(DisplayObject o) => o.Name.StartsWith("row ", StringComparison.Ordinal) ? [(UIObject)o] : o.Children.SelectMany(Rows);

    /// <summary>The row itself, or one of its buttons.</summary>
    protected void TapPerson(string name, string button = null) => tap(button == null ? RowOf(name) : (UIObject)RowOf(name).Find(button));

    /// <summary>An entry of the menu that is open.</summary>
    protected void Choose(string caption)
    {
        int index = MenuQor.gI().listMenu.FindIndex(entry => entry.caption == caption);
        Assert.True(GameCanvas.menu != null && index >= 0, caption);
        MenuQor.gI().clickButton((sbyte)index);
        frames(3);
    }

    /// <summary>The messages that the action sends, without pings and reports of the hero's position.</summary>
    protected string Sent(Action act)
    {
        session.Sent.Clear();
        act();
        session.Sent.RemoveAll(m => m.command is CmdMsg.PLAYER_MOVE or CmdMsg.PING);
        return session.Bytes;
    }
}
