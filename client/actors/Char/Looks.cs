using Kessar.Engine;

namespace Kessar;

// Turns what a character wears into skins of its skeleton. A skin that the skeleton lacks adds nothing.
public partial class Char
{
    const int HEAD = 0, LEG = 1, ARMOR = 2, WEAPON = 3;

    /// <summary>Slots of the worn equipment.</summary>
    const int BODY_WEAPON = 1, BODY_ARMOR = 2, BODY_CLOAK = 12, BODY_TROUSERS = 6;

    /// <summary>Items that are drawn with the head, the trousers and the shirt.</summary>
    static readonly (string name, int slot)[] accessories = [("_HAT_", ItemGame.T_NON), ("_SHOES_", ItemGame.T_GIAY), ("_GLOVES_", ItemGame.T_GANGTAY)];

    static readonly string[] costumes =
    [
        "ZORVEK", "FISHER", "HUNTER", "MERCHANT", "SCHOLAR", "DISCIPLE", "TAVRIX", "PIRATE", "WANDERER", "COOK",
        "B7", "B8", "B9", "G7", "G8",
        "B_CHRISTMAS", "B_HALLOWEEN", "B_MIDAUTUMN", "B_QUOCKHANH", "B_TEACHERDAY",
        "G_CHRISTMAS", "G_HALLOWEEN", "G_MIDAUTUMN", "G_QUOCKHANH", "G_TEACHERDAY",
        "ZORVEK2", "TAVRIX2", "WANDERER2", "HUNTER2", "B5", "MERCHANT2", "PIRATE2", "COOK2", "FISHER2", "",
        "YOKAI_BOY", "YOKAI_GIRL", "B_ONMYOJI", "G_ONMYOJI", "B_RONIN", "G_RONIN", "G_SINGER", "B_SINGER", "G_WEDDING", "B_WEDDING",
    ];

    static readonly short[] coatOnFoot = [1635, 1636, 1637, 1636], coatOnMount = [2029, 2030, 2031, 2030];

    /// <summary>Classes 9 and 10 have bodies of their own.</summary>
    public bool isZorvek() => isZorvek(classId);

    public static bool isZorvek(int classId) => classId is 9 or 10;

    /// <summary>A class that is newer than this client looks like the first one.</summary>
    public static int getKnownClass(int classId) => classId > NAME_WP.Length ? 1 : classId;

    /// <summary>The element that effects of the class have; 0 without one.</summary>
    public int getHe() => classId switch
    {
        1 or 2 or 10 => 1,
        3 or 4 => 2,
        5 or 6 or 9 => 3,
        7 or 8 => 4,
        _ => 0,
    };

    public string getNameAura() => isZorvek() ? "" : auras[getHe()];

    public static string getNameHienNhan(int classId) => classId == 9 ? "Hiennhan" : "Karvel";

    public static string getNamePathFashion(int id) => (ushort)id < costumes.Length ? costumes[(ushort)id] : "";

    public static string getWeaponFashion(int id) => id is >= 967 and <= 974 ? NAME_WP[id - 967] + "11" : "";

    /// <summary>The pictures of the cloak 420.</summary>
    public short[] getClassCoat() =>
        (me ? listItemBody?[BODY_CLOAK]?.template?.id : coat) != 420 ? null : isThuCuoi ? coatOnMount : coatOnFoot;

    /// <summary>Adds the skins for the map. There the server doesn't send the hats, shoes and gloves of other players.</summary>
    public void addSkinChar(SkeletonData data, Skin skin) => addSkinChar(data, skin, areAccessoriesKnown: me);

    /// <summary>Adds the skins for a window that lists the worn items.</summary>
    public void addSkinOfSheet(SkeletonData data, Skin skin) => addSkinChar(data, skin, areAccessoriesKnown: true);

