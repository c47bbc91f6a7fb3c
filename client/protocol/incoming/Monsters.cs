/*
 * Applies the server's messages about fights on the map to the monsters, dummies and dropped items
 * that MapScr holds, and to the hero. A handler reads its fields in the order sent, finds its
 * monster through monsterAt or by id alone, and then changes it. Several payloads may end early,
 * so what remains in the reader decides which fields exist. Monster attacks on characters meet in
 * attack, which either leaves the damage with the monster until its attack is shown or applies it
 * at once. Deaths and transformations share dropItem, which continues reading where its caller
 * stopped.
 */
namespace Kessar;

// Monsters, and the dummies that attract them. The server names a monster by the id with which it arrived, or by its place in the list.
public partial class GlobalMessage
{
    /// <summary>
    /// The first is an effect, the second the monster template whose revival shows it.
    /// </summary>
    const int BOSS_RISES = 148, BOSS_THAT_RISES = 202;

    /// <summary>The ailments of a monster.</summary>
    const int FIRE = 0, ICE = 1, WIND = 2, DARK = 3, BURNING = 4;

    /// <summary>The distance to a dropped item within which the hero's target is no longer another character.</summary>
    const int NEAR = 24;

    /// <summary>
    /// An id wins over a place. The two differ once a monster is left out or removed: if the
    /// entry's monster 2 has an unknown template, monster 3 stands at place 2, and the number 3
    /// must still find it. A number that fits neither gives null, which callers have to expect.
    /// </summary>
    static MonsterGame monsterAt(int number)
    {
        MonsterGame monster = MapScr.getMonsterGame(number) ?? MapScr.listMob.ElementAtOrDefault(number);
        if (monster == null) Out.printLine3($"no monster {number}");
        return monster;
    }

    /// <summary>Decodes damage, which is negative for large values.</summary>
    static int damage(int value) => value < 0 ? short.MaxValue - value : value;

    /// <summary>
    /// A critical hit's colour replaces that of the kind, and zero damage shows no number.
    /// </summary>
    static void showDamage(Message m, MonsterGame monster, int damage, bool isCritical, int kind)
    {
        const int PURPLE = 1;
        int colour = kind == PURPLE ? FlyTextObjMap.HP_TIM : FlyTextObjMap.HP;
        if (isCritical) colour = FlyTextObjMap.CHI_MANG;
        if (damage != 0) rise(m, monster, "-" + damage, colour);
    }

    static void monsterHit(Message m)
    {
        ReaderQor r = m.reader();
        MonsterGame monster = monsterAt(r.readIndex());
        if (monster == null || r.available() == 0) return;
        int hp = r.readInt();
        // For example, 500 stays 500, while -1 becomes 32767 + 1 = 32768.
        int taken = damage(r.readInt());
        bool isCritical = r.readBool();
        int kind = r.readByte();

        (monster.hp, monster.timeUnheard) = (hp, 0);
        // Rank and maximum HP are sent only sometimes; without them the monster keeps its old
        // ones.
        if (r.available() > 0)
        {
            monster.levelBoss = r.readByte();
            monster.maxHp = r.readInt();
        }
        showDamage(m, monster, taken, isCritical, kind);
    }

    static void monsterDied(Message m)
    {
        ReaderQor r = m.reader();
        MonsterGame monster = monsterAt(r.readIndex());

        // Runs before the checks below, so that a payload with nothing but the index, or an
        // unknown monster, still clears a dead focus.
        loseFocus(monster);
        if (r.available() == 0 || monster == null) return;

        int taken = damage(r.readInt());
        bool isCritical = r.readBool();
        int kind = r.readByte();

        monster.timeUnheard = 0;
        // A death without damage skips the usual dying, and showDamage then writes no number
        // either.
        if (taken == 0) monster.startDieNow();
        else monster.startDie();
        showDamage(m, monster, taken, isCritical, kind);
        // Bytes left over here describe a dropped item; dropItem takes them from the same reader,
        // so all fields above must have been read.
        if (r.available() > 0) dropItem(monster, r);
    }

    static void loseFocus(MonsterGame monster)
    {
        Char me = Char.itMe();
        if (me.monsterFocus == monster) me.listMonsterFocus.Remove(monster);
        // Tests the HP known so far, whichever monster the message named. Without a focus the
        // comparison with null is false.
        if (me.monsterFocus?.hp <= 0) me.monsterFocus = null;
    }

