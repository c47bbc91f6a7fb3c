/*
 * Keeps its counts, limits and ids in static arrays, apart from the instance that gI creates. The
 * arrays have no initial value, so they are null until assigned.
 */
namespace Kessar;

public partial class DiemDanhRewardPopupQor : PopupQor
{
    public static DiemDanhRewardPopupQor me;

    public static DiemDanhRewardPopupQor gI() => me ??= new();

    public static int[] countPlayerMuaChung, maxMuaChung;
    public static sbyte[] IDGoiMuaChung;

    public void init() { }

    public void refeshDiemDanhHieu(int type) { }

    public void updateGoiMuaChung() { }

    public void boSungFinish() { }

    public void buyGoiMuaChungFinish(int type) { }

    public bool checkGiveGift() => default;
}
