/*
 * Runs the group purchase page, where each bundle has a ladder of tiers and a card to buy it,
 * under a shared gauge of buyers. createBundlePage builds these and chooses a bundle. A click on a
 * card goes to chooseBundle, and one on its button to askBundle, which chooses the bundle and then
 * asks about the price. The static arrays hold the counts and purchases by bundle;
 * updateGoiMuaChung redraws the gauge from them, and buyGoiMuaChungFinish unlocks a ladder after a
 * purchase.
 */
using Kessar.Engine;
using static Kessar.RewardGiftTemplateQor;

namespace Kessar;

// The group purchase: two bundles, whose tiers open with the number of buyers.
public partial class DiemDanhRewardPopupQor
{
    const int BUNDLES = 2, FIRST_BUNDLE_TITLE = 7;

    static readonly int[] bundleOutlines = [0x38216D, 0x6E2606];
    static readonly RewardSlots.Look bundleLook = new(0.5f, 10);

    // By bundle: the number of buyers, the maximum of its bar, and the id of the bundle that the player has bought.
    public static int[] countPlayerMuaChung, maxMuaChung;
    public static sbyte[] IDGoiMuaChung;

    public int indexGoiMua;

    /// <summary>
    /// An entry stays null where nothing was made: no card without bundle data, no lock over a
    /// bundle already bought.
    /// </summary>
    readonly UIObject[] objGoiMuaChung = new UIObject[BUNDLES], objLockGoiMuaChung = new UIObject[BUNDLES];
    readonly mTextLib[] textMuaChung = new mTextLib[BUNDLES];
    Gauge buyers;

    static RewardGiftTemplateQor bundleOf(int bundle) => ManagerDataGame.goiMuaChung?.ElementAtOrDefault(bundle);

    /// <summary>
    /// The bundle's own slot must hold its ID. A missing array, a short one or missing bundle data
    /// all give false, since comparisons with null fail.
    /// </summary>
    static bool isBought(int bundle) => bundle < IDGoiMuaChung?.Length && bundleOf(bundle)?.ID == IDGoiMuaChung[bundle];

    /// <summary>The highest tier that the number of buyers has opened; -1 for none.</summary>
    public sbyte getOnlockGoiMuaChung(int type)
    {
        if (!isBought(type)) return -1;
        // Counts tiers up to the first that is out of reach, so they must be in rising order. With
        // levels 10, 50 and 100 and 60 buyers, two tiers pass and the result is 1; with 5 buyers
        // it is -1.
        return (sbyte)(Ladder.giftsOf(T_CUONG_HOA + type).TakeWhile(tier => tier.level <= countPlayerMuaChung[type]).Count() - 1);
    }

    void createBundlePage()
    {
        // Puts the lower edge of the ladder area 10 above the bottom of the page.
        float middle = h / 2 - hRect / 2 - 10, yNotes = 20 - h / 2;
        for (int bundle = 0; bundle < BUNDLES; bundle++)
        {
            // The ladders are centred a quarter of hRect above and below the middle: with hRect
            // 160, at -40 and 40. A ladder is added even if its bundle has no data.
            Ladder ladder = addLadder(T_CUONG_HOA + bundle, middle + hRect * (bundle - 0.5f) / 2, hScroll, inset: wCell + 2);
            if (bundleOf(bundle) != null) createGoiMuaChung(ladder, bundle);
            if (isBought(bundle)) continue;
            // Until the bundle is bought, its claim button is hidden and a dark sheet covers the
            // tiers; buyGoiMuaChungFinish reverses both.
            ladder.claim.Active = false;
            objLockGoiMuaChung[bundle] = mUILib.createImageColor(ladder.tiers.obj.Parent, wCell / 2 + 1, 0, ladder.tiers.w, hScroll - 5, Color.Black.WithAlpha(0.3f));
        }

        Label.left(page, ManagerDataGame.desGoiMuaChung ?? "", -wPopup / 2, yNotes, mUILib.TAHOMA_WHITE, REMARK, wPopup / 2);
        foreach ((int i, string line) in mText.cangNhiuNguoiMua.Index()) Label.right(page, line, wPopup / 2, yNotes + 11 * i, mUILib.TAHOMA_WHITE, REMARK, wPopup / 2);
        buyers = new(page, 80 - wPopup / 2, middle - hRect / 2 - 7, LoadData.sprBarPassB[1], LoadData.sprBarPassB[0]);
        mUILib.CreateImage(buyers.obj, -mUILib.getWidth(buyers.obj.Width) / 2 - 2, 0, Resources.Sprite("UI/imgBattle/sprNguoiMua"));
        // Comes last because it uses the ladders, the cards and the gauge.
        chooseBundle(T_GOI_MUA_CUONG_HOA);
    }

