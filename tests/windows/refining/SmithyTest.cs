using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>A player at the smith's, with the practice server's tables and a full purse, but no server.</summary>
public abstract class SmithyTest : PlayingTest
{
    protected const string Money = "0000000000000007 0000000000000008", Refusal = "E4 AA 0001 78";

    protected static ItemGame[] Bag => Me.listItemBag;
    protected static string Dialog => GameCanvas.currentDlg == null ? null : GameCanvas.msgdlg.text;

    protected SmithyTest()
    {
        until(() => !GameCanvas.isLoading, "the map");
        Samples.LoadSmithTables();
        (Me.xu, Me.yen, Me.luong) = (100_000, 100_000, 100);
        session.IsSlow = true;
    }

    /// <summary>An object of the open window; each name is looked for inside the one before.</summary>
    public static UIObject Piece(params string[] path) =>
        (UIObject)path.Aggregate((DisplayObject)GameCanvas.currentPop.objBg, (parent, name) => parent.Find(name));

    protected void Touch(params string[] path) => tap(Piece(path));

    protected void Choose(string slot, int candidate)
    {
        Touch(slot);
        Touch("picker", "item" + candidate);
        press(mText.select);
    }

    protected void Open(int code, params ItemGame[] items)
    {
        Samples.Carry(items);
        // The details of a mask would expire, and no server sends new ones.
        foreach (ItemGame item in items) item.timeRequest = long.MaxValue;
        MapScr.gI().openPopup(code);
        frames();
        session.Sent.Clear();
    }
}
