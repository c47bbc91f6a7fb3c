namespace Kessar;

/// The rows in which this window's item panel differs from the usual one.
public partial class BagPopupQor
{
    const int TIME_LEFT = 0xFD665D, OPTION_66 = 0x54F79A, OPTION_65 = 0xADADAD;

    protected override void addHead(ItemGame item)
    {
        addName(item);
        if (item.spr != null) addPicture(item.spr);
        addCell(item, item.upgrade, hasBadge: item.isTypeBody() || item.isBodyFashion());
        if (item.template.type == ItemGame.T_MON4) addStars(item.sys);
        yPaint += 15;
    }

    protected override void addExpiry(ItemGame item) => addPair($"{mText.EXPIRES}: ", NO_COLOR, timeLeftOf(item), TIME_LEFT);

    protected override void addOwnPrice(ItemGame item) => addSaleValue(item, SALE_PRICE);

    protected override void addOption(ItemGame item, ItemOption option, string text)
    {
        (int id, int type) = (option.optTemplate.id, option.optTemplate.type);
        int color = getColorOption(id);
        bool isFirstHidden = type == 2 && option == item.options.Find(other => other.optTemplate.type == 2);
        if (isFirstHidden && !item.isTypeGem() && !string.IsNullOrWhiteSpace(item.template.description)) addDescription(item);
        switch (type)
        {
            case var _ when id is 65 or 66:
                addText(text, mUILib.tahoma_7_blue, id == 66 ? OPTION_66 : OPTION_65);
                break;
            case 0 when id is 106 or 107 or 108 or 136:
                addLine(text, mUILib.TAHOMA_NEW, color);
                break;
            case 0 or 1 or (>= 3 and <= 9):
                base.addOption(item, option, text);
                break;
            default:
                bool isActive = type == 2 && item.typeUI == ItemGame.U_BODY && option.active == 1;
                if (id == 85 && !isActive) addSeparator(yPaint + 6);
                addText(text, mUILib.TAHOMA_NEW, color);
                break;
        }
    }
}
