using Kessar.Engine;

namespace Kessar;

/// The character window: what the hero wears on the left, one of six pages on the right, the money above.
public partial class BagPopupQor : MapViewPopup
{
    public const int TAB_BAG = 0, TAB_SKILLS = 1, TAB_POTENTIAL = 2, TAB_ACCOUNT = 3, TAB_MOUNTS = 4, TAB_COLLECTION = 5;

    /// What `indexTab` holds while a slot is selected, whichever page shows.
    public const int BODY_SLOT = 6, MOUNT_SLOT = 7, FASHION_SLOT = 8;

    /// The map screen's `indexMenu`, where it is not the tab's number.
    public const int MENU_BODY = 4, MENU_MOUNTS = 5, MENU_COLLECTION = 6;

    public static BagPopupQor me;

    public static BagPopupQor gI() => me ??= new();

    /// What is selected: a tab, or a kind of slot.
    public static int indexTab;

    public float w, h, hCell, wRect, hRect, wPopup, hPopup, xPopup, wTrangBi, hTrangBi, wCellTrangBi;
    public int numberCellHanhTrang = 5;

    /// Ticks in which the gold on show reaches the player's.
    public const int COUNTING_STEPS = 30;

    /// The gold on show runs after the player's by `subLuong` a tick.
    public int luong, subLuong = 5;

    /// Flips every fifth tick, for what blinks.
    public bool isChop;

    /// The skills on the keys were changed here: closing saves them.
    public bool resetSkill;

    /// The right half, the tabs on its edge, and the page on it unless that is the bag.
    WindowFrame frame;
    SideTabs tabs;
    UIObject page;

    static Char hero => Char.itMe();

    /// The window is open on that page.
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
