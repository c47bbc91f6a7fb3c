/*
 * Turns an item into the rows of its description, from top to bottom. addRows starts the work, and
 * addItem calls one step per topic in the order in which the rows appear. The steps share
 * listText, which collects the rows, and yPaint, the height reached so far: a step moves yPaint
 * down and then places its row there. The caller must therefore set yPaint, xSub0 and
 * wRectPopupInfo before addRows, and reads listText and yPaint afterwards. An override has to
 * leave yPaint at the end of its own rows, or the next ones overlap them.
 */
using System.Globalization;
using Kessar.Engine;

namespace Kessar;

// The rows of an item panel. A window overrides the steps in which its own panel differs.
public partial class PopupQor
{
    protected const int PLAIN = 0xCA8A4C, NOTE = 0xC9884E, SALE_PRICE = 0xFDDC68;

    const int SHOP_PRICE = 0xC89C00;
    const int CELL = 40;

    /// <summary>Adds the rows below <c>yPaint</c>; returns false if there are none. The clan's window describes the clan's level instead.</summary>
    protected bool addRows(ItemGame item)
    {
        // The clan's level replaces the item only while isPaintClan is set and indexMenu is 0.
        // Without a clan, the false makes updateItemInfo return before it fills the panel.
        if (!ClanPopupQor.isPaintClan || MapScr.indexMenu != 0) addItem(item);
        else if (Char.clan == null) return false;
        else foreach (string line in mText.CLAN_ITEM[Char.clan.itemLevel]) addLine(line, mUILib.TAHOMA_WHITE, 0);
        return true;
    }

    void addItem(ItemGame item)
    {
        // A text row moves down 12 before it is placed, so a name that starts from yPaint 0 stands
        // at 9.
        yPaint -= 3;
        ItemGameTemplate template = item.template;
        addHead(item);
        addLine(item.getLockString());
        if (item.isTypeGem()) addLine(ItemGame.getLevelPer(item.exp));
        if ((item.isTypeBody() || item.isTypeMounts()) && item.getUpgradeString() is { } upgrade) addNote(upgrade);
        addNeeds(item);
        if (item.expires > 0) addExpiry(item);
        if (!string.IsNullOrWhiteSpace(template.description)) addDescription(item);
        addPrice(item);
        // The grade counts from 0, so an upgrade of 0 is shown as level 1; UNTOLD adds no row.
        if (template.type == ItemGame.T_MON4 && item.upgrade != ItemGame.UNTOLD) addLine($"{mText.Level}: {item.upgrade + 1}", mUILib.tahoma_7_yellow);
        if (item.isTypeBody() && item.sys != 0) addLine(mText.SYSITEM[item.sys], mUILib.tahoma_7_yellow);
        if (item.hasDetails && item.options != null) addOptions(item);
        if (LatHinhPopupQor.iOpenLathinh) addCard(template);
    }

    /// <summary>Adds name and picture; the next row is 12 below <c>yPaint</c>.</summary>
    protected virtual void addHead(ItemGame item)
    {
        // For this type the name and picture are already in listText, and yPaint is below them.
        if (item.typeUI != ItemGame.U_MUA_VAT_PHAM)
        {
            addName(item);
            if (item.spr != null) addPicture(item.spr);
        }
        if (!MapScr.isShowAuctionBuy) addIcon(item);
    }

    protected virtual void addExpiry(ItemGame item) => addClock(() => $"{mText.EXPIRES}: {timeLeftOf(item)}", text => addLine(text, mUILib.TAHOMA_NEW, NOTE));

    /// <summary>Adds a row that shows a running time; <c>add</c> writes it.</summary>
    protected void addClock(Func<string> tell, Action<string> add)
    {
        // add must append at least one row, since the clock is attached to the last row of the
        // list. A text that addLine skips as empty would give the clock to the row before it.
        add(tell());
        listText[^1].tell = tell;
    }

    protected static string timeLeftOf(ItemGame item) =>
        isFromShop(item) || item.isTypeUIClan() ? item.getExpiresShopString() : item.getExpiresString();

    protected static string nameOf(ItemGame item) => item.isQuyenTruc() ? $"{item.template.name} {mText.levelTruc[item.upgrade]}" : item.template.name;

