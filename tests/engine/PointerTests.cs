/*
 * Plays touches and wheel turns on an empty stage and checks which handlers hear them and how far
 * a scroll list moves. Handlers write into one shared log, so a test compares the whole order of
 * events as one string. Rows builds the usual scene; Press, Drag and Release then each feed one
 * input and run one frame, while Wait runs frames without new input.
 */
using System.Numerics;

namespace Kessar.Engine.Tests;

public class PointerTests : OnStage
{
    /// <summary>
    /// xUnit makes a new instance for each case, so the log starts empty.
    /// </summary>
    readonly List<string> log = [];

    sealed class Button(string name, List<string> log, Action<string>? then = null) : Behaviour, IPressHandler
    {
        public void OnPointerDown(PointerEvent eventData) => Log("down");
        public void OnPointerUp(PointerEvent eventData) => Log("up");
        public void OnPointerClick(PointerEvent eventData) => Log("click");

        void Log(string what)
        {
            log.Add($"{name} {what}");
            // Runs after the entry is written, so an event that destroys its own window is still
            // in the log.
            then?.Invoke(what);
        }
    }

    sealed class LoggingList(List<string> log) : ScrollView
    {
        public override void OnBeginDrag(PointerEvent eventData)
        {
            log.Add("list scrolls");
            base.OnBeginDrag(eventData);
        }
    }

    // A view of 100 pixels on one cell of 1000, scrolled to the top.
    UIObject Rows()
    {
        UIImage view = Box(Stage.Canvas, Red), rows = Box(view, Green, size: 1000);
        // The button sits on the content and the list on its parent, so a press meets the cell
        // first. The content can travel 1000 - 100 = 900.
        rows.Add(new Button("cell", log));
        ScrollView list = view.Add(new LoggingList(log));
        (list.Content, list.Position) = (rows, 0);
        return rows;
    }

    /// <summary>
    /// The default of 120 frames is two seconds of frame time, enough for a glide or spring to
    /// settle.
    /// </summary>
    void Wait(int frames = 120)
    {
        for (int i = 0; i < frames; i++) Frame();
    }

    /// <summary>
    /// Both buttons cover the middle. If "down" destroys the window, "below" is the topmost one
    /// when the finger lifts, yet it must get neither the up nor the click.
    /// </summary>
    [Theory]
    [InlineData("down", "top down")]
    [InlineData("up", "top down, top up")]
    [InlineData("click", "top down, top up, top click")]
    public void A_touch_that_destroys_its_window_reaches_nothing_below(string fatal, string expected)
    {
        Box(Stage.Canvas, Red).Add(new Button("below", log));
        UIImage window = Box(Stage.Canvas, Green);
        Box(window, Blue).Add(new Button("top", log, what => { if (what == fatal) window.Destroy(); }));

        Tap(Middle);

        Assert.Equal(expected, string.Join(", ", log));
    }

    /// <summary>
    /// The small child takes the hit but has no handler, so its parent gets the touch. The window
    /// reaches 50 pixels from the middle: 10 leaves the child but not the window and clicks, 80
    /// leaves both and does not.
    /// </summary>
    [Theory]
    [InlineData(10, "window down, window up, window click")]
    [InlineData(80, "window down, window up")]
    public void A_parent_takes_a_touch_and_clicks_unless_the_finger_left(float way, string expected)
    {
        UIImage window = Box(Stage.Canvas, Red);
        window.Add(new Button("window", log));
        Box(window, Color.Clear, size: 10);

        Press(Middle);
        Release(Middle + new Vector2(way, 0));

        Assert.Equal(expected, string.Join(", ", log));
    }

    /// <summary>
    /// At a zoom of 2.5 the limit lies between 12 and 13 pixels. It is not simply proportional: 13
    /// scaled to a zoom of 1.5 would be 7.8, yet 9 still clicks.
    /// </summary>
    [Theory]
    [InlineData(12, "cell down, cell up, cell click")]
    [InlineData(13, "cell down, list scrolls, cell up")]
    [InlineData(9, "cell down, cell up, cell click", 1.5f)]
    [InlineData(18, "cell down, cell up, cell click", 4)]
    public void A_press_that_becomes_a_drag_scrolls_and_does_not_click(float way, string expected, float zoom = 2.5f)
    {
        UIImage.PixelsPerUnit = zoom;
        Rows();
        Press(Middle);
        Drag(Middle + new Vector2(0, way));
        // Becoming a drag must not end the press; the up comes only when the finger lifts.
        Assert.DoesNotContain("cell up", log);
        Release(Middle + new Vector2(0, way));
        Assert.Equal(expected, string.Join(", ", log));
    }

    /// <summary>
    /// The finger moves 40 in steps of 10. The first step is below the drag limit and is not made
    /// up later, so a rested list has moved 30. Without the rest it must reach at least 100.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 600)]
    [InlineData(30, 30, 31)]
    public void A_list_glides_on_unless_the_finger_rested(int rest, float least, float most)
    {
        UIObject rows = Rows();
        float start = rows.Y;
        Press(Middle);
        for (int i = 1; i <= 4; i++) Drag(Middle + new Vector2(0, 10 * i));
        Wait(rest);
        Release(Middle + new Vector2(0, 40));
        Wait();
        Assert.InRange(rows.Y - start, least, most);
    }

