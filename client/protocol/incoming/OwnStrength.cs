/*
 * Applies changes to the hero's balances and to HP, MP and experience debt, mostly with a text
 * rising over the character. Two kinds of message must be kept apart: some carry a difference to
 * be added, such as yenGained, and others a new total that replaces the old one, such as
 * moneyAndStrength. Coin texts go through showMoney, and HP gains through heal, which also serves
 * other characters.
 */
namespace Kessar;

// The hero's money, HP, MP and experience.
public partial class GlobalMessage
{
    static void yenGained(Message m)
    {
        long amount = m.reader().readLong();

        Char.itMe().yen += amount;
        LatHinhPopupQor.gI().yenTemp = amount;
        showMoney(m, amount);
    }

    static void xuGained(Message m)
    {
        long amount = m.reader().readLong();

        Char.itMe().xu += amount;
        showMoney(m, amount);
    }

    static void showMoney(Message m, long amount) =>
        rise(m, Char.itMe(), signed(amount), FlyTextObjMap.YELLOW, ABOVE);

    /// <summary>
    /// Exchanges one to one: an amount of 500 adds 500 xu, takes 500 yen, and shows a single text
    /// for the gain.
    /// </summary>
    static void yenChangedToXu(Message m)
    {
        int amount = m.reader().readInt();

        Char.itMe().xu += amount;
        Char.itMe().yen -= amount;
        showMoney(m, amount);
    }

    static void expDebtPaid(Message m)
    {
        long amount = m.reader().readLong();

        // The payment lowers the debt but is shown as a positive amount; exp itself is not
        // touched.
        Char.itMe().expDown -= amount;
        rise(m, Char.itMe(), signed(amount), FlyTextObjMap.EXP);
    }

    /// <summary>Sets the hero's coins, without those offered in a trade, which the server still counts.</summary>
    internal static void setPurse(long xu) => Char.itMe().xu = xu - TradePopupQor.gI().xuGiaoDich;

    static void moneyAndStrength(Message m)
    {
        ReaderQor r = m.reader();
        Char me = Char.itMe();
        // Goes through setPurse because the sent total includes coins on offer: 1000 sent with 300
        // in xuGiaoDich leaves 700.
        setPurse(r.readLong());
        me.yen = r.readLong();
        me.luong = r.readInt();
        me.HP = r.readInt();
        me.MP = r.readInt();
        // Two optional tails follow; the flag of the second can only come after the three bytes of
        // the first.
        if (r.available() > 0)
        {
            r.readByte();
            Char.idMapFocus = r.readShort();
        }
        if (r.available() > 0) Char.isHoaThanHetHieuLuc = r.readBool();
    }

    static void goldChanged(Message m)
    {
        int change = m.reader().readInt();

        // Added as long and then capped, since an int sum would wrap to a negative: 2147483000 +
        // 1000 gives 2147483647.
        Char.itMe().luong = (int)Math.Min(int.MaxValue, (long)Char.itMe().luong + change);
        rise(m, Char.itMe(), signed(change), FlyTextObjMap.ADDMONEY, ABOVE);
        if (change > 0 && GameCanvas.currentPop != ListGiftPopupQor.gI()) InfoMeObj.addInfo($"{mText.RECEIVE} {GameCanvas.getMoneys(change)} {mText.GOLD}", NOTICE_SPEED);
        // Changes smaller than COUNTING_STEPS divide to 0, so the minimum of 1 keeps the step from
        // being zero.
        BagPopupQor.gI().subLuong = Math.Max(Math.Abs(change / BagPopupQor.COUNTING_STEPS), 1);
    }

    /// <summary>
    /// The sum of purse and chest stays the same; a negative amount moves coins back to the purse.
    /// </summary>
    static void moveToChest(int amount)
    {
        Char.itMe().xu -= amount;
        Char.itMe().xuRuong += amount;
    }

    static void pkChanged(Message m)
    {
        Char.itMe().pk = m.reader().readByte();
        Char.itMe().charFocus = null;
    }

    static void hpGained(Message m)
    {
        int hp = m.reader().readInt();
        int gain = m.reader().readInt();
        int charId = m.reader().readInt();

        // A gain of 0 drops the message together with its hp, whereas hpAndMpGained sets the HP
        // even then.
        if (gain != 0 && person(charId) is { } c) heal(m, c, hp, gain);
    }

    static void mpGained(Message m)
    {
        int mp = m.reader().readInt();
        int gain = m.reader().available() > 0 ? m.reader().readInt() : 0;

        Char.itMe().MP = mp;
        if (gain != 0) rise(m, Char.itMe(), signed(gain), FlyTextObjMap.BLUE);
    }

    static void hpAndMpGained(Message m)
    {
        int hp = m.reader().readInt();
        int gain = m.reader().readInt();
        int mp = m.reader().readInt();
        int charId = m.reader().readInt();
        int gainMp = m.reader().available() > 0 ? m.reader().readInt() : 0;

        if (person(charId) is not { } c) return;
        heal(m, c, hp, gain);
        // The MP total is stored for the hero alone; another character gets just the rising text.
        if (c == Char.itMe()) c.MP = mp;
        if (gainMp != 0) rise(m, c, signed(gainMp), FlyTextObjMap.BLUE);
    }

    /// <summary>Sets a character's HP, except for a dead hero: only a revival ends death.</summary>
    static void heal(Message m, Char c, int hp, int gain)
    {
        if (c != Char.itMe() || c.isAlive) c.HP = c.hpNew = hp;
        // Rises even if the line above has left a dead hero's HP alone.
        if (gain != 0) rise(m, c, signed(gain), FlyTextObjMap.GREEN);
    }
}
