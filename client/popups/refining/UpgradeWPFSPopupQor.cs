/*
 * Raises the level of one fashion weapon, with materials that are only marked and stay in the bag.
 * `paint` recounts each `FashionMaterial` from the bag, lists those present and compares them with
 * the needs of the weapon's level. Clicks in the row change the marks, and `lack` walks through
 * weapon, materials and money in turn to find the first obstacle. Start sends bag slots to the
 * server, and `onUpgraded` removes the marks but keeps the weapon.
 */
namespace Kessar;

/// <summary>Raises a fashion weapon's level, for fragments and four kinds of stone. Nothing leaves the bag.</summary>
public class UpgradeWPFSPopupQor : RefiningPopup
{
    const int COLUMNS = 5, TOP_LEVEL = 9, GAP = 2;
    const int ENOUGH = 0x2C7F5B, MISSING = 0xD8432F;

    public static UpgradeWPFSPopupQor me;

    public static UpgradeWPFSPopupQor gI() => me ??= new();

    public ItemGame itemWPFS;

    /// <summary>
    /// The order matters to `upgrade`: the first entry is sent on its own, the others together as
    /// the stones.
    /// </summary>
    readonly FashionMaterial[] materials = FashionMaterial.all();
    ItemCell cellWP;
    ItemGrid row;

    protected override string lack
    {
        get
        {
            if (itemWPFS == null) return mText.fashionWeaponMissing;
            // Must come before the level is used, as it keeps the level within the fragment table
            // and below `TOP_LEVEL`.
            if (isAtTop(itemWPFS)) return mText.fashionWeaponAtTop;
            int level = itemWPFS.upgrade;
            foreach (FashionMaterial material in materials)
            {
                // An unmarked material blocks the start even if the bag holds enough of it. The
                // first material that fails gives the text.
                if (!material.isMarked) return mText.fashionMaterialUnmarked[material.kind];
                if (material.total < material.neededAt(level)) return mText.fashionMaterialShort[material.kind];
            }
            // The level indexes the prices directly: a weapon at level 3 pays entry 3.
            if (Char.itMe().yen < Char.YEN_GHEP_VK_FS[level]) return mText.KHONG_DU_YEN;
            return Char.itMe().luong < Char.LUONG_GHEP_VK_FS[level] ? mText.KHONG_DU_LUONG : null;
        }
    }

    // Also true where the tables end.
    static bool isAtTop(ItemGame weapon) => weapon.upgrade >= Math.Min(TOP_LEVEL, Char.MANH_GHEP_VK_FS?.Length ?? 0);

    public void init()
    {
        // A second call leaves an open window and its marks alone.
        if (objBg != null) return;
        int hCell = (int)mUILib.getWidth(LoadData.sprBgCellIcon[3]), pitch = hCell + GAP, wRect = COLUMNS * pitch;
        open("UpgradeWPFSPopupQor", wRect + 30, GameCanvas.h - 40, mText.fashionWeapon);
        placeInfo = (wRect / 2f + 5, 0);

        float top = hCell + 25 - h / 2f;
        cellWP = addSlot("weapon", 0, (hCell - h) / 2f + 20, hCell + 3, updateListWP);
        row = new(frame.body, 0, top + pitch / 2f, wRect, pitch, COLUMNS, (_, entry) => clickDa(entry), "materials")
        {
            pitch = pitch, side = hCell, minCells = COLUMNS,
            leavesGaps = true, keyOf = static entry => entry.template.id,
        };
        notes = new(frame.body, top + pitch + 2, wRect, mUILib.TAHOMA_NEW);
        addStart(upgrade);
        addPicker(wRect, hCell, COLUMNS, GAP);
        mUILib.setPosition(picker.frame.obj, 0, top + hCell / 2f + 18);
        refresh();
    }

    /// <summary>Shows the result. The weapon stays for the next level.</summary>
    public void onUpgraded(bool isSuccess)
    {
        // The marks are removed after each attempt, so the player has to mark the materials again
        // for the next level.
        unmark();
        refresh();
        Outcome.show(cellWP, isSuccess);
    }

    protected override void forget()
    {
        itemWPFS = null;
        unmark();
    }

    protected override void paint()
    {
        cellWP.show(itemWPFS = kept(itemWPFS));
        // The recount comes first, because the row, the marks and the text below use its results.
        foreach (FashionMaterial material in materials) material.count(bag);
        FashionMaterial[] present = [.. materials.Where(material => material.entry != null).OrderBy(material => material.entry.indexUI)];
        row.refresh(Array.ConvertAll(present, material => material.entry));
        // The search cannot miss: the row was filled with the entries of `present` just before.
        row.tick(entry => Array.Find(present, material => material.entry == entry).isMarked);

        if (itemWPFS == null) notes.add(mText.fashionWeaponDes);
        else if (isAtTop(itemWPFS)) notes.add(mText.fashionWeaponAtTop);
        else createText(itemWPFS.upgrade);
    }

    void createText(int level)
    {
        foreach (FashionMaterial material in materials)
        {
            // An unmarked material counts as 0, and a surplus is cut off: 30 against a need of 12
            // read "12/12". This is also why testing for equality is enough for the colour.
            int need = material.neededAt(level), have = material.isMarked ? Math.Min(material.total, need) : 0;
            notes.add(mText.fashionMaterial[material.kind], $"{have}/{need}", have == need ? ENOUGH : MISSING);
        }
        notes.addYen(Char.YEN_GHEP_VK_FS[level], mText.fashionPrice[0]);
        notes.addGold(Char.LUONG_GHEP_VK_FS[level], mText.fashionPrice[1]);
    }

    void unmark()
    {
        foreach (FashionMaterial material in materials) material.isMarked = false;
    }

    /// <summary>
    /// The weapon in the slot is not offered again.
    /// </summary>
    void updateListWP() => pick(item => item.isTypeVkFashion() && item != itemWPFS, clickItem);

    void clickItem(ItemGame weapon)
    {
        // A weapon at the top is refused with a message, and the one chosen before stays in the
        // slot.
        if (isAtTop(weapon)) GameCanvas.startOKDlg(mText.fashionWeaponAtTop);
        else itemWPFS = weapon;
    }

    void clickDa(ItemGame entry)
    {
        // The row is padded to five cells, and a click on one without an entry has nothing to
        // mark.
        if (entry == null) return;
        Array.Find(materials, material => material.entry == entry).isMarked ^= true;
        refresh();
    }

    /// <summary>
    /// The stones' slots travel as signed bytes, so a slot above 127 would not keep its value.
    /// </summary>
    void upgrade() => Service.gI().luyenVkFushion(itemWPFS.indexUI, materials[0].slot, Array.ConvertAll(materials[1..], stone => (sbyte)stone.slot));
}
