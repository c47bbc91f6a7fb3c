namespace Kessar;

// The hero's death and revival, and positions that the server sets.
public partial class GlobalMessage
{
    static void meDied(Message m)
    {
        Char me = Char.itMe();
        if (me.statusM == Char.S_DEAD) return;
        sbyte pk = m.reader().readByte();
        short x = m.reader().readShort();
        short y = m.reader().readShort();
        long exp = m.reader().available() > 0 ? m.reader().readLong() : -1;

        me.pk = pk;
        me.waitToDie(x, y);
        if (exp >= 0) setExp(exp);
        me.countKill = 0;
    }

    /// <summary>The hero has died without experience left in the current level, which creates a debt.</summary>
    static void meDiedInDebt(Message m)
    {
        sbyte pk = m.reader().readByte();
        short x = m.reader().readShort();
        short y = m.reader().readShort();
        long debt = m.reader().readLong();

        Char me = Char.itMe();
        me.pk = pk;
        me.waitToDie(x, y);
        me.expDown = debt;
        setExp(ManagerDataGame.getMaxExp(me.level - 1));
    }

    static void setExp(long exp)
    {
        Char.itMe().exp = exp;
        ManagerDataGame.setLevel_Exp(exp, true);
    }

    static void meRevived(Message m)
    {
        MapScr.onRevived();
        Char.itMe().liveFromDead();
        Char.itMe().wakeFromDaze();
        // If the hero died in an exit, the server may never answer the request to leave.
        if (!isMapComing) Char.ischangingMap = false;
    }

    static void mePutBack(Message m)
    {
        short x = m.reader().readShort();
        short y = m.reader().readShort();

        // This may also be the refusal of an exit: then no map arrives, except one that is being downloaded.
        Char me = Char.itMe();
        Char.ischangingMap = messWait != null;
        if (me.isKilled) return;
        me.wakeFromDaze();
        me.placeAt(x, y);
        (me.cxSend, me.cySend) = (x, y);
    }

    /// <summary>Teleports a character, or switches the fast moves of auto-play.</summary>
    static void autoMove(Message m)
    {
        const int TELEPORT = 0, SWITCH_ON = -1;
        switch (m.reader().readByte())
        {
            case TELEPORT when m.reader().available() > 0:
                int charId = m.reader().readInt();
                short x = m.reader().readShort();
                short y = m.reader().readShort();

                if (MapScr.getCharInMap(charId) is not { } c) return;
                if (!c.isConcealed) SmallEff.addEffect(CLONE_APPEARS, c.x, c.y, 2);
                c.arriveAt(x, y);
                if (!c.isConcealed) SmallEff.addEffect(CLONE_APPEARS, x, y, 2);
                break;
            case TELEPORT:
                break;
            case SWITCH_ON:
                MapScr.isUseItemAuto = true;
                MapScr.loadCamera(true);
                break;
            default:
                MapScr.isUseItemAuto = false;
                break;
        }
    }

    static void vendettaEnded(Message m)
    {
        int charId = m.reader().readInt();

        endVendetta(MapScr.getCharInMap(Char.itMe().killCharId));
        Char.itMe().killCharId = Char.NO_CHAR;
        endVendetta(MapScr.getCharInMap(charId));
    }

    static void endVendetta(Char c)
    {
        if (c == null) return;
        c.charFocus = null;
        c.killCharId = Char.NO_CHAR;
        c.listAttackChar = null;
    }

    static void summerPoints(Message m)
    {
        if (m.reader().readByte() != 0) Char.pointTichLuyMuaHe = m.reader().readShort();
        else
        {
            Char.countMuaHeLeft = m.reader().readShort();
            Char.countMuaHeRight = m.reader().readShort();
        }
    }
}
