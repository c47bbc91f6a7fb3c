namespace Kessar;

// Friends and enemies.
public partial class GlobalMessage
{
    const int FRIENDS = 0, ENEMIES = 1;

    static void friendsListed(Message m) => readPeople(m.reader(), FRIENDS, FriendListPopupQor.listFriend, readFriend);

    static void enemiesListed(Message m) => readPeople(m.reader(), ENEMIES, MapScr.listEnemies, r => new(r.readUTF(), r.readByte()));

    /// <summary>Reads rows; those before a truncated one stay.</summary>
    static void readPeople(ReaderQor r, int kind, List<FriendObj> people, Func<ReaderQor, FriendObj> readRow)
    {
        people.Clear();
        try
        {
            while (r.available() > 0) people.Add(readRow(r));
        }
        finally
        {
            showPeople(kind);
        }
    }

    static FriendObj readFriend(ReaderQor r)
    {
        string name = r.readUTF();
        sbyte classId = r.readByte();
        short level = r.readShort();
        (int hp, int maxHP, int mp, int maxMP) = readVitals(r);
        bool isOnline = r.readBool();
        sbyte gender = isOnline ? r.readByte() : (sbyte)-1;
        short hair = isOnline ? r.readShort() : (short)-1;
        sbyte type = r.readByte();
        return new(name, classId, level, hp, maxHP, mp, maxMP, isOnline, gender, hair, type);
    }

    static void friendAdded(Message m)
    {
        ReaderQor r = m.reader();
        string name = r.readUTF();
        sbyte type = r.readByte();
        sbyte classId = r.readByte();
        short level = r.readShort();
        (int hp, int maxHP, int mp, int maxMP) = readVitals(r);
        sbyte hair = r.readByte();
        sbyte gender = r.available() > 0 ? r.readByte() : (sbyte)0;

        FriendListPopupQor.gI().onAddFriend(new(name, classId, level, hp, maxHP, mp, maxMP, true, gender, hair, type));
        TeamListPopupQor.gI().refreshFriend(true);
        FriendListPopupQor.gI().refresh();
    }

    static void friendRemoved(Message m) => removePerson(m.reader().readUTF(), FRIENDS, FriendListPopupQor.listFriend);

    static void enemyRemoved(Message m) => removePerson(m.reader().readUTF(), ENEMIES, MapScr.listEnemies);

    static void removePerson(string name, int kind, List<FriendObj> people)
    {
        people.Remove(people.Find(row => row.friendName == name));
        MapScr.indexRow = 0;
        showPeople(kind);
    }

    static void showPeople(int kind)
    {
        MapScr.gI().sortList(kind);
        if (kind == FRIENDS) TeamListPopupQor.gI().refreshFriend(true);
        FriendListPopupQor.gI().refresh();
    }
}
