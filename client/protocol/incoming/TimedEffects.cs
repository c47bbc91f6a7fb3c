/*
 * Starts, changes and ends timed effects on characters, and applies or undoes what each does to
 * its bearer. An effect lives in the character's listEff from startEffect to endEffect;
 * changeEffect alters it in place. After the common fields, the message holds extra ones that
 * depend on the effect, so each switch case must read just what belongs to its kind. What a start
 * adds, the end has to take back, above all for the hero's miss value, the aura and the sleep.
 */
using Kessar.Engine;
using static Kessar.EffectTemplate;

namespace Kessar;

// Effects with a duration: what each does to a character when it begins and ends. The kind decides first, then the effect itself.
// Many effects change only the hero: other characters just look different.
public partial class GlobalMessage
{
    /// <summary>Effects with rules of their own.</summary>
    const int FIRST_BUFF = 10, AURA = 48, SECOND_BUFF = 50, SLEEP = 54, EYE = 55;

    /// <summary>The pictures of the two buffs.</summary>
    const int LOOK_FIRST_BUFF = 614, LOOK_SECOND_BUFF = 1296;

    static void myEffectChanged(Message m) => changeEffect(m.reader(), Char.itMe());

    /// <summary>Updates the value of an effect.</summary>
    static void effectValue(Message m)
    {
        int charId = m.reader().readInt();
        int effectId = m.reader().readByte();
        int value = m.reader().readInt();

        // Does nothing if the character or the effect is not there.
        person(charId)?.getEffByID(effectId)?.param = value;
    }

    static void startEffect(ReaderQor r, Char c)
    {
        if (c == null) return;
        int templateId = r.readByte();
        int elapsed = r.readInt();
        int length = r.readInt();
        int param = r.readInt();

        // The start is set back by the time already passed: at second 1000 with 20 elapsed it is
        // 980.
        EffectGame effect = new(templateId, GameCanvas.getTimeSecond() - elapsed, length, param);
        // Taken before the effect joins the list, so that it tells the state without the new
        // effect.
        bool wasConcealed = c.isConcealed;
        c.listEff.Add(effect);
        bool isMe = c == Char.itMe();
        // The first matching case wins. If a guard fails, later cases are still tried, so a kind
        // limited to the hero can reach an id case for others.
        switch (effect.template)
        {
            case { type: STUN or FREEZE or ROOT }:
                stop(r, c);
                break;
            case { type: DODGE } when isMe:
                c.miss += (short)param;
                break;
            // A character that was already concealed gets no second puff.
            case { type: HIDDEN or HIDDEN_STRONG } when !wasConcealed:
                SmallEff.addEffect(APPEARS, c.x, c.y, 1);
                break;
            case { id: FIRST_BUFF or SECOND_BUFF }:
                c.addEffBuff(signOf(effect));
                break;
            case { id: AURA }:
                c.isAura = true;
                c.setHienNhan(true);
                break;
            case { id: SLEEP } when isMe:
                fallAsleep(r, c, effect);
                break;
            case { id: EYE } when isMe:
                EffectCharAttackObj.addEffEye(c, (int)c.x, (int)c.y);
                break;
        }
    }

    /// <summary>Stops a character at the server's position, unless the same attack has killed it.</summary>
    static void stop(ReaderQor r, Char c)
    {
        // The position is read before the check for a fallen character, so the bytes are used up
        // either way.
        short x = r.readShort();
        short y = r.readShort();

        if (c.isFallen) return;
        c.placeAt(x, y);
        c.vx = c.vy = 0;
        c.moveFast = null;
        c.isPress5 = false;
        bool isMe = c == Char.itMe();
        bool isInAir = c.statusM is Char.S_JUMP or Char.S_FALL;
        if (isMe) GameCanvas.clearKeyPressed();
        // A hero stopped in mid-jump falls from there; another character is set standing even in
        // the air.
        c.setStatus(isMe && isInAir ? Char.S_FALL : Char.S_STAND);
    }

    /// <summary>Hypnotises the hero, who sees only the haunters and moves along one line.</summary>
    static void fallAsleep(ReaderQor r, Char me, EffectGame sleep)
    {
        Char[] haunting = readPeople(r, r.readByte());

        // Keeps ids, not the characters themselves.
        sleep.haunters = [.. haunting.Select(c => c.charID)];
        LoadData.matAll.Tint = Color.Black;
        LoadMapgame.showSky();
        // Null if nobody haunts the hero.
        me.target = haunting.FirstOrDefault();
    }

