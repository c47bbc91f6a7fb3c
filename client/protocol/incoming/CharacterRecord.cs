using System.Numerics;

namespace Kessar;

// The full record of another character: a player, a clone or a companion.
public partial class GlobalMessage
{
    /// <summary>How high a pet starts above its owner: in the owner's record, and when it joins later.</summary>
    const int PET_IN_RECORD = 60, PET_ABOVE = 40;

    static void characterRefreshed(Message m)
    {
        if (MapScr.getCharInMap(m.reader().readInt()) is { } c) readCharInfo(c, m);
    }

    /// <summary>Returns false for a truncated or invalid record. The fields read until then stay.</summary>
    public static bool readCharInfo(Char c, Message msg)
    {
        try
        {
            readCharacter(c, msg.reader());
            return true;
        }
        catch (Exception e)
        {
            Out.printError(e);
            return false;
        }
    }

    static void readCharacter(Char c, ReaderQor r)
    {
        bool wasClone = c.isPhanThan();
        c.cClanName = r.readUTF();
        if (c.cClanName != "") c.ctypeClan = r.readByte();
        bool isHidden = r.readBool();
        c.tPk = r.readByte();
        c.classChar = ManagerDataGame.getClass(r.readByte());
        c.cgender = r.readByte();
        c.speed = r.readByte() / 10f;
        r.readShort();
        c.hair = r.readByte();
        c.name = r.readUTF();
        c.HP = c.hpNew = r.readInt();
        c.maxHP = r.readInt();
        c.MP = r.readInt();
        c.maxMP = r.readInt();
        c.level = r.readUnsignedByte();
        r.readShort();
        c.levelWP = r.readByte();
        r.readShort();
        c.levelBody = r.readByte();
        r.readShort();
        c.levelLeg = r.readByte();
        c.aoChoangID = r.readByte();
        readFashion(c, r);
        c.levelEffChar = r.readByte();
        c.setTypeHuyHieu(r.readByte());
        int pet = r.readShort();
        c.placeAt(r.readShort(), r.readShort());
        r.readShort();
        List<EffectGame> effects = [];
        for (int n = r.readByte(); n > 0; n--)
            if (readEffect(r) is { } effect) effects.Add(effect);
        c.iHuman = r.readBool();
        r.readBool();
        skipShorts(r, 4);
        c.indexPhanThan = r.readByte();
        c.indexColectFashion = r.readByte();
        c.levelWPFashion = r.readByte();
        c.typeAoChoang = r.readByte();
        if (r.available() > 0) c.classMainID = r.readByte();
        if (r.available() > 0) c.isHideFS = r.readBool();

        setPet(c, pet, PET_IN_RECORD, false);
        foreach (EffectGame old in c.listEff) old.close();
        c.listEff.Clear();
        c.listEff.AddRange(effects);
        c.isVeiled = isHidden && !c.isHiding;
        c.isAura = effects.Exists(effect => effect.template.id == AURA);
        Array.Fill(c.listIdRenderBuff, EMPTY);
        foreach (EffectGame buff in effects.Where(effect => effect.template.id is FIRST_BUFF or SECOND_BUFF)) c.addEffBuff(signOf(buff));
        appear(c, wasClone);
    }

    static void appear(Char c, bool isClone)
    {
        if (!c.isInvisible) SmallEff.addEffect(APPEARS, c, 1);
        if (isClone && !c.isInvisible) SmallEff.addEffect(CLONE_APPEARS, c.x, c.y, 0);
        if (c.getHP() == 0) c.setStatus(Char.S_DEAD);
        if (c.getHP() == 0 && c.charID == Char.itMe().charID)
        {
            MapScr.gI().resetButton();
            BagPopupQor.gI().closePopup();
        }

        // The hero's stand-in replaces the NPC of the same name.
        if (c.charID == -Char.itMe().charID) MapScr.listNpc.Find(npc => npc.template.name == c.name)?.hide();
        c.refreshSpine();
        PartyObj.refresh(c);
    }

    static void readFashion(Char c, ReaderQor r)
    {
        for (int i = 0; i < c.idFashion.Length; i++) c.idFashion[i] = ItemGame.getIDFashion(r.readShort());
    }

    /// <summary>
    /// Reads another character's effect, of which only the length is certain: its start is in the server's time, if it is set at all.
    /// Counted from now, the effect never ends too early.
    /// </summary>
    static EffectGame readEffect(ReaderQor r)
    {
        int templateId = r.readByte();
        r.readInt();
        int timeLength = r.readInt();
        int param = r.readShort();

        return isKnown(ManagerDataGame.listEffectTemplate?.ElementAtOrDefault(templateId), "effect", templateId)
            ? new(templateId, GameCanvas.getTimeSecond(), timeLength, param)
            : null;
    }

    /// <summary>Gives a character another pet, or none for -1.</summary>
    static void setPet(Char c, int templateId, int above, bool isBoss)
    {
        c.petMe?.close();
        c.petMe = null;
        if (templateId < 0 || !isKnownMonster(templateId)) return;

        c.petMe = new(-1, false, false, false, false, false, false, false, templateId, 1, 0, 0, 0, (int)c.x, (int)c.y - above,
            MonsterGame.S_WALK, 0, isBoss, false, false, false);
        placePet(c, above);
    }

    static void placePet(Char c, int above)
    {
        if (c.petMe == null) return;
        c.petMe.placeAt((int)c.x, (int)c.y - above);
        c.posPet = c.posToPet = new Vector2(c.petMe.x, c.petMe.y);
    }
}
