namespace Kessar;

// Questions before the hero loses an item: sold, listed, fed or thrown away. Items with the same name may differ in their upgrades.
public partial class PopupQor
{
    /// <summary>The action that waits for an item's details. The player's next click cancels it.</summary>
    (ItemGame item, Action goOn, long timeClicked) due;

    /// <summary>The item's name with its "+N", or with the level and the stars of a mount.</summary>
    protected static string fullNameOf(ItemGame item)
    {
        if (item.template.type == ItemGame.T_MON4) return nameOf(item) + trainingOf(item);
        return ItemCell.plusOf(item) is > 0 and var plus ? $"{nameOf(item)} +{plus}" : nameOf(item);
    }

    /// <summary>The name with the number of items taken from a stack.</summary>
    protected static string fullNameOf(ItemGame item, int count) =>
        item.quantity > 1 ? $"{GameCanvas.getMoneys(count)} x {fullNameOf(item)}" : fullNameOf(item);

    static string trainingOf(ItemGame mount)
    {
        string level = mount.upgrade == ItemGame.UNTOLD ? "" : $", {mText.level} {mount.upgrade + 1}";
        // Every mount has the first star; the details contain the others.
        string stars = mount.sys > 0 ? $", {mText.count(mount.sys + 1, mText.STAR)}" : "";
        return level + stars;
    }

    static bool isPrecious(ItemGame item)
    {
        if (item.isTypeMounts()) return item.upgrade > 0 || item.sys > 0;
        // New gems may have a level already.
        return item.isTypeGem() ? item.exp > 0 : item.isHaveGem() || ItemCell.plusOf(item) > 0;
    }

    /// <summary>The details, which contain gems and stars, have not arrived.</summary>
    static bool isHalfKnown(ItemGame item) => !item.hasDetails && (item.isTypeBody() || item.isTypeMounts());

    /// <summary>Requests the details early, so that a later question about the item need not wait for them.</summary>
    protected static void learnAhead(ItemGame item)
    {
        if (item != null && isHalfKnown(item)) Service.gI().requestItemInfo(item.typeUI, item.indexUI, isShown: true);
    }

    /// <summary>
    /// Asks before an item is given away. The question about a precious one begins with a warning, and ignores input at first if the item
    /// would be lost for ever: players answer a series of these questions out of habit.
    /// If the item turns out to be precious only after "Yes", <c>askAnew</c> runs instead of <c>onYes</c>.
    /// </summary>
    protected void askToPart(ItemGame item, string question, Action onYes, Action askAnew, bool isForEver = true)
    {
        bool isWarned = isPrecious(item);
        if (isWarned && isHalfKnown(item))
        {
            awaitDetails(item, warn);
            return;
        }
        Prompt.confirm(isWarned ? $"{mText.thinkTwice} {question}" : question, goOn);
        if (isWarned && isForEver) GameCanvas.msgdlg.modal.protect(Guard.Warning);

        void goOn()
        {
            if (isHalfKnown(item)) awaitDetails(item, goOn);
            else if (isPrecious(item) && !isWarned) warn();
            else onYes();
        }

        void warn() => News.showQuestion(mText.thinkTwice, askAnew);
    }

    void awaitDetails(ItemGame item, Action goOn)
    {
        due = (item, goOn, LastInput.timeClicked);
        Service.gI().awaitItemInfo(item.typeUI, item.indexUI);
    }

    /// <summary>Called when the details of one of the hero's items have arrived.</summary>
    public void onItemKnown(ItemGame item)
    {
        if (due.item != item) return;
        (_, Action goOn, long timeClicked) = due;
        due = default;
        if (timeClicked != LastInput.timeClicked) return;
        // The player has waited for this question.
        GlobalMessage.occasion = Occasion.Answer;
        goOn();
    }
}
