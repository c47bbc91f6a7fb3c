namespace Kessar;

/// The page of the hero's figures and the account.
public partial class BagPopupQor
{
    void createThongTin() { }

    public void clickEye() { }

    public void refeshCharInfo() { }
}