    protected void addName(ItemGame item, sbyte font = mUILib.TAHOMA_NEW, int color = 0xFB9F48, int outline = 0xBFA971)
    {
        string name = nameOf(item);
        // A name wider than the panel less 20 is split, and each piece gets its own centred row 12
        // below the last.
        int wLine = wRectPopupInfo - 20;
        foreach (string line in MyFontLib.getWidthTahoma(name) > wLine ? MyFontLib.splitFontArrayTahoma(name, wLine) : [name])
        {
            yPaint += 12;
            listText.Add(new TextInfo(line, font, color, outline, 0, yPaint, false, TextInfo.CENTER));
        }
    }

    protected void addPicture(Sprite picture)
    {
        // With yPaint at 9 and a height of 20, the picture is placed at 25 and yPaint becomes 29,
        // so the next row stands at 41.
        int h = (int)mUILib.getHeight(picture);
        listText.Add(new TextInfo(picture, 0, yPaint + 6 + h / 2));
        yPaint += h;
    }

    void addIcon(ItemGame item)
    {
        // addStars counts from the middle of the cell, so addCell must come first. Seen from that
        // middle, the next text row stands 24 below, or 41 below if a mount's stars lie between.
        addCell(item);
        addStars(item);
        yPaint += 12;
    }

    /// <summary>Adds the stars of a mount. The details contain how many are lit.</summary>
    protected void addStars(ItemGame item)
    {
        const int STARS = 5;
        if (item.template.type != ItemGame.T_MON4) return;
        float pitch = mUILib.getWidth(LoadData.sprStarThuCuoi[0]) + 2;
        for (int i = 0; i < STARS; i++)
        {
            // sys counts from 0: 0 lights the first star and 4 all five. Until the details are
            // there, none is lit.
            bool isLit = item.hasDetails && item.sys >= i;
            listText.Add(new TextInfo(LoadData.sprStarThuCuoi[isLit ? 1 : 0], pitch * (i - STARS / 2), yPaint + 30));
        }
        yPaint += 17;
    }

    /// <summary>Adds the item's cell, as the grids show it. <c>yPaint</c> is its middle afterwards.</summary>
    protected void addCell(ItemGame item)
    {
        // Half of the cell's 40 and a gap of 10 above it.
        yPaint += 30;
        listText.Add(new TextInfo(LoadData.sprBgCellIcon[3], 0, yPaint, CELL, CELL) { item = item });
        listText.Add(TextInfo.icon(item.template.iconID, 0, yPaint));
        if (ItemCell.plusOf(item) is not (> 0 and var plus)) return;
        listText.Add(new TextInfo($"+{plus}", mUILib.NUMBER_YELLOW_SMALL_BORDER, 0xFFFFFF, Colors.numberOutline,
            11, yPaint + 13, false, TextInfo.BOTTOM_RIGHT));
    }

    /// <summary>Adds the item's requirements; those that the hero does not meet are red.</summary>
    void addNeeds(ItemGame item)
    {
        ItemGameTemplate template = item.template;
        Char me = Char.itMe();
        // A hero without a class counts as class 0, which meets no class or element requirement.
        int nClass = me.classChar?.classId ?? 0;
        if (template.gender is 0 or 1) addLine(mText.GENDER[template.gender]);
        // At level -1 the row is left out, as there is nothing to compare with.
        if (me.level != -1)
        {
            bool isMet = me.level >= template.level;
            addText($"{mText.LEVELNEED} {template.level}</color>", isMet ? mUILib.TAHOMA_NEW : mUILib.tahoma_7_red, isMet ? NOTE : 0);
        }
        if (classOf(template.id) is > 0 and var needed)
            addNeed(mText.CLASSNEED + ManagerDataGame.listClasss[needed].name, needed == nClass);
        // These four items need an element. The integer division below gives 1 for classes 1 and
        // 2, 2 for 3 and 4, 3 for 5 and 6, and 4 for 7 and 8; class 0 gives 0 and matches none.
        int element = template.id switch { 420 => 1, 421 => 2, 422 => 3, 890 => 4, _ => 0 };
        // Two classes share each element.
        if (element > 0 && !item.isTypeMounts()) addNeed(mText.SYSITEM[element], (nClass + 1) / 2 == element);
    }

