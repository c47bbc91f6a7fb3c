namespace Kessar;

/// <summary>
/// A strip of candidates on a dark cover, over the window that wants one of them. A tap beside it, or Escape,
/// closes the window's item panel first and the picker next.
/// </summary>
public class ItemPicker
{
    const int BORDER = 26, MIN_CELLS = 6, NOTE_FONT = mUILib.TAHOMA_WHITE;
    const float NOTE_ROW = 13;

    public readonly ItemGrid grid;
    public readonly WindowFrame frame;

    readonly PopupQor window;
    readonly Modal modal;
    readonly mTextLib note;

    /// <summary>Creates a hidden strip, w wide, mid-screen. A click on an item frames it, and passes its index and the item.</summary>
    public ItemPicker(PopupQor window, float w, float hCell, Action<int, ItemGame> onClick, int minCells = MIN_CELLS, float gap = 0)
    {
        this.window = window;
        modal = Modal.cover(window.objBg, "picker", Modal.DARK).onTap(leave);
        frame = WindowFrame.plain(modal.root, 0, 0, w + BORDER, hCell + BORDER, "strip");
        grid = new ItemGrid(frame.body, 0, 0, w, hCell, 0, click)
        {
            pitch = hCell + gap, side = hCell, minCells = minCells,
        };
        note = Label.middle(frame.obj, "", 0, hCell / 2, NOTE_FONT, RefiningNotes.INK);
        modal.hide();

        void click(int index, ItemGame item)
        {
            if (item == null) return;
            grid.select(index);
            onClick(index, item);
        }
    }

    public bool isOpen => modal != null && modal.root.Active;

    /// <summary>Opens the strip. A note about the candidates stands below them, and makes the strip higher.</summary>
    public void open(IReadOnlyList<ItemGame> candidates, string about = "")
    {
        window.hideItemInfo();
        grid.show(candidates);
        Label.rewrite(note, about, NOTE_FONT, frame.w - BORDER);
        float hNote = about == "" ? 0 : NOTE_ROW;
        mUILib.setSizeRect(frame.obj, frame.w, frame.h + hNote);
        mUILib.setPosition(frame.body, 0, -hNote / 2);
        modal.show();
        modal.setKeys(grid[0].obj, modal.root);
    }

    /// <summary>Moves the strip to the left, so that it ends where the panel of a candidate begins.</summary>
    public void endBefore(float xPanel) => mUILib.setPosition(frame.obj, Math.Min(0, xPanel - frame.w / 2), -mUILib.getWidth(frame.obj.Y));

    /// <summary>Closes the strip, and the item panel with it.</summary>
    public void close()
    {
        window.hideItemInfo();
        modal.hide();
    }

    void leave()
    {
        if (!window.hideItemInfo()) close();
    }
}
