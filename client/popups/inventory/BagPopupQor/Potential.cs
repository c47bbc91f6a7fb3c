namespace Kessar;

/// The page of potential.
public partial class BagPopupQor
{
    public static bool isAutoTiemNang, isCongDiemYes;

    void createTiemNang() { }

    public void upPotential() { }

    public void clickCellTiemNang(int type, int index) { }
}
