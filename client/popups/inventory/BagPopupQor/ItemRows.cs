/*
 * Overrides the steps that write an item's head, expiry, price and options into the panel's rows.
 * The rows share yPaint, the running height, which describe sets to zero before it calls addRows.
 * addHead also leaves yPicture behind, from which addSplitButton later places its button.
 */
using static Kessar.ItemOption;

namespace Kessar;

// The rows in which this window's item panel differs from the usual one.
public partial class BagPopupQor
{
    const int TIME_LEFT = 0xFD665D, VITALITY_INK = 0x54F79A, EXPERIENCE_INK = 0xADADAD;

    static readonly int[] neverWrapped = [106, 107, 108, 136];

    protected override void addHead(ItemGame item)
    {
        addName(item);
        if (item.spr != null) addPicture(item.spr);
        addCell(item);
        // Taken before the stars and the 15 below move yPaint on; otherwise the split button would
        // sit too low.
        yPicture = yPaint;
        addStars(item);
        yPaint += 15;
    }

    protected override void addExpiry(ItemGame item) =>
        addClock(() => timeLeftOf(item), left => addPair($"{mText.EXPIRES}: ", NO_COLOR, left, TIME_LEFT));

    protected override void addOwnPrice(ItemGame item) => addSaleValue(item, SALE_PRICE);

    protected override void addOption(ItemGame item, ItemOption option, string text)
    {
        (int id, int type) = (option.optTemplate.id, option.optTemplate.type);
        int color = getColorOption(id);
        bool hasWords = !item.isTypeGem() && !string.IsNullOrWhiteSpace(item.template.description);
        // The description has to be added before this option's own row to stand above it.
        if (hasWords && isFirstHidden(item, option)) addDescription(item);
        switch (type)
        {
            // Tested by id ahead of the types, so these two get a live row whatever their type.
            // The option is searched for again at each reading; if it is gone, the text passed in
            // is shown.
            case var _ when id is EXPERIENCE or VITALITY:
                // These values grow with every kill.
                addClock(() => item.options.Find(now => now.optTemplate.id == id)?.getOptString() ?? text,
                    now => addLine(now, mUILib.tahoma_7_blue, id == VITALITY ? VITALITY_INK : EXPERIENCE_INK));
                break;
            case T_BASE when neverWrapped.Contains(id):
                addLine(text, mUILib.TAHOMA_NEW, color);
                break;
            case T_BASE or T_ADDED or (>= T_FIRST_LEVEL and <= T_LAST_LEVEL):
                base.addOption(item, option, text);
                break;
            default:
                // All three must hold, so a hidden option of an item in the bag counts as
                // inactive. The result only decides on the separator above REFINED.
                bool isActive = type == T_HIDDEN && item.typeUI == ItemGame.U_BODY && option.active == 1;
                if (id == REFINED && !isActive) addSeparator(yPaint + 6);
                addText(text, mUILib.TAHOMA_NEW, color);
                break;
        }
    }
}
