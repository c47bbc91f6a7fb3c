/*
 * Keeps one shared instance, made by gI at first use, with a target item and materials, beside
 * three static flags for the open mode. The method reset clears the flags but leaves the held
 * items alone.
 */
namespace Kessar;

public partial class TachHPPopupQor : PopupQor
{
    public static TachHPPopupQor me;

    public static TachHPPopupQor gI() => me ??= new();

    public readonly HeldItems target = new(1), materials = new(24);

    public static ItemGame itemSplit => gI().target[0];
    public static ItemGame[] arrItemSplit => gI().materials.items;

    public static bool isOpenTachDa, isOpenTinhluyen, isOpenDichChuyen;

    public void init() { }

    public void tachHP(Message msg) { }

    public void updateCmdSplit() { }

    public void updateCmdTinhLuyen() { }

    public void updateCmdDichChuyen() { }

    public void reset() => isOpenTachDa = isOpenTinhluyen = isOpenDichChuyen = false;
}
