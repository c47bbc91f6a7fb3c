using Kessar.Engine;

namespace Kessar;

// Other characters' attacks, damage to any character, duels and vendettas.
public partial class GlobalMessage
{
    /// <summary>The stamina from which a mount counts as fresh.</summary>
    const int FRESH = 500;

    /// <summary>Results of a duel. Each number is also the ticks for which the result is shown.</summary>
    const sbyte LOST = 29, DRAW = 59, WON = 89;

    static void attackedBoth(Message m)
    {
        ReaderQor r = m.reader();
        if (r.available() == 0) return;
        int charId = r.readInt();
        int skill = r.readUnsignedByte();
        MonsterGame[] monsters = readMonsters(r, r.readByte());
        Char[] people = readPeople(r, r.readShort());

        if (startAttack(charId, skill) is not { } c) return;
        dismount(c, isSeen: true);
        c.listAttactMonster = monsters;
        aim(c, monsters);
        aim(c, people);
    }

    static void attackedMonsters(Message m)
    {
        ReaderQor r = m.reader();
        if (r.available() == 0) return;
        int charId = r.readInt();
        int skill = r.readUnsignedByte();
        MonsterGame[] monsters = readMonsters(r, r.readShort());

        if (startAttack(charId, skill) is not { } c) return;
        MonsterGame.interestChar = c;
        if (c.vitaWolf >= FRESH) dismount(c, isSeen: true);
        aim(c, monsters);
    }

    static void attackedPeople(Message m)
    {
        ReaderQor r = m.reader();
        int charId = r.readInt();
        int skill = r.readUnsignedByte();
        Char[] people = readPeople(r, r.readShort());

        if (startAttack(charId, skill) is not { } c) return;
        dismount(c, isSeen: c.vitaWolf >= FRESH);
        aim(c, people);
    }

    /// <summary>Reads the targets, without those that are not on the map.</summary>
    static MonsterGame[] readMonsters(ReaderQor r, int count)
    {
        List<MonsterGame> found = [];
        for (; count > 0; count--)
            if (monsterAt(r.readIndex()) is { } monster) found.Add(monster);
        return [.. found];
    }

    static Char[] readPeople(ReaderQor r, int count)
    {
        List<Char> found = [];
        for (; count > 0; count--)
            if (person(r.readInt()) is { } c) found.Add(c);
        return [.. found];
    }

    /// <summary>Starts to show another character's attack. Null for the hero, whose attacks were shown when they were made.</summary>
    static Char startAttack(int charId, int skill)
    {
        if (MapScr.getCharInMap(charId) is not { } c || ManagerDataGame.sks?.ElementAtOrDefault(skill) is not { } paint) return null;
        c.catchUp();
        bool isOnGround = (LoadMapgame.tileTypeAtPixel((int)c.x, (int)c.y) & LoadMapgame.T_TOP) != 0;
        (c.monsterFocus, c.charFocus) = (null, null);
        c.setSkillPaint(paint, isOnGround ? 0 : 1);
        return c;
    }

    static void dismount(Char c, bool isSeen)
    {
        c.timeSummon = GameCanvas.getTime();
        if (!c.isThuCuoi) return;
        c.isThuCuoi = false;
        if (isSeen) SmallEff.addEffect(APPEARS, c, 1);
    }

    static void aim(Char c, MonsterGame[] monsters)
    {
        if (monsters.Length == 0) return;
        c.listAttactMonster = monsters;
        c.monsterFocus = monsters[0];
        turn(c, monsters[0].x);
    }

    static void aim(Char c, Char[] people)
    {
        if (people.Length == 0) return;
        c.listAttackChar = people;
        c.charFocus = people[0];
        c.noteStroke(people[0]);
        turn(c, people[0].x);
    }

    static void turn(Char c, float x) => c.dir = (sbyte)(c.x <= x ? 1 : -1);

    static void monsterMissed(Message m)
    {
        if (monsterAt(m.reader().readIndex()) is not { } monster) return;
        if (m.reader().available() > 0) monster.hp = m.reader().readInt();
        monster.timeUnheard = 0;
        rise(m, monster, "", FlyTextObjMap.MISS);
    }

