/*
 * Puts the static game state into a known condition before each test, since it outlives the test
 * object. The constructor first removes open popups, dialogs and the loading state, then sets the
 * level costs, the scroll template and the bag, and finally opens the window. Derived tests make
 * further items with item() and send touches with touch() to points from middleOf().
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>An open window, and a bag with a sword, a stack of ten and a second sword.</summary>
public abstract class KitTest : StartedTest
{
    protected const int Scroll = 7;

    protected readonly Window window = new();
    protected readonly ItemGame sword = item(ItemGame.T_WEAPON), stack = item(ItemGame.T_HP), spare = item(ItemGame.T_WEAPON);

    protected static ItemGame[] Bag => Char.itMe().listItemBag;

    protected KitTest()
    {
        GameCanvas.endPopup();
        GameCanvas.endDlg();
        GameCanvas.setLoading(false);
        GameCanvas.currentScr = new mScreen();
        ManagerDataGame.GEM_EXP_UP = [.. Enumerable.Repeat(100, 12)];
        ManagerDataGame.listQuyenTrucTemplate = [new() { idItemTemplate = Scroll }];
        (stack.indexUI, stack.quantity, spare.indexUI) = (1, 10, 2);
        Char.itMe().listItemBag = [sword, stack, spare];
        window.open();
    }

    /// <summary>
    /// The exp matches the cost of 100 for each level set in the constructor: upgrade 3 comes with
    /// 300.
    /// </summary>
    protected static ItemGame item(int type, int upgrade = 0, int id = 1, int icon = -1) => new()
    {
        template = new((short)id, (sbyte)type, 2, "Thing", "", 1, (short)icon, 0, false),
        typeUI = ItemGame.U_BAG, upgrade = upgrade, exp = 100 * upgrade, quantity = 1,
    };

    /// <summary>
    /// World positions count from the middle of the screen and touches from its corner, so half the
    /// screen size is added.
    /// </summary>
    protected static Vector2 middleOf(UIObject o) => o.WorldPosition + new Vector2(Engine.Screen.Width, Engine.Screen.Height) / 2;

    protected void touch(TouchPhase phase, Vector2 at)
    {
        Input.Touch(0, phase, at);
        frames();
    }

    protected class Window : PopupQor
    {
        public readonly TakenItems taken = new(2);

        public void open() => openWindow("window", 220, 200, "Title", close);
    }
}