    void createGoiMuaChung(Ladder ladder, int bundle)
    {
        const float BUTTON = 15;
        (float slot, float sweep) = isCompact ? (12, 0.17f) : (15, 0.25f);
        // Puts the card's left edge 4 inside that of the panel, whatever the panel's width.
        float x = 4 + (wCell - mUILib.getWidth(ladder.panel.Width)) / 2;
        UIImage card = mUILib.createButton(ladder.panel, x, 0, wCell, hCell, LoadData.sprButPassB[bundle], new Call(() => chooseBundle(bundle)));
        (card.Name, card.Get<ImageClickButton>().image, objGoiMuaChung[bundle]) = ("objUnlockGoi_" + bundle, null, card);

        UIImage plate = mUILib.CreateImage(card, 0, 7 - hCell / 2, Resources.Sprite("UI/bag/sprButTitleHub" + bundle));
        createCaption(plate, mText.goiMuaChung[bundle], bundle);
        RewardSlots.createGrid(card, -2, slot, slot + 1, LoadData.sprBorderPassB[bundle], bundleOf(bundle).rewards, bundleLook);

        Sprite face = LoadData.sprButtonPassB[bundle];
        UIImage buy = mUILib.createButtonSlided(card, 0, (hCell - BUTTON) / 2 - 2, wCell - 2, BUTTON, face, new Call(() => askBundle(bundle))).image;
        // Kept so that the caption can be changed once the bundle is bought.
        textMuaChung[bundle] = createCaption(buy, isBought(bundle) ? mText.muaThem : mText.moKhoa, bundle);
        RewardSlots.sparkle(buy, "partUnlock", sweep, scaleY: 0.0625f);
    }

    mTextLib createCaption(UIObject parent, string text, int bundle)
    {
        mTextLib caption = mUILib.createFont(parent, text, 0, -0.5f, mUILib.ROBOTO_BORDER_SMALL, 0xFFFFFF, bundleOutlines[bundle], 1);
        caption.fit(wCell - 6);
        return caption;
    }

    void chooseBundle(int bundle)
    {
        // Set first, because updateGoiMuaChung reads it to pick the count.
        indexGoiMua = bundle;
        updateGoiMuaChung();
        // Without data there is no card or reward to describe, so only the gauge changes.
        if (bundleOf(bundle) == null) return;
        ladderOf(T_CUONG_HOA + bundle).describe(bundleOf(bundle), objGoiMuaChung[bundle]);
        for (int i = 0; i < BUNDLES; i++) ladderOf(T_CUONG_HOA + i).setTitle(FIRST_BUNDLE_TITLE + i);
    }

    void askBundle(int bundle)
    {
        // The page then shows the bundle that the question is about. The bundle must have data,
        // which holds for the button since it is made only in that case.
        chooseBundle(bundle);
        askPrice(bundle == T_GOI_MUA_CUONG_HOA ? mText.muaGoiCuongHoa : mText.muaGoiTanThu, bundleOf(bundle).price, BUY_FIRST_BUNDLE + bundle);
    }

    public void updateGoiMuaChung()
    {
        // Skips the call when the page was not built, its gauge is gone, or no count has arrived
        // for the bundle. The comparison is negated because one with a null array is false.
        if (buyers == null || buyers.obj == null || !(indexGoiMua < countPlayerMuaChung?.Length)) return;
        (int count, int most) = (countPlayerMuaChung[indexGoiMua], maxMuaChung[indexGoiMua]);
        buyers.set(count, most, $"{count}/{most}");
    }

    public void buyGoiMuaChungFinish(int type)
    {
        if (type is < 0 or >= BUNDLES) return;
        celebrate(T_CUONG_HOA + type);
        // The celebration is requested even without a ladder; the changes below need one.
        if (ladderOf(T_CUONG_HOA + type) is not { } ladder) return;
        objLockGoiMuaChung[type]?.Destroy();
        ladder.claim.Active = true;
        // The text is null if the bundle had no data when the page was built.
        if (textMuaChung[type] != null) Label.rewrite(textMuaChung[type], mText.muaThem, mUILib.ROBOTO_BORDER_SMALL, wCell - 6);
    }
}
