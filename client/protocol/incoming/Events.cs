namespace Kessar;

// Results of dungeons and battles, the card flip, souls, and a change of name.
public partial class GlobalMessage
{
    static void pkAnnounced(Message m)
    {
        const int SHOWN_FOR = 15, EFFECT = 21;
        sbyte pk = m.reader().readByte();

        Char.itMe().pk = pk;
        PopupTopInfo.addInfo($"{mText.PK_NOW} {pk}", SHOWN_FOR, -1);
        Char.itMe().callEffTask(EFFECT);
    }

    static void renamingOffered(Message m)
    {
        int offer = m.reader().readInt();

        GameCanvas.setLoading(false);
        CommandGame ok = new(mText.ok, GameCanvas.instance, CanvasAction.RENAME, new(offer));
        News.showQuestion(mText.doiTen, () => GameCanvas.inputDlg.show(mText.doiTen, ok, TFieldQor.INPUT_TYPE_ANY));
    }

    static void dungeonEarned(Message m)
    {
        short points = m.reader().readShort();
        short seconds = m.reader().readShort();
        sbyte spirit = m.reader().readByte();
        short chests = m.reader().readShort();

        if (points == 0)
        {
            new Earnings(mText.danhGia, mText.EMPTY_INFO, null).tell();
            return;
        }
        string time = seconds == 0 ? mText.chuaHoanThanh : $"{mText.timeHoanThanh}: {GameCanvas.getTextTime(seconds)}";
        string text = $"{mText.tichLuy}: {points}\n{time}\n{mText.tinhThanDongDoi}: {spirit}\n{mText.nhanThuong}: {mText.count(chests, mText.ruongThyLuyen)}\n";
        new Earnings(mText.danhGia, text, chests > 0 ? MapScr.TAKE_DUNGEON_REWARD : null).tell();
    }

    static void battleEarned(Message m)
    {
        string text = m.reader().readUTF();
        bool hasReward = m.reader().readBool();

        new Earnings(mText.ketQua, text, hasReward ? MapScr.TAKE_BATTLE_REWARD : null).tell();
    }

    static void cardsDrawn(Message m)
    {
        ReaderQor r = m.reader();
        bool isDrawn = r.readBool();
        int yen = isDrawn ? r.readInt() : 0;
        short[] items = new short[isDrawn ? LatHinhPopupQor.CARDS : 0];
        for (int i = 0; i < items.Length; i++) items[i] = r.readShort();

        if (isDrawn) LatHinhPopupQor.gI().onDrawn(yen, items);
        else LatHinhPopupQor.gI().onRefused();
    }

    static void soulTaken(Message m)
    {
        int index = m.reader().readIndex();
        int charId = m.reader().readInt();

        if (monsterAt(index) is { } monster && person(charId) is { isConcealed: false } c) MapScr.listMobSoul.Add(new((int)monster.x, (int)monster.y, c));
    }

    static void soulsReleased(Message m)
    {
        if (person(m.reader().readInt()) is { isConcealed: false } c) MapScr.listMobSoul.Add(new((int)c.x, (int)c.y));
    }
}
