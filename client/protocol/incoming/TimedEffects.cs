using Kessar.Engine;

namespace Kessar;

/// Effects with a duration: what each does to a character when it begins and ends. The kind decides first, then the effect itself.
/// Much of it concerns only the player: others are merely seen.
public partial class GlobalMessage
{
    static void myEffectChanged(Message m)
    {
        changeEffect(m.reader(), Char.itMe());
        if (!PlayerInfoPopupQor.isPaintInfoMe) MapScr.gI().resetButton();
    }

    /// What the effect is worth now.
    static void effectValue(Message m)
    {
        int charId = m.reader().readInt();
        int effectId = m.reader().readByte();
        int value = m.reader().readInt();

        person(charId)?.getEffByID(effectId)?.param = value;
    }

    static void startEffect(ReaderQor r, Char c)
    {
        if (c == null) return;
        int templateId = r.readByte();
        int elapsed = r.readInt();
        int length = r.readInt();
        int param = r.readInt();

        EffectGame effect = new(templateId, GameCanvas.getTimeSecond() - elapsed, length, param);
        c.listEff.Add(effect);
        bool isMe = c == Char.itMe();
        switch (effect.template)
        {
            case { type: 1 }:
                follow(48);
                break;
            case { type: 2 }:
                hold(r, c);
                c.isLockMove = isMe;
                c.setLockAttack(true);
                break;
            case { type: 3 }:
                hold(r, c);
                if (isMe) Char.isLockKey = true;
                follow(isMe ? 90 : 43);
                break;
            case { type: 7 } when isMe:
                c.miss += (short)param;
                break;
            case { type: 11 or 12 }:
                c.setInvisible(true);
                SmallEff.addEffect(APPEARS, c.x, c.y, 1);
                break;
            case { type: 14 }:
                hold(r, c);
                c.isLockMove = isMe;
                follow(76);
                break;
            case { type: 29 }:
                follow(isMe ? 48 : 43);
                break;
            case { id: 10 }:
                c.addEffBuff(614);
                break;
            case { id: 48 }:
                if (isMe) c.getEffByID(48).maxParam = param;
                c.isAura = true;
                c.setHienNhan(true);
                break;
            case { id: 50 }:
                c.addEffBuff(1296);
                break;
            case { id: 54 } when isMe:
                fallAsleep(r, c, param);
                break;
            case { id: 55 } when isMe:
                EffectCharAttackObj.addEffEye(c, (int)c.x, (int)c.y);
                break;
            case { id: 57 }:
                c.isArmor = true;
                effect.maxParam = param;
                break;
        }

        void follow(int id) => SmallEff.addEffectWithTime(id, c, effect.timeLenght);
    }

    /// Stops a character where the server has him.
    static void hold(ReaderQor r, Char c)
    {
        c.placeAt(r.readShort(), r.readShort());
        if (c == Char.itMe())
        {
            GameCanvas.clearKeyPressed();
            GameCanvas.clearKeyHold();
        }
        c.setStatus(c == Char.itMe() && c.statusM is Char.S_JUMP or Char.S_FALL ? Char.S_FALL : Char.S_STAND);
    }

    /// In his sleep the player sees nothing but those who haunt him, and moves along one line.
    static void fallAsleep(ReaderQor r, Char me, int line)
    {
        Char[] haunting = readPeople(r, r.readByte());

        me.xOnlyMoveLR = (short)line;
        me.isBiThoiMien = true;
        MapScr.isShowMenuIconTop = true;
        MapScr.gI().setShowMenuTop();
        MapPopupQor.gI().resetGoback();
        LoadData.matAll.Tint = Color.Black;
        GameCanvas.mainCamera.Background = MyFontLib.getColor(0);
        me.monsterFocus = null;
        me.npcFocus = null;
        me.charFocus = haunting.FirstOrDefault();
        foreach (Char c in haunting) c.isCharThoiMien = true;
    }

    static void wakeUp(Char me)
    {
        me.xOnlyMoveLR = Char.NO_LINE;
        me.isBiThoiMien = me.isThuCuoi = false;
        LoadData.matAll.Tint = Color.White;
        if (LoadMapgame.typeBg >= 0 && LoadMapgame.typeBg < LoadMapgame.SKYCOLOR.Length)
            GameCanvas.mainCamera.Background = MyFontLib.getColor(LoadMapgame.SKYCOLOR[LoadMapgame.typeBg]);
    }

    /// Takes the place of the first effect of the same kind.
    static void changeEffect(ReaderQor r, Char c)
    {
        if (c == null) return;
        EffectTemplate template = ManagerDataGame.listEffectTemplate[r.readByte()];
        if (c.listEff.Find(e => e.template.type == template.type) is not { } effect) return;
        int elapsed = r.readInt();
        int length = r.readInt();
        int param = r.readInt();

        bool isMe = c == Char.itMe();
        if (isMe && template.type == 7) c.miss += (short)(param - effect.param);
        effect.template = template;
        effect.timeStart = GameCanvas.getTimeSecond() - elapsed;
        effect.timeLenght = length / 1000;
        effect.param = param;
        if (isMe && template.id != 48) effect.close();
    }

    static void endEffect(ReaderQor r, Char c)
    {
        if (c?.getEffByID(r.readByte()) is not { } effect) return;
        effect.close();
        c.listEff.Remove(effect);

        bool isMe = c == Char.itMe();
        if (isMe && effect.template.type == 7) c.miss -= (short)effect.param;
        switch (effect.template)
        {
            case { type: 0 }:
                c.HP = c.hpNew = r.readInt();
                c.MP = r.readInt();
                break;
            case { type: 2 }:
                c.isLockMove = false;
                c.setLockAttack(false);
                SmallEff.addEffect(ICE_BREAKS, c.x, c.y - 9, 1);
                break;
            case { type: 3 } when isMe:
                Char.isLockKey = false;
                break;
            case { type: 4 or 13 or 17 }:
                c.HP = c.hpNew = r.readInt();
                break;
            case { type: 11 }:
                if (!isMe) c.arriveAt(r.readUnsignedShort(), r.readUnsignedShort());
                appear(c);
                break;
            case { type: 12 }:
                c.HP = c.hpNew = r.readInt();
                c.MP = r.readInt();
                appear(c);
                break;
            case { type: 14 } when isMe:
                c.isLockMove = false;
                break;
            case { type: 23 }:
                c.HP = c.hpNew = r.readInt();
                c.maxHP = r.readInt();
                break;
            case { type: 31 } when isMe:
                c.HP = c.hpNew = r.readInt();
                c.maxHP = r.readInt();
                c.MP = r.readInt();
                c.maxMP = r.readInt();
                if (effect.template.id == 48) loseAura(c);
                break;
            case { id: 10 }:
                c.removeEffBuff(614);
                break;
            case { id: 48 } when !isMe:
                loseAura(c);
                break;
            case { id: 50 }:
                c.removeEffBuff(1296);
                break;
            case { id: 54 } when isMe:
                wakeUp(c);
                break;
            case { id: 57 }:
                c.isArmor = false;
                break;
        }
    }

    static void appear(Char c)
    {
        c.setInvisible(false);
        SmallEff.addEffect(APPEARS, c.x, c.y, 1);
    }

    static void loseAura(Char c)
    {
        c.isAura = false;
        c.setHienNhan(false);
    }
}
