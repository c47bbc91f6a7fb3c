namespace Kessar;

/// The left side: quest lines and reminders, the battle bars, the own picture with its gauges.
public partial class MapScr
{
    public void createPaintDebugInfo() { }

    public void fixupdateDebugInfo() { }

    public void clickArrLeft() { }

    public void clickButtonArr(int type) { }

    public void setAbleShowPopup(bool isA) { }

    public void createAvatarBg() { }

    public void createAvatar() { }

    public int getIndexAvt(int id) => default;

    public void setShowHPMP(bool isA) { }

    public void updateAura() { }
}
