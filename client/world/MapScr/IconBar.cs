namespace Kessar;

/// The rows of icons at the top right, and when the displays are shown at all.
public partial class MapScr
{
    /// Hides everything while something else has the screen, and keeps it up to date otherwise.
    public void fixupdateTouchControl()
    {
        closeWindowsAtDeath();
        if (GameCanvas.isLoading || isDead(Char.itMe())) show(isShowUI, objBgAva, objDebugInfo, objListParty);
        else if (GameCanvas.currentDlg == null && GameCanvas.currentPop == null && !isNotPaintTouchControl())
        {
            setShowMenuChat(true);
            setShowUI(true);
            createUI();
            return;
        }
        setShowUI(false);
        setAbleSelectSkill(false);
        setShowMenuChat(false);
    }

    public void setShowMenuChat(bool isA) { }

    public void setShowMenuTop() { }

    public bool isBiThoiMien() => default;
}
