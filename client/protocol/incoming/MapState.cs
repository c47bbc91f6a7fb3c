namespace Kessar;

// Changes of NPCs, the map's clock, waits, and effects without an owner.
public partial class GlobalMessage
{
    const int LANTERN_LIGHTER = 31;

    /// <summary>Kinds of waits without a banner: only the seconds above the hero are shown.</summary>
    const short WAIT_PEARL = 219, WAIT_FIND = 236, WAIT_DIG = 347;

    static void npcStatus(Message m)
    {
        int index = m.reader().readByte();
        if (MapScr.listNpc.Find(npc => npc.npcId == index) is not { } npc) return;
        int status = m.reader().readByte();

        npc.setStatus(status);
        if (npc.template.npcTemplateId == LANTERN_LIGHTER && status == Char.S_HIDE) MapScr.startLanterns(npc.x, npc.y);
    }

    static void mapTime(Message m)
    {
        MapScr.gI().timeLengthMap = m.reader().readInt();
        MapScr.gI().timeStartMap = GameCanvas.getTimeSecond();
    }

    /// <summary>The escort has failed, and the NPC is back at the start.</summary>
    static void escortFailed(Message m)
    {
        const int TOO_FAR = 1, WOUNDED = 2;
        int reason = m.reader().readByte();

        MapScr.listNpc.Find(npc => npc.statusM == Char.S_HIDE)?.setStatus(Char.S_STAND);
        if (reason == TOO_FAR) InfoMeObj.addInfo(mText.khoangCachQuaXa, NOTICE_SPEED);
        if (reason == WOUNDED) InfoMeObj.addInfo(mText.trongThuong, NOTICE_SPEED);
    }

    static void waitShown(Message m)
    {
        string text = m.reader().readUTF();
        int seconds = m.reader().readByte();
        short kind = m.reader().readShort();

        (MapScr.textWaitAction, MapScr.timeWaitAction) = (text, seconds);
        // The wait for an NPC would lock the keys for all these seconds. Only the banner locks them, as long as it is shown.
        MapScr.isWaitChar = false;
        bool isActionText = mText.says(text, mText.WAIT_GET_PEARL) || mText.says(text, mText.WAIT_GET_FIND);
        bool isAction = isActionText || kind is WAIT_PEARL or WAIT_FIND or WAIT_DIG;
        if (!isAction) InfoDialog.showWait(text);
    }

    static void waitEnded(Message m)
    {
        GameCanvas.setLoading(false);
        if (m.reader().available() == 0) return;
        InfoMeObj.addInfo(m.reader().readUTF());
        InfoDialog.hide();
        MapScr.timeWaitAction = -1;
    }

    static void effectOnMe(Message m) => SmallEff.addEffect(m.reader().readShort(), Char.itMe().x, Char.itMe().y, 1);

    static void effectOnScreen(Message m)
    {
        const int BALL = 119;
        SmallEff.addEffect(BALL, LoadMapgame.cm.X + GameCanvas.w / 2, LoadMapgame.cm.Y + GameCanvas.h / 2, 1);
    }
}
