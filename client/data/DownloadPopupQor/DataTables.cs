/*
 * Decodes the block of general tables and spreads it over the static fields that the game looks
 * them up in. DataBlock.create starts readData, which calls the other readers in the order of the
 * bytes, so moving a read shifts all that follow it. Values are handed to d.take and wait there;
 * publish assigns them once the last read has succeeded, and an exception before that leaves the
 * old tables in use. Rows that arrive as tuples are split into parallel arrays that share one
 * index.
 */
namespace Kessar;

// The general tables.
public partial class DownloadPopupQor
{
    /// <summary>The first version of the client that reads the map ids of quests as two bytes.</summary>
    const int WIDE_MAP_IDS = 140;

    /// <summary>
    /// Runs for a server reply and for the copy stored under "data" alike, so the three records
    /// written below are renewed at each successful load too.
    /// </summary>
    static void readData(DataReader d)
    {
        // The version leads the block and is published with the tables, so vcData changes only if
        // all of them were readable.
        d.take(d.readInt(), v => vcData = v);
        // The layout reader walks through the block only to check it; what gets saved is the raw
        // bytes. setDowloadFinish loads the three records afterwards and requests this block again
        // if that throws.
        d.take(d.readBlock(ManagerDataGame.readArrows), v => RmsQor.saveRMS("gamearr", v, canBeFetched: true));
        d.take(d.readBlock(ManagerDataGame.readEffects), v => RmsQor.saveRMS("gameeff", v, canBeFetched: true));
        d.take(d.readBlock(ManagerDataGame.readSkillPaints), v => RmsQor.saveRMS("gameskill", v, canBeFetched: true));
        readQuests(d);
        // The count is unsigned: a byte of 200 means 200 entries, where readByte would give -56
        // and readList would throw.
        d.take(d.readList(d.readUnsignedByte(), d.readLong), v => ManagerDataGame.exps = v);
        readUpgrades(d);
        d.take(d.readList(d.readByte(), () => readEffect(d)), v => ManagerDataGame.listEffectTemplate = v);
        d.take(d.readList(d.readShort(), () => readBadge(d)), v => ManagerDataGame.listHuyHieuTemplate = [.. v]);
        readGems(d);
        readRefining(d);
        d.take(d.readList(d.readByte(), () => readGuide(d)), v => TanThuPopupQor.listTanThu = [.. v]);
        // Has to stay last, because the end of the data is what tells that an addition is absent.
        readAdditions(d);
    }

    /// <summary>Reads later additions to the tables. Data of older servers ends before any of them.</summary>
    static void readAdditions(DataReader d)
    {
        readFashionWeapons(d);
        // Without this addition an empty array is published, which also replaces collections left
        // from an earlier load.
        CollectFashionTemplate[][] collections = d.available > 0 ? d.readList(d.readByte(), () => d.readList(d.readByte(), () => readCollection(d))) : [];
        d.take(collections, v => MapScr.collectFashionTemplates = v);
        d.take(d.available > 0 ? d.readList(d.readByte(), d.readShort) : [], v => Char.itMe().ID_ITEM_TRUC_LUYEN = v);
        // Asked once for both tables: they come together, and data that ends between them fails
        // the whole block.
        bool hasGuises = d.available > 0;
        d.take(hasGuises ? d.readTable() : [], v => ManagerDataGame.upHoaThan = v);
        d.take(hasGuises ? d.readTable() : [], v => ManagerDataGame.coinUpHoaThan = v);
        // Icons and names follow for all members in one run, without a count. With groups of 2 and
        // 3 members, five pairs are read, the first two for the first group. The members can still
        // be filled in here because publishing comes later.
        if (d.available > 0)
            foreach (CollectFashionTemplate member in collections.SelectMany(group => group))
                (member.idIcon, member.nameObj) = (d.readShort(), d.readUTF());
        // Unlike the other additions, a missing list leaves the present value untouched.
        if (d.available > 0) d.take(d.readList(d.readByte(), d.readShort), v => ItemGame.OPTION_NAME_NGOC = v);
        d.take(d.available > 0 ? d.readList(d.readShort(), () => readBook(d)) : [], v => ManagerDataGame.bookExploreTemplates = [.. v]);
    }