    /// <summary>
    /// Reads its four shorts before it can reject an unknown template. The item starts at the
    /// monster's position and is given the sent end point.
    /// </summary>
    static void dropItem(MonsterGame monster, ReaderQor r)
    {
        int itemMapID = r.readShort();
        int templateId = r.readShort();
        int xEnd = r.readShort();
        int yEnd = r.readShort();
        if (!isKnownItem(templateId)) return;

        MapScr.listItemMap.Add(new(itemMapID, templateId, monster.x, monster.y, xEnd, yEnd));
        Char me = Char.itMe();
        // Measured on each axis separately, and to the monster, not to the item's end point: 23
        // away on both axes counts as near, 24 on either does not.
        if (Math.Abs(monster.x - me.x) < NEAR && Math.Abs(monster.y - me.y) < NEAR) me.charFocus = null;
    }

    static void monsterRevived(Message m)
    {
        ReaderQor r = m.reader();
        int index = r.readIndex();
        sbyte sys = r.readByte();
        sbyte levelBoss = r.readByte();

        if (monsterAt(index) is not { } monster) return;
        (monster.sys, monster.levelBoss) = (sys, levelBoss);
        monster.revive();
        // Follows revive, so that the HP sent has the last word. Fewer than four remaining bytes
        // are ignored.
        if (r.available() >= sizeof(int)) monster.hp = monster.maxHp = r.readInt();
        if (monster.templateId == BOSS_THAT_RISES) SmallEff.addEffect(BOSS_RISES, monster.x, monster.y, 0);
        else SmallEff.addEffect(APPEARS, monster.x, monster.y, 1);
    }

    /// <summary>The monster vanishes and leaves an item.</summary>
    static void monsterBecameItem(Message m)
    {
        MonsterGame monster = monsterAt(m.reader().readIndex());
        // For a monster already in this state the item is not added either.
        if (monster == null || monster.status == MonsterGame.S_INHELL) return;

        monster.startDieNow();
        SmallEff.addEffect(APPEARS, monster.x, monster.y, 1);
        dropItem(monster, m.reader());
    }

    /// <summary>The payload may end after the damage, after the loss of MP or after the kind of attack.</summary>
    static void monsterAttackedMe(Message m)
    {
        ReaderQor r = m.reader();
        if (r.available() == 0) return;
        int index = r.readIndex();
        int hurt = r.readInt();
        int hurtMp = r.available() > 0 ? r.readInt() : 0;
        AttackStyle? style = r.available() > 0 ? readStyle(r) : null;
        // Null means that the server did not tell the HP; zero is a real value. The difference is
        // passed on as isTold.
        int? hp = r.available() > 0 ? r.readInt() : null;

        if (monsterAt(index) is { } monster)
        {
            attack(m, monster, Char.itMe(), new(hurt, hurtMp, isTold: hp != null));
            style?.giveTo(monster);
        }
        // Set after the attack, which may injure the hero at once, and also when the monster is
        // unknown.
        if (hp != null) Char.itMe().HP = hp.Value;
    }

    /// <summary>The payload may end after the HP or after the MP.</summary>
    static void monsterAttackedCharacter(Message m)
    {
        ReaderQor r = m.reader();
        int index = r.readIndex();
        if (r.available() == 0) return;
        int charId = r.readInt();
        int hp = r.readInt();
        int? mp = r.available() > 0 ? r.readInt() : null;
        AttackStyle? style = r.available() > 0 ? readStyle(r) : null;

        if (MapScr.getCharInMap(charId) is not { } c) return;
        // The damage is not sent but follows from the last HP told. With hpNew at 500, messages
        // with 380 and then 300 give 120 and 80, even if the first attack is still being shown and
        // HP lags behind.
        int hurt = c.hpNew - hp;
        c.hpNew = hp;
        c.MP = mp ?? c.MP;
        if (monsterAt(index) is not { } monster || c.isConcealed)
        {
            // No attack is shown that would subtract the damage.
            c.HP = hp;
            return;
        }
        attack(m, monster, c, new(hurt, 0, isTold: false));
        style?.giveTo(monster);
    }

    /// <summary>How a monster or a pet attacks.</summary>
    readonly record struct AttackStyle(short skill, sbyte typeAtk, sbyte typeTool)
    {
        public void giveTo(MonsterGame monster) => monster.setTypeAtk(skill, typeAtk, typeTool);
    }

    /// <summary>
    /// Arguments are evaluated as written, so their order here is the order of the payload: a
    /// short, then two bytes.
    /// </summary>
    static AttackStyle readStyle(ReaderQor r) => new(skill: r.readShort(), typeAtk: r.readByte(), typeTool: r.readByte());

    /// <summary>Starts a monster's attack. If its last one is still being shown, it hits at once, and the damage of the last one stays.</summary>
    static void attack(Message m, MonsterGame monster, Char target, Damage damage)
    {
        if (monster.isBusyAttackSomeOne)
        {
            // Passes the damage directly, because storing it in the monster would overwrite that
            // of the attack still being shown.
            target.doInjure(damage.hp, damage.mp, false, -1, m.isInGame, damage.isTold);
            monster.attackOtherInRange();
            return;
        }
        (monster.dame, monster.dameMp, monster.isDontTruDame) = (damage.hp, damage.mp, damage.isTold);
        monster.setAttack(target);
    }

