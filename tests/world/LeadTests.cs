using Kessar.Engine;

namespace Kessar.Tests;

// What leads the hero goes on, and leaves him his windows.
public sealed class LeadTests : SteppedGame
{
    const int Town = 1, Field = 2, School = 72, FarSchool = 27, Minute = 60 * FRAMES_A_SECOND;

    public LeadTests()
    {
        arrive("Mai");
        command("/level 40");
        // No item is to shorten the way.
        Array.Clear(Me.listItemBag);
        Array.Clear(server.Game.Players.Single().Self.Bag);
    }

    // The side quest is to be had in the town.
    void BeLedToTownFrom(int map)
    {
        travel(map);
        Map.clickTask(MapScr.SIDE_ROW, null);
        until(() => Me.isFindPath, "the way");
    }

    static object Open => GameCanvas.currentDlg ?? (object)GameCanvas.currentPop;

    // From the ring of entries round an NPC.
    void Choose(string caption)
    {
        until(() => GameCanvas.menu != null && IndexOf(caption) >= 0, caption);
        tap((UIObject)MenuQor.gI().rectVong.Children[IndexOf(caption)]);
    }

    static int IndexOf(string caption) => MenuQor.gI().listMenu.FindIndex(entry => entry.caption == caption);

    [Theory]
    [InlineData("friends")]
    [InlineData("messages")]
    [InlineData("settings")]
    [InlineData("the quest log")]
    [InlineData("a player's sheet")]
    public void Whatever_the_player_opens_on_his_way_stays_open_and_he_is_led_on_when_he_closes_it(string window)
    {
        BeLedToTownFrom(Field);
        switch (window)
        {
            case "friends": Map.doShowFriendUI(); break;
            case "messages": Map.doShowListChatTab(); break;
            case "settings": SettingPopupQor.gI().init(); break;
            case "the quest log": Map.doTaskPopup(); break;
            default:
                command("/join Lan");
                Service.gI().viewInfo("Lan", Char.NO_CHAR, false, 0);
                break;
        }
        until(() => Open != null, window);
        object opened = Open;
        frames(Minute);
        Assert.Equal((opened, true), (Open, Me.isInWaypoint()));

        GameCanvas.endPopup();
        within(2, () => isOnMap(Town), "the next map");
    }

    [Fact]
    public void Whoever_founds_a_clan_on_his_way_has_time_to_name_it()
    {
        const int Herald = 32;
        BeLedToTownFrom(FarSchool);
        until(() => isOnMap(School) && Me.isFindPath, "the herald's town");
        NpcGame herald = MapScr.getNpc(Herald);
        until(() => Math.Abs(herald.x - Me.x) < LoadMapgame.size, "the herald");
        Me.focusOn(herald);
        strike(Key.Return);
        Choose("Gia tộc");
        Choose("Lập gia tộc");
        until(() => GameCanvas.currentDlg is InputDialog, "the question for its name");
        write("Sao");
        frames(Minute);
        Assert.Equal((true, "Sao", School), (GameCanvas.currentDlg is InputDialog, GameCanvas.inputDlg.tfInput.text, (int)LoadMapgame.mapID));

        strike(Key.Escape);
        within(60, () => isOnMap(Town), "the next map");
    }

    // Nobody is at the keyboard.
    [Fact]
    public void What_comes_by_itself_holds_up_no_quest()
    {
        Map.clickTask(MapScr.SIDE_ROW, null);
        until(() => GameCanvas.currentPop is ChatTaskPopupQor, "the quest");
        press(mText.nhan);
        command("/menu");
        until(() => isOnMap(Field), "its ground");
        command("/trade");
        within(60, () => AutomaticPopupQor.isAuto, "the hunt");
        command("/menu");
        within(120, () => Char.taskPhu.index == 1, "the last of its monsters");
        command("/dialog");
        command("/menu");
        within(60, () => GameCanvas.currentPop is ChatTaskPopupQor, "the thanks");
    }
}
