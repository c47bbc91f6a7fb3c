/*
 * Checks how sprites, filled rectangles and texts are placed, sized and coloured in the world.
 * Callers give positions and sizes in design units, and getPositionWorld converts a design point
 * to the world position of the object. Each test gets a new map object as parent from the
 * constructor, and some destroy it to see what happens to its children.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

public class WorldObjectTests : GameTest
{
    readonly DisplayObject map;

    public WorldObjectTests() => map = new(Stage.World, "map");

    /// <summary>
    /// The distance has a small tolerance, because the conversion is done in floats.
    /// </summary>
    static void assertAt(float x, float y, DisplayObject o) =>
        Assert.True(Vector2.Distance(mSpriteRender.getPositionWorld(x, y), o.Position) < 1e-4f, $"{o.Position} is not the place of {x}, {y}");

    static (float, float) designSize(mSpriteRender s) => (MathF.Round(s.getWidth(), 3), MathF.Round(s.getHeight(), 3));

    [Theory]
    [InlineData(mSpriteRender.TOP_LEFT, 110, 55)]
    [InlineData(mSpriteRender.CENTER, 100, 50)]
    [InlineData(mSpriteRender.BOTTOM_CENTER, 100, 45)]
    [InlineData(mSpriteRender.TOP_CENTER, 100, 55)]
    [InlineData(mSpriteRender.BOTTTOM_LEFT, 110, 45)]
    [InlineData(mSpriteRender.BOTTOM_RIGHT, 90, 45)]
    [InlineData(6, 0, 0)]
    public void A_sprite_stands_with_its_anchor_on_the_design_point(int anchor, float centreX, float centreY)
    {
        // The picture of 80 by 40 pixels measures 20 by 10 design units. With its top left corner
        // at 100, 50 the centre is half of that further on: 110, 55. So y grows downwards, and an
        // anchor at the bottom gives 45. Anchor 6 leaves the sprite at the origin.
        mSpriteRender s = mSpriteRender.paintSetPosition(map, null, 100, 50, Pictures.blank(80, 40), 5, "s", anchor, 0);

        Assert.Equal((20, 10), designSize(s));
        assertAt(centreX, centreY, s.obj);
    }

    [Fact]
    public void Mirroring_downwards_keeps_the_previous_rotation()
    {
        mSpriteRender s = new(map, "s", Pictures.blank(80, 40), 5, true);
        s.setRotation(mSpriteRender.TRANS_ROT90);
        // Sets only the vertical flip, so the -90 degrees of the call before remain. TRANS_NONE
        // clears both.
        s.setRotation(mSpriteRender.TRANS_MIRROR_ROT180);
        Assert.Equal((-90f, false, true), (s.obj.Rotation, s.obj.FlipX, s.obj.FlipY));

        s.setRotation(mSpriteRender.TRANS_NONE);
        Assert.Equal((0f, false, false), (s.obj.Rotation, s.obj.FlipX, s.obj.FlipY));
    }

    [Fact]
    public void Painters_reuse_a_sprite_unless_its_parent_was_destroyed()
    {
        const short POTION = 961;
        Assert.Null(mSpriteRender.paint(map, null, null, 5, "s"));
        mSpriteRender s = mSpriteRender.paint(map, null, Pictures.blank(80, 40), 5, "s");
        // With no new picture the sprite comes back as it was. With one, the same sprite takes its
        // size: 40 by 8 pixels become 10 by 2 units.
        Assert.Same(s, mSpriteRender.paint(map, s, null, 5, "s"));
        Assert.Same(s, mSpriteRender.paint(map, s, Pictures.blank(40, 8), 5, "s"));
        Assert.Equal((10, 2), designSize(s));

        map.Destroy();
        // The sprite went with the map, so the painter has to make another under the new parent
        // instead of returning the old one.
        mSpriteRender anew = mSpriteRender.paintSetPosition(Stage.World, s, 3, 4, POTION, 5, "s", mSpriteRender.CENTER, -1);
        Assert.True(anew.obj.ActiveInTree);
        assertAt(3, 4, anew.obj);
    }

    [Fact]
    public void A_filled_rectangle_is_sized_in_design_units()
    {
        LoadData.init();
        mSpriteRender bar = new(map, "bar", 38f, 4f, 0xD8432F, 0);
        Assert.Equal((38, 4), designSize(bar));

        bar.setSize(19, 4);
        Assert.Equal((19, 4), designSize(bar));
    }

    [Theory]
    [InlineData(1.5f, 23, 0.012f)]
    [InlineData(2.5f, 27, 0.015f)]
    [InlineData(4.5f, 35, 0.03f)]
    public void A_world_text_takes_size_and_outline_from_the_zoom(float zoomLevel, int size, float outline)
    {
        zoom(1280, 720, zoomLevel);
        WorldText text = new mTextMesh(map, "Lan", mTextMesh.TAHOMA_7_YELLOW, "name").obj;

        Assert.Equal((size, outline), (text.FontSize, text.OutlineDistance));
        // At the same zoom, this font gets no outline.
        Assert.Equal(0, new mTextMesh(map, "Lan", mTextMesh.FONT_BIG_YELLOW, "name").obj.OutlineDistance);
    }

    [Fact]
    public void A_world_text_is_centred_by_its_first_call_even_at_the_origin()
    {
        mTextMesh name = new(map, "Minh Khôi", mTextMesh.FONT_NAME_WHITE, "name");
        // The text starts at the origin, so a call that skipped an unchanged position would leave
        // it uncentred. Its object stands at the left edge, half a width before the centre.
        name.setPositionCenter(0, 0);

        Assert.InRange(name.width(), 25, 45);
        assertAt(-name.width() / 2, 0, name.obj);
    }

    [Fact]
    public void All_outlines_share_one_colour()
    {
        mTextMesh first = new(map, "a", mTextMesh.FONT_NAME_WHITE, "name");
        Color wine = mTextMesh.outlineColor = new(0.5f, 0, 0);
        // The text already has this font, so its outline stays black. Only a change of font, or a
        // new text, picks up the shared colour.
        first.setColor(mTextMesh.FONT_NAME_WHITE);
        Assert.Equal(Color.Black, first.obj.OutlineColor);

        first.setColor(mTextMesh.FONT_NAME_BLUE);
        Assert.Equal(wine, first.obj.OutlineColor);
        Assert.Equal(wine, new mTextMesh(map, "b", mTextMesh.TAHOMA_7_WHITE, "name").obj.OutlineColor);
    }
}
