using Kessar.Engine;

namespace Kessar;

/// <summary>The character window: what the hero wears on the left, one of six pages on the right, the money above.</summary>
public partial class BagPopupQor : MapViewPopup
{
    public const int TAB_BAG = 0, TAB_SKILLS = 1, TAB_POTENTIAL = 2, TAB_ACCOUNT = 3, TAB_MOUNTS = 4, TAB_COLLECTION = 5;

    /// <summary>The value of <c>indexTab</c> while a slot is selected, on any page.</summary>
    public const int BODY_SLOT = 6, MOUNT_SLOT = 7, FASHION_SLOT = 8;

    /// <summary>The map screen's <c>indexMenu</c>, where it differs from the number of the tab.</summary>
    public const int MENU_BODY = 4, MENU_MOUNTS = 5, MENU_COLLECTION = 6;

    public static BagPopupQor me;

    public static BagPopupQor gI() => me ??= new();

    /// <summary>The kind of the selection: a tab, or a kind of slot.</summary>
    public static int indexTab;

    public float w, h, hCell, wRect, hRect, wPopup, hPopup, xPopup, wTrangBi, hTrangBi, wCellTrangBi;
    public int numberCellHanhTrang = 5;

    /// <summary>Ticks in which the displayed gold reaches the real amount.</summary>
    public const int COUNTING_STEPS = 30;

    /// <summary>The displayed gold, which follows the real amount by <c>subLuong</c> a tick.</summary>
    public int luong, subLuong = 5;

    /// <summary>Changes every fifth tick, for blinking signs.</summary>
    public bool isChop;

    /// <summary>The skills on the keys were changed here: closing saves them.</summary>
    public bool resetSkill;

    /// <summary>The right half, the tabs on its edge, and its page, unless that is the bag.</summary>
    WindowFrame frame;
    SideTabs tabs;
    UIObject page;

    static Char hero => Char.itMe();

    /// <summary>The window is open on that page.</summary>
    public bool showsTab(int tab) => objBg != null && tabs.index == tab;

    public override void update()
    {
        const int BLINK = 5;
        if (objBg == null) return;
        if (GameCanvas.gameTick % BLINK == 0) isChop = !isChop;
        long missing = (long)hero.luong - luong;
        if (Math.Abs(missing) / subLuong > COUNTING_STEPS) subLuong = (int)Math.Min(Math.Abs(missing) / COUNTING_STEPS + 1, int.MaxValue);
        luong += (int)Math.Clamp(missing, -subLuong, subLuong);
        followItems();
    }

    public override void close()
    {
        if (objBg != null)
        {
            if (resetSkill) MapScr.gI().saveSkill();
            resetSkill = false;
            dropQuestion();
        }
        base.close();
    }
}
