/*
 * Decides which soft keys the item windows offer, from the open view and the cursor in indexMenu,
 * indexTitle and indexSelect. updateCommandForUI serves the cells, updateKeyBuyItemUITitle the
 * title row, and setLCR the character window. The helpers put a command id into left, center or
 * right, and performItemAction carries out most of them. Showing an item's details is part of the
 * same pass, and it can take keys away again, so a key is set before the details are shown.
 */
namespace Kessar;

// The soft keys of the item windows, made anew from what is selected.
public partial class MapScr
{
    /// <summary>An item view's <c>indexMenu</c>: its own cells, or the bag.</summary>
    const int OWN_CELLS = 0, BAG_CELLS = 1;

    /// <summary>An item view's <c>indexTitle</c>: the row of titles, or an area below it.</summary>
    const int TITLE_ROW = 0, FIRST_AREA = 1, SECOND_AREA = 2;

    /// <summary>
    /// Empty cells are not counted: stones in cells 0 and 5 make two. A missing list compares as
    /// false.
    /// </summary>
    static bool hasTwoStones => LuyenDaPopupQor.listItemLuyenDa?.Count(stone => stone != null) >= 2;

    static bool canPaySale => itemSell != null && Char.itMe().xu >= SALE_FEE;

    /// <summary>
    /// A missing field or text becomes "", so one comparison covers both and an empty field.
    /// </summary>
    static string typedPrice => BanVatPhamPopupQor.gI().tfPrice?.text ?? "";

    /// <summary>
    /// The first open view in the chain sets the keys and the rest are skipped, so the order
    /// decides if several flags are set.
    /// </summary>
    public void updateCommandForUI()
    {
        // Cleared before the early return, so that no key of an earlier selection survives when
        // indexSelect is -1. The right key is left to setSaleKeys.
        left = center = null;
        if (indexSelect < 0 || isShowAuto || LatHinhPopupQor.iOpenLathinh) return;

        if (ShopItemPopup.isPaintEliteShop)
        {
            if (indexMenu == OWN_CELLS && ShopItemPopup.getItemFocus(ItemGame.U_ELITES) != null) ShopItemPopup.actView(ItemGame.U_ELITES);
        }
        else if (UpgradePopupQor.isPaintUpGrade) UpgradePopupQor.gI().updateCmd();
        else if (isShowConvert) setConvertKeys();
        else if (isShowAuctionSale) setSaleKeys();
        else if (isShowAuctionBuy)
        {
            // Performed at once instead of being put on a key: moving the cursor to a stall item
            // is enough to show it.
            if (indexTitle == FIRST_AREA) actionPerform(SHOW_STALL_ITEM, null);
        }
        else if (TachHPPopupQor.isOpenTachDa) TachHPPopupQor.gI().updateCmdSplit();
        else if (TachHPPopupQor.isOpenTinhluyen) TachHPPopupQor.gI().updateCmdTinhLuyen();
        else if (TachHPPopupQor.isOpenDichChuyen) TachHPPopupQor.gI().updateCmdDichChuyen();
        else if (LuyenDaPopupQor.isPaintUpPearl) setStoneKeys();
        else if (isShowLuyenThach) setTemperKeys();
        else if (isShowBox) offerForBagItem(mText.catVao, BAG_TO_CHEST);

        // The stall view is left out because the same indexSelect would pick an item of the bag
        // and replace the stall item just shown.
        bool showsBag = GameCanvas.currentPop is BagPopupQor or ShopItemPopup;
        if (showsBag && isPaintUI() && !isShowAuctionBuy)
            updateItemInfo(ItemGame.U_BAG, selectedBagItem);
    }

    void offerForBagItem(string caption, int idAction)
    {
        // Off the bag, or on an empty cell, left stays as it was. The key carries the item's cell
        // for SALE_PUT_IN; BAG_TO_CHEST, STONES_PUT_IN and CONVERT_PUT_IN look the item up again
        // when pressed.
        if (indexMenu == BAG_CELLS && selectedBagItem is { } item) left = new(caption, idAction, new mObjectQor { iValue = item.indexUI });
    }

