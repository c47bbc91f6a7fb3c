namespace Kessar;

/// Opens the windows of the game and sets the soft keys of its lists.
public partial class MapScr
{
    public void openPopup(int typeUI) { }

    public void doHanhTrang() { }

    public void doMiniMenuInforMe() { }

    public void doMiniInfo() { }

    public void doTaskPopup() { }

    public void changeTaskInfo() { }

    public void doShowTeam() { }

    public void doShowRankedListUI(string title, int type) { }

    public void doShowListThachDau() { }

    public void doShowFriendUI() { }

    public void doShowEnemy() { }

    public void doClan() { }

    public void doOpenZone() { }

    public void doCloseHaiPhut() { }

    public void setEnemiesCommand() { }

    public void setDunListCommand() { }

    public void setRankedListCommand() { }

    public void doSetEnemiesCmd() { }

    public void domenuFindTeamCenter() { }

    public void doSetDunListCommand() { }

    public void doSetRankedListCommand(bool index) { }

    public void domenuEnemieLeft() { }

    public void viewMemberInfo() { }
}
