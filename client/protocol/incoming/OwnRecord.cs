/*
 * Fills the hero's Char from two messages with the same beginning: readPerson, then
 * readBelongings, then the costumes, followed by tails that differ. Both consume a single stream,
 * so the order of the reads is the message format and can't be rearranged. ownCharacter empties
 * the map of characters and items first, while ownCharacterChanged leaves the map alone and renews
 * pet, looks and skills. Both finish with settle.
 */
namespace Kessar;

// The hero's full record: at each login, and when the hero changes class or places with the clone.
public partial class GlobalMessage
{
    static void ownCharacter(Message m)
    {
        ReaderQor r = m.reader();
        Char me = Char.itMe();
        Char.isHoaThanHetHieuLuc = false;
        // The objects are told to vanish or close before the lists are cleared, because the lists
        // are the way to reach them here.
        foreach (Char c in MapScr.listCharInMap) c.vanish();
        MapScr.listCharInMap.Clear();
        foreach (ItemInMapObj item in MapScr.listItemMap) item.close();
        MapScr.listItemMap.Clear();
        ManagerDataGame.removeData();

        readPerson(r, me);
        readBelongings(r, me);
        Endings.beginGame(me);
        me.listItemFushion = readCostumes(r, isSlotNamed: false);
        me.iHuman = r.readBool();
        me.indexPhanThan = r.readByte();
        skipShorts(r, 4);
        me.userID = r.readInt();
        me.listHuyHieu = readBadges(r);
        me.setTypeHuyHieu(r.readByte());
        LoadMapgame.KenhID = r.readByte();
        Char.idMapFocus = r.readShort();
        Char.taskFinishPhu = r.readShort();
        BagPopupQor.isAutoTiemNang = r.readBool();
        // The last four fields are optional from the end: a shorter message leaves the old values,
        // and none can come without those before it.
        if (r.available() > 0) me.username = r.readUTF();
        if (r.available() > 0) me.phone = r.readUTF();
        if (r.available() > 0) me.classMainID = r.readByte();
        if (r.available() > 0) me.bd = r.readUTF();

        MapScr.gI().loadSkill();
        settle(me);
        DownloadPopupQor.reloadSkill();
        if (CreatePlayerScr.me is not { } form) return;
        // The map comes later: until then, the login screen would be seen.
        GameCanvas.setLoading(true);
        form.close();
        CreatePlayerScr.me = null;
    }

    static void ownCharacterChanged(Message m)
    {
        ReaderQor r = m.reader();
        Char me = Char.itMe();
        // Taken before readPerson overwrites classChar. If there was no class yet this is null,
        // which counts as a change below.
        int? oldClass = me.classChar?.classId;
        me.lastNormalSkill = null;

        readPerson(r, me);
        // Close the window before reading the rest: what it saves on closing belongs to the old class.
        if (me.classChar.classId != oldClass) GameCanvas.currentPop?.close();
        readBelongings(r, me);
        me.listItemFushion = readCostumes(r, isSlotNamed: true);
        me.iHuman = r.readBool();
        me.indexPhanThan = r.readByte();
        me.indexColectFashion = r.readByte();
        AutomaticPopupQor.typeThoiTrang = r.readByte();
        me.classMainID = r.readByte();

        me.petMe?.close();
        me.petMe = null;
        // In other cases the figure, skill icons and avatar are not rebuilt, and only settle
        // follows.
        if (me.iHuman || me.isPhanThan())
        {
            me.refreshSpine();
            MapScr.gI().clearIconSkill();
            MapScr.gI().loadSkill();
            MapScr.gI().createAvatar();
        }
        settle(me);
    }

    static void settle(Char me)
    {
        me.takeOver();
        // The record's key contains the name, so this works only after readPersonalRecord has set
        // it.
        ClanPopupQor.isViewClanInvite = RmsQor.loadRMSInt(me.name + ClanPopupQor.RECORD) > 0;
    }

    static void readPerson(ReaderQor r, Char me)
    {
        MapScr.curCharViewInfo = lastViewed = me;
        readPersonalRecord(r, me);
        // Needs the exp that readPersonalRecord has just stored.
        ManagerDataGame.setLevel_Exp(me.exp, true);
    }

    static void readBelongings(ReaderQor r, Char me)
    {
        readSkills(r, me);
        // Runs after readSkills, since it walks the list which that call leaves in the hero.
        foreach (Skill skill in me.listSkill) selectAgain(me, skill);
        setPurse(r.readLong());
        me.yen = r.readLong();
        me.luong = r.readInt();
        readBag(r);
        me.listItemBody = readBody(r);
    }

    /// <summary>Reads the fields before the skills.</summary>
    internal static void readPersonalRecord(ReaderQor r, Char me)
    {
        me.charID = r.readInt();
        me.cClanName = r.readUTF();
        // The type byte is consumed only if this test holds; otherwise ctypeClan keeps its former
        // value.
        if (me.cClanName != "") me.ctypeClan = r.readByte();
        me.ctaskId = r.readByte();
        me.cgender = r.readByte();
        // Read only to move the reader on to the hair.
        r.readShort();
        me.hair = r.readByte();
        me.aoChoangID = r.readByte();
        // Speed travels in tenths: a byte of 45 becomes 4.5.
        me.speed = r.readByte() / 10f;
        me.name = r.readUTF();
        me.pk = r.readByte();
        me.tPk = r.readByte();
        me.maxHP = r.readInt();
        me.HP = r.readInt();
        me.maxMP = r.readInt();
        me.MP = r.readInt();
        me.exp = r.readLong();
        me.expDown = r.readLong();
        me.classChar = ManagerDataGame.getClass(r.readByte());
        me.pPoint = r.readShort();
        readPotential(r, me);
        me.sPoint = r.readShort();
    }
}