    /// <summary>The left key for an item in the view's own cells, and its details.</summary>
    void offerForItem(ItemGame item, string caption, int idAction, int typeUI = ItemGame.U_BAG)
    {
        if (item == null) return;
        // Must come before updateItemInfo, which removes left on some pages; the other way round
        // the key would reappear there.
        left = new(caption, idAction);
        updateItemInfo(typeUI, item);
    }

    void setConvertKeys()
    {
        // In the first area, indexSelect 0 and 1 are the source and the target. The stone's area
        // counts from 0 again, so its cell 0 is index 0 + 2 of arrItemConvert, and cell 1 gives 3,
        // which is past the end and offers nothing.
        if (indexMenu != OWN_CELLS) offerForBagItem(mText.select, CONVERT_PUT_IN);
        else if (indexTitle == FIRST_AREA && indexSelect < CONVERT_STONE) offerForItem(arrItemConvert[indexSelect], mText.select, CONVERT_MENU);
        else if (indexTitle == SECOND_AREA)
            offerForItem(arrItemConvert.ElementAtOrDefault(indexSelect + CONVERT_STONE), mText.boRa, CONVERT_TAKE_OUT_STONE);
    }

    /// <summary>This runs every tick, so the item's details are requested only when it is new.</summary>
    void setSaleKeys()
    {
        bool isInField = indexMenu == OWN_CELLS && indexTitle == SECOND_AREA;
        TFieldQor field = BanVatPhamPopupQor.gI().tfPrice;
        // Assigned on each pass, so the key that clears the field disappears as soon as the cursor
        // leaves it.
        right = isInField ? field?.cmdClear : null;
        if (isInField) field?.keepFocus();
        // Has to precede the return below, which ends the method for the bag.
        offerForBagItem(mText.select, SALE_PUT_IN);
        if (indexMenu != OWN_CELLS || itemSell == null) return;

        // Stands for the price field; on the item itself the menu key below replaces it, and
        // openSaleMenu offers the sale again.
        if (BanVatPhamPopupQor.gI().price > 0 && canPaySale) left = new(mText.sale, SALE_SELL);
        if (indexTitle != FIRST_AREA) return;
        left = new(mText.select, SALE_MENU);
        // updateItemInfo sets itemFocus, so the next tick finds both equal and skips the call.
        // Without the check a request would go out each tick until the details came.
        if (itemFocus != itemSell) updateItemInfo(ItemGame.U_BAG, itemSell);
    }

    /// <summary>
    /// With stones in cells 0 and 3, cell 3 opens the menu and empty cell 5 starts at once. With a
    /// single stone its cell just offers to take it out, and an empty cell offers nothing.
    /// </summary>
    void setStoneKeys()
    {
        ItemGame stone = getItemFocus(ItemGame.U_GHEP_NGOC);
        if (indexMenu != OWN_CELLS) offerForBagItem(mText.select, STONES_PUT_IN);
        else if (!hasTwoStones) offerForItem(stone, mText.boRa, STONES_TAKE_OUT);
        else if (stone != null) offerForItem(stone, mText.select, STONES_MENU);
        else left = new(mText.BEGIN, STONES_START);
    }

    /// <summary>
    /// An empty cell offers the start once the mix is enough. A filled one opens the menu if the
    /// mix is a recipe, and otherwise just takes the item out. STONES_TAKE_OUT serves this view
    /// too, as both keep their items in listItemLuyenDa.
    /// </summary>
    void setTemperKeys()
    {
        ItemGame item = getItemFocus(ItemGame.U_LUYEN_THACH);
        TemperMix mix = new(LuyenDaPopupQor.listItemLuyenDa, untilEnough: true);
        if (indexMenu != OWN_CELLS) offerForBagItem(mText.select, TEMPER_PUT_IN);
        else if (item == null) left = mix.isEnough ? new(mText.BEGIN, TEMPER_START) : null;
        else if (mix.isRecipe) offerForItem(item, mText.select, TEMPER_MENU, ItemGame.U_LUYEN_THACH);
        else offerForItem(item, mText.boRa, STONES_TAKE_OUT, ItemGame.U_LUYEN_THACH);
    }

