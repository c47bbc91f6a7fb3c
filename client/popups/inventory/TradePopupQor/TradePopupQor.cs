using System.Numerics;

namespace Kessar;

/// <summary>A trade with another player: each builds an offer, locks it, sees the other's and accepts. The server makes the exchange.</summary>
public partial class TradePopupQor : MapViewPopup
{
    public const sbyte T_BAG = 0, T_TRADE = 1;
    public const sbyte EDITING = 0, LOCKED = 1, ACCEPTED = 2;
    public const short COINS_TYPED = 0, QUANTITY_TYPED = 1, BACKGROUND = 2, CLOSE = 3, SELECT = 4, ASK_COINS = 5, TRADE = 6,
        OWN_CELL = 7, PARTNER_CELL = 8, BAG_CELL = 9;

    const int PLACES = 8;

    /// <summary>Seconds from both offers being locked until they can be accepted.</summary>
    const int SECONDS_TO_THINK = 5;

    public static TradePopupQor me;

    public static TradePopupQor gI() => me ??= new();

    /// <summary>The partner's name, and the items received in the exchange, as text.</summary>
    public string nameGiaoDich = "", itemNameGiaoDich = "";

    /// <summary>The coins in each offer. The hero's are already out of the purse here, but not yet on the server.</summary>
    public int xuGiaoDich, xuGiaoDichOrder;
    public sbyte type_gd, type_GiaoDichOrder;

    /// <summary>The second from which the offers may be accepted.</summary>
    public long timeGiaoDich;
    public readonly TakenItems offer = new(PLACES);
    public static ItemGame[] listItemGiaoDichOrder;

    public static ItemGame[] listItemGiaoDichMe => gI().offer.items;

    public int indexInven;
    public sbyte typeTab;

    /// <summary>The item of the open question.</summary>
    ItemGame itemAsked;

    /// <summary>The locked offer, as units by bag slot. The exchange takes them, even if the window has been closed since.</summary>
    public readonly Dictionary<int, int> promised = [];

    /// <summary>The server has opened a trade, and has not been told yet that it is over here.</summary>
    bool isEndUntold;

    /// <summary>The number of units in the offer when it was sent.</summary>
    int unitsLocked;

    ItemGame itemInven => bag.ElementAtOrDefault(indexInven);

    bool areBothLocked => type_gd == LOCKED && type_GiaoDichOrder >= LOCKED;

    int unitsOffered => offer.items.Sum(item => item?.numberTrade ?? 0);

    /// <summary>The server has changed the bag since the offer was locked: the window shows less than would be given.</summary>
    bool isOfferBroken => type_gd == LOCKED && unitsOffered != unitsLocked;

    long secondsToThink => timeGiaoDich - GameCanvas.getTimeSecond();

    bool mayAccept => areBothLocked && secondsToThink <= 0;

    /// <summary>Starts a trade. From now on the partner may lock an offer.</summary>
    public void begin(string partner)
    {
        reset();
        isEndUntold = true;
        nameGiaoDich = partner;
        type_gd = type_GiaoDichOrder = EDITING;
        xuGiaoDich = xuGiaoDichOrder = 0;
        itemNameGiaoDich = "";
        promised.Clear();
        listItemGiaoDichOrder = new ItemGame[PLACES];
    }

    public void openUIGiaoDich()
    {
        MapScr.gI().closeWhatIsOpen();
        MapScr.gI().resetButton();
        init();
        // It opens whatever the player does.
        modal.protect(Guard.Warning);
    }

    public override void performPopup(short idAction, short indexAction)
    {
        if (objBg == null) return;
        switch (idAction)
        {
            case COINS_TYPED: addTypedCoins(); break;
            case QUANTITY_TYPED when itemInven == itemAsked: doTradeItemNumber(indexInven, true); break;
            case BACKGROUND: dropChoice(); break;
            case CLOSE:
                itemChosen = null;
                leave();
                break;
            case SELECT: clickButInven(0); break;
            case ASK_COINS: clickButInven(1); break;
            case TRADE: clickTrade(); break;
            case OWN_CELL: clickCellTrade(0, indexAction); break;
            case PARTNER_CELL: clickCellTrade(1, indexAction); break;
            case BAG_CELL: clickCell(indexAction); break;
        }
    }

    /// <summary>0 offers the chosen item, 1 asks for coins.</summary>
    public void clickButInven(int type)
    {
        if (type_gd != EDITING || (type == 0 && itemInven == null)) return;
        dropChoice();
        itemAsked = itemInven;
        if (type == 1) askNumber(mText.INPUT_COIN, COINS_TYPED, mText.dongY);
        else if (itemInven.rest > 1) askNumber(mText.inputNumber, QUANTITY_TYPED, mText.ok);
        else doTradeItemNumber(indexInven, false);
    }

