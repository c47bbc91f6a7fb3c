using static Kessar.ItemGame;

namespace Kessar;

/// <summary>A list of goods, by its container code, and the tabs of the shop window that lead to it.</summary>
public record Shelf(int code, sbyte group, sbyte category, bool? isMale = null)
{
    public const sbyte POTIONS = 0, STORE = 1, FOOD = 2, CLOTHES = 3, JEWELS = 4;

    static readonly Shelf[] all =
    [
        new(U_DUOC_PHAM_LOCK, POTIONS, 0), new(U_DUOC_PHAM, POTIONS, 1),
        new(U_SHOP, STORE, 0), new(U_BOOK, STORE, 1), new(U_CLANSHOP, STORE, 2), new(U_FASHION, STORE, 3),
        new(U_THUC_AN_LOCK, FOOD, 0), new(U_THUC_AN, FOOD, 1),
        new(U_NONNAM, CLOTHES, 0, true), new(U_NONNU, CLOTHES, 0, false),
        new(U_AONAM, CLOTHES, 1, true), new(U_AONU, CLOTHES, 1, false),
        new(U_GANGTAYNAM, CLOTHES, 2, true), new(U_GANGTAYNU, CLOTHES, 2, false),
        new(U_QUANNAM, CLOTHES, 3, true), new(U_QUANNU, CLOTHES, 3, false),
        new(U_GIAYNAM, CLOTHES, 4, true), new(U_GIAYNU, CLOTHES, 4, false),
        new(U_GIAY_CHUYEN, JEWELS, 0), new(U_NHAN, JEWELS, 1), new(U_NGOCBOI, JEWELS, 2), new(U_PHU, JEWELS, 3), new(U_WEAPON, JEWELS, 4),
    ];

    /// <summary>Null for a code that has no tab.</summary>
    public static Shelf of(int code) => Array.Find(all, shelf => shelf.code == code);

    /// <summary>The shelf of a tab. Of two lists of clothes, the one that the hero can wear.</summary>
    public static Shelf at(int group, int category)
    {
        bool isMan = Char.itMe().cgender == 1;
        return Array.Find(all, shelf => shelf.group == group && shelf.category == category && (shelf.isMale ?? isMan) == isMan);
    }
}