    internal static void readQuests(DataReader d)
    {
        // Each step is an NPC and a map; both arrays built from it are indexed by quest, then
        // step.
        d.take(d.readList(d.readByte(), () => d.readList(d.readByte(), () => (npc: d.readByte(), map: readMapId(d)))), quests =>
        {
            ManagerDataGame.tasks = Array.ConvertAll(quests, steps => Array.ConvertAll(steps, step => step.npc));
            ManagerDataGame.mapTasks = Array.ConvertAll(quests, steps => Array.ConvertAll(steps, step => step.map));
        });
        d.take(d.readList(d.readShort(), () => readSideQuest(d)), v => ManagerDataGame.listTaskPhuTemplate = v);
    }

    /// <summary>
    /// The ten tables look alike, a count byte and then ints, so three entries take 13 bytes. Only
    /// their order tells them apart: two swapped lines would still read without an error.
    /// </summary>
    internal static void readUpgrades(DataReader d)
    {
        d.take(d.readTable(), v => ManagerDataGame.crystals = v);
        d.take(d.readTable(), v => ManagerDataGame.upClothe = v);
        d.take(d.readTable(), v => ManagerDataGame.upAdorn = v);
        d.take(d.readTable(), v => ManagerDataGame.upWeapon = v);
        d.take(d.readTable(), v => ManagerDataGame.coinUpCrystals = v);
        d.take(d.readTable(), v => ManagerDataGame.coinUpClothes = v);
        d.take(d.readTable(), v => ManagerDataGame.coinUpAdorns = v);
        d.take(d.readTable(), v => ManagerDataGame.coinUpWeapons = v);
        d.take(d.readTable(), v => ManagerDataGame.goldUps = v);
        d.take(d.readTable(), v => ManagerDataGame.maxPercents = v);
    }

    static void readGems(DataReader d)
    {
        d.take(d.readTable(), v => ManagerDataGame.khamGem = v);
        d.take(d.readTable(), v => ManagerDataGame.price_gem = v);
        d.take(d.readTable(), v => ManagerDataGame.GEM_EXP_LUYEN = v);
        d.take(d.readTable(), v => ManagerDataGame.GEM_EXP_UP = v);
        // A single int without a count, in the midst of the tables.
        d.take(d.readInt(), v => ManagerDataGame.GEM_YEN_UP = v);
        d.take(d.readTable(), v => ManagerDataGame.price_gem_thao = v);
        d.take(d.readTable(), v => ManagerDataGame.price_xu_got = v);
        d.take(d.readTable(), v => ManagerDataGame.crystals_Kham = v);
    }

    static void readRefining(DataReader d)
    {
        d.take(d.readList(d.readByte(), () => d.readList(d.readByte(), d.readShort)), v => ManagerDataGame.optTinhLuyen = v);
        // A level takes 8 bytes: 4 for the price, 1 for the chance and 3 for the amounts, whose
        // number is fixed and not sent.
        d.take(d.readList(d.readByte(), () => (price: d.readInt(), chance: d.readByte(), amounts: d.readList(3, d.readByte))), levels =>
        {
            ManagerDataGame.PRICE_TRUC_TINH_LUYEN = Array.ConvertAll(levels, level => level.price);
            ManagerDataGame.PER_TRUC_TINH_LUYEN = Array.ConvertAll(levels, level => level.chance);
            ManagerDataGame.NUMBER_TRUC_TINHLUYEN = Array.ConvertAll(levels, level => level.amounts);
        });
    }

    /// <summary>
    /// A level takes 12 bytes. When the data has ended, all four arrays become empty, so they keep
    /// equal lengths.
    /// </summary>
    static void readFashionWeapons(DataReader d)
    {
        (int pieces, short stone, short gold, int coins)[] table =
            d.available > 0 ? d.readList(d.readByte(), () => (d.readInt(), d.readShort(), d.readShort(), d.readInt())) : [];
        d.take(table, levels =>
        {
            Char.MANH_GHEP_VK_FS = Array.ConvertAll(levels, level => level.pieces);
            Char.DA_GHEP_VK_FS = Array.ConvertAll(levels, level => level.stone);
            Char.LUONG_GHEP_VK_FS = Array.ConvertAll(levels, level => level.gold);
            Char.YEN_GHEP_VK_FS = Array.ConvertAll(levels, level => level.coins);
        });
    }

