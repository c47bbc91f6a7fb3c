using Kessar.Engine;

namespace Kessar;

// The party's members on the left, the map's name and zone on the right.
public partial class MapScr
{
    /// <summary>The number of rows built.</summary>
    public static int countMember => instance?.partyPanel?.count ?? 0;

    public UIObject objListParty => partyPanel?.drawer.panel;
    public UIObject objBgZone => zoneLabel?.root;

    public void fixUpdateListParty()
    {
        if (GameCanvas.currentPop != null || isShowQuest || GameCanvas.menu != null) return;
        partyPanel?.update(TeamListPopupQor.listParty, BuffRows.count(buffRows));
    }

    public void updateZone()
    {
        if (!GameCanvas.isShowUI) return;
        zoneLabel ??= new(this);
        zoneLabel.update();
    }

    /// <summary>The party has ended: the quests take its place.</summary>
    public void setOutParty()
    {
        partyPanel?.clear();
        if (!isShowQuest) selectTab(PanelTabs.QUESTS);
    }
}