    /// <summary>The keys while the title row is selected.</summary>
    public void updateKeyBuyItemUITitle()
    {
        left = center = null;
        if (LatHinhPopupQor.iOpenLathinh) return;

        // With the chest open each title gets its own id, so sorting the bag is offered only while
        // it is closed and no view is using the bag.
        if (isShowBox && indexMenu is (OWN_CELLS or BAG_CELLS)) left = new("", indexMenu == OWN_CELLS ? CHEST_TITLE : BAG_TITLE);
        else if (indexMenu == BAG_CELLS && !isBagInUse()) left = new(mText.sapXep, SORT);
        if (indexMenu != OWN_CELLS) return;

        if (isShowLuyenThach && LuyenDaPopupQor.gI().isCanLuyenThach()) left = new(mText.BEGIN, TEMPER_START);
        if (LuyenDaPopupQor.isPaintUpPearl && hasTwoStones) left = new(mText.BEGIN, STONES_START);
        // The typed text counts here, while setSaleKeys asks for a price above 0; confirmSale
        // checks the price once more before sending.
        if (isShowAuctionSale && canPaySale && typedPrice != "") left = new(mText.sale, SALE_SELL);
    }

    /// <summary>An open view depends on the order of the bag.</summary>
    static bool isBagInUse() =>
        ShopItemPopup.isPaintStore || ShopItemPopup.isPaintEliteShop || LuyenDaPopupQor.isPaintUpPearl || isShowLuyenThach
        || UpgradePopupQor.isPaintUpGrade || isShowConvert || TachHPPopupQor.isOpenTachDa || TachHPPopupQor.isOpenTinhluyen
        || TachHPPopupQor.isOpenDichChuyen || isShowTrade || isShowAuctionBuy || isShowAuctionSale;

    /// <summary>The keys of the character window.</summary>
    public void setLCR()
    {
        // Unlike the other methods this leaves left alone, so a page that no branch covers keeps
        // its key. An open BagPopupQor sets its own keys, except in the title rows handled first.
        center = null;
        if (indexTitle == TITLE_ROW && indexMenu is (BagPopupQor.TAB_SKILLS or BagPopupQor.TAB_ACCOUNT or BagPopupQor.MENU_BODY)) left = null;
        else if (GameCanvas.currentPop is BagPopupQor bag) bag.setLCR(indexMenu);
        else if (indexMenu == BagPopupQor.TAB_ACCOUNT) left = null;
        else if (indexMenu == BagPopupQor.TAB_SKILLS && indexTitle == FIRST_AREA) setSkillKeys();
        else if (indexMenu == BagPopupQor.MENU_BODY && indexTitle == FIRST_AREA) setWornKeys();
    }

    public void setSkillKeys()
    {
        left = center = null;
        // With 10 skills, index 10 goes back to 0 and 9 stays. If the class or its list is
        // missing, the comparison with null is false and the index is kept.
        if (indexSelect >= Char.itMe().classChar?.skillTemplates?.Length) indexSelect = 0;
        // A skill that getSkill does not find for the hero gets no keys. One at maxPoint can no
        // longer be raised but may still be assigned.
        if (selectedSkill is not { } template || Char.itMe().getSkill(template) is not { } skill) return;
        if (skill.point < template.maxPoint) left = new(mText.cong, SKILL_MENU);
        if (template.type is >= 1 and <= 4) center = new(mText.gan, SKILL_ASSIGN);
    }

    public void setWornKeys()
    {
        ItemGame item = getItemFocus(ItemGame.U_BODY);
        // TAKE_OFF acts on the hero's own body, so another player's items get no key, just their
        // details. An empty cell clears the key, and updateItemInfo then ignores the null.
        left = item != null && curCharViewInfo == Char.itMe() ? new(mText.select, WORN_MENU) : null;
        updateItemInfo(ItemGame.U_BODY, item);
    }
}
