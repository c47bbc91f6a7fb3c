/*
 * Checks how image buttons turn presses, releases and clicks into actions, colours and sprites.
 * Some tests call the pointer handlers directly; the others feed touches to Input, which take
 * effect as frames() runs, so each phase gets its own frames. The actions append to the shared
 * calls list, and its content and order are then compared with the expected ones. The later tests
 * place buttons in a scrolling list and in a window that its own button destroys.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

public class ButtonTests : GameTest
{
    /// <summary>
    /// Keeps the calls in the order they were made. xUnit creates a new object for each test, so
    /// the list starts empty.
    /// </summary>
    readonly List<string> calls = [];

    sealed class Act(List<string> calls, string name) : IActionQor
    {
        public void performAction() => calls.Add(name);
    }

    sealed class Popup(List<string> calls) : PopupQor
    {
        public override void performPopup(short idAction, short indexAction) => calls.Add($"popup {idAction}/{indexAction}");
    }

    /// <summary>
    /// Puts a button at the canvas origin, which touches reach at (640, 360), and runs frames so
    /// that it can be hit.
    /// </summary>
    ImageClickButton button()
    {
        ImageClickButton b = mUILib.createButton(Stage.Canvas, 0, 0, Pictures.blank(160, 80), new Act(calls, "click"));
        frames();
        return b;
    }

    [Fact]
    public void A_release_calls_one_action_and_a_click_calls_both()
    {
        ImageClickButton b = button();
        Popup popup = new(calls);
        (b.actionDown, b.actionUp, b.actionPopup, b.actionClick) = (new Act(calls, "down"), new Act(calls, "up"), popup, popup);
        (b.idAction, b.indexAction) = (3, 4);
        // Popup entries show which ids were passed. "up" is missing from the result because
        // actionPopup is called instead of actionUp; the click then calls the action given at
        // creation before actionClick.
        tap(b.image);
        Assert.Equal(["down", "popup 3/4", "click", "popup 3/4"], calls);
    }

    [Fact]
    public void A_press_tints_the_button_and_the_release_restores_it()
    {
        ImageClickButton plain = button();
        PointerEvent e = new();
        plain.OnPointerDown(e);
        Assert.Equal(new Color(0.8f, 0.8f, 0.8f), plain.image.Color);
        plain.OnPointerUp(e);
        Assert.Equal(Color.White, plain.image.Color);

        // A colour set beforehand stays at 0.5 during the press: it is neither replaced by 0.8 nor
        // multiplied to 0.4.
        plain.image.Color = new Color(0.5f, 0.5f, 0.5f);
        plain.OnPointerDown(e);
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f), plain.image.Color);

        Color own = new(0, 0, 1), pressed = new(1, 0, 0);
        ImageClickButton coloured = mUILib.createButton(Stage.Canvas, 0, 0, 10, 10, own, pressed, null);
        coloured.OnPointerDown(e);
        Assert.Equal(pressed, coloured.image.Color);
        coloured.OnPointerUp(e);
        Assert.Equal(own, coloured.image.Color);
    }

    [Fact]
    public void A_pressed_picture_replaces_the_tint_and_the_caption_dims()
    {
        ImageClickButton b = button();
        (b.spr, b.sprClick) = (b.image.Sprite, Pictures.blank(160, 80));
        b.text = mUILib.createFont(b.image, "OK", 0, 0, mUILib.TAHOMA_WHITE, 1).text;
        PointerEvent e = new();

        // With sprClick set, the press shows by the other sprite while the colour stays white.
        // Only the caption's alpha is halved, and the release brings back both.
        b.OnPointerDown(e);
        Assert.Equal((b.sprClick, Color.White, 0.5f), (b.image.Sprite, b.image.Color, b.text.Color.A));
        b.OnPointerUp(e);
        Assert.Equal((b.spr, 1), (b.image.Sprite, b.text.Color.A));
    }

    [Fact]
    public void A_button_without_a_picture_is_invisible_and_clickable()
    {
        UIImage area = mUILib.createButton(Stage.Canvas, 0, 0, 40, 40, null, new Act(calls, "click"));
        frames();
        tap(area);

        Assert.Equal(["click"], calls);
        Assert.Equal(0, area.Color.A);
    }

    [Fact]
    public void A_finger_lifted_beside_a_button_releases_it_without_a_click()
    {
        button().actionUp = new Act(calls, "up");
        Input.Touch(0, TouchPhase.Began, new(640, 360));
        frames();
        Input.Touch(0, TouchPhase.Ended, new(900, 360));
        frames();

        Assert.Equal(["up"], calls);
    }

    /// <summary>
    /// The rows lie on either side of the limit: (6, 6) is about 8.5 pixels from the start, (5, 6)
    /// about 7.8. Both still count as a click, and only isMoveTest differs.
    /// </summary>
    [Theory]
    [InlineData(6, true)]
    [InlineData(5, false)]
    public void A_click_reports_whether_the_finger_has_moved(int across, bool isMoved)
    {
        ImageClickButton b = button();
        Vector2 at = new(640, 360);
        Input.Touch(0, TouchPhase.Began, at);
        frames();
        Input.Touch(0, TouchPhase.Ended, at + new Vector2(across, 6));
        frames();
        Assert.Equal(isMoved, b.isMoveTest);
        Assert.Equal(["click"], calls);
    }

    [Fact]
    public void A_drag_in_a_list_is_no_tap_on_its_cells()
    {
        ScrollRectClick list = mUILib.createPannelScroll1(Stage.Canvas, 0, 0, 100, 100, "list", true);
        // The content is twice as high as the list, so there is something to scroll.
        list.Content = mUILib.CreatePanel(list.Object, 0, 50, 100, 200, "content");
        bool? scrolling = null;
        ImageClickButton cell = mUILib.createButton(list.Content, 0, -50, Pictures.blank(160, 80), new Act(calls, "click"));
        // Reads isScroll during the release, because the list has cleared it again by the end of
        // the test. The variable starts as null, so a release that never came would fail both
        // checks.
        cell.actionUp = new Told(() => scrolling = list.isScroll);
        frames();

        tap(cell.image);
        Assert.Equal(["click"], calls);
        Assert.False(scrolling);

        Engine.Clip r = cell.image.ScreenRect;
        // ScreenRect counts Y down from the top and touches count up from the bottom, hence the
        // subtraction. The point lies 5 pixels inside the cell's upper left corner.
        Vector2 at = new(r.X + 5, Engine.Screen.Height - r.Y - 5);
        float before = list.Content.Y;
        Input.Touch(0, TouchPhase.Began, at);
        frames();
        Input.Touch(0, TouchPhase.Moved, at + new Vector2(0, 40));
        frames();
        Input.Touch(0, TouchPhase.Ended, at + new Vector2(0, 40));
        frames();
        Assert.True(scrolling);
        Assert.Equal(["click"], calls);
        Assert.True(list.Content.Y > before + 30);
        Assert.False(list.isScroll);
    }

    /// <summary>
    /// Runs a delegate as an action, so a test can read or change state at the very moment of the
    /// release.
    /// </summary>
    sealed class Told(Action action) : IActionQor
    {
        public void performAction() => action();
    }

    [Fact]
    public void A_button_that_closes_its_window_consumes_the_touch()
    {
        // Lies beneath the window at the same place. If the touch went on to it once the window is
        // gone, "click" would appear in calls.
        button();
        UIObject window = mUILib.CreatePanel(Stage.Canvas, 0, 0, 300, 200, "window");
        ImageClickButton close = mUILib.createButton(window, 0, 0, Pictures.blank(160, 80), null);
        close.actionUp = new Told(window.Destroy);
        frames();
        tap(close.image);
        // The variable still holds a reference; UIObject's own == reports a destroyed object as
        // null, which Assert.Null would not see.
        Assert.True(window == null);
        Assert.Empty(calls);
    }
}
