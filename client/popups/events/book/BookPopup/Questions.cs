namespace Kessar;

// Questions before anything that costs money or an item. Each carries the id of its entry.
public partial class BookPopup
{
    const int NO = 1000, UNLOCK = 1003;
    const int IN_YEN = 0, IN_XU = 1;

    static int foodOf(BookExploreTemplate entry) => entry.type == BookExploreTemplate.T_HUY_HIEU ? entry.itemUnlock[levelOf(entry)] : entry.idItem;

    /// <summary>The item to feed. Of several mounts: one that was never ridden, else the least trained.</summary>
    static ItemGame inBag(int food) => Char.itMe().listItemBag.Where(item => item?.template?.id == food).Reverse()
        .MinBy(item => item.isTypeMounts() ? (item.isLock, item.sys, item.upgrade) : (false, 0, item.upgrade));

    void ask(string question, int idYes) => GameCanvas.startY_NDlg(question, this, idYes, new(book.id), NO, null);

    void askToUnlock()
    {
        int level = levelOf(book);
        string currency = book.typeMoney[level] switch { IN_YEN => mText.YEN, IN_XU => mText.XU, _ => mText.GOLD };
        string food = book.type == BookExploreTemplate.T_MONSTER ? "" : $"{mText.nangCapCan}{ManagerDataGame.getItemTemplate(foodOf(book))?.name} x{book.unlock[level]}.";
        string question = $"{mText.hoiMoKhoa[0]}{GameCanvas.getMoneys(book.moneyUnlock[level])} {currency}{mText.hoiMoKhoa[1]}{level + 1}{mText.hoiMoKhoa[2]}{food}";
        // After an unlock the first entry is chosen again, with its button at the same place.
        ask(Prompt.about(portrait?.name, question), UNLOCK);
    }

    void askToFeed() => askToFeed(book);

    void askToFeed(BookExploreTemplate entry)
    {
        int food = foodOf(entry);
        if (inBag(food) is not { } item)
        {
            GameCanvas.startOKDlg(mText.thieuVatPham[0] + ManagerDataGame.getItemTemplate(food)?.name + mText.thieuVatPham[1]);
            return;
        }
        string loss = entry.type == BookExploreTemplate.T_HUY_HIEU ? mText.seMatVatPham : mText.seMatThuCuoi;
        askToPart(item, loss + fullNameOf(item) + mText.banCoMuon, feed, () => askToFeed(entry));

        void feed()
        {
            bool isStillFood = foodOf(entry) == food && Char.itMe().hasInBag(item);
            if (isStillFood) Service.gI().doUpdateThuCuoiBook(entry.type, item.indexUI, entry.id);
            else GameCanvas.startOKDlg(mText.choiceChanged);
        }
    }

    public void performAction(int idAction, mObjectQor p)
    {
        GameCanvas.endDlg();
        if (idAction == UNLOCK && ManagerDataGame.getBookTemplate(p.iValue) is { } entry) Service.gI().doUnlockBook(entry.id);
    }
}
