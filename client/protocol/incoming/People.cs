/*
 * Applies the server's news about characters to the entries of MapScr.listCharInMap.
 * characterJoined adds an entry, characterLeft removes it, and the handlers between change its
 * place, HP or looks. They read an id and look it up with getCharInMap, or with person where the
 * hero can be meant too; an id that isn't found is ignored. Formats used by several messages are
 * read in move and characterStrength, whose find parameter decides where to search.
 */
namespace Kessar;

// Other characters on the map: arriving, moving, dying, leaving, and their looks.
public partial class GlobalMessage
{
    static void characterJoined(Message m)
    {
        // The initializer reads ownerID before charID, as the message has them; swapping the lines
        // would swap the ids.
        Char c = new()
        {
            ownerID = m.reader().readInt(),
            charID = m.reader().readInt(),
        };
        c.setStatus(Char.S_FALL);
        // The character enters the list only after its info was read successfully, so no
        // half-filled entry is left on the map.
        if (!readCharInfo(c, m)) return;
        MapScr.listCharInMap.Add(c);

        // A clone is as fast as its owner.
        if (c.ownerID >= 1 && MapScr.getChar(c.ownerID) is { } owner) c.speed = owner.speed;
    }

    static void characterMoved(Message m)
    {
        // Fewer than four bytes can't hold an id, so such a message is dropped.
        if (m.reader().available() >= sizeof(int)) move(m, MapScr.getCharInMap);
    }

    /// <summary>Reads an id, a place and perhaps the speed of a jump, and moves the character found by the id.</summary>
    static void move(Message m, Func<int, Char> find)
    {
        int charId = m.reader().readInt();
        short x = m.reader().readShort();
        short y = m.reader().readShort();
        bool isJump = m.reader().available() > 0;
        // Jump speeds are signed tenths: 25 becomes 2.5, and -25 becomes -2.5.
        float dx = isJump ? m.reader().readByte() / 10f : 0;
        float dy = isJump ? m.reader().readByte() / 10f : 0;

        if (find(charId) is not { } c) return;
        // Outside the game state the character is set down by arriveAt, and the jump speeds go
        // unused.
        if (m.isInGame) c.moveTo(x, y, dx, dy);
        else c.arriveAt(x, y);
    }

    static void characterLeft(Message m)
    {
        int charId = m.reader().readInt();

        if (MapScr.getCharInMap(charId) is not { } c) return;
        // At most one of the two effects is shown: the conditions on iHuman and isPhanThan are
        // opposite, and an invisible character leaves without either.
        if (!c.isInvisible && c.iHuman && !c.isPhanThan()) SmallEff.addEffect(APPEARS, c.x, c.y, 1);
        if (!c.isInvisible && !c.iHuman && c.isPhanThan()) SmallEff.addEffect(CLONE_APPEARS, c.x, c.y, 0);
        c.vanish();
        MapScr.listCharInMap.Remove(c);
        PartyObj.clear(charId);
        TeamListPopupQor.takeBack(charId);
    }

    static void characterDied(Message m)
    {
        int charId = m.reader().readInt();
        sbyte pk = m.reader().readByte();
        short x = m.reader().readShort();
        short y = m.reader().readShort();

        if (MapScr.getCharInMap(charId) is not { } c) return;
        c.pk = pk;
        if (charId == Char.aCID) Char.isAFocusDie = true;
        c.waitToDie(x, y);
        // Otherwise the hero would keep aiming at the dead character.
        if (Char.itMe().target == c) Char.itMe().target = null;
    }

    static void characterRevived(Message m)
    {
        // characterStrength consumes its three ints even for an unknown id, so x and y are read
        // from the right place; only the revival is then skipped.
        Char c = characterStrength(m);
        short x = m.reader().readShort();
        short y = m.reader().readShort();

        c?.reviveAt(x, y);
    }

