/*
 * Keeps the battle passes in step with the server and passes each result to their window.
 * passesListed replaces the four parallel arrays in MapScr, in which the index is the number of
 * the pass. The handlers for bought experience and levels later overwrite single entries through
 * readPassLevel, so the list must have arrived before them.
 */
namespace Kessar;

// The battle passes: levels, open tracks and claimed rewards.
public partial class GlobalMessage
{
    static void passesListed(Message m)
    {
        ReaderQor r = m.reader();
        // A pass takes at least 7 bytes: 1 + 2 + 2 for its level and experience, and a count byte
        // for each of its two tracks.
        int n = r.checkCount(r.readByte(), 7);
        MapScr.levelPassBattle = new sbyte[n];
        MapScr.expPassBattle = new short[n];
        MapScr.expMaxPassBattle = new short[n];
        MapScr.passBattle = new BattleObj[n];
        for (int pass = 0; pass < n; pass++) readPassLevel(r, pass);
        // Needs a loop of its own: the message has the levels of all passes first, then the tracks
        // of all.
        for (int pass = 0; pass < n; pass++) MapScr.passBattle[pass] = new() { listBattle = [readTrack(r), readTrack(r)] };

        PassBattlePopupQor.gI().refreshList();
        MapScr.gI().refreshNewGift();
    }

    static void readPassLevel(ReaderQor r, int pass)
    {
        MapScr.levelPassBattle[pass] = r.readByte();
        MapScr.expPassBattle[pass] = r.readShort();
        MapScr.expMaxPassBattle[pass] = r.readShort();
    }

    /// <summary>Null for a track that is not open.</summary>
    static sbyte[] readTrack(ReaderQor r) => r.readByte() is > 0 and var n ? r.readBytes(n) : null;

    static void passUnlocked(Message m)
    {
        int type = m.reader().readByte();
        int pass = m.reader().readByte();

        PassBattlePopupQor.gI().unlockSuccess(type, pass);
    }

    static void passExpBought(Message m)
    {
        int type = m.reader().readByte();
        int pass = m.reader().readByte();
        // The type decides what follows: a price has the gold, a purchase has the new level and
        // experience. These are stored before the window is told.
        int gold = type == PassBattlePopupQor.PRICE ? m.reader().readShort() : 0;
        if (type == PassBattlePopupQor.BUY) readPassLevel(m.reader(), pass);

        PassBattlePopupQor.gI().buyExp(pass, type, gold);
    }

    static void passLevelBought(Message m)
    {
        int type = m.reader().readByte();
        int pass = m.reader().readByte();
        int levels = m.reader().readByte();
        // The price of levels is an int, while that of experience is a short.
        int gold = type == PassBattlePopupQor.PRICE ? m.reader().readInt() : 0;
        if (type == PassBattlePopupQor.BUY) readPassLevel(m.reader(), pass);

        PassBattlePopupQor.gI().buyLevel(pass, type, gold, levels);
    }

    static void passRewardsClaimed(Message m)
    {
        bool isOk = m.reader().readBool();
        int pass = m.reader().readByte();

        PassBattlePopupQor.gI().nhanQua(isOk, pass);
    }

    static void passRewardClaimed(Message m)
    {
        int type = m.reader().readByte();
        int index = m.reader().readByte();
        int pass = m.reader().readByte();

        PassBattlePopupQor.gI().nhanQua(type, index, pass);
    }

    /// <summary>
    /// Only shows a notice; the stored experience of the passes does not change here.
    /// </summary>
    static void passExpGained(Message m) => InfoMeObj.addInfo($"{mText.RECEIVE} {m.reader().readShort()}{mText.expKessar}");
}
