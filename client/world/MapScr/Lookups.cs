namespace Kessar;

// Finds objects on the map and items in the bag.
public partial class MapScr
{
    /// <summary>The item that carries its owner to a friend.</summary>
    const int TRAVEL_ORDER = 279;

    public static Char getChar(int id) => getCharInMap(id);

    public static Char getCharInMap(int charId) => Char.getIndexChar(charId) is >= 0 and var index ? listCharInMap[index] : null;

    public static Char getCharInMap(string name)
    {
        foreach (Char c in listCharInMap)
            if (c.name == name) return c;
        return null;
    }

    /// <summary>The object is still on the map. False for null.</summary>
    public static bool isOnMap(mObj o) => o switch
    {
        MonsterGame monster => listMob.Contains(monster),
        NpcGame npc => listNpc.Contains(npc),
        Char c => c.isOnMap,
        ItemInMapObj item => listItemMap.Contains(item),
        _ => false,
    };

    public static MonsterGame getMonsterGame(int id) => listMob.Find(m => m.id == id);

    public static BuNhin findBuNhinInMap(int index) => index >= 0 && index < listBuNhin.Count ? listBuNhin[index] : null;

    public static bool isBagFull() => roomInBag() == 0;

    /// <summary>Empty cells.</summary>
    public static int roomInBag()
    {
        int room = 0;
        foreach (ItemGame item in Char.itMe().listItemBag)
            if (item == null) room++;
        return room;
    }

    /// <summary>Silver and quest items need no free cell, nor does an item that joins a stack.</summary>
    public static bool hasRoomFor(ItemGameTemplate template)
    {
        bool needsCell = template.type is not (ItemGame.T_MONEY or ItemGame.T_TASK_SAVE or ItemGame.T_TASK_WAIT or ItemGame.T_TASK);
        return !needsCell || !isBagFull() || joinsItsLike(template);
    }

    /// <summary>The item can join a stack in the bag. Items on the ground are never locked, so a locked stack does not count.</summary>
    static bool joinsItsLike(ItemGameTemplate template)
    {
        if (!template.isUpToUp) return false;
        foreach (ItemGame item in Char.itMe().listItemBag)
            if (item?.template?.id == template.id && !item.isLock) return true;
        return false;
    }

    public static ItemGame getItemBag(int idTemplate) =>
        Char.itMe().listItemBag is { } bag ? Array.FindLast(bag, item => item?.template?.id == idTemplate) : null;

    public static bool isHaveVanBienLenh() => getItemBag(TRAVEL_ORDER) is { } order && order.template.level <= Char.itMe().level;

    public static string[] splitMultiLine(string text) => MyFontLib.splitFontArrayTahoma(text, 120);
}