    static void wakeUp(Char me)
    {
        me.isThuCuoi = false;
        LoadData.matAll.Tint = Color.White;
        // Called after the tint changes, as in fallAsleep, whose black tint is undone here.
        LoadMapgame.showSky();
        // The hero falls from the end of that line, which may be in an exit.
        if (me.statusM == Char.S_STAND) me.setStatus(Char.S_FALL);
        MapScr.gI().goOnFromHere();
    }

    /// <summary>Replaces the character's first effect of the same kind.</summary>
    static void changeEffect(ReaderQor r, Char c)
    {
        if (c == null) return;
        EffectTemplate template = ManagerDataGame.listEffectTemplate[r.readByte()];
        // The match is by type, so the effect may become another template of that type. Without a
        // match the remaining fields stay unread.
        if (c.listEff.Find(e => e.template.type == template.type) is not { } effect) return;
        int elapsed = r.readInt();
        int length = r.readInt();
        int param = r.readInt();

        bool isMe = c == Char.itMe();
        // Adds only the difference, so that the end can subtract the current param. Start with 10,
        // change to 15 and end: plus 10, plus 5, minus 15 leaves 0.
        if (isMe && template.type == DODGE) c.miss += (short)(param - effect.param);
        effect.template = template;
        effect.timeStart = GameCanvas.getTimeSecond() - elapsed;
        effect.setLength(length);
        effect.param = param;
        if (isMe && template.id != AURA) effect.close();
    }

    /// <summary>
    /// Looks up the effect by its template id. If the character or the effect is missing, nothing
    /// changes.
    /// </summary>
    static void endEffect(ReaderQor r, Char c)
    {
        if (c?.getEffByID(r.readByte()) is not { } effect) return;
        effect.close();
        c.listEff.Remove(effect);

        bool isMe = c == Char.itMe();
        // Other characters never got the bonus in startEffect, so it is taken back from the hero
        // only.
        if (isMe && effect.template.type == DODGE) c.miss -= (short)effect.param;
        // The effect has already left the list here, so the checks on the character see it without
        // that effect.
        switch (effect.template)
        {
            case { type: FOOD }:
                // hpNew is set along with HP in every case, so that the two do not differ after
                // the server's value.
                c.HP = c.hpNew = r.readInt();
                c.MP = r.readInt();
                break;
            case { type: STUN } when !c.isLockAttack && !c.isConcealed:
                SmallEff.addEffect(ICE_BREAKS, c.x, c.y - 9, 1);
                break;
            case { type: 4 or 13 or 17 }:
                c.HP = c.hpNew = r.readInt();
                break;
            case { type: HIDDEN }:
                // The position is read for other characters only; the hero stays where he is.
                if (!isMe) c.arriveAt(r.readUnsignedShort(), r.readUnsignedShort());
                reappear(c);
                break;
            case { type: HIDDEN_STRONG }:
                c.HP = c.hpNew = r.readInt();
                c.MP = r.readInt();
                reappear(c);
                break;
            case { type: MORE_HP }:
                c.HP = c.hpNew = r.readInt();
                c.maxHP = r.readInt();
                break;
            // For others the guard fails and no values are read, but the switch goes on to the id
            // cases below.
            case { type: MORE_HP_MP } when isMe:
                c.HP = c.hpNew = r.readInt();
                c.maxHP = r.readInt();
                c.MP = r.readInt();
                c.maxMP = r.readInt();
                // An aura of this type ends here for the hero, because the switch does not go on
                // to the aura case, which is for others.
                if (effect.template.id == AURA) loseAura(c);
                break;
            case { id: FIRST_BUFF or SECOND_BUFF }:
                c.removeEffBuff(signOf(effect));
                break;
            case { id: AURA } when !isMe:
                loseAura(c);
                break;
            // The effect is already removed, but the hero wakes only if isBiThoiMien is off.
            case { id: SLEEP } when isMe && !c.isBiThoiMien:
                wakeUp(c);
                break;
        }
    }

    /// <summary>The picture of a buff beside its owner's name.</summary>
    static int signOf(EffectGame buff) => buff.template.id == FIRST_BUFF ? LOOK_FIRST_BUFF : LOOK_SECOND_BUFF;

    static void reappear(Char c)
    {
        if (!c.isInvisible) SmallEff.addEffect(APPEARS, c.x, c.y, 1);
    }

    /// <summary>
    /// Undoes both settings that startEffect made for the aura.
    /// </summary>
    static void loseAura(Char c)
    {
        c.isAura = false;
        c.setHienNhan(false);
    }
}
