using Kessar.Engine;

namespace Kessar.Tests;

public class WorldTests : MapTest
{
    static readonly List<string> log = [];

    class Walker(string who) : Char
    {
        public override void update() => log.Add(who);
    }

    class Shopkeeper : NpcGame
    {
        public override void update() => log.Add("npc");
    }

    class Flash : EffectObj
    {
        public override void update() => log.Add($"effect, camera at {LoadMapgame.cm.X}");
        public override void close() => log.Add("effect closed");
    }

    class Puff : Effect02
    {
        public override void update() => log.Add("puff");
    }

    [Fact]
    public void A_tick_moves_camera_effects_others_me_and_the_rest_in_this_order()
    {
        Build(40, new byte[40 * 25]);
        MapScr.loadCamera(false);
        LoadMapgame.cm = LoadMapgame.cmTo = new(9999, 0);
        log.Clear();
        Char.mChar = new Walker("me") { HP = 1 };
        MapScr.listCharInMap.AddRange([new Walker("first"), new Walker("second")]);
        MapScr.listNpc.Add(new Shopkeeper());
        MapScr.listEffectObj.Add(new Flash { isRemove = true });
        Effect02.vEffect2.Add(new Puff());
        InfoMeObj.infoWaitToShow.Clear();

        MapScr.gI().update();
        Assert.Equal([$"effect, camera at {40 * 24 - 512}", "effect closed", "first", "second", "me", "npc", "puff"], log);
        Assert.Empty(MapScr.listEffectObj);
        Assert.Equal(1, MapScr.gI().runArrow);
    }

    [Fact]
    public void The_dead_have_one_command_until_they_live_again()
    {
        Build(40, new byte[40 * 25]);
        MapScr screen = MapScr.gI();
        Me.HP = 0;
        screen.update();
        Assert.Same(screen.cmdDead, screen.center);
        Assert.True(screen.isNotPaintTouchControl());
        Me.HP = 1;
        screen.update();
        Assert.Null(screen.center);
    }

    [Fact]
    public void Leaving_a_map_locks_the_player_and_empties_it()
    {
        Build(40, new byte[40 * 25]);
        MapScr screen = MapScr.gI();
        screen.loadGameScr();
        MapScr.listCharInMap.Add(new());
        MapScr.listMob.Add(new());
        TeamListPopupQor.listParty.AddRange([new(1, 0, "a", 0, 0, 0, false), new(2, 0, "b", 0, 0, 0, false)]);
        MapScr.isShowBox = true;
        Me.charFocus = MapScr.listCharInMap[0];

        MapScr.clearMap();
        Assert.True(Char.ischangingMap && Char.isLockKey);
        Assert.False(MapScr.isShowBox);
        Assert.Null(Me.charFocus);
        Assert.Empty(MapScr.listCharInMap);
        Assert.Empty(MapScr.listMob);
        Assert.Equal(2, TeamListPopupQor.listParty.Count);
        screen.fixUpdate();
        Assert.False(screen.objBg.Active);

        TeamListPopupQor.listParty.RemoveAt(0);
        MapScr.clearMap();
        Assert.Empty(TeamListPopupQor.listParty);
    }

    [Fact]
    public void Exits_are_marked_at_the_side_they_lead_to()
    {
        Build(40, new byte[40 * 25]);
        LoadMapgame.vLink.AddRange([new(0, 360, 24, 384), new(936, 360, 960, 384), new(400, 0, 448, 24), new(400, 576, 448, 600), new(100, 360, 900, 384)]);
        MapScr.gI().runArrow = 3;
        MapScr.gI().paintWaypointArrow();
        Assert.Equal([(37f, 352f), (923, 352), (424, 59), (424, 563)], MapScr.imgWaypoint[..4].Select(arrow => (arrow.x, arrow.y)));
        Assert.Null(MapScr.imgWaypoint[4]);

        mSpriteRender arrow = MapScr.imgWaypoint[0];
        MapScr.resetvGo();
        Assert.True(arrow.obj.Destroyed);
        Assert.Empty(LoadMapgame.vLink);
    }

    /// Dead with auto-play on: revived on the spot while that lasts, then brought home.
    [Theory]
    [InlineData(10, 5, 4, 2)]
    [InlineData(0, 5, 5, 5)]
    public void Auto_play_brings_the_dead_back(int gold, sbyte revivals, int seconds, sbyte left)
    {
        Build(40, new byte[40 * 25]);
        MapScr.timeHoiSinh = 0;
        (AutomaticPopupQor.isAuto, AutomaticPopupQor.numberHoiSinh) = (true, revivals);
        try
        {
            (Me.HP, Me.luong) = (0, gold);
            MapScr screen = MapScr.gI();
            for (int i = 0; i < seconds + 10; i++)
            {
                now += 1001;
                screen.update();
            }
            Assert.Equal(left, AutomaticPopupQor.numberHoiSinh);
        }
        finally
        {
            AutomaticPopupQor.isAuto = false;
        }
    }
}
