namespace Kessar;

/// The page of skills.
public partial class BagPopupQor
{
    void createKyNang() { }

    void closeKeyOverlay() { }

    public void updatePointSkill() { }

    public void ganSkill() { }

    public void clickGanSkill(int type) { }
}