    static void characterPositions(Message m)
    {
        for (int n = m.reader().readByte(); n > 0; n--)
        {
            int charId = m.reader().readInt();
            short x = m.reader().readShort();
            short y = m.reader().readShort();
            int hp = m.reader().readInt();

            // Continues instead of returning, since this entry is fully read and the next concerns
            // another character.
            if (MapScr.getCharInMap(charId) is not { } c) continue;
            // Sets HPShow too, unlike characterHp, which changes only HP and hpNew.
            c.HP = c.HPShow = c.hpNew = hp;
            c.placeAt(x, y);
        }
    }

    /// <summary>A character rushes to a place, and may throw another one there.</summary>
    static void characterRushed(Message m)
    {
        int charId = m.reader().readInt();
        short x = m.reader().readShort();
        short y = m.reader().readShort();
        // Without a second id nobody is thrown. If the rushing character is unknown, the thrown
        // one isn't moved either.
        Char thrown = m.reader().available() > 0 ? person(m.reader().readInt()) : null;

        if (person(charId) is not { } c) return;
        rush(c, x, y);
        thrown?.placeAt(x, y);
    }

    /// <summary>A character rushes to a monster, but not to one that has died meanwhile: its body falls out of the map.</summary>
    static void characterRushedToMonster(Message m)
    {
        int index = m.reader().readIndex();
        int charId = m.reader().readInt();

        if (person(charId) is not { } c) return;
        // Blinking ends on both paths, because rush clears it as well.
        if (monsterAt(index) is { } monster && !monster.checkDie()) rush(c, monster.x, monster.y);
        else c.isBlinking = false;
    }

    static void rush(Char c, int x, int y)
    {
        // The casts keep 16 bits, so coordinates must lie between -32768 and 32767 or they wrap.
        c.moveFast = [0, (short)x, (short)y];
        c.isBlinking = false;
    }

    /// <summary>Reads a character's id and HP, with which many messages begin. Null if the character is not on the map.</summary>
    static Char characterStrength(Message m) => characterStrength(m, MapScr.getCharInMap);

    static Char characterStrength(Message m, Func<int, Char> find)
    {
        int charId = m.reader().readInt();
        int hp = m.reader().readInt();
        int maxHp = m.reader().readInt();

        Char c = find(charId);
        // HP and hpNew are written together, so that neither keeps a value from before the
        // message.
        if (c != null) (c.HP, c.hpNew, c.maxHP) = (hp, hp, maxHp);
        return c;
    }

    static void characterHp(Message m)
    {
        int charId = m.reader().readInt();
        int hp = m.reader().readInt();

        if (MapScr.getCharInMap(charId) is { } c) c.HP = c.hpNew = hp;
    }

    static void characterPkMode(Message m)
    {
        int charId = m.reader().readInt();
        sbyte mode = m.reader().readByte();

        // The assignment is skipped if person finds nobody.
        person(charId)?.tPk = mode;
    }

    static void characterLooks(Message m)
    {
        if (characterStrength(m) is not { } c) return;
        c.levelWP = m.reader().readByte();
        c.levelBody = m.reader().readByte();
        c.levelLeg = m.reader().readByte();
        c.aoChoangID = m.reader().readByte();
        // Has to stay between the cape and levelEffChar, where the message has the costume data.
        readFashion(c, m.reader());
        c.levelEffChar = m.reader().readByte();
        c.levelWPFashion = m.reader().readByte();
        // Comes last, after all the looks above have been stored.
        c.refreshSpine();
    }

    static void characterPet(Message m)
    {
        int charId = m.reader().readInt();
        int templateId = m.reader().readUnsignedByte();
        bool isBoss = m.reader().readByte() != 0;

        // Both 0 and 255 stand for no pet; 255 is also what a byte of -1 becomes when read
        // unsigned.
        if (MapScr.getCharInMap(charId) is { } c) setPet(c, templateId is 0 or 255 ? EMPTY : templateId, PET_ABOVE, isBoss);
    }
}