    [Theory]
    [InlineData(0, "cell down, list scrolls, cell up, cell down, cell up", 0)]
    [InlineData(240, "cell down, list scrolls, cell up, cell down, cell up, cell click", 0)]
    public void A_touch_stops_a_gliding_list_and_clicks_only_if_it_is_slow(int rest, string expected, float most)
    {
        UIObject rows = Rows();
        Press(Middle);
        for (int i = 1; i <= 4; i++) Drag(Middle + new Vector2(0, 20 * i));
        Release(Middle + new Vector2(0, 80));
        Wait(rest);
        Press(Middle);
        // Read after the frame of the press, so any movement from here on counts as a failure to
        // stop.
        float place = rows.Y;
        Release(Middle);
        Wait();
        Assert.Equal(expected, string.Join(", ", log));
        Assert.InRange(Math.Abs(rows.Y - place), 0, most);
    }

    sealed class Scale : Behaviour, IDragHandler
    {
        public float Set;

        /// <summary>
        /// Strictly more across than along: a way of (20, 20) is refused.
        /// </summary>
        public bool Takes(Vector2 way) => Math.Abs(way.X) > Math.Abs(way.Y);

        public void OnDrag(PointerEvent eventData) => Set += eventData.Delta.X;
    }

    /// <summary>
    /// The scale is nearer to the touch than the list. It takes (30, 10) and adds 30; it refuses
    /// (10, 30), which goes on to the list.
    /// </summary>
    [Theory]
    [InlineData(30, 10, 30, 0)]
    [InlineData(10, 30, 0, 30)]
    public void A_drag_goes_to_the_nearest_handler_of_its_direction(float x, float y, float set, float scrolled)
    {
        UIObject rows = Rows();
        Scale scale = Box(rows, Blue, size: 1000).Add<Scale>();
        float start = rows.Y;
        Press(Middle);
        Drag(Middle + new Vector2(x, y));
        Assert.Equal((set, scrolled), (scale.Set, rows.Y - start));
    }

    [Fact]
    public void A_list_glides_on_when_its_content_is_replaced()
    {
        UIObject rows = Rows();
        ScrollView list = rows.Parent!.Get<ScrollView>()!;
        Press(Middle);
        for (int i = 1; i <= 4; i++) Drag(Middle + new Vector2(0, 10 * i));
        Release(Middle + new Vector2(0, 40));
        float place = list.Offset.Y;
        // The old content is destroyed, but the offset and the glide belong to the list and stay.
        // The equal size keeps the same ends.
        list.Exchange(new(rows.Parent, "others") { Size = rows.Size });
        Assert.Equal((true, place), (rows.Destroyed, list.Offset.Y));
        Wait();
        Assert.InRange(list.Offset.Y - place, 40, 600);
    }

    [Fact]
    public void A_list_pulled_beyond_its_end_springs_back()
    {
        UIObject rows = Rows();
        float start = rows.Y;
        Press(Middle);
        // The list starts at its top, so a downward pull has nothing to scroll and goes past the
        // end.
        Drag(Middle - new Vector2(0, 30));
        Assert.True(rows.Y < start);
        Release(Middle - new Vector2(0, 30));
        Wait();
        Assert.Equal(start, rows.Y, 2);
    }

    /// <summary>
    /// One notch is 75. A hundred would be 7500 but stop at 900, and a notch upwards at the top
    /// moves nothing.
    /// </summary>
    [Theory]
    [InlineData(-1, 75)]
    [InlineData(-100, 900)]
    [InlineData(1, 0)]
    public void The_wheel_scrolls_within_the_ends(float notches, float way)
    {
        UIObject rows = Rows();
        float start = rows.Y;
        (Input.Pointer, Input.Wheel) = (Middle, notches);
        Wait();
        Assert.Equal(way, rows.Y - start, 1);
    }

    /// <summary>
    /// With both axes on, two notches across give 150 and one along gives 75. With only the
    /// horizontal axis on, it takes both: 150 + 75 = 225.
    /// </summary>
    [Theory]
    [InlineData(true, true, 150, 75)]
    [InlineData(false, true, 0, 75)]
    [InlineData(true, false, 225, 0)]
    public void Both_wheels_and_the_offset_move_only_enabled_axes(bool horizontal, bool vertical, float x, float y)
    {
        UIObject rows = Rows();
        ScrollView list = rows.Parent!.Get<ScrollView>()!;
        (list.Horizontal, list.Vertical) = (horizontal, vertical);
        list.Offset = Vector2.Zero;
        (Input.Pointer, Input.Wheel, Input.WheelAcross) = (Middle, -1, 2);
        Wait();
        Assert.Equal(new(x, y), Vector2.Round(list.Offset));

        list.Offset = new(5000, 5000);
        Assert.Equal(new(horizontal ? 900 : 0, vertical ? 900 : 0), list.Offset);

        // On a disabled axis the checks below compare 0 with 0, so only enabled axes are tested.
        UIImage mark = Box(rows, Blue, size: 10);
        mark.Position = new(horizontal ? -120 : 0, vertical ? 200 : 0);
        list.Centre(mark);
        Assert.Equal(0, horizontal ? mark.WorldPosition.X : 0, 1);
        Assert.Equal(0, vertical ? mark.WorldPosition.Y : 0, 1);
    }
}
