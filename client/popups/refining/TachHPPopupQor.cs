namespace Kessar;

public partial class TachHPPopupQor : PopupQor
{
    public static TachHPPopupQor me;

    public static TachHPPopupQor gI() => me ??= new();

    public static ItemGame itemSplit;
    public static ItemGame[] arrItemSplit;
    public static bool isOpenTachDa, isOpenTinhluyen, isOpenDichChuyen;

    public void init() { }

    public void tachHP(Message msg) { }

    public void updateCmdSplit() { }

    public void updateCmdTinhLuyen() { }

    public void updateCmdDichChuyen() { }

    public void reset() { }
}
