/*
 * Checks by screen pixels that a second Camera, shown through a CameraView, draws only the layers
 * it does not hide and stays inside its rectangle. The two Hidden masks complement each other, so
 * the floor on layer 8 belongs to the small camera alone.
 */
using System.Numerics;

namespace Kessar.Engine.Tests;

public class CameraTests : OnStage
{
    [Fact]
    public void A_second_camera_shows_its_own_layers_in_its_own_rectangle()
    {
        const int small = 8;
        Stage.Camera.Hidden = 1u << small;
        Camera camera = new(Stage.World, "small") { Hidden = ~(1u << small), HalfHeight = 10, Background = Blue, Position = new(100, 0) };
        _ = new CameraView(Stage.Canvas, "view", camera) { Position = new(300, 200), Size = new(200, 100) };

        // Far from the main view, and longer than the small view.
        TileLayer floor = new(Stage.World, "floor", 1, 1) { CellSize = 200, Layer = small, Color = Green, Position = new(100, 0) };
        floor[0] = Plain();
        _ = new WorldSprite(Stage.World, "other") { Sprite = Plain(), Color = Red, Position = new(100, 0), ScaleX = 20, ScaleY = 20, Order = 1 };

        // HalfHeight 10 over 100 pixels gives 5 pixels a unit, so the floor is 1000 pixels wide,
        // with its corner at the view's centre. The view reaches 100 pixels sideways and 50 down,
        // hence black at 105 and -55.
        Vector2 centre = Middle + new Vector2(300, 200);
        Assert.Equal(
            [Blue, Green, Green, Color.Black, Color.Black],
            new Vector2[] { new(-5, 5), new(5, -5), new(95, -45), new(105, -45), new(95, -55) }.Select(offset => Seen(centre + offset)));
    }
}
