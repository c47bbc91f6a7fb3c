/*
 * Checks how the tree of display objects is run, drawn and destroyed. Diary writes a line in each
 * callback, so the order within a frame can be compared as a list. Seen paints the stage and
 * returns the colour of one pixel, so with overlapping boxes the colour tells which one is on top.
 * Frames run either through Frame with its fixed length or by calling GameLoop.Frame with a length
 * the test chooses.
 */
using System.Numerics;

namespace Kessar.Engine.Tests;

public class TreeTests : OnStage
{
    /// <summary>
    /// Times are written in whole milliseconds, read from the clock at the moment of the callback.
    /// </summary>
    sealed class Diary(List<string> lines) : Behaviour, IPressHandler
    {
        protected override void Start() => lines.Add("start");
        protected override void Gui() => lines.Add("gui");
        public void OnPointerDown(PointerEvent eventData) => lines.Add("down");
        protected override void Frame() => lines.Add($"frame {Clock.Delta * 1000:0}");
        protected override void Step() => lines.Add($"step {Clock.Delta * 1000:0}");
        protected override void LateFrame() => lines.Add($"late {Clock.Delta * 1000:0}");
    }

    sealed class Failing(DisplayObject parent) : DisplayObject(parent), IAnimated
    {
        public void Advance(float seconds) => throw new InvalidOperationException();
    }

    [Fact]
    public void A_frame_keeps_its_order_and_a_step_sees_its_own_length()
    {
        List<string> lines = [];
        Box(Stage.Canvas, Red).Add(new Diary(lines));

        Input.Touch(0, TouchPhase.Began, Middle);
        // Two step lengths make 40 ms, so two steps of 20 run. The late callback reads 40 again:
        // the steps change the delta only while they last. The touch arrives before the frame
        // callback.
        GameLoop.Frame(2 * Clock.StepLength);

        Assert.Equal(["start", "gui", "down", "frame 40", "step 20", "step 20", "late 40"], lines);
        Release(Middle);
    }

    [Fact]
    public void A_long_pause_is_not_caught_up()
    {
        List<string> lines = [];
        Stage.World.Add(new Diary(lines));
        GameLoop.Frame(60);
        // A minute would be 3000 steps of 20 ms; the loop drops what exceeds its limit.
        Assert.InRange(lines.Count(line => line.StartsWith("step")), 2, Clock.MostSteps);
    }

    [Fact]
    public void A_failing_animation_is_reported_and_the_frame_goes_on()
    {
        List<Exception> errors = [];
        List<string> lines = [];
        // The diary hangs on the failing object itself, so its late callback shows that even this
        // object is still served.
        new Failing(Stage.World).Add(new Diary(lines));
        GameLoop.Failed += errors.Add;
        Frame();
        // The event is static and would otherwise keep the list and report errors of later tests
        // to it.
        GameLoop.Failed -= errors.Add;

        Assert.Single(errors);
        Assert.StartsWith("late", lines[^1]);
    }

    [Fact]
    public void A_destroyed_object_equals_null_at_once_with_its_children()
    {
        List<string> lines = [];
        UIImage window = Box(Stage.Canvas, Red), button = Box(window, Green);
        Diary diary = button.Add(new Diary(lines));

        window.Destroy();

        // The variables still hold their objects; the comparison itself treats a destroyed object
        // as null.
        Assert.True(window == null && button == null && diary == null);
        Assert.Null(Pointers.Hit(Middle));
        Frame();
        // The diary was destroyed before its first frame, so not even its start may run.
        Assert.Empty(lines);
        Assert.Equal(Color.Black, Seen(Middle));
    }

    [Fact]
    public void Children_added_to_a_destroyed_object_are_destroyed_too()
    {
        List<string> lines = [];
        UIImage window = Box(Stage.Canvas, Red), moved = Box(Stage.Canvas, Blue);
        window.Destroy();

        UIImage late = Box(window, Green);
        Diary diary = late.Add(new Diary(lines));
        // Moving a living object under a destroyed one destroys it as well.
        moved.SetParent(window);
        Frame();

        Assert.True(late == null && diary == null && moved == null);
        Assert.Empty(lines);
        Assert.Empty(Stage.Canvas.Children);
    }

