/*
 * Draws one track as a sideways scrolling list of cells. If the track is locked when the row is
 * made, the constructor also lays a dark cover over it and a padlock with an unlock button beside
 * it. show must run before frame, since frame looks up cells that show creates. Both show and
 * celebrateUnlock take the cover and padlock away through unlock.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The cells of a track; while it is locked, also their cover and the lock with its button.</summary>
class PassRow
{
    const int GAP = PassLayout.CELL_GAP;
    static readonly int[] unlockOutlines = [0x4F3C7D, 0x6E2606];

    public readonly PassTrack track;

    readonly PassLayout layout;
    readonly ScrollList list;
    readonly Action<int> onClick;
    /// <summary>
    /// cover and padlock stay null if the track was already open at construction, and focus until a
    /// cell is framed.
    /// </summary>
    UIObject cover, padlock, focus;

    public PassRow(UIObject panel, PassTrack track, PassLayout layout, Action<int> onClick, Action onUnlock)
    {
        (this.track, this.layout, this.onClick) = (track, layout, onClick);
        // Type 0 lies in the upper half of the panel and type 1 in the lower: with hRect 120, y is
        // -30 or 30. x moves the track right by half a card, leaving room for the card.
        float hRow = layout.hRect / 2, y = hRow * (track.type - 0.5f), x = layout.wCard / 2;
        list = new(panel, x, y, layout.wTrack, hRow, "track " + track.key, isVertical: false);
        if (track.isOpen) return;

        cover = mUILib.createImageColor(panel, x, y, layout.wTrack, hRow, Color.Black.WithAlpha(0.5f));
        padlock = mUILib.CreatePanel(panel, (layout.wCard - layout.wPanel) / 2 + 2, y, 0, 0, "lock " + track.key);
        // Subtracting hRow cancels the padlock's own y, so the tint is centred (hCard / 2 - 2) / 2
        // above or below the panel's middle, on its half of the card.
        mUILib.createImageColor(padlock, 0, (layout.hCard / 2 - hRow - 2) * (track.type - 0.5f), layout.wCard - 6, layout.hCard / 2 - 5, Color.Black.WithAlpha(0.5f));
        mUILib.CreateImage(padlock, 0, -layout.hUnlock / 2, LoadData.sprIconLockPass[track.type]);
        TextButton unlock = TextButton.bright(padlock, 0, layout.hUnlock / 2 + 2, mText.moKhoa, onUnlock, layout.wCard - 6, layout.hUnlock,
            LoadData.sprButtonPassB[track.type], unlockOutlines[track.type]);
        unlock.obj.Name = "unlock " + track.key;
        RewardSlots.sparkle(unlock.obj, "partUnlock", 0.3375f, 0.0875f);
    }

    /// <summary>
    /// Relies on the children of the list standing in cell order.
    /// </summary>
    UIObject cellAt(int index) => (UIObject)list.content.Children[index];

    /// <summary>Shows the cells, at first scrolled to one that can be claimed.</summary>
    public void show()
    {
        // Has to be read before list.show, which creates the content.
        bool isFirst = list.content == null;
        float pitch = layout.wCell + GAP;
        // The width has a gap at both ends. With cells of 40 and a gap of 4, three cells take 136
        // and are centred at 24, 68 and 112.
        list.show(track.cells.Length * pitch + GAP, [.. track.cells.Select((template, i) =>
            new Piece(i, "cell " + i, new(GAP + i * pitch + layout.wCell / 2, 0), () => createCell(template, i), (template, track.isAhead(template), track.stateOf(i))))]);
        // isOpen is read from live data, so a track opened since construction loses its cover
        // here.
        if (track.isOpen) unlock();
        // Aims one cell past the first gift, so that its neighbour shows too; Math.Min keeps the
        // index valid when the gift is in the last cell.
        if (isFirst && track.firstGift >= 0) list.view.Reveal(cellAt(Math.Min(track.firstGift + 1, track.cells.Length - 1)));
    }

    UIImage createCell(BattleRewardTemplate template, int index)
    {
        UIImage cell = TierCell.create(list.content, 0, layout.wCell, layout.hCell, track.type, template.rewards, () => onClick(index));
        bool isAhead = track.isAhead(template);
        if (isAhead) RewardSlots.dim(cell);
        mTextLib level = Label.middle(TierCell.addBand(cell, track.type), mText.passLevel + template.unlock, 0, 0, mUILib.TAHOMA_WHITE, 0xFFFFFF, layout.wCell - 6);
        // The band is added after the cell was dimmed, so its text gets the same alpha separately.
        if (isAhead) level.setColor(Color.White.WithAlpha(RewardSlots.DIM));

        sbyte state = track.stateOf(index);
        if (state != BattleObj.T_LOCK) TierCell.markReached(cell, state == BattleObj.T_RECEIVED);
        if (state == BattleObj.T_UNLOCK) addGlow(cell);
        return cell;
    }

    // Drawn behind the rewards, which it would bleach.
    void addGlow(UIObject cell)
    {
        (float scaleX, float scaleY) = layout.isCompact ? (0.325f, 0.45f) : (0.35f, 0.4625f);
        RewardSlots.sparkle(cell, "partCell", scaleX, scaleY)?.SetIndex(0);
    }

    /// <summary>Frames a cell; -1 for none.</summary>
    public void frame(int index)
    {
        focus?.Destroy();
        if (index >= 0) focus = TierCell.addFocus(cellAt(index));
    }

    void unlock()
    {
        cover?.Destroy();
        padlock?.Destroy();
    }

    public void celebrateUnlock()
    {
        unlock();
        DisplayObject sparks = RewardSlots.sparkle((UIObject)list.obj.Parent, "effUnlock");
        // The sparks hang on the list's parent, not on the list, so they are moved to its place.
        if (sparks != null) sparks.Position = list.obj.Position;
    }
}