    void askNumber(string question, short idAnswer, string caption) =>
        GameCanvas.inputDlg.show(question, this, idAnswer, caption, TFieldQor.INPUT_TYPE_NUMERIC, isFrame: true);

    void addTypedCoins()
    {
        if (type_gd != EDITING || GameCanvas.inputDlg.takeAmount() is not { } coins) return;
        if (coins > Char.itMe().xu) GameCanvas.startOKDlg(mText.NOT_ENOUGH_COIN_IN1);
        else if (coins > int.MaxValue - xuGiaoDich) GameCanvas.startOKDlg(mText.INVALID_NUMSPLIT);
        else
        {
            xuGiaoDich += (int)coins;
            Char.itMe().xu -= (int)coins;
        }
    }

    /// <summary>Adds units of an item to the offer. The request counts them in a short.</summary>
    public void doTradeItemNumber(int indexBag, bool isNum)
    {
        if (type_gd != EDITING || bag.ElementAtOrDefault(indexBag) is not { } item) return;
        bool isOffered = offer.placeOf(item) >= 0;
        BigInteger units = isNum ? GameCanvas.inputDlg.number ?? 0 : 1;
        bool fitsRequest = units <= short.MaxValue - item.numberTrade;
        if (units < 1 || units > item.rest || !fitsRequest) GameCanvas.startOKDlg(mText.INVALID_NUMSPLIT);
        else if (item.isLock) refuse(mText.ONLY_NO_LOCK);
        else if (!isOffered && offer.freePlace < 0) refuse(mText.TRADE_FULL);
        else offer.takeUnits(item, (int)units);
    }

    static void refuse(string reason) => GameCanvas.msgdlg.setInfo(reason, null, new(mText.CLOSE, MapScr.CLOSE_DIALOG_AND_KEYS), null);

    public void clickTrade()
    {
        if (type_gd == EDITING)
        {
            Service.gI().tradeItemLock(xuGiaoDich, listItemGiaoDichMe);
            foreach (ItemGame item in listItemGiaoDichMe)
                if (item != null) promised[item.indexUI] = item.numberTrade;
            (type_gd, unitsLocked) = (LOCKED, unitsOffered);
            startThinking();
        }
        else if (mayAccept)
        {
            Service.gI().tradeAccept();
            type_gd = ACCEPTED;
            awaitExchange();
        }
    }

    /// <summary>Called when the partner has locked the offer.</summary>
    public void refreshTradeB()
    {
        startThinking();
        if (objBg != null) partner.follow(listItemGiaoDichOrder, type_GiaoDichOrder);
    }

    void startThinking()
    {
        if (areBothLocked) timeGiaoDich = GameCanvas.getTimeSecond() + SECONDS_TO_THINK;
    }

    /// <summary>Called when the partner has accepted.</summary>
    public void tradeAccept()
    {
        type_GiaoDichOrder = ACCEPTED;
        awaitExchange();
    }

    void awaitExchange()
    {
        if (type_gd == ACCEPTED && type_GiaoDichOrder == ACCEPTED) InfoDialog.showWait();
    }

    /// <summary>Whether the count is what an exchange has left in a slot. The bag may be sent before the exchange's last message.</summary>
    public bool isRest(int slot, int before, int quantity) =>
        type_gd != LOCKED && promised.TryGetValue(slot, out int units) && quantity == before - units;

    /// <summary>Called when the server has sent the whole bag, before that replaces the old one.</summary>
    public void onBagSent(ItemGame[] sent)
    {
        foreach (int slot in promised.Keys.ToArray())
        {
            ItemGame before = GlobalMessage.inBag(slot), item = sent.ElementAtOrDefault(slot);
            bool isThere = before != null && item?.isLike(before) == true;
            if (!isThere || isRest(slot, before.quantity, item.quantity)) promised.Remove(slot);
        }
    }

    /// <summary>Reports the end of each trade once, even if the server ended it: the server expects that.</summary>
    public void tellEnd()
    {
        if (isEndUntold) Service.gI().cancelTrade();
        isEndUntold = false;
    }

    /// <summary>Closes the window for the next trade or a reset of the map screen, and keeps a chat line that is being typed.</summary>
    public void reset() => MapScr.keepLineBox(close);

    public void cleanTrade()
    {
        offer.giveBack();
        listItemGiaoDichOrder = null;
    }

    /// <summary>Ends the trade too, and gives back what is still in the offer.</summary>
    public override void close()
    {
        if (objBg == null) return;
        type_gd = type_GiaoDichOrder = EDITING;
        InfoDialog.hide();
        Char.itMe().xu += xuGiaoDich;
        xuGiaoDich = 0;
        cleanTrade();
        tellEnd();
        base.close();
    }
}