    /// <summary>Damage below 0 is a critical hit. A last single byte is a colour; more bytes are magic points and further damage.</summary>
    static void characterHurt(Message m)
    {
        ReaderQor r = m.reader();
        int charId = r.readInt();
        int hp = r.readInt();
        int total = r.readInt();
        bool isPurple = r.available() == 1 && r.readByte() == 1;
        int? mp = r.available() >= sizeof(int) ? r.readInt() : null;
        if (r.available() >= sizeof(int)) total += r.readInt();

        if (person(charId) is not { } c) return;
        c.HP = c.hpNew = hp;
        c.MP = mp ?? c.MP;
        c.timeUnheard = 0;
        bool isMe = c == Char.itMe();
        (string text, int colour) = total switch
        {
            0 => ("", isMe ? FlyTextObjMap.MISS_ME : FlyTextObjMap.MISS),
            < 0 => ($"{total}", isMe ? FlyTextObjMap.FATAL_ME : FlyTextObjMap.FATAL),
            _ when isPurple => ($"-{total}", FlyTextObjMap.HP_TIM),
            _ => ($"-{total}", isMe ? FlyTextObjMap.RED : FlyTextObjMap.ORANGE),
        };
        rise(m, c, text, colour);
    }

    static void duelOffered(Message m)
    {
        if (MapScr.getCharInMap(m.reader().readInt()) is not { } c) return;
        PartyObj asker = askerOf(c);
        if (receive(asker, PartyObj.T_DUEL, NOT_LISTED))
            ask(asker, $"{PlainText.Of(c.name)} {mText.INVITETEST}", CanvasAction.ACCEPT_DUEL, new(c));
    }

    static void duelStarted(Message m)
    {
        Char first = person(m.reader().readInt());
        Char second = person(m.reader().readInt());
        short time = m.reader().readShort();

        if (first == null || second == null) return;
        // The challenges of both fighters end.
        TeamListPopupQor.settle(request => request.isChallenge && (request.charId == first.charID || request.charId == second.charID));
        Char me = Char.itMe();
        if (first == me) MapScr.gI().beginDuel(second, time);
        else if (second == me) MapScr.gI().beginDuel(first, time);
        else (first.testCharId, second.testCharId) = (second.charID, first.charID);
    }

    /// <summary>Ends all challenges when a vendetta begins: an open question would keep the player from attacking.</summary>
    static void settleChallenges() => TeamListPopupQor.settle(static request => request.isChallenge);

    /// <summary>A fighter of a duel that ends. The hero's opponent may have left the map already.</summary>
    static Char fighter(int id) => person(id) ?? (Char.itMe().opponent is { } opponent && opponent.charID == id ? opponent : null);

    static void duelEnded(Message m)
    {
        Char loser = fighter(m.reader().readInt());
        Char winner = fighter(m.reader().readInt());
        int hpLeft = m.reader().available() >= sizeof(int) ? m.reader().readInt() : 0;

        bool isDraw = hpLeft < 1;
        showResult(loser, isDraw ? DRAW : LOST);
        showResult(winner, isDraw ? DRAW : WON);
        if (!isDraw && loser != null) loser.HP = loser.hpNew = hpLeft;
        Char me = Char.itMe();
        if (loser != me && winner != me) return;

        (Char opponent, string outcome) = loser == me ? (winner, mText.YOU_LOST) : (loser, mText.YOU_WIN);
        if (isDraw) outcome = mText.TEST_END;
        if (opponent != null) InfoMeObj.addInfo($"{outcome}{PlainText.Of(opponent.name)}.");
        MapScr.gI().endDuel(opponent);
    }

    static void showResult(Char c, sbyte result)
    {
        if (c == null) return;
        c.resultTest = result;
        c.testCharId = Char.NO_CHAR;
    }

    static void vendettaDeclared(Message m)
    {
        if (MapScr.getCharInMap(m.reader().readInt()) is not { } c) return;
        c.killCharId = Char.itMe().charID;
        Char.itMe().killCharId = c.charID;
        settleChallenges();
        InfoMeObj.addInfo(PlainText.Of(c.name) + mText.CUU_SAT, NOTICE_SPEED);
    }

    static void vendettaSworn(Message m)
    {
        Char me = Char.itMe();
        me.killCharId = m.reader().readInt();
        settleChallenges();
        // The sworn enemy becomes the target, even if the player has chosen another one.
        Char.isManualFocus = false;
        if (MapScr.getCharInMap(me.killCharId) is { } enemy) me.noteStroke(enemy);
    }
}