    /// <summary>
    /// Initializers run in the order written, which must therefore be the order of the bytes.
    /// </summary>
    internal static EffectTemplate readEffect(DataReader d) =>
        new() { id = d.readByte(), type = d.readByte(), name = d.readUTF(), iconId = d.readShort() };

    static HuyHieuTemplate readBadge(DataReader d) =>
        new() { type = d.readByte(), name = d.readUTF(), idIcon = d.readShort(), idEff = d.readShort() };

    /// <summary>
    /// Named arguments are evaluated as written here, whatever the order of the constructor's
    /// parameters, so this order is that of the data.
    /// </summary>
    static TanThuTemplate readGuide(DataReader d) => new(id: d.readByte(), name: d.readUTF(), info: d.readUTF(),
        npcID: d.readShort(), mapId: d.readShort(), idTask: d.readByte(), level: d.readByte());

    /// <summary>
    /// The width depends on the client's version number, not on the data. The one-byte form is
    /// signed and holds ids up to 127.
    /// </summary>
    static short readMapId(DataReader d) => GameMidlet.VERSIONNum >= WIDE_MAP_IDS ? d.readShort() : d.readByte();

    // The highest value of the byte means no map.
    static short readMapOfStep(DataReader d)
    {
        // Read unsigned, so 200 stays map 200, while 255 becomes -1.
        int map = d.readUnsignedByte();
        return (short)(map == byte.MaxValue ? -1 : map);
    }

    static TaskPhuTemplate readSideQuest(DataReader d)
    {
        string name = d.readUTF();
        (short npc, short map, short monster)[] steps =
            d.readList(d.readByte(), () => ((short)d.readByte(), readMapOfStep(d), d.readShort()));
        // The note comes after the steps in the data, so it can be read only here, once the list
        // is complete.
        return new()
        {
            name = name,
            npc = Array.ConvertAll(steps, step => step.npc),
            map = Array.ConvertAll(steps, step => step.map),
            monster = Array.ConvertAll(steps, step => step.monster),
            note = d.readUTF(),
        };
    }

    /// <summary>
    /// Leaves idIcon and nameObj unset; readAdditions fills them in if the data goes on that far.
    /// </summary>
    static CollectFashionTemplate readCollection(DataReader d) => new()
    {
        id = d.readByte(),
        idItem = d.readShort(),
        idManh = d.readShort(),
        manhCollect = d.readTable(),
        option = d.readList(d.readByte(), d.readShort),
        upOption = d.readList(d.readByte(), d.readShort),
    };

    /// <summary>
    /// After the entry's head come its levels, each 12 bytes plus 4 for each option, so a level
    /// with two options takes 20.
    /// </summary>
    static BookExploreTemplate readBook(DataReader d)
    {
        BookExploreTemplate book = new() { id = d.readShort(), type = d.readByte(), idItem = d.readShort(), icon = d.readShort() };
        (int count, short item, sbyte money, int price, ItemOption[] options)[] levels = d.readList(d.readByte(), () =>
            (d.readInt(), d.readShort(), d.readByte(), d.readInt(),
                d.readList(d.readByte(), () => new ItemOption { idTemplate = d.readShort(), param = d.readShort() })));
        // The five arrays come from the same rows, so they have equal lengths and one index means
        // the same level in all of them.
        book.unlock = Array.ConvertAll(levels, level => level.count);
        book.itemUnlock = Array.ConvertAll(levels, level => level.item);
        book.typeMoney = Array.ConvertAll(levels, level => level.money);
        book.moneyUnlock = Array.ConvertAll(levels, level => level.price);
        book.opts = Array.ConvertAll(levels, level => level.options);
        return book;
    }
}
