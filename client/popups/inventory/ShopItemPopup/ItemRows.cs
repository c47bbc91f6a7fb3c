/*
 * Overrides the steps by which the base popup describes an item, adding rows to listText and
 * moving yPaint down as they are placed. writeRows resets both before each description. The item's
 * typeUI, not the panel, decides between the bag's look and that of goods and chest items.
 */
using static Kessar.ItemOption;

namespace Kessar;

// The rows in which this window's item panels differ from the usual one.
public partial class ShopItemPopup
{
    /// <summary>
    /// The first two are for names in the bag; NAME_LISTED also colours the price that
    /// keepPriceInSight repeats.
    /// </summary>
    const int NAME_OWN = 0xFF6B40, NAME_OWN_OUTLINE = 0x4D483C, NAME_LISTED = 0x892F15;

    /// <summary>The bag's panel is dark, the one under the goods is paper.</summary>
    const int PRICE_ON_DARK = 0xAAAAAA, PRICE_ON_PAPER = 0x5F5F66;

    /// <summary>
    /// Goods and chest items get only a name and perhaps a picture; cell, stars and the extra 14 of
    /// space are for the bag.
    /// </summary>
    protected override void addHead(ItemGame item)
    {
        bool isInBag = item.typeUI == ItemGame.U_BAG;
        if (isInBag) addName(item, mUILib.TAHOMA_BORDER_WHITE, NAME_OWN, NAME_OWN_OUTLINE);
        else addListedName(item);
        if (item.spr != null) addPicture(item.spr);
        if (!isInBag) return;

        addCell(item);
        addStars(item);
        yPaint += 14;
    }

    /// <summary>
    /// Rows are placed from the panel's middle, so half the width is taken off: with xSub0 at 8 and
    /// a width of 130, the name starts at -57.
    /// </summary>
    void addListedName(ItemGame item)
    {
        const int Y_NAME = 7;
        listText.Add(new TextInfo(nameOf(item), mUILib.TAHOMA_BORDER_WHITE, NAME_LISTED, xSub0 - wRectPopupInfo / 2, Y_NAME, false));
        yPaint = Y_NAME + 1;
    }

    /// <summary>Some items belong to one of the last two classes only in this window.</summary>
    protected override int classOf(int templateId) => templateId switch
    {
        854 or 858 or 860 or 865 or 866 or 870 or 872 or 876 or 891 => 7,
        855 or 859 or 861 or 864 or 867 or 871 or 873 or 877 or 897 => 8,
        > 891 => 0,
        _ => base.classOf(templateId),
    };

    protected override void addOwnPrice(ItemGame item) => addSaleValue(item, item.typeUI == ItemGame.U_BAG ? PRICE_ON_DARK : PRICE_ON_PAPER);

    protected override void addPrice(ItemGame item)
    {
        string unit = item.isTypeUIClanShop() ? mText.XU_CLAN : mText.XU;
        // This is also shown if the price is 0.
        bool isForSilver = item.buyCoin > 0 || item is { buyCoinLock: 0, buyGold: 0 };
        // Goods with buyCoin 0 and buyGold 20 go to the base method; with all three prices 0 they
        // are listed here at 0.
        if (!isFromShop(item) || !isForSilver) base.addPrice(item);
        else addPair(mText.PRICE_BUY, NO_COLOR, $"{GameCanvas.getMoneys(item.buyCoin)} {unit}", PRICE_ON_PAPER);
    }

    protected override void addOption(ItemGame item, ItemOption option, string text)
    {
        (int id, int type) = (option.optTemplate.id, option.optTemplate.type);
        // The description goes before the first hidden option; one of fewer than two characters
        // after trimming is left out.
        if (isFirstHidden(item, option) && item.template.description.Trim().Length >= 2) addDescription(item);

        // These two ids are tested before the type, so they use their own string whatever type
        // they have.
        if (id is EXPERIENCE or VITALITY) addText(option.getOptString(), mUILib.TAHOMA_NEW, getColorOption(id));
        else if (type is T_BASE or (>= T_FIRST_LEVEL and <= T_LAST_LEVEL)) base.addOption(item, option, text);
        else addText(text, mUILib.TAHOMA_NEW, getColorOption(id));
    }
}
