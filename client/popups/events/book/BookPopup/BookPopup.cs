/*
 * Builds the book's window and handles the choice of tab and entry. init() creates tabs, page and
 * grid, then clickBut() selects a tab, createList() fills the grid with its entries and
 * clickCell() makes one of them the current book. The page and its portrait follow that field, so
 * a choice has to go through clickCell() to keep grid, portrait and page in step. While the window
 * is open, update() moves the portrait.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The exploration book: monsters, spirit beasts and badges whose entries are levelled up. The grid is on the right, the chosen entry on the left.
/// </summary>
public partial class BookPopup : PopupQor, IActionListenerQor
{
    const string PICTURES = "UI/book/";
    const float H_GRID = 201, RIM = 14;
    /// <summary>
    /// Both layouts fill the same width: 5 * 33 = 3 * 55 = 165. CELL is also the row height of the
    /// badges.
    /// </summary>
    const int CELL = 33, COLUMNS = 5, W_BADGE = 55, BADGE_COLUMNS = 3;

    /// <summary>A tab shows the entries of one type.</summary>
    static readonly sbyte[] tabs = [BookExploreTemplate.T_MONSTER, BookExploreTemplate.T_LINHTHU, BookExploreTemplate.T_HUY_HIEU];

    public static BookPopup me;

    public static BookPopup gI() => me ??= new();

    public float w = 400, h = 225, wInfo = 143, hRect = 195;
    public sbyte indexTab;

    /// <summary>The chosen entry; null on an empty tab.</summary>
    public BookExploreTemplate book;
    public UIObject objPopup;

    /// <summary>
    /// Indexed by position in tabs, not by entry type.
    /// </summary>
    readonly UIImage[] imgTab = new UIImage[tabs.Length];
    ScrollList grid;
    UIImage rectFocus;

    static Sprite picture(string name) => Resources.Sprite(PICTURES + name);

    static Sprite sliced(string name) => Resources.Sprite(LoadData.getPath() + name);

    /// <summary>
    /// Closes an earlier window first. Tabs, page and grid must exist before clickBut(), which uses
    /// all three.
    /// </summary>
    public void init()
    {
        close();
        openCover("BookPopup");
        Sprite left = picture("BG_AdvBook0"), right = picture("BG_AdvBook1");
        float wLeft = mUILib.getWidth(left), wRight = mUILib.getWidth(right);
        float wPopup = w - wLeft - wRight, wTeam = wPopup - wInfo;

        WindowFrame frame = WindowFrame.plain(objBg, 7 - wRight / 2, 0, wPopup, h, "objPopup", sliced("BG_AdvBook"));
        objPopup = frame.obj;
        mUILib.CreateImage(objPopup, (wLeft - wPopup) / 2 - 13, 0, left);
        UIImage rail = mUILib.CreateImage(objPopup, (wPopup + wRight) / 2, -2, right);
        createTabs(rail);
        createPage((wInfo - wPopup) / 2);
        UIImage objTeam = mUILib.CreateImageSliced(objPopup, (wPopup - wTeam) / 2, 0, wTeam, H_GRID, sliced("BG_Inventory_Sub_1"));
        grid = new(objTeam, 0, 0, wTeam, hRect, "scroll");
        frame.addClose(wPopup / 2 + wRight, 1 - h / 2, close);
        clickBut(BookExploreTemplate.T_MONSTER);
    }

    void createTabs(UIObject rail)
    {
        const float W_TABS = 47, H_TABS = 128, PITCH = 32;
        UIObject column = mUILib.CreatePanel(rail, 3, 0, W_TABS, H_TABS, "tab");
        foreach ((int i, sbyte type) in tabs.Index())
        {
            // Tabs are spaced from the top of the column: the three centres are -48, -16 and 16.
            imgTab[i] = mUILib.createButton(column, 2, PITCH * (i + 0.5f) - H_TABS / 2, picture($"Icon_{type}0"), new Call(() => clickBut(type))).image;
            imgTab[i].Name = "tab " + type;
        }
    }

    /// <summary>
    /// Takes an entry type, not a tab position; the picture name ends in 1 for the chosen tab and
    /// in 0 for the others.
    /// </summary>
    public void clickBut(int index)
    {
        indexTab = (sbyte)index;
        foreach ((int i, sbyte type) in tabs.Index()) mUILib.setSprite(imgTab[i], picture($"Icon_{type}{(type == index ? 1 : 0)}"));
        createList();
    }

    /// <summary>Lists the tab's entries, and chooses the first one.</summary>
    void createList()
    {
        const float MARGIN = 5;
        List<BookExploreTemplate> entries = ManagerDataGame.bookExploreTemplates.FindAll(entry => entry.type == indexTab);
        (int wCell, int num) = indexTab == BookExploreTemplate.T_HUY_HIEU ? (W_BADGE, BADGE_COLUMNS) : (CELL, COLUMNS);
        // Rounds up: 11 entries in 5 columns give 15 / 5 = 3 rows, and no entries give 0.
        int rows = (entries.Count + num - 1) / num;
        // Columns are centred on 0 and rows run down from the margin. With 5 columns, entry 7 is
        // in column 2 and row 1, so x = 0 and y = 5 + 33 * 1.5 = 54.5.
        grid.show(CELL * rows + 2 * MARGIN, [.. entries.Select((entry, i) =>
            new Piece(entry, "entry " + entry.id, new(wCell * (i % num + (1 - num) / 2f), MARGIN + CELL * (i / num + 0.5f)), () => createCell(entry, wCell)))], indexTab, "listYeuCau");
        UIObject first = entries.Count == 0 ? null : (UIObject)grid.content.Children[0];
        if (first != null) grid.view.Reveal(first);
        // On an empty tab both arguments are null, which clears the frame, the portrait and the
        // page.
        clickCell(entries.FirstOrDefault(), first);
    }

    UIImage createCell(BookExploreTemplate entry, int wCell)
    {
        // Declared before it is assigned because the click handler captures the variable and reads
        // it only when clicked.
        UIImage cell = null;
        cell = mUILib.createButtonSlided(grid.content, 0, 0, wCell - 2, CELL - 2, sliced("BG_AdvBook_2"), new Call(() => clickCell(entry, cell))).image;
        IconWatch.createIconWithin(cell, 0, 0, entry.icon, wCell - 1);
        return cell;
    }

    void clickCell(BookExploreTemplate entry, UIObject cell)
    {
        if (rectFocus != null) rectFocus.Destroy();
        if (cell != null) frame(cell);
        // Compared before book is overwritten, so a click on the chosen entry does not restart its
        // portrait. The page is refreshed last because it reads book.
        if (entry != book) showPortrait(entry);
        book = entry;
        page.refresh();
    }

    /// <summary>
    /// The frame is a child of the grid's content, so it scrolls with its cell; a cell 31 units
    /// high gets a frame of 38.
    /// </summary>
    void frame(UIObject cell)
    {
        const float MARGIN = 7;
        rectFocus = mUILib.CreateImageSliced(grid.content, 0, 0, mUILib.getWidth(cell.Width) + MARGIN, mUILib.getWidth(cell.Height) + MARGIN, LoadData.sprBgCellIcon[1]);
        (rectFocus.Name, rectFocus.Position) = ("objFocus", cell.Position);
    }

    /// <summary>Returns to the tab's first entry, after the player has unlocked a level.</summary>
    public void updateBook()
    {
        if (objBg != null) clickBut(indexTab);
    }

    public override void update()
    {
        if (objBg != null) portrait?.update();
    }

    /// <summary>
    /// Forgetting the entry matters for the next init(): if its first entry equalled the old book,
    /// clickCell() would skip showPortrait() and leave the new stage empty.
    /// </summary>
    public override void close()
    {
        (book, portrait) = (null, null);
        base.close();
    }
}
