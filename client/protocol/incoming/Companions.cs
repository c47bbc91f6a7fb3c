namespace Kessar;

// Companions: creatures that fight for a character for a while.
public partial class GlobalMessage
{
    static void companionCame(Message m)
    {
        ReaderQor r = m.reader();
        if (person(r.readInt()) is not { } owner) return;
        SumonQuyenTruc companion = new()
        {
            isMe = owner == Char.itMe(),
            parent = owner,
            classChar = owner.classChar,
            classMainID = owner.classMainID,
            cgender = owner.cgender,
            speed = owner.speed * 1.5f,
            name = owner.name,
            hair = r.readByte(),
            HP = r.readInt(),
            maxHP = r.readInt(),
            levelWP = r.readByte(),
            levelBody = r.readByte(),
            levelLeg = r.readByte(),
        };
        readFashion(companion, r);
        companion.arriveAt(r.readShort(), r.readShort());
        companion.timeLive = r.readShort();
        if (r.available() > 0)
        {
            companion.isQuyenTruc = r.readBool();
            companion.name = r.readUTF();
        }

        owner.dismissCompanion();
        owner.sumonQuyenTruc = companion;
        companion.setStatus(Char.S_FALL);
    }

    static void companionAttacked(Message m)
    {
        int ownerId = m.reader().readInt();
        bool isOnPerson = m.reader().readBool();
        int target = m.reader().readInt();

        if (person(ownerId)?.sumonQuyenTruc is not { } companion) return;
        if (isOnPerson)
        {
            if (person(target) is { } c) companion.setAttackChar(c);
        }
        else if (monsterAt(target) is { } monster) companion.setAttackMonster(monster);
    }

    static void companionMoved(Message m) => move(m, ownerId => MapScr.getCharInMap(ownerId)?.sumonQuyenTruc);

    static void companionLeft(Message m) => person(m.reader().readInt())?.dismissCompanion();
}