    protected void addNeed(string text, bool isMet) => addLine(text, isMet ? mUILib.TAHOMA_NEW : mUILib.tahoma_7_red, isMet ? PLAIN : 0);

    /// <summary>The class that can use an item; 0 for all.</summary>
    protected virtual int classOf(int templateId) => templateId switch
    {
        (>= 40 and <= 48) or 311 or 375 or 397 or 552 or 558 => 1,
        (>= 49 and <= 57) or 312 or 376 or 398 or 553 or 559 => 2,
        (>= 58 and <= 66) or 313 or 377 or 399 or 554 or 560 => 3,
        (>= 67 and <= 75) or 314 or 378 or 400 or 555 or 561 => 4,
        (>= 76 and <= 84) or 315 or 379 or 401 or 556 or 562 => 5,
        (>= 85 and <= 93) or 316 or 380 or 402 or 557 or 563 => 6,
        >= 891 and <= 896 => 7,
        >= 897 and <= 902 => 8,
        _ => 0,
    };

    /// <summary>Adds the description. For a scroll it contains the value at the scroll's grade.</summary>
    protected void addDescription(ItemGame item)
    {
        string text = item.template.description;
        // upgrade is the index into live, so it must lie within that array. The invariant culture
        // keeps the number's format independent of the device's language.
        if (ManagerDataGame.getQuyenTrucByIdItem(item.template.id) is not { } scroll) addNote(text);
        else addText(text.Replace("#", scroll.live[item.upgrade].ToString(CultureInfo.InvariantCulture)), mUILib.TAHOMA_NEW, NO_COLOR);
    }

    protected static bool isFromShop(ItemGame item) =>
        item.isTypeUIShop() || item.isTypeUIShopLock() || item.isTypeUIStore() || item.isTypeUIBook()
        || item.isTypeUIFashion() || item.isTypeUIClanShop();

    protected virtual void addOwnPrice(ItemGame item)
    {
        // In that window an own item gets no price row.
        if (GameCanvas.currentPop is not BanVatPhamPopupQor) addSaleValue(item, SALE_PRICE);
    }

    /// <summary>Adds the price that a shop pays for the item, which is part of the details.</summary>
    protected void addSaleValue(ItemGame item, int color)
    {
        if (item.hasDetails) addPair(mText.priceSell, PLAIN, $"{GameCanvas.getMoneys(item.saleCoinLock)} {mText.YEN}", color);
    }

    protected virtual void addPrice(ItemGame item)
    {
        // The hero's own items take the first branch, and items from no shop get no price. For the
        // rest the first positive price wins, in the order buyCoin, buyCoinLock, buyGold; if all
        // are 0, no row is added.
        if (item.isTypeUIMe()) addOwnPrice(item);
        else if (!isFromShop(item)) return;
        else if (item.buyCoin > 0)
            addLine((item.isTypeUIClanShop() ? mText.XU_CLAN : mText.PRICE_BUY) + GameCanvas.getMoneys(item.buyCoin), mUILib.tahoma_7_yellow, 0);
        else if (item.buyCoinLock > 0) addPrice(item.buyCoinLock, mText.YEN, SHOP_PRICE);
        else if (item.buyGold > 0) addPrice(item.buyGold, mText.LUONG, SHOP_PRICE);
    }

    protected void addPrice(int price, string currency, int color) =>
        addPair(mText.PRICE_BUY, PLAIN, $"{GameCanvas.getMoneys(price)} {currency}", color);

    /// <summary>Adds a label and its value, on one line if they fit.</summary>
    protected void addPair(string label, int colorLabel, string value, int color)
    {
        // The label moves yPaint down. A value that fits beside it reuses that yPaint, so the
        // label has to be added first; in a panel 140 wide, both may take up to 120 together.
        addLine(label, mUILib.TAHOMA_NEW, colorLabel);
        if (MyFontLib.getWidthTahoma(label + value) > wRectPopupInfo - 20) addLine(value, mUILib.TAHOMA_NEW, color);
        else listText.Add(new TextInfo(value, mUILib.TAHOMA_NEW, color, 0, yPaint, true));
    }

