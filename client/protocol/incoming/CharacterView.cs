namespace Kessar;

/// A character with all his numbers and everything he wears, as the information windows show him.
public partial class GlobalMessage
{
    static void characterViewed(Message m)
    {
        ReaderQor r = m.reader();
        int charId = r.readInt();
        Char me = Char.itMe();
        Char c = person(charId) ?? new() { charID = charId };
        bool isDead = c.statusM is Char.S_DEAD or Char.S_DEADFLY;
        if (c != me && !isDead) c.setStatus(Char.S_STAND);
        int? oldClass = c.classChar?.classId;
        MapScr.curCharViewInfo = c;
        readNumbers(r, c);
        readOutfit(r, c);
        if (person(charId) == null) c.lookAsDressed();

        MapScr.gI().setLCR();
        PopupQor popup = GameCanvas.currentPop;
        if (c == me || popup == BagPopupQor.gI()) BagPopupQor.gI().refeshCharInfo();
        if (c == me)
        {
            if (c.classChar.classId == oldClass) return;
            MapScr.gI().createAvatar();
            MapScr.gI().clearIconSkill();
            MapScr.gI().loadSkill();
            return;
        }
        if (popup != PlayerInfoPopupQor.gI()) PlayerInfoPopupQor.curCharViewInfo = c;
        if (popup == TeamListPopupQor.gI() && TeamListPopupQor.gI().isClickInfo) TeamListPopupQor.gI().refreshInfo();
        else if (popup != BagPopupQor.gI())
        {
            popup?.close();
            PlayerInfoPopupQor.gI().showViewInfo();
        }
    }

    static void readNumbers(ReaderQor r, Char c)
    {
        c.name = r.readUTF();
        r.readShort();
        c.hair = r.readByte();
        c.aoChoangID = r.readByte();
        c.cgender = r.readByte();
        c.classChar = ManagerDataGame.listClasss[r.readByte()];
        c.pk = r.readByte();
        c.HP = r.readInt();
        c.maxHP = r.readInt();
        c.MP = r.readInt();
        c.maxMP = r.readInt();
        c.speed = r.readByte() / 10f;
        c.resFire = r.readShort();
        c.resIce = r.readShort();
        c.resWind = r.readShort();
        c.dame = r.readInt();
        c.dameDown = r.readInt();
        c.exactly = r.readShort();
        c.miss = r.readShort();
        skipShorts(r, 3);
        c.fatal = r.readShort();
        c.reactDame = r.readShort();
        c.sysUp = r.readShort();
        c.sysDown = r.readShort();
        c.level = r.readUnsignedByte();
        r.readShort();
        c.cClanName = r.readUTF();
        if (c.cClanName != "") c.ctypeClan = r.readByte();
        c.pNangDong = r.readShort();
        skipShorts(r, 10);
        c.countFinishDay = r.readByte();
        c.countLoopBoos = r.readByte();
        c.countPB = r.readByte();
        c.limitTiemnangso = r.readByte();
        c.limitKynangso = r.readByte();
    }

    /// What he wears, and the numbers that came later. He is shown even when this breaks off.
    static void readOutfit(ReaderQor r, Char c)
    {
        try
        {
            c.listItemBody = readBody(r);
            c.listItemFushion = readCostumes(r, isSlotNamed: true);
            c.aoChoangID = r.readByte();
            if (r.available() > 0) (c.resAm, _) = (r.readShort(), r.readShort());
            if (r.available() > 0) (c.STCM, c.khangSTCM) = (r.readShort(), r.readShort());
            if (r.available() > 0) c.classMainID = r.readByte();
        }
        catch (EndOfStreamException e)
        {
            Out.printError(e);
        }
    }

    /// Fields that have lost their use.
    static void skipShorts(ReaderQor r, int count)
    {
        for (; count > 0; count--) r.readShort();
    }

    static void viewCompleted(Message m)
    {
        MapScr.curCharViewInfo.pTinhTu = m.reader().readInt();
        MapScr.curCharViewInfo.limitPhongLoi = m.reader().readByte();
        MapScr.curCharViewInfo.limitBangHoa = m.reader().readByte();
        BagPopupQor.gI().refeshCharInfo();
        PlayerInfoPopupQor.gI().createThongTin();
        TeamListPopupQor.gI().refreshFigures();
    }
}
