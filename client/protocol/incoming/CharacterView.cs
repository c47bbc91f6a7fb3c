namespace Kessar;

// A character's profile for the information windows: all figures, and everything worn.
public partial class GlobalMessage
{
    /// <summary>The character of the last profile. Its remaining figures follow, even if a window shows another character by then.</summary>
    static Char lastViewed;

    static void characterViewed(Message m)
    {
        ReaderQor r = m.reader();
        int charId = r.readInt();
        Char c = lastViewed = person(charId) ?? new() { charID = charId };
        int? oldClass = c.classChar?.classId;
        readNumbers(r, c);
        readOutfit(r, c);

        if (c == Char.itMe()) viewSelf(hasNewClass: c.classChar.classId != oldClass);
        else viewOther(c);
    }

    static void viewSelf(bool hasNewClass)
    {
        MapScr map = MapScr.gI();
        MapScr.curCharViewInfo = Char.itMe();
        map.setLCR();
        if (!hasNewClass) return;
        map.createAvatar();
        map.clearIconSkill();
        map.loadSkill();
    }

    static void viewOther(Char c)
    {
        if (!c.isFallen) c.setStatus(Char.S_STAND);
        if (person(c.charID) == null) c.lookAsDressed();

        // A view in which the player handles items stays open.
        if (!MapScr.isAtThings) openWindow(() => showSheet(c));
    }

    static void showSheet(Char c)
    {
        PopupQor popup = GameCanvas.currentPop;
        MapScr.curCharViewInfo = c;
        MapScr.gI().setLCR();
        if (popup is not PlayerInfoPopupQor) PlayerInfoPopupQor.curCharViewInfo = c;
        // The social window shows the profile itself. Requests from elsewhere have closed it first.
        if (popup is TeamListPopupQor party) party.refreshInfo();
        else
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
        c.classChar = ManagerDataGame.getClass(r.readByte());
        c.pk = r.readByte();
        c.HP = c.hpNew = r.readInt();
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

    /// <summary>Reads what the character wears, and the figures that later versions added. The character is shown even if these are truncated.</summary>
    static void readOutfit(ReaderQor r, Char c)
    {
        try
        {
            c.listItemBody = keepWorn(readBody(r), c.listItemBody);
            c.listItemFushion = keepWorn(readCostumes(r, isSlotNamed: true), c.listItemFushion);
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

    static void viewCompleted(Message m)
    {
        lastViewed.pTinhTu = m.reader().readInt();
        lastViewed.limitPhongLoi = m.reader().readByte();
        lastViewed.limitBangHoa = m.reader().readByte();
    }
}