    void addSkinChar(SkeletonData data, Skin skin, bool areAccessoriesKnown)
    {
        if (isZorvek()) skin.Add(data.FindSkin(isAura ? getNameHienNhan(classId) : "Normal"));
        else if (indexColectFashion != -1 && GameCanvas.isSieuTap)
        {
            string costume = MapScr.collectFashionTemplates?.ElementAtOrDefault(cgender)?.ElementAtOrDefault(indexColectFashion)?.nameObj;
            foreach (string part in inspectedNameFS) skin.Add(data.FindSkin(part + costume));
        }
        else
            for (int part = HEAD; part <= ARMOR; part++) addPart(data, skin, part, areAccessoriesKnown);
        if (classMainID > 0) addWPSpine(data, skin, this);
    }

    void addPart(SkeletonData data, Skin skin, int part, bool areAccessoriesKnown)
    {
        int costume = getCostume(part);
        if (!isHideFS && costume != -1)
        {
            skin.Add(data.FindSkin(inspectedNameFS[part] + getNamePathFashion(costume)));
            return;
        }
        string gender = cgender == 0 ? "F" : "M";
        skin.Add(data.FindSkin(gender + inspectedName[part] + part switch
        {
            HEAD => hair,
            LEG => me ? getLevelWorn(BODY_TROUSERS) : levelLeg,
            _ => me ? getLevelWorn(BODY_ARMOR) : levelBody,
        }));
        (string name, int slot) = accessories[part];
        if (areAccessoriesKnown && listItemBody?[slot] != null) skin.Add(data.FindSkin(gender + name + getLevelWorn(slot)));
    }

    /// <summary>The costume on a part of the body. For other players only idFashion counts: their list of items may be outdated.</summary>
    int getCostume(int part) => me && getCostumeWorn(part) is not -1 and var worn ? worn : idFashion[part];

    int getCostumeWorn(int part) => ItemGame.getIDFashion(listItemFushion?[part]?.template?.id ?? -1);

    /// <summary>The look of an item, which changes every ten levels.</summary>
    int getLevelWorn(int slot) => (listItemBody?[slot]?.template?.level ?? 0) / 10 + 1;

    /// <summary>Takes the looks from the worn items: for a player on another map, of whom only the items are known.</summary>
    public void lookAsDressed()
    {
        (levelBody, levelLeg) = ((sbyte)getLevelWorn(BODY_ARMOR), (sbyte)getLevelWorn(BODY_TROUSERS));
        levelWP = (sbyte)(listItemBody?[BODY_WEAPON] == null ? 0 : getLevelWorn(BODY_WEAPON));
        for (int part = HEAD; part <= WEAPON; part++) idFashion[part] = (short)getCostumeWorn(part);
    }

    public static void addWPSpine(SkeletonData data, Skin skin, Char p)
    {
        string family = NAME_WP[getKnownClass(p.classMainID) - 1];
        if (family != "" && p.getLookWeapon() is { } look) skin.Add(data.FindSkin(family + look));
        if (p.isZorvek() || p.aoChoangID == -1 || (p.me ? AutomaticPopupQor.typeThoiTrang : p.typeAoChoang) != 0) return;
        skin.Add(data.FindSkin("BACK_CLOAK_" + (p.aoChoangID + 1)));
        skin.Add(data.FindSkin("FRONT_CLOAK_" + (p.aoChoangID + 1)));
    }

    string getLookWeapon()
    {
        ItemGame fashion = me ? listItemFushion?[WEAPON] : null;
        if (!isHideFS && (fashion != null || idFashion[WEAPON] != -1))
            return (fashion?.upgrade ?? levelWPFashion) switch
            {
                >= 1 and <= 3 => "11_lv1",
                >= 4 and <= 6 => "11_lv2",
                >= 7 and <= 9 => "11_lv3",
                _ => "11_lv0",
            };
        int level = !me ? levelWP : listItemBody?[BODY_WEAPON] == null ? 0 : getLevelWorn(BODY_WEAPON);
        return level > 0 ? level.ToString(System.Globalization.CultureInfo.InvariantCulture) : null;
    }
}
