/*
 * Shows the mount and tack that a character holds in listItemThuNuoi, where places 0 to 3 are the
 * tack and 4 is the mount. The constructor builds the fixed parts, frames slot 0 and sets a watch
 * on stateOfMount. Cells, name plate, model, level and gauges are filled by refresh, which is
 * reached through that watch alone. Clicks go to window.clickItemThuCuoi, and select moves the
 * frame without touching the rest.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The mount in its portrait, its tack in four slots around it, and its level, experience and vitality.</summary>
public class MountPage : Behaviour
{
    /// <summary>The slot of the mount itself, after those of its tack.</summary>
    public const int RIDDEN = 4;

    const int FULL = 1000, STARS = 5;

    // The portrait's frame is this much wider than its content.
    const float PORTRAIT_RIM = 20;

    readonly Char owner;
    readonly UIObject page, stage;
    readonly UIImage portrait, focus;
    readonly ItemCell[] tack = new ItemCell[RIDDEN];
    readonly float hPage;
    UIImage plate;
    mTextLib level;
    Gauge experience, vitality;
    /// <summary>
    /// The template whose model stands on the stage; null while there is none.
    /// </summary>
    int? modelled;

    /// <summary>
    /// Null if the character has no list, if the list is too short, or if the slot is empty.
    /// </summary>
    ItemGame inSlot(int slot) => owner.listItemThuNuoi?.ElementAtOrDefault(slot);

    public MountPage(BagPopupQor window, UIObject page, Char owner)
    {
        (this.page, this.owner, hPage) = (page, owner, window.hRect);
        Sprite picture = Resources.Sprite("UI/bag/sprBgPet");
        float w = mUILib.getWidth(picture), h = mUILib.getHeight(picture);
        float y = NamePlate.bottom(hPage) + 16 + h / 2;
        mUILib.CreateImage(page, 0, y, picture);
        stage = mUILib.CreatePanel(page, 0, y, w - PORTRAIT_RIM, h - PORTRAIT_RIM, "Thu");
        // Created after the stage, so that it lies above the model and takes the clicks.
        portrait = mUILib.createButton(page, 0, y, w - PORTRAIT_RIM, h - PORTRAIT_RIM, null, new Call(() => window.clickItemThuCuoi(RIDDEN)));
        portrait.Name = "click";
        for (int slot = 0; slot < RIDDEN; slot++) createSlot(window, slot, y, h);
        focus = mUILib.CreateImageSliced(page, 0, 0, 0, 0, LoadData.sprBgCellIcon[1]);
        focus.Name = "objFocus";
        createRows(window.wRect, isNarrow: window.wTrangBi < window.wPopup);
        select(0);
        StateWatch.on(page, stateOfMount, refresh);
    }

    void createSlot(BagPopupQor window, int slot, float yPortrait, float hPortrait)
    {
        const float X = 67, INSIDE = 3;
        float side = window.hCell, dy = (hPortrait - side) / 2 - INSIDE;
        // Slots 0 and 1 stand left, 2 and 3 right; even ones are above, odd ones below. On a page
        // 150 wide with cells of 30, x is 60 instead of 67, which keeps the cells inside the page.
        float x = Math.Min(X, (window.wRect - side) / 2);
        tack[slot] = new ItemCell(page, slot < 2 ? -x : x, yPortrait + (slot % 2 == 0 ? -dy : dy), side,
            () => window.clickItemThuCuoi(slot), LoadData.sprBgCellIcon[0]);
        tack[slot].obj.Name = "name " + slot;
        tack[slot].setCaption([$"{slot + 1}"]);
    }

    void createRows(float w, bool isNarrow)
    {
        const int LABEL = 0x8B3013, LEVEL = 0xFF9302, LEVEL_OUTLINE = 0x743B30, VITAL = 0xCDF4FE, VITAL_OUTLINE = 0x184042;
        const float MARGIN = 5;
        Sprite track = Resources.Sprite("UI/bag/sprExp0");
        // The rows are counted upwards from the lowest: vitality at y, experience one pitch above
        // it, the level two. The order of names must match the places of the gauges and the level
        // below.
        float pitch = isNarrow ? 12 : 15, y = hPage / 2 - 16, wBar = mUILib.getWidth(track), x = (w - wBar) / 2 - MARGIN;
        string[] names = [mText.VITALITY, mText.EXP, mText.Level];
        for (int i = 0; i < names.Length; i++)
            Label.left(page, names[i] + ": ", MARGIN - w / 2, y - i * pitch, mUILib.TAHOMA_NEW, LABEL, w - wBar - 2 * MARGIN);

        level = mUILib.createFont(page, "", x, y - 2 * pitch, mUILib.TAHOMA_BORDER_WHITE, LEVEL, LEVEL_OUTLINE, 1);
        experience = new Gauge(page, x, y - pitch, track, Resources.Sprite("UI/bag/sprExp2"));
        vitality = new Gauge(page, x, y, track, Resources.Sprite("UI/bag/sprExp1"));
        vitality.text.setColor(mUILib.getColor(VITAL));
        vitality.text.text.OutlineColor = mUILib.getColor(VITAL_OUTLINE);
    }

    int stateOfMount()
    {
        int state = StateWatch.sum(inSlot(RIDDEN)?.sys ?? 0, valueOf(ItemOption.EXPERIENCE), valueOf(ItemOption.VITALITY));
        // An empty slot counts as -1, which sets it apart from an item whose template id is 0.
        for (int slot = 0; slot <= RIDDEN; slot++) state = StateWatch.sum(state, inSlot(slot)?.template.id ?? -1, inSlot(slot)?.upgrade ?? 0);
        return state;
    }

    /// <summary>
    /// Gives the value of the mount's first option with that id, or 0 if there is no mount, no
    /// options or no match.
    /// </summary>
    int valueOf(int option)
    {
        if (inSlot(RIDDEN)?.options is not { } options) return 0;
        foreach (ItemOption o in options)
            if (o.optTemplate?.id == option) return o.param;
        return 0;
    }

    void refresh()
    {
        ItemGame mount = inSlot(RIDDEN);
        for (int slot = 0; slot < RIDDEN; slot++) tack[slot].follow(inSlot(slot));
        showName(mount);
        showModel(mount?.template.id);
        // The level is shown counted from 1: upgrade 0 reads "1". Without a mount the sum is null
        // and the text is "0"; an untold level stays blank.
        level.setText(mount?.upgrade == ItemGame.UNTOLD ? "" : $"{mount?.upgrade + 1 ?? 0}");
        int grown = valueOf(ItemOption.EXPERIENCE), strength = valueOf(ItemOption.VITALITY);
        // A full bar becomes the next level, if there is one.
        experience.set(grown, FULL, grown < FULL ? $"{grown}/{FULL}" : mText.toiDa);
        vitality.set(strength, FULL, $"{strength}/{FULL}");
    }

    void showName(ItemGame mount)
    {
        // The stars are children of the plate, so they go with it and are drawn anew.
        plate?.Destroy();
        plate = NamePlate.create(page, hPage, mount?.template.name ?? mText.MON_NAME);
        if (mount == null) return;
        float pitch = mUILib.getWidth(LoadData.sprStarThuCuoi[0]) + 2;
        // One star more than sys is lit: 0 lights the first, 4 all five. Subtracting 2 from the
        // index centres the row.
        for (int i = 0; i < STARS; i++)
            mUILib.CreateImage(plate, pitch * (i - STARS / 2), (NamePlate.h + pitch) / 2 + 2, LoadData.sprStarThuCuoi[mount.sys >= i ? 1 : 0]);
    }

    // The model of the same mount is kept, so that its animation goes on.
    void showModel(short? id)
    {
        if (id == modelled) return;
        modelled = id;
        stage.DestroyChildren();
        if (id is { } template) MountModel.create(stage, template);
    }

    public void select(int slot)
    {
        const float MARGIN = 4;
        UIImage chosen = slot == RIDDEN ? portrait : tack[slot].obj;
        // The portrait's button is 20 smaller than its picture, so that is added back before the
        // margin.
        float beyond = MARGIN + (slot == RIDDEN ? PORTRAIT_RIM : 0);
        mUILib.setSizeRect(focus, mUILib.getWidth(chosen.Width) + beyond, mUILib.getWidth(chosen.Height) + beyond);
        focus.Position = chosen.Position;
    }
}
