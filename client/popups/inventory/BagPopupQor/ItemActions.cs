/*
 * Carries out what the buttons of the item panel ask for, mostly by requests to the server.
 * clickButTrangBi leads to startUse, doRemoveItemBag, askSplit or takeOff. startUse may first ask
 * a question or open another window; ordinary use goes through use, which checks gender, level and
 * auto-play. Since the bag can change while a question is open, the item itself is kept, in
 * itemAsked or in a closure, and hasInBag is asked again before its indexUI is sent.
 */
namespace Kessar;

// Using an item, splitting it, throwing it away and taking it off. The cells change when the server has answered.
public partial class BagPopupQor
{
    /// <summary>
    /// The limit for one typed number; exactly 10,000 is still accepted.
    /// </summary>
    const int MOST_THROWN = 10_000;

    /// <summary>How long a notice stays that says what to do next.</summary>
    const int TIME_TO_READ = 50;

    /// <summary>
    /// Template ids: the first opens another window instead of being used, the second lets the
    /// player choose among all maps.
    /// </summary>
    const int STONE_FURNACE = 729, PASS_ANYWHERE = 725;

    static readonly short[] cloneResets = [750, 751], townPasses = [35, 37];

    /// <summary>The item of the open question, since the bag may be sorted meanwhile.</summary>
    ItemGame itemAsked;

    /// <summary>Handles a button of the item panel.</summary>
    public void clickButTrangBi(int tab, int typeCmd)
    {
        if (objBg == null) return;
        dropItemInfo();
        // The last two branches serve T_OTHER: a worn item is taken off, while for a mount the
        // left soft key is run, whose caption the button shows.
        if (typeCmd == T_USE_ITEM) startUse(MapScr.gI().getItemFocus(ItemGame.U_BAG));
        else if (typeCmd == T_BO_ITEM) doRemoveItemBag();
        else if (typeCmd == T_SPLIT) askSplit(selectedItem);
        else if (indexTab is BODY_SLOT or FASHION_SLOT) takeOff(selectedItem);
        else MapScr.gI().left?.performAction();
    }

    void takeOff(ItemGame item)
    {
        if (item == null) return;
        // A fashion slot is named by indexFashion, a body slot by indexSelect.
        if (indexTab == FASHION_SLOT) Service.gI().itemFushionToBag(indexFashion);
        else if (!refuseInAutoPlay(item)) Service.gI().itemBodyToBag(MapScr.indexSelect);
    }

    void startUse(ItemGame item)
    {
        if (item == null) return;
        // The kinds with a question or a course of their own must come before the general rule on
        // quantity, which would use them at once or ask for a number.
        if (cloneResets.Contains(item.template.id))
        {
            itemAsked = item;
            Prompt.confirm(mText.resetPhanThan, this, RESET_CLONE);
        }
        else if (item.isQuyenTruc())
        {
            MapScr.gI().useQuyenTruc(item);
            InfoMeObj.addInfo(mText.quyenTrucDaChon, TIME_TO_READ);
        }
        else if (item.template.id == STONE_FURNACE)
        {
            close();
            LuyenDaPopupQor.gI().openLuyenDa(false);
        }
        else if (!item.template.isUseMuti || item.quantity == 1) use(item, 1);
        else
        {
            // Only kinds with isUseMuti get here. From a stack of 5 of any other kind, one is used
            // without asking.
            itemAsked = item;
            GameCanvas.inputDlg.show(mText.inputNumber, this, USE_TYPED, mText.ok, TFieldQor.INPUT_TYPE_NUMERIC);
        }
    }

    void useTypedCount()
    {
        if (itemAsked == null || GameCanvas.inputDlg.takeAmount() is not { } count) return;
        // With 40,000 in the stack, 32,767 is accepted and 32,768 refused.
        if (count <= Math.Min(itemAsked.quantity, short.MaxValue)) use(itemAsked, (int)count);
        else GameCanvas.startOKDlg(mText.INVALID_NUMSPLIT);
    }

    public void useItemInBag(int number) => use(MapScr.gI().getItemFocus(ItemGame.U_BAG), number);

    /// <summary>
    /// An item that has left the bag is ignored silently, while the other refusals show a message.
    /// The number counts only in the direct requests at the end: the question and the choice of a
    /// map go on without it.
    /// </summary>
    void use(ItemGame item, int number)
    {
        if (!hero.hasInBag(item) || refuseUnfit(item.template) || refuseInAutoPlay(item)) return;
        bool isWorn = item.isTypeBody() || item.isBodyFashion() || item.isTypeMounts();
        if (isWorn && !item.isLock)
        {
            itemAsked = item;
            Prompt.confirm(mText.LOCKITEM, this, USE_AND_BIND);
        }
        else if (townPasses.Contains(item.template.id)) chooseDestination(item, MapPopupQor.mapTele0);
        else if (item.template.id == PASS_ANYWHERE) chooseDestination(item, null);
        else if (number > 1) Service.gI().useItem(item.indexUI, number);
        else Service.gI().useItem(item.indexUI);
    }

