/*
 * Plays against a running practice server and checks that zones, channels and handbook entries
 * take the hero where they promise. The constructor logs the hero in, then each test works through
 * the client's own menus and buttons. Answers arrive some frames after a request, so the tests
 * wait with until or exchange before they look at the result.
 */
namespace Kessar.Tests;

// Zones, channels and the handbook against the practice server.
public class ZoneTests : SteppedGame
{
    /// <summary>
    /// xUnit builds a new instance for each case, so each starts with a fresh login. The tests find
    /// controls by their captions, such as "Channel 2", which is why the language is fixed.
    /// </summary>
    public ZoneTests() => arrive("Mai", language: mText.L_EN);

    void OpenZones()
    {
        Map.doButIcon(MapScr.BUT_ZONES);
        until(() => GameCanvas.currentPop is ZonePopupQor, "the zones");
    }

    [Fact]
    public void The_player_can_change_zone_and_channel()
    {
        OpenZones();
        press("3");
        press(mText.select);
        until(() => LoadMapgame.zoneID == 3 && isOnMap(1), "zone 3");

        OpenZones();
        Assert.Equal(1, LoadMapgame.KenhID);
        // The hero is already on channel 1, so choosing it asks nothing.
        press("Channel 1");
        Assert.Null(GameCanvas.currentDlg);
        press("Channel 2");
        Assert.DoesNotContain(mText.chuyenKenhRoiNhom, GameCanvas.msgdlg.text);
        press(mText.khong);
        // Changing channel costs the party, so the same question must now end with the warning
        // that was absent before.
        Service.gI().createParty();
        exchange();
        press("Channel 2");
        Assert.EndsWith(mText.chuyenKenhRoiNhom, GameCanvas.msgdlg.text);
        press(mText.YES);
        until(() => GameCanvas.currentScr is ServerSelectScr, "the login screen");
        Assert.Equal((true, server.Port, null), (ServerSelectScr.isChangeKenh, ServerSelectScr.portChangeKenh, GameCanvas.currentPop));
    }

    [Fact]
    public void The_handbook_leads_to_its_NPC_only_from_its_level_on()
    {
        TanThuTemplate entry = TanThuPopupQor.listTanThu[0];
        Map.doButIcon(MapScr.BUT_GUIDE);
        // Raised above the new hero's level, the entry must refuse: the window stays open and no
        // walk begins.
        entry.level = 10;
        press(mText.thucHien);
        Assert.Equal((true, false), (GameCanvas.currentPop is TanThuPopupQor, MapScr.isMoveToNpc));

        entry.level = 1;
        press(mText.thucHien);
        // The player opens the bag on the way.
        Map.doHanhTrang();
        // Arrival means that the automatic walk has ended within 60 units of the NPC, not merely
        // passed it.
        until(() => !Me.isMoveAutoToTarget && MapScr.getNpc(entry.npcID) is { } npc && Math.Abs(Me.x - npc.x) < 60, "the NPC");
        // Gives the NPC's words time to arrive. They must wait behind the open bag and appear once
        // it is closed.
        exchange();
        exchange();
        Assert.Same(BagPopupQor.gI(), GameCanvas.currentPop);
        BagPopupQor.gI().close();
        until(() => GameCanvas.currentPop is ChatTaskPopupQor, "the NPC's words");
    }

    [Theory]
    [InlineData(1, "Potions")]
    [InlineData(2, "Weapons")]
    [InlineData(3, "Chest")]
    [InlineData(4, "Zone")]
    [InlineData(5, "Books")]
    [InlineData(6, "Strengthen")]
    [InlineData(7, "Daily quest")]
    [InlineData(8, "Travel")]
    [InlineData(9, "Contests")]
    public void Each_entry_of_the_handbook_leads_on_foot_to_its_service(int entry, string promised)
    {
        command("/level 20");
        // No item is to shorten the way.
        Array.Clear(Me.listItemBag);
        // The server keeps its own bag, so clearing the client's copy alone would leave the items
        // usable there.
        Array.Clear(server.Game.Players.Single().Self.Bag);
        travel(2);
        Map.doButIcon(MapScr.BUT_GUIDE);
        TanThuPopupQor.gI().clickTab(entry);
        press(mText.thucHien);
        // The caption must not be visible yet, or the wait below would end at once without proving
        // that the hero reached the service.
        Assert.Null(shown(promised));
        until(() => shown(promised) != null, promised);
    }
}
