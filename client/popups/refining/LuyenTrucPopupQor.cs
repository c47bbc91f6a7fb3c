/*
 * Makes a scroll from the recipe in quyenTruc, the only choice besides isVIP. openListQuyenTruc
 * offers one scroll per recipe, and paint then shows its description, materials, prices and odds.
 * The materials are not picked: lackOfMaterial compares the counts in the bag with the recipe and
 * names the first that is short. refine checks gold and coins and sends the recipe's position in
 * the list; onLuyenTruc clears the recipe and shows success.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Makes a scroll by a recipe. The materials are only counted, wherever they lie in the bag.</summary>
public class LuyenTrucPopupQor : RefiningPopup
{
    const int GRADES = 3, MATERIAL_PITCH = 50;
    const int DESCRIPTION = 0x8F3C17, SHORT = 0xFE7E00, ENOUGH = 0xFFFC00, ODDS = 0xAF7C5C;

    public static LuyenTrucPopupQor me;

    public static LuyenTrucPopupQor gI() => me ??= new();

    public QuyenTrucTemplateQor quyenTruc;

    bool isVIP;
    ItemCell cellQuyenTruc;
    mTextLib textDes;
    UIImage objListNguyenLieu;

    static QuyenTrucTemplateQor[] recipes => ManagerDataGame.listQuyenTrucTemplate ?? [];

    public bool isCanLuyen() => lack == null;

    /// <summary>
    /// The recipe is tested first because lackOfMaterial reads it without a null check.
    /// </summary>
    protected override string lack => quyenTruc == null ? mText.chuaChonTruc : lackOfMaterial;

    string lackOfMaterial
    {
        get
        {
            // Stops at the first material that is short: 3 owned of 5 needed gives the name with
            // 3/5. Null means that all suffice.
            for (int i = 0; i < quyenTruc.nguyenLieu.Length; i++)
            {
                int id = quyenTruc.nguyenLieu[i], have = owned(id), need = quyenTruc.numberNguyenLieu[i];
                if (have < need) return $"{ManagerDataGame.getItemTemplate(id)?.name}: {have}/{need}";
            }
            return null;
        }
    }

    public void init()
    {
        int hCell = wCellArt - 1, wRect = 6 * hCell, hMaterials = 3 * hCell / 2 + 10, wDescription = wRect - hCell - 8;
        open("LuyenTrucPopup", wRect + 30, 210, mText.luyenTruc);

        float ySlot = (hCell - h) / 2f + 15, top = hCell + 17 - h / 2f;
        cellQuyenTruc = addSlot("recipe", (hCell - wRect) / 2f, ySlot, hCell, openListQuyenTruc);
        textDes = mUILib.createFont(frame.body, "", (wRect - wDescription) / 2f, ySlot, mUILib.TAHOMA_WHITE, DESCRIPTION, 0);
        textDes.setRect(wDescription, hCell);
        textDes.text.Align = TextAlign.Left;
        objListNguyenLieu = mUILib.CreateImageSliced(frame.body, 0, top + hMaterials / 2f, wRect + 8, hMaterials, LoadData.sprBgPannel);
        notes = new(frame.body, top + hMaterials, wRect);
        addStart(refine);
        addVipBox(() => isVIP, () => isVIP = !isVIP);
        addHelp();
        addPicker(wRect - hCell, hCell, minCells: 5);
        refresh();
        start.setAlpha(UNTOUCHED);
    }

    public void onLuyenTruc()
    {
        // Only the recipe is dropped; the VIP choice stays for the next scroll until forget resets
        // both.
        quyenTruc = null;
        refresh();
        Outcome.show(cellQuyenTruc, isSuccess: true);
    }

    /// <summary>Keeps a chat line that is being typed above the window.</summary>
    public override void close() => MapScr.keepLineBox(base.close);

    protected override void forget() => (quyenTruc, isVIP) = (null, false);

    protected override void paint()
    {
        cellQuyenTruc.show(quyenTruc == null ? null : scrollOf(quyenTruc));
        // Reads the item that the cell was given just above, so the order matters. With no item
        // the chain ends before it touches quyenTruc, which is null then. Each # in the
        // description becomes the first value of live.
        textDes.setTextFix(cellQuyenTruc.item?.template.description.Replace("#", $"{quyenTruc.live.FirstOrDefault()}") ?? "");
        // paintRecipe adds new icons and labels each time; without this, those of the last drawing
        // would stay beneath them.
        objListNguyenLieu.DestroyChildren();
        start.setReady(isCanLuyen());
        if (quyenTruc != null) paintRecipe();
        notes.add(mText.luyenTrucDes);
    }

    void paintRecipe()
    {
        for (int i = 0; i < quyenTruc.nguyenLieu.Length; i++) paintMaterial(i);
        notes.addYen(quyenTruc.price);
        if (isVIP) notes.addGold(quyenTruc.gold);
        // Row 1 of perLuyen holds the odds with VIP, row 0 those without. At most three are shown,
        // each with the name at the same index in levelTruc.
        IEnumerable<string> odds = quyenTruc.perLuyen[isVIP ? 1 : 0].Take(GRADES).Select((percent, grade) => $"{percent}% {mText.levelTruc[grade]}");
        notes.add("- " + mText.tyLeRa, string.Join(" - ", odds), ODDS);
    }

    void paintMaterial(int index)
    {
        const int FONT = mUILib.TAHOMA_WHITE, ICON = 26, FROM_ICON = 19;
        if (ManagerDataGame.getItemTemplate(quyenTruc.nguyenLieu[index]) is not { } material) return;
        // The count shown stops at the need, so 12 owned of 5 needed reads 5/5.
        int need = quyenTruc.numberNguyenLieu[index], count = Math.Min(owned(material.id), need);
        // Centres the row around 0: three materials lie at -50, 0 and 50, two at -25 and 25.
        float x = MATERIAL_PITCH * (index - (quyenTruc.nguyenLieu.Length - 1) / 2f);

        IconWatch.createIcon(objListNguyenLieu, x, 0, material.iconID, wCell: ICON);
        if (index > 0) Label.middle(objListNguyenLieu, "+", x - MATERIAL_PITCH / 2f, 0, mUILib.NUMBER_YELLOW_BORDER_BIG);
        Label.middle(objListNguyenLieu, material.name, x, -FROM_ICON, FONT, Colors.inkValue, MATERIAL_PITCH - 4);
        // The slash is placed first because its width fixes where the count ends on its left and
        // the need begins on its right.
        mTextLib slash = Label.middle(objListNguyenLieu, "/", x, FROM_ICON, FONT, Colors.inkValue);
        Label.right(objListNguyenLieu, $"{count}", x - slash.width / 2, FROM_ICON, FONT, count < need ? SHORT : ENOUGH);
        Label.after(slash, $"{need}", FONT, ENOUGH);
    }

    static int owned(int id) => Char.itMe().countInBag(template => template.id == id);

    static ItemGame scrollOf(QuyenTrucTemplateQor recipe) => new() { template = ManagerDataGame.getItemTemplate(recipe.idItemTemplate) };

    void openListQuyenTruc()
    {
        // The scrolls lie in the order of the recipes, so the index of the picked one finds its
        // recipe. The lookup must use this same array, as scrollOf makes new objects at each call.
        ItemGame[] scrolls = Array.ConvertAll(recipes, scrollOf);
        pickAtOnce(scrolls, scroll => quyenTruc = recipes[Array.IndexOf(scrolls, scroll)]);
    }

    void refine()
    {
        // Gold matters only with VIP and is checked before the coins, so a player short of both is
        // told about the gold.
        if (isVIP && Char.itMe().luong < quyenTruc.gold) GameCanvas.startOKDlg($"{mText.khongDu}{quyenTruc.gold} {mText.luong}");
        else if (!canPay(quyenTruc.price)) GameCanvas.startOKDlg($"{mText.khongDu}{GameCanvas.getMoneys(quyenTruc.price)} {mText.YEN}");
        else Service.gI().doLuyenTruc(Array.IndexOf(recipes, quyenTruc), isVIP);
    }
}
