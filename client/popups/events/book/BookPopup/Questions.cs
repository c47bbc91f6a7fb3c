namespace Kessar;

// What costs money or an item is asked about first. The question carries the id of its entry.
public partial class BookPopup
{
    const int NO = 1000, FEED_BEAST = 1001, FEED_BADGE = 1002, UNLOCK = 1003;
    const int IN_YEN = 0, IN_XU = 1;

    /// <summary>The item that the last question named, and its slot in the bag.</summary>
    public int idItemOld = -1, indexItemOld = -1;

    static int foodOf(BookExploreTemplate entry) => entry.type == BookExploreTemplate.T_HUY_HIEU ? entry.itemUnlock[levelOf(entry)] : entry.idItem;

    /// <summary>Of several mounts one that was never ridden, else the least trained.</summary>
    static ItemGame inBag(int food) => Char.itMe().listItemBag.Where(item => item?.template?.id == food).Reverse()
        .MinBy(item => (item.isTypeMounts() && item.isLock, item.upgrade));

    void ask(string question, int idYes) => GameCanvas.startY_NDlg(question, this, idYes, new(book.id), NO, null);

    void askToUnlock()
    {
        int level = levelOf(book);
        string currency = book.typeMoney[level] switch { IN_YEN => mText.YEN, IN_XU => mText.XU, _ => mText.GOLD };
        string food = book.type == BookExploreTemplate.T_MONSTER ? "" : $"{mText.nangCapCan}{ManagerDataGame.getItemTemplate(foodOf(book))?.name} x{book.unlock[level]}.";
        ask($"{mText.hoiMoKhoa[0]}{GameCanvas.getMoneys(book.moneyUnlock[level])} {currency}{mText.hoiMoKhoa[1]}{level + 1}{mText.hoiMoKhoa[2]}{food}", UNLOCK);
    }

    void askToFeed()
    {
        int food = foodOf(book);
        string name = ManagerDataGame.getItemTemplate(food)?.name;
        if (inBag(food) is not { } item)
        {
            GameCanvas.startOKDlg(mText.thieuVatPham[0] + name + mText.thieuVatPham[1]);
            return;
        }
        (idItemOld, indexItemOld) = (food, item.indexUI);
        if (book.type == BookExploreTemplate.T_HUY_HIEU) ask(mText.seMatVatPham + name + mText.banCoMuon, FEED_BADGE);
        else ask(mText.seMatThuCuoi + name + mText.banCoMuon, FEED_BEAST);
    }

    public void performAction(int idAction, mObjectQor p)
    {
        GameCanvas.endDlg();
        if (idAction == NO || ManagerDataGame.getBookTemplate(p.iValue) is not { } entry) return;

        if (idAction == UNLOCK) Service.gI().doUnlockBook(entry.id);
        else if (foodOf(entry) == idItemOld && inBag(idItemOld)?.indexUI == indexItemOld)
            Service.gI().doUpdateThuCuoiBook(entry.type, indexItemOld, entry.id);
        else GameCanvas.startOKDlg(mText.choiceChanged);
    }
}
