namespace Kessar;

/// The page of mounts and pets.
public partial class BagPopupQor
{
    void createThuCuoi() { }

    public void refreshItemMon() { }

    public void refreshThongTinThu() { }
}