    /// <summary>
    /// Runs when the question about an unlocked item is accepted. It sends the request itself,
    /// because use would find the item still unlocked and ask again.
    /// </summary>
    void doUseItem()
    {
        GameCanvas.endDlg();
        if (hero.hasInBag(itemAsked)) Service.gI().useItem(itemAsked.indexUI);
    }

    /// <summary>Lets the player choose a destination. Without a list every map is allowed.</summary>
    void chooseDestination(ItemGame pass, short[] maps)
    {
        // Closing clears itemAsked, so the pass is handed on as an argument.
        close();
        MapPopupQor.gI().init(maps, pass, maps == null);
        InfoMeObj.addInfo(mText.chonMapMaBanMuonToi, TIME_TO_READ);
    }

    static bool isForOtherGender(ItemGameTemplate template)
    {
        // Any other value, such as 2, fits every hero.
        bool isForOneGender = template.gender is 0 or 1;
        return isForOneGender && template.gender != hero.cgender;
    }

    /// <summary>Whether gender and level allow the item. Only the server knows for which class a weapon is.</summary>
    public static bool isFit(ItemGameTemplate template) => !isForOtherGender(template) && hero.level >= template.level;

    static bool refuseUnfit(ItemGameTemplate template)
    {
        if (isFit(template)) return false;
        // If both gender and level are wrong, only the gender is reported.
        bool isOtherGender = isForOtherGender(template);
        Prompt.refuse(isOtherGender ? mText.BODY_ERROR : mText.LEVEL_ENOUGH);
        if (!isOtherGender) InfoMeObj.addInfo(mText.chuaDatLevel);
        return true;
    }

    /// <summary>Refuses to put a disguise on or off during auto-play: it changes the hero's skills, which are in use.</summary>
    static bool refuseInAutoPlay(ItemGame item)
    {
        if (item.template.type != ItemGame.T_MATNA || !hero.fightsAutomatically) return false;
        InfoMeObj.addInfo(mText.tatAutoTruoc);
        return true;
    }

    static void askSplit(ItemGame stack)
    {
        // The stack is captured when the dialog opens, so selecting another cell meanwhile does
        // not change what is split.
        if (stack != null) GameCanvas.inputDlg.show(new Call(split), mText.INPUT_QUANTITY, mText.dongY, TFieldQor.INPUT_TYPE_NUMERIC, true);

        void split()
        {
            if (hero.hasInBag(stack)) GameCanvas.gI().performAction(CanvasAction.SPLIT_STACK, new() { iValue = stack.indexUI });
            else GameCanvas.startOKDlg(mText.INVALID_NUMSPLIT);
        }
    }

    public void doRemoveItemBag()
    {
        if (MapScr.gI().getItemFocus(ItemGame.U_BAG) is not { } item) return;
        if (item.isLock) InfoMeObj.addInfo(mText.ITEM_LOCK);
        else if (item.quantity <= 1) removeItem(item, 1);
        else GameCanvas.inputDlg.show(new Call(() => removeTypedCount(item)), mText.INPUT_QUANTITY, mText.dongY, TFieldQor.INPUT_TYPE_NUMERIC, true);
    }

    void removeTypedCount(ItemGame item)
    {
        // The order decides the message: with 200 in the stack, 10,001 is refused for the limit
        // and 201 for the stock.
        if (GameCanvas.inputDlg.number is not { } number) GameCanvas.startOKDlg(mText.nhapDungSoLuong);
        else if (number < 0 || number > MOST_THROWN) GameCanvas.startOKDlg(mText.quaMuoiNghin);
        else if (number > item.quantity) GameCanvas.startOKDlg(mText.quaSoLuongDangCo);
        else removeItem(item, (int)number);
    }

    void removeItem(ItemGame item, int number)
    {
        // The last argument lets askToPart put this same question again, with the same item and
        // number.
        askToPart(item, mText.coMuonBo_1 + fullNameOf(item, number) + mText.cuoiCauHoi, throwAway, () => removeItem(item, number));

        void throwAway()
        {
            // Checked at the moment of the answer, since the stack may have shrunk after the
            // number was typed.
            if (number < 1 || number > item.quantity || !hero.hasInBag(item)) GameCanvas.startOKDlg(mText.nhapDungSoLuong);
            else Service.gI().throwItem(item.indexUI, number);
        }
    }

    /// <summary>Closes the window's open question. A message over the window stays.</summary>
    void dropQuestion()
    {
        // Without an item, a USE_TYPED that still arrives does nothing.
        itemAsked = null;
        if (GameCanvas.currentDlg == GameCanvas.inputDlg) GameCanvas.inputDlg.hide();
    }
}