    [Fact]
    public void The_canvas_draws_in_tree_order_over_the_world()
    {
        _ = new WorldSprite(Stage.World, "world") { Sprite = Plain(), Order = 99 };
        UIImage first = Box(Stage.Canvas, Red), second = Box(Stage.Canvas, Green);
        Box(first, Blue);
        Assert.Equal(Green, Seen(Middle));

        // Index 0 is drawn first, so green goes to the bottom. Blue wins over red because a child
        // is drawn after its parent.
        second.SetIndex(0);
        Assert.Equal(Blue, Seen(Middle));
    }

    [Fact]
    public void Raising_a_destroyed_object_does_not_bring_it_back()
    {
        UIImage window = Box(Stage.Canvas, Red), closed = Box(window, Green);
        closed.Destroy();

        closed.SetIndex(0);

        Assert.Empty(window.Children);
    }

    /// <summary>
    /// The order decides first. Between equal orders the sprite created later is on top, even
    /// though its parent is the older one.
    /// </summary>
    [Fact]
    public void The_world_is_drawn_by_order_and_then_by_age()
    {
        Sprite plain = Plain();
        DisplayObject early = new(Stage.World), late = new(Stage.World);
        WorldSprite high = new(late, "high") { Sprite = plain, Color = Red, Order = -1 };
        _ = new WorldSprite(late, "older") { Sprite = plain, Color = Green, Order = -30 };
        _ = new WorldSprite(early, "younger") { Sprite = plain, Color = Blue, Order = -30 };
        Assert.Equal(Red, Seen(Middle));

        high.Visible = false;
        Assert.Equal(Blue, Seen(Middle));

        // Lifts the children of this parent over others of equal order only: the next sprite, at
        // -29, still covers them at -30.
        late.IsForemost = true;
        Assert.Equal(Green, Seen(Middle));
        WorldSprite higher = new(early, "higher") { Sprite = plain, Color = Red, Order = -29 };
        Assert.Equal(Red, Seen(Middle));

        // Its own order of 9 does not count while it follows another sprite. It lies directly
        // below that one and above the sprites at -30, even when the other is hidden. Once
        // released, 9 counts again and beats 8.
        WorldSprite companion = new(early, "companion") { Sprite = plain, Color = Blue, Order = 9, RightBehind = higher };
        Assert.Equal(Red, Seen(Middle));
        higher.Visible = false;
        Assert.Equal(Blue, Seen(Middle));
        companion.RightBehind = null;
        _ = new WorldSprite(early, "highest") { Sprite = plain, Color = Green, Order = 8 };
        Assert.Equal(Blue, Seen(Middle));
    }

    [Fact]
    public void Children_inherit_transform_clip_and_visibility_not_colour()
    {
        UIImage parent = Box(Stage.Canvas, Red.WithAlpha(0)), child = Box(parent, Green, size: 10);
        (parent.ScaleX, parent.ScaleY, parent.Rotation, child.X) = (2, 2, 90, 50);
        // The child's offset of 50 is doubled and turned upwards, so its centre is 100 above the
        // middle and it covers 90 to 110. The parent ends at 100, between the two points. Its
        // alpha of 0 does not reach the child.
        Vector2 inside = Middle + new Vector2(0, 95), outside = Middle + new Vector2(0, 105);
        Assert.Equal([Green, Green], [Seen(inside), Seen(outside)]);

        parent.Clips = true;
        Assert.Equal([Green, Color.Black], [Seen(inside), Seen(outside)]);
        // Touches follow the clip as the picture does.
        Assert.Equal([child, null], [Pointers.Hit(inside), Pointers.Hit(outside)]);

        parent.Active = false;
        Assert.Equal(Color.Black, Seen(inside));
    }
}
