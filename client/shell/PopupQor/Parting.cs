namespace Kessar;

// Questions before something of his own goes for ever: sold, listed, fed or thrown away. Two of one name may differ in what has been put into them.
public partial class PopupQor
{
    /// <summary>He goes on as soon as its details are there. His next click means something else.</summary>
    (ItemGame item, Action goOn, long timeClicked) due;

    /// <summary>With its "+N", or the level and the stars of a mount.</summary>
    protected static string fullNameOf(ItemGame item)
    {
        if (item.template.type == ItemGame.T_MON4) return nameOf(item) + trainingOf(item);
        return ItemCell.plusOf(item) is > 0 and var plus ? $"{nameOf(item)} +{plus}" : nameOf(item);
    }

    /// <summary>So many of a stack, or the only one.</summary>
    protected static string fullNameOf(ItemGame item, int count) =>
        item.quantity > 1 ? $"{GameCanvas.getMoneys(count)} x {fullNameOf(item)}" : fullNameOf(item);

    static string trainingOf(ItemGame mount)
    {
        string level = mount.upgrade == ItemGame.UNTOLD ? "" : $", {mText.level} {mount.upgrade + 1}";
        // Every mount has the first, and more are known only with its details.
        string stars = mount.sys > 0 ? $", {mText.count(mount.sys + 1, mText.STAR)}" : "";
        return level + stars;
    }

    static bool isPrecious(ItemGame item)
    {
        if (item.isTypeMounts()) return item.upgrade > 0 || item.sys > 0;
        // Fresh gems may have a level already.
        return item.isTypeGem() ? item.exp > 0 : item.isHaveGem() || ItemCell.plusOf(item) > 0;
    }

    /// <summary>Only its details tell of gems and stars, and they are not there yet.</summary>
    static bool isHalfKnown(ItemGame item) => !item.hasDetails && (item.isTypeBody() || item.isTypeMounts());

    /// <summary>For what he goes on to while the last thing is still on its way: its details need not wait for that.</summary>
    protected static void learnAhead(ItemGame item)
    {
        if (item != null && isHalfKnown(item)) Service.gI().requestItemInfo(item.typeUI, item.indexUI, isShown: true);
    }

    /// <summary>
    /// A question about something precious begins otherwise, for a series of them is answered by rote.
    /// What would be gone for ever is given away only by whoever has had the time to read that.
    /// If it turns out to be precious only behind the question, <c>askAnew</c> follows in place of <c>onYes</c>.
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
        due = (item, goOn, Surface.timeClicked);
        Service.gI().awaitItemInfo(item.typeUI, item.indexUI);
    }

    /// <summary>The details of something of his own have come.</summary>
    public void onItemKnown(ItemGame item)
    {
        if (due.item != item) return;
        (_, Action goOn, long timeClicked) = due;
        due = default;
        if (timeClicked != Surface.timeClicked) return;
        // The player has waited for just this.
        GlobalMessage.occasion = Occasion.Answer;
        goOn();
    }
}
