/*
 * Shows a menu as a column of icons and slides it in from the right. startAt copies the entries
 * and builds the column, and updateM then moves it until xMenu reaches xToMenu. A click goes
 * through the button made by createEntry to clickButton, and the inherited run closes the menu and
 * performs the entry.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The column of icons that slides in at the right edge.</summary>
public class MenuLeftQor : MenuQor
{
    /// <summary>
    /// Hides the field of MenuQor, so the two menus have separate instances, lists and choices.
    /// </summary>
    public static new MenuLeftQor me;

    public static new MenuLeftQor gI() => me ??= new();

    /// <summary>The icon and caption of each entry, by type of menu.</summary>
    public static readonly sbyte[][] INDEX_ICON =
    [
        [0, 1, 9, 8, 4, 5, 6], [7, 9], [11, 12, 13, 14, 15, 16], [1, 9, 8, 4, 5, 6], [16, 13, 3], [1, 9, 4, 5, 6],
    ];

    /// <summary>The position of the column, and its destination at the edge.</summary>
    public static float xMenu, xToMenu;
    public UIObject rectMenu;
    public int hCell, hList;

    public void startAt(List<CommandGame> menuItems, int type)
    {
        // An empty list leaves the menu as it was.
        if (menuItems.Count == 0) return;
        (listMenu, index) = ([.. menuItems], -1);
        InfoDialog.hide();
        initUI(type);
        show();
    }

    void initUI(int type)
    {
        sbyte[] icons = INDEX_ICON[type];
        // Entries beyond the icons of the type are not shown: type 1 has two icons, so a third
        // entry gets no button.
        int count = Math.Min(listMenu.Count, icons.Length);
        hCell = (int)mUILib.getHeight(LoadData.sprIconMenuLeft[0]) + 2;
        wMenu = (int)mUILib.getWidth(LoadData.sprIconMenuLeft[0]) + 10;
        hMenu = hList = hCell * count;

        createRoot();
        rectMenu = mUILib.CreateImageSliced(objBg, 0, 0, wMenu, hMenu + 10, LoadData.sprPopupLeftMenu);
        ScrollView scroll = mUILib.createPannelScroll(rectMenu, 0, -1, wMenu, hMenu, "rect", true);
        scroll.Content = mUILib.CreatePanel(scroll.Object, 0, 0, wMenu, hList, "list");
        for (int i = 0; i < count; i++)
        {
            // Positions count from the middle of the list: three cells of height 30 are centred at
            // -30, 0 and 30, with the lines between them at -15 and 15.
            UIImage entry = createEntry(scroll.Content, 0, hCell / 2f - hList / 2f + i * hCell, LoadData.sprIconMenuLeft[icons[i]], i);
            mUILib.createFont(entry, mText.nameMenuLeft[icons[i]], 0, 8, mUILib.TAHOMA_WHITE_SMALL, 0xFFC961, 1);
            if (i > 0) mUILib.CreateImage(scroll.Content, 0, i * hCell - hList / 2f, LoadData.sprLineMenuLeft);
        }
        (xMenu, xToMenu) = (50, 0);
        place();
    }

    /// <summary>
    /// Runs the entry at once. The inherited version may wait for a countdown, which updateM of
    /// this class does not perform.
    /// </summary>
    public override void clickButton(sbyte index)
    {
        this.index = index;
        MySound.playClick();
        run();
    }

    void place() => mUILib.setPosition(rectMenu, (GameCanvas.w - wMenu) / 2f + xMenu, 0);

    public override void updateM()
    {
        if (xMenu == xToMenu) return;
        // The share of the way left depends on the frame time: at 0.02 it is a fifth, so 50
        // becomes 40, then 32. The limit of 1 prevents a slow frame from overshooting.
        xMenu += (xToMenu - xMenu) * Math.Clamp(10 * Clock.Delta, 0, 1);
        // Ends the slide, which would otherwise only creep closer to its destination.
        if (Math.Abs(xMenu - xToMenu) < 0.1f) xMenu = xToMenu;
        place();
    }
}