    static void monsterAttackedDummy(Message m)
    {
        ReaderQor r = m.reader();
        int index = r.readIndex();
        int dummyIndex = r.readShort();
        if (r.available() == 0) return;
        AttackStyle style = readStyle(r);

        if (monsterAt(index) is not { } monster || MapScr.findBuNhinInMap(dummyIndex) is not { } dummy) return;
        // Unlike in attack, no damage is stored for a dummy.
        monster.setAttack(dummy);
        style.giveTo(monster);
    }

    static void petAttacked(Message m)
    {
        int charId = m.reader().readInt();
        int index = m.reader().readIndex();
        AttackStyle style = readStyle(m.reader());

        if (person(charId)?.petMe is not { } pet || monsterAt(index) is not { } monster) return;
        pet.monsterToAttack = monster;
        style.giveTo(pet);
    }

    static void monsterDisabled(Message m)
    {
        int index = m.reader().readIndex();
        bool isDisabled = m.reader().readBool();

        monsterAt(index)?.setDisable(isDisabled);
    }

    static void monsterRooted(Message m)
    {
        int index = m.reader().readIndex();
        bool isRooted = m.reader().readBool();

        if (monsterAt(index) is not { } monster) return;
        // Without this byte the flag keeps its earlier value.
        if (m.reader().available() > 0) monster.isDownMoveQuyenTruc = m.reader().readBool();
        monster.setDontMove(isRooted);
    }

    static void monsterElement(Message m)
    {
        int index = m.reader().readIndex();
        int kind = m.reader().readUnsignedByte();
        // An unknown kind is dropped before its flag is read. A new ailment needs a higher bound
        // here as well as a case below.
        if (kind > BURNING) return;
        bool isOn = m.reader().readBool();

        if (monsterAt(index) is not { } monster) return;
        switch (kind)
        {
            case FIRE:
                monster.setFire(isOn);
                break;
            case ICE:
                monster.setIce(isOn);
                // Asks the monster, not the message, whether it is still frozen after the call.
                if (!monster.isIce) SmallEff.addEffect(ICE_BREAKS, monster.x, monster.y - 9, 1);
                break;
            case WIND:
                monster.setWind(isOn);
                break;
            case DARK:
                monster.setAm(isOn);
                break;
            case BURNING:
                monster.setThieuDotTavrix(isOn);
                break;
        }
    }

    static void dummyPlaced(Message m)
    {
        string name = m.reader().readUTF();
        short x = m.reader().readShort();
        short y = m.reader().readShort();

        // Added at the end, since dummies are addressed by their place in this list.
        MapScr.listBuNhin.Add(new(name, x, y));
        SmallEff.addEffect(APPEARS, x, y, 1);
    }

    static void dummyRemoved(Message m)
    {
        int index = m.reader().readShort();

        if (MapScr.findBuNhinInMap(index) is not { } dummy) return;
        dummy.close();
        // Later dummies move up: once dummy 1 is removed, the former dummy 2 answers to 1. The
        // list must therefore change in step with the messages.
        MapScr.listBuNhin.RemoveAt(index);
        SmallEff.addEffect(APPEARS, dummy.x, dummy.y, 1);
    }

    /// <summary>Starts the cooldown of the hero's scroll. Other players' scrolls don't matter.</summary>
    static void scrollUsed(Message m)
    {
        int charId = m.reader().readInt();
        int scroll = m.reader().readByte();

        if (charId != Char.itMe().charID) return;
        // Scrolls are counted from 1, so scroll 3 is entry 2.
        MapScr.quyenTruc = ManagerDataGame.listQuyenTrucTemplate[scroll - 1];
        MapScr.quyenTruc.lastTime = GameCanvas.getTime();
    }

    static void monsterSpoke(Message m)
    {
        int id = m.reader().readUnsignedByte();
        string text = m.reader().readUTF();

        // Looks by id only: a place in the list is not tried, and an unknown id is not logged.
        if (MapScr.getMonsterGame(id) is { } monster) ChatPopupEff.addChatPopup(text, BUBBLE_TICKS, monster);
    }

    static void bossDoubled(Message m)
    {
        int id = m.reader().readUnsignedByte();
        int status = m.reader().readByte();

        // Here 0 switches the state on and -1 off; another status changes nothing.
        if (status is 0 or -1) MapScr.getMonsterGame(id)?.isTheThan = status == 0;
    }
}
