namespace Kessar;

/// <summary>The sizes of the battle pass's window, which follow from its pictures and from the screen.</summary>
class PassLayout
{
    /// <summary>Distances between the window's edge and its content, and between the tracks and the column beside them.</summary>
    public const int MARGIN = 11, GAP = 4;

    public const int CELL_GAP = 1;

    const int CELLS_IN_SIGHT = 5;

    public readonly bool isCompact;
    public readonly float w, h, wCell, hCell, wCard, hCard, hButton, hUnlock;

    /// <summary>The height of both tracks together.</summary>
    public readonly float hRect;

    public PassLayout()
    {
        (wCell, hCell) = ((int)mUILib.getWidth(LoadData.sprButPassB[0]) - 2, (int)mUILib.getHeight(LoadData.sprButPassB[0]));
        (wCard, hCard) = (mUILib.getWidth(LoadData.sprBgPass), mUILib.getHeight(LoadData.sprBgPass));
        (hButton, hUnlock) = (mUILib.getHeight(LoadData.sprBtGift[0]), mUILib.getHeight(LoadData.sprButtonPassB[0]));
        (hRect, h) = (2 * hCell + 10, 2 * hCell + 100);
        isCompact = h >= GameCanvas.h;
        if (isCompact)
        {
            (wCell, hCell) = (wCell - 5, hCell - 8);
            (hRect, h) = (2 * hCell + 4, mUILib.getHeight(LoadData.sprBarPassB[2]) + 2 * hCell + 64);
            (wCard, hCard, hButton, hUnlock) = (wCard - 10, hCard - 20, 18, 18);
        }
        float wCells = CELLS_IN_SIGHT * (wCell + CELL_GAP) + CELL_GAP;
        w = Math.Min(2 * MARGIN + wCard + wCells + wSide + 3 * GAP, GameCanvas.w - wTabs - GAP);
    }

    public static float wTabs => mUILib.getWidth(LoadData.sprTab[1]);

    /// <summary>The column of titles, details and claim buttons.</summary>
    public static float wSide => mUILib.getWidth(LoadData.sprTitlePass[0]);

    /// <summary>The panel holds the card and the tracks.</summary>
    public float wPanel => w - 2 * MARGIN - GAP - wSide;
    public float yPanel => h / 2 - hRect / 2 - 17;
    public float wTrack => wPanel - wCard - 2 * GAP;
}
