using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

public class CameraTests : MapTest
{
    [Theory]
    [InlineData(40, 480, 480 - 256 + 85, 20 * 24 - 192)]
    [InlineData(40, 30, 24, 20 * 24 - 192)] // the left edge
    [InlineData(40, 950, 40 * 24 - 24 - 512, 20 * 24 - 192)] // the right edge
    public void Entering_a_map_puts_the_hero_into_view(int columns, int x, float left, float top)
    {
        Build(columns, new byte[columns * 25]);
        (Me.x, Me.y) = (x, 480);
        MapScr.loadCamera(false);
        Assert.Equal(new Vector2(left, top), LoadMapgame.cm);
        Assert.Equal(LoadMapgame.cm, LoadMapgame.cmTo);
    }

    [Fact]
    public void The_cameras_place_is_the_top_left_corner_of_the_view()
    {
        Build(40, new byte[40 * 25]);
        MapScr.loadCamera(false);
        LoadMapgame.cm = LoadMapgame.cmTo = new(100, 50);
        LoadMapgame.updateCamera();
        Vector2 corner = Vector2.Transform(mSpriteRender.getPositionWorld(100, 50), LoadMapgame.objMap.WorldMatrix * Stage.Camera.ToScreen);
        Assert.Equal(0, corner.X, 2);
        Assert.Equal(0, corner.Y, 2);
    }

    [Fact]
    public void The_camera_glides_to_the_hero_and_stops_at_the_edges()
    {
        Build(40, new byte[40 * 25]);
        MapScr.loadCamera(false);
        (LoadMapgame.cm, LoadMapgame.cmTo) = (new(100, 100), new(200, 100));
        Step();
        Assert.Equal(104, LoadMapgame.cm.X, 3);

        LoadMapgame.cm = LoadMapgame.cmTo = new(9999, 9999);
        Step();
        Assert.Equal(new Vector2(40 * 24 - 512, 25 * 24 - 288), LoadMapgame.cm);
    }

    [Fact]
    public void A_narrow_map_stands_one_tile_left_of_the_middle()
    {
        Build(10, new byte[10 * 25]);
        MapScr.loadCamera(false);
        Step();
        Assert.Equal((240 - 512) / 2 + 24, LoadMapgame.cm.X);
    }

    [Fact]
    public void A_hit_shakes_the_camera_for_a_quarter_of_a_second()
    {
        Build(40, new byte[40 * 25]);
        MapScr.loadCamera(false);
        LoadMapgame.cm = LoadMapgame.cmTo = new(100, 50);
        LoadMapgame.setCameraShake();
        for (int i = 0; i < 13; i++)
        {
            Step();
            Assert.InRange(LoadMapgame.cm.X, 99.3f, 100.7f);
            Assert.InRange(Math.Abs(LoadMapgame.cm.Y - 50), 4.3f, 5.7f);
        }
        Step();
        Assert.InRange(Math.Abs(LoadMapgame.cm.Y - 50), 4, 5.6f);
        for (int i = 0; i < 300; i++) Step();
        Assert.Equal(50, LoadMapgame.cm.Y, 1);
    }

    [Fact]
    public void A_shake_does_not_continue_on_the_next_map()
    {
        Build(40, new byte[40 * 25]);
        LoadMapgame.cm = LoadMapgame.cmTo = new(0, 0);
        LoadMapgame.setCameraShake();
        (Me.x, Me.y) = (800, 480);
        MapScr.loadCamera(false);
        Vector2 entered = LoadMapgame.cm;
        Step();
        Assert.Equal(entered, LoadMapgame.cm);
    }

    [Fact]
    public void A_resting_camera_keeps_the_map_still_between_two_pixels()
    {
        zoom(640, 480, 1.5f);
        Build(40, new byte[40 * 25]);
        MapScr.loadCamera(false);
        LoadMapgame.cm = LoadMapgame.cmTo = new(101, 50);
        HashSet<Vector2> places = [];
        for (Me.x = 300; Me.x < 310; Me.x += 0.3f)
        {
            Step();
            LoadMapgame.glide();
            places.Add(LoadMapgame.objMap.WorldPosition);
        }
        Assert.Single(places);
    }

    static void Step() => InStep(LoadMapgame.updateCamera);
}
