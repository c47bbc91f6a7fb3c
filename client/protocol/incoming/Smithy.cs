namespace Kessar;

// The smith's work on equipment and stones. Each answer applies even if its window is closed.
public partial class GlobalMessage
{
    public const int EFFECT_ENHANCED = 53;

    /// <summary>The last answer did not contain the result of the try; the server's next line does.</summary>
    static bool isOutcomeUntold;

    /// <summary>
    /// The answer contains no items: they are those of the request. It removes all materials. The server puts those that it did not use
    /// back into their slots, before the answer or after it.
    /// </summary>
    static void enhanced(Message m)
    {
        UpgradePopupQor.Request request = m.about as UpgradePopupQor.Request;
        bool isSuccess = m.reader().readByte() == 1;
        int luong = m.reader().readInt();
        long xu = m.reader().readLong();
        long yen = m.reader().readLong();
        ItemGame item = request == null ? null : inBag(request.target);
        sbyte? level = item == null ? null : m.reader().readByte();

        Char me = Char.itMe();
        setPurse(xu);
        (me.yen, me.luong) = (yen, luong);
        string outcome = isSuccess ? mText.CUONGHOA_THANH_CONG[0] + level
            : level < item?.upgrade ? mText.CUONGHOA_THANH_CONG[1] + level
            : mText.thatBaiGiuCap;
        if (item != null)
        {
            (item.upgrade, item.isLock) = (level.Value, true);
            item.clearExpire();
            if (isSuccess) MapScr.effUpok = ManagerDataGame.getEffect(EFFECT_ENHANCED);
        }
        foreach (ItemGame material in request?.materials ?? [])
            if (isUntouched(material)) setBagSlot(material.indexUI, null);
        UpgradePopupQor.gI().onEnhanced(isSuccess);
        InfoMeObj.addOutcome(outcome);
    }

    static bool isUntouched(ItemGame sent) => inBag(sent.indexUI) is { } item && item.isLike(sent) && item.quantity == sent.quantity;

    static void luckTold(Message m)
    {
        int percent = m.reader().readByte();
        int level = m.reader().readByte();

        UpgradePopupQor.gI().receiveLucky(percent, level);
    }

    static void fashionWeaponUpgraded(Message m)
    {
        int slot = m.reader().readIndex();
        sbyte upgrade = m.reader().readByte();

        bool isSuccess = upgrade > inBag(slot)?.upgrade;
        noteUpgrade(inBag(slot), upgrade);
        UpgradeWPFSPopupQor.gI().onUpgraded(isSuccess);
    }
}
