namespace Kessar;

// The server's messages about monsters. Between them a bot's monsters do nothing.
public partial class ControllerTestGame
{
    /// <summary>Working steps for which a hit stops the bot.</summary>
    const sbyte STUN = 4;

    MonsterGame monsterOf(Message m)
    {
        int id = m.reader().readIndex();
        return vMob.First(monster => monster.id == id);
    }

    void monsterRevived(Message m)
    {
        MonsterGame monster = monsterOf(m);
        monster.sys = m.reader().readByte();
        monster.levelBoss = m.reader().readByte();
        monster.revive();
        monster.hp = monster.maxHp = m.reader().readInt();
    }

    /// <summary>The monster's loot is ignored.</summary>
    void monsterDied(Message m)
    {
        int id = m.reader().readIndex();
        if (p.monsterFocus?.id == id)
        {
            p.listMonsterFocus.Remove(p.listMonsterFocus.Find(other => other.id == id));
            p.monsterFocus = null;
        }
        if (m.reader().available() == 0 || vMob.Find(other => other.id == id) is not { } monster) return;

        if (m.reader().readInt() != 0) monster.startDie();
        else monster.status = MonsterGame.S_INHELL;
    }

    void monsterHit(Message m)
    {
        ReaderQor r = m.reader();
        MonsterGame monster = monsterOf(m);
        monster.hp = r.readInt();
        r.readInt(); // damage
        r.readShort(); // whether it was critical, and its kind
        if (r.available() == 0) return;
        monster.levelBoss = r.readByte();
        monster.maxHp = r.readInt();
    }

    void monsterMissed(Message m)
    {
        MonsterGame monster = monsterOf(m);
        if (m.reader().available() > 0) monster.hp = m.reader().readInt();
    }

    /// <summary>The payload may end after the damage, or after the loss of MP.</summary>
    void monsterAttacked(Message m)
    {
        ReaderQor r = m.reader();
        MonsterGame monster = monsterOf(m);
        int hp = r.readInt();
        int mp = r.available() >= sizeof(int) ? r.readInt() : 0;

        if (monster.isBusyAttackSomeOne) takeHit(hp, mp);
        else
        {
            (monster.dame, monster.dameMp) = (hp, mp);
            monster.setAttack(p);
        }
        if (r.available() > 0) readAttack(r, monster);
    }

    /// <summary>Only the server kills: a living bot keeps at least one point of health.</summary>
    void takeHit(int hp, int mp)
    {
        p.HP = Math.Max(p.HP - hp, p.isFallen ? 0 : 1);
        p.MP = Math.Max(p.MP - mp, 0);
        if (hp > 0) p.isInjure = STUN;
    }

    void monsterAttackedDummy(Message m)
    {
        MonsterGame monster = monsterOf(m);
        if (findBuNhinInMap(m.reader().readShort()) is not { } dummy) return;

        // The monster would finish its attack on the bot on the tester's screen.
        if (monster.isBusyAttackSomeOne) takeHit(monster.dame, monster.dameMp);
        monster.isBusyAttackSomeOne = false;
        monster.setAttack(dummy);
        readAttack(m.reader(), monster);
    }

    void petAttacked(Message m)
    {
        if (!isAboutMe(m) || p.petMe is not { } pet) return;
        pet.monsterToAttack = monsterOf(m);
        readAttack(m.reader(), pet);
    }

    static void readAttack(ReaderQor r, MonsterGame attacker) => attacker.setTypeAtk(r.readShort(), r.readByte(), r.readByte());
}
