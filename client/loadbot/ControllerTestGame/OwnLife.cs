namespace Kessar;

// The server's messages about the bot's position, health and death.
public partial class ControllerTestGame
{
    /// <summary>Milliseconds until a dead bot asks to return to the village, and until it asks again.</summary>
    const int LIES_FOR = 15_000;

    /// <summary>When the bot was last alive, or last asked.</summary>
    long timeFallen;

    /// <summary>Reads the id of a character, and returns whether it is the bot's.</summary>
    bool isAboutMe(Message m) => m.reader().readInt() == p.charID;

    void putBack(Message m)
    {
        ischangingMap = isLockKey = false;
        p.x = p.cxSend = m.reader().readShort();
        p.y = p.cySend = m.reader().readShort();
    }

    /// <summary>A second character in the message is moved to the same place.</summary>
    void rushed(Message m)
    {
        if (!isAboutMe(m)) return;
        short x = m.reader().readShort();
        short y = m.reader().readShort();

        rush(x, y);
        if (m.reader().available() > 0 && isAboutMe(m)) (p.x, p.y) = (x, y);
    }

    void rushedToMonster(Message m)
    {
        MonsterGame monster = monsterOf(m);
        if (isAboutMe(m)) rush(monster.x, monster.y);
    }

    void rush(int x, int y) => (p.moveFast, p.isBlinking) = ([0, (short)x, (short)y], false);

    void hurt(Message m)
    {
        if (!isAboutMe(m)) return;
        ReaderQor r = m.reader();
        p.HP = r.readInt();
        r.readInt(); // damage
        if (r.available() >= sizeof(int)) p.MP = r.readInt();
    }

    /// <summary>Every client gets the healing of all characters on the map.</summary>
    void healed(Message m)
    {
        int hp = m.reader().readInt();
        m.reader().readInt(); // gain
        if (isAboutMe(m)) p.HP = hp;
    }

    void healthRefreshed(Message m)
    {
        if (!isAboutMe(m)) return;
        p.HP = m.reader().readInt();
        p.maxHP = m.reader().readInt();
    }

    void died(Message m)
    {
        readDeath(m.reader());
        if (m.reader().available() > 0) p.exp = m.reader().readLong();
        p.countKill = 0;
    }

    void diedInDebt(Message m)
    {
        readDeath(m.reader());
        p.expDown = m.reader().readLong();
    }

    void readDeath(ReaderQor r)
    {
        p.pk = r.readByte();
        p.waitToDie(r.readShort(), r.readShort());
    }

    void getUp()
    {
        if (p.isFallen && now - timeFallen < LIES_FOR) return;
        timeFallen = now;
        if (p.isFallen) returnTownFromDead();
    }

    /// <summary>The bot's own keys are unlocked too, or it would not fight until the next map.</summary>
    void revived()
    {
        if (p.wdx != 0 || p.wdy != 0) (p.x, p.y) = (p.wdx, p.wdy);
        p.wdx = p.wdy = 0;
        (p.HP, p.MP) = (p.maxHP, p.maxMP);
        p.changeStatusStand();
        p.cp1 = p.cp2 = p.cp3 = 0;
        isLockKey = ischangingMap;
    }

    void killsCounted(Message m)
    {
        p.countKill = m.reader().readUnsignedShort();
        p.countKillMax = m.reader().readUnsignedShort();
    }
}