    void addOptions(ItemGame item)
    {
        // A dividing line goes once before the first option of types 3 to 7. Without such an
        // option this is null, matches nothing, and no line is added.
        ItemOption firstByLevel = item.options.Find(option => option.optTemplate.type is >= 3 and <= 7);
        foreach (ItemOption option in item.options)
        {
            if (option == firstByLevel) addLine(mText.LINE[1]);
            addOption(item, option, item.isTypeUIShopView() ? option.getOptShopString() : option.getOptString());
        }
    }

    /// <summary>
    /// False for every option if the item has no hidden one, since Find then returns null.
    /// </summary>
    protected static bool isFirstHidden(ItemGame item, ItemOption option) =>
        option == item.options.Find(other => other.optTemplate.type == ItemOption.T_HIDDEN);

    protected virtual void addOption(ItemGame item, ItemOption option, string text)
    {
        (int id, int type) = (option.optTemplate.id, option.optTemplate.type);
        int color = getColorOption(id);
        // The order of the cases matters: ids 65 and 66 are taken out whatever their type, and the
        // cases limited to certain ids stand before the general case of the same type.
        switch (type)
        {
            case var _ when id is 65 or 66:
                addText(option.getOptString(), mUILib.tahoma_7_blue, NOTE);
                break;
            case 0 when id is >= 106 and <= 108:
                addLine(text, mUILib.TAHOMA_NEW, color);
                listText[^1].isLine = true;
                break;
            case 0 or 1:
                addText(text, mUILib.TAHOMA_NEW, color);
                // Only type 0 gets the separator, 6 above the height that addText has reached.
                if (type == 0 && id is ((>= 109 and <= 112) or 85)) addSeparator(yPaint - 6);
                break;
            case (>= 3 and <= 7) or 9:
                addText(text, mUILib.TAHOMA_NEW, checkItemUpgrade(item, option) ? color : Colors.noUpgrade);
                break;
            case 8 when id == 85:
                // The next row comes 12 below yPaint, so the separator lies halfway between the
                // two.
                addSeparator(yPaint + 6);
                addText(item.isTypeUIShopView() ? text : option.getOptionShopString1(), mUILib.tahoma_7_yellow, NOTE);
                break;
            case 8:
                addText(option.getOptShopString(), mUILib.tahoma_7_blue, NOTE);
                break;
            default:
                // An option of type 2 is green only on an item in U_BODY and while it is active;
                // everything else that gets here is grey.
                bool isActive = type == 2 && item.typeUI == ItemGame.U_BODY && option.active == 1;
                addText(text, isActive ? mUILib.tahoma_7_green : mUILib.tahoma_7_grey, color);
                break;
        }
    }

    /// <summary>Adds a card that the player turns over.</summary>
    void addCard(ItemGameTemplate template)
    {
        LatHinhPopupQor cards = LatHinhPopupQor.gI();
        if (template.id == 12) addLine($"{cards.yenValue[cards.indexCell]} {mText.YEN}", mUILib.TAHOMA_WHITE, 0xFAEEC4);
        if (template.type <= ItemGame.T_PHU) addLine(mText.MAX_OPTIONS, mUILib.tahoma_7_yellow, 0);
    }

    /// <summary>Adds a line, unless the current language has no text for it.</summary>
    protected void addLine(string text, sbyte font = mUILib.TAHOMA_NEW, int color = PLAIN)
    {
        // yPaint stays as it is, so a skipped line leaves no gap.
        if (text == "") return;
        yPaint += 12;
        // x counts from the panel's middle: with xSub0 at 8 and a width of 140, the line starts at
        // -62.
        listText.Add(new TextInfo(text, font, color, xSub0 - wRectPopupInfo / 2, yPaint, false));
    }

    /// <summary>
    /// slipText returns the height it has reached, which must be stored for the next row.
    /// </summary>
    protected void addText(string text, sbyte font, int color) => yPaint = slipText(text, font, yPaint, color);

    protected void addNote(string text) => addText(text, mUILib.TAHOMA_NEW, NOTE);

    /// <summary>
    /// Takes no room of its own: yPaint does not change, so the caller picks a height between two
    /// rows.
    /// </summary>
    protected void addSeparator(int y) => listText.Add(new TextInfo(NO_COLOR, mUILib.TAHOMA_NEW, 0, y));
}
