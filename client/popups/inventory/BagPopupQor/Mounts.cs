/*
 * Builds the mount page of the bag window and handles a click on one of its slots. createThuCuoi
 * makes the page; clickItemThuCuoi then notes the slot in MapScr, selects it on the page and runs
 * SHOW_MOUNT for it.
 */
using System.Numerics;

namespace Kessar;

// The page of mounts and pets.
public partial class BagPopupQor
{
    MountPage mounts => shown<MountPage>();

    /// <summary>The place of a mount's feet, from the middle of its portrait.</summary>
    public static Vector2 getPosThuNuoi(int id) => id switch
    {
        443 => new(-2, 14),
        688 or 524 => new(-5, 22),
        523 => new(-2, 17),
        485 => new(-2, 22),
        689 or 1088 => new(0, 18),
        (>= 841 and <= 844) or 1024 or 1036 or (>= 1089 and <= 1092) => new(0, 15),
        1025 => new(-7, 15),
        1037 => new(-4, 15),
        1118 => new(-5, 12),
        1119 => new(-5, 17),
        1120 => new(-10, 15),
        1121 => new(-5, 18),
        1122 => new(-7, 18),
        _ => Vector2.Zero,
    };

    void createThuCuoi() => newPage("objThuCuoi", page => new MountPage(this, page, hero));

    /// <summary>
    /// Needs the mount page on view, since mounts is used without a null check.
    /// </summary>
    public void clickItemThuCuoi(int slot)
    {
        startSelection(MOUNT_SLOT);
        (MapScr.indexMenu, MapScr.indexTitle, MapScr.indexSelect) = (MENU_MOUNTS, 1, slot);
        mounts.select(slot);
        setLCR(MENU_MOUNTS);
        performPopup(SHOW_MOUNT, 0);
    }
}
