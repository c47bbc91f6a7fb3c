/*
 * Checks the map screen's handling of death, of leaving a map, of exit arrows and of revival
 * during auto-play. The tests need no server: Build lays out a blank map of 40 by 25 tiles, the
 * state is set directly on Me, MapScr and the popups, and update or a static method of MapScr does
 * the work. Much of that state is static, so a test fills in what it depends on before it acts.
 */
namespace Kessar.Tests;

public class WorldTests : MapTest
{
    [Fact]
    public void The_dead_have_one_command_until_their_revival()
    {
        Build(40, new byte[40 * 25]);
        MapScr screen = MapScr.gI();
        Me.HP = 0;
        // Setting HP changes no button by itself; the update after it puts the command in place,
        // and the next one takes it away.
        screen.update();
        Assert.Same(screen.cmdDead, screen.center);
        Assert.True(screen.isNotPaintTouchControl());
        Me.HP = 1;
        screen.update();
        Assert.Null(screen.center);
    }

    [Fact]
    public void Leaving_a_map_locks_the_hero_and_clears_the_map()
    {
        Build(40, new byte[40 * 25]);
        MapScr screen = MapScr.gI();
        screen.loadGameScr();
        MapScr.listCharInMap.Add(new());
        MapScr.listMob.Add(new());
        MapScr.startLanterns(0, 0);
        // With two members the party outlives the map change. Further down one is removed, and
        // clearMap then drops the party that is left with a single member.
        TeamListPopupQor.listParty.AddRange([new(1, 0, "a", 0, 0, 0, false), new(2, 0, "b", 0, 0, 0, false)]);
        new PopupQor().show();
        Me.charFocus = MapScr.listCharInMap[0];
        Me.vCharFocus.Add(Me.charFocus);
        Me.listMonsterFocus.Add(MapScr.listMob[0]);

        MapScr.clearMap();
        Assert.True(Char.ischangingMap && Char.isLockKey);
        Assert.Null(GameCanvas.currentPop);
        Assert.Null(Me.charFocus);
        // Auto-play would wait for the end of an attack that no longer exists.
        Assert.Equal(0, Me.vCharFocus.Count + Me.listMonsterFocus.Count);
        Assert.Empty(MapScr.listCharInMap);
        Assert.Empty(MapScr.listMob);
        Assert.Empty(MapScr.listLanterns);
        Assert.Equal(2, TeamListPopupQor.listParty.Count);
        // The background is checked after fixUpdate, not straight after clearMap.
        screen.fixUpdate();
        Assert.False(screen.objBg.Active);

        TeamListPopupQor.listParty.RemoveAt(0);
        MapScr.clearMap();
        Assert.Empty(TeamListPopupQor.listParty);
    }

    [Fact]
    public void Exits_are_marked_at_their_side_of_the_map()
    {
        Build(40, new byte[40 * 25]);
        LoadMapgame.vLink.AddRange([new(0, 360, 24, 384), new(936, 360, 960, 384), new(400, 0, 448, 24), new(400, 576, 448, 600), new(100, 360, 900, 384)]);
        MapScr.gI().runArrow = 3;
        MapScr.gI().paintWaypointArrow();
        // The arrows keep a distance from the inner edge of their exit: 24 + 13 = 37 on the left,
        // 936 - 13 = 923 on the right, 24 + 35 = 59 at the top and 576 - 13 = 563 at the bottom.
        // At top and bottom x is the exit's middle, (400 + 448) / 2 = 424. The fifth exit touches
        // no border and gets no arrow.
        Assert.Equal([(37f, 352f), (923, 352), (424, 59), (424, 563)], MapScr.imgWaypoint[..4].Select(arrow => (arrow.x, arrow.y)));
        Assert.Null(MapScr.imgWaypoint[4]);

        // The arrow is kept in a variable so that its object can still be examined after the
        // reset.
        mSpriteRender arrow = MapScr.imgWaypoint[0];
        MapScr.resetvGo();
        Assert.True(arrow.obj.Destroyed);
        Assert.Empty(LoadMapgame.vLink);
    }

    // Seconds after death, and the requests sent by then: F6 for a revival on the spot, F7 for the return to town.
    [Theory]
    [InlineData(5, 10, 5, false, 3, "")]
    [InlineData(5, 10, 5, false, 14, "F6 F6")]
    [InlineData(5, 0, 5, false, 20, "")] // no gold
    [InlineData(5, 0, 5, true, 14, "")]
    [InlineData(5, 0, 5, true, 19, "F7")]
    [InlineData(5, 0, 5, true, 24, "F7 F7")]
    [InlineData(130, 10, 5, true, 20, "")]
    public void Auto_play_requests_a_revival_or_the_return_to_town(short map, int gold, sbyte revivals, bool isGoBack, int seconds, string sent)
    {
        RecordingSession session = new();
        Service.instance = new() { session = session };
        LoadMapgame.mapID = map;
        Build(40, new byte[40 * 25]);
        (AutomaticPopupQor.isAuto, AutomaticPopupQor.numberHoiSinh, AutomaticPopupQor.isGoBack) = (true, revivals, isGoBack);
        (Me.HP, Me.luong) = (0, gold);
        for (int i = 0; i < seconds; i++)
        {
            // Each round lasts just over a second, so a wait of whole seconds cannot fall short by
            // rounding.
            now += 1001;
            MapScr.gI().update();
            session.Answer();
        }
        // Other messages are left out. The commands are signed bytes: -10 prints as F6 and -9 as
        // F7. No revival arrives in this test, so a second entry in the expected text is a
        // repeated request.
        Assert.Equal(sent, string.Join(' ', session.Sent.Where(m => m.command is -9 or -10).Select(m => $"{(byte)m.command:X2}")));
    }
}
