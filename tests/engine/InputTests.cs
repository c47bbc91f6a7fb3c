/*
 * Feeds touches, keys and text into Input and checks what each frame is told. The first test
 * spreads taps that arrive together over several frames. The second holds input back with Delay,
 * lets it go with Resume, and writes each frame as a line through Tell, so that order, time and
 * drag marks can be compared as text.
 */
using System.Numerics;

namespace Kessar.Engine.Tests;

public class InputTests : OnStage
{
    [Fact]
    public void Quick_taps_are_reported_one_phase_a_frame()
    {
        Vector2 a = new(10, 20), b = new(30, 20);
        Input.Touch(0, TouchPhase.Began, a);
        Input.Touch(0, TouchPhase.Moved, b);
        Input.Touch(0, TouchPhase.Ended, b);
        Input.Touch(0, TouchPhase.Began, a);
        Input.Touch(0, TouchPhase.Ended, a);

        List<Touch> told = [];
        // Four phases need four frames; the two frames after them show that nothing is told twice.
        // The move to b is merged into the end of the first tap, which therefore ends at b.
        for (int frame = 0; frame < 6; frame++)
        {
            told.AddRange(Input.Touches);
            GameLoop.Frame(0.01f);
        }

        Assert.Equal([new(0, TouchPhase.Began, a), new(0, TouchPhase.Ended, b), new(0, TouchPhase.Began, a), new(0, TouchPhase.Ended, a)], told);
    }

    // A walking key with its letter, a click, a finished and an unfinished drag, a digit with its text, and another click during the replay.
    [Fact]
    public void Queued_input_is_replayed_in_order_with_its_own_time()
    {
        Now = 1000;
        Vector2 a = new(10, 20), b = new(60, 20);
        Input.Press(Key.D, true);
        Assert.Equal("1000 D down", Tell());
        Input.Delay(place => place.X, key => key == Key.A);

        Input.Press(Key.A, true);
        Input.Typed.Append('a');
        Input.Press(Key.D, false);
        Assert.Equal("1100 A down, D up, 'a'", Tell());
        // A passes the filter, together with its letter, and D was already down before the delay,
        // so its release is told as well and nothing is waiting.
        Assert.False(Input.HasDelayed);

        Input.Touch(0, TouchPhase.Began, a);
        Input.Touch(0, TouchPhase.Ended, a);
        Assert.Equal("1200", Tell());
        Input.Press(Key.Alpha2, true);
        Input.Typed.Append('2');
        Input.Press(Key.Alpha2, false);
        Input.Touch(2, TouchPhase.Began, a);
        Input.Touch(1, TouchPhase.Began, a);
        Input.Touch(1, TouchPhase.Moved, b);
        Assert.Equal("1300", Tell());
        Input.Touch(2, TouchPhase.Ended, b);

        Input.Resume();
        // Moment gives the time at which an event arrived, not that of the replay. The gesture of
        // finger 2 is told to its end at 1400 before finger 1 begins at 1300, and its start is
        // already marked as a drag. The click made during the replay waits its turn, and the last
        // frame is back at the current time, 2200.
        string told = Tell();
        Input.Touch(0, TouchPhase.Began, b);
        Input.Touch(0, TouchPhase.Ended, b);
        for (int i = 0; i < 8; i++) told += " | " + Tell();
        Assert.Equal("1200 0 Began at 10 | 1200 0 Ended at 10 | 1300 2 Began at 10 after a drag | 1400 2 Ended at 60 | 1300 1 Began at 10 after a drag | 1300 1 Moved at 60, Alpha2 down, Alpha2 up, '2' | 1500 0 Began at 60 | 1500 0 Ended at 60 | 2200", told);

        // Each call is one frame: it reads the input, ends the frame and moves the clock on by
        // 100. Stationary touches are left out, because finger 1 is not lifted and would appear in
        // the later frames.
        string Tell()
        {
            Input.CatchUp();
            IEnumerable<string> touches = Input.Touches.Where(touch => touch.Phase != TouchPhase.Stationary)
                .Select(touch => $"{touch.Id} {touch.Phase} at {touch.Position.X}{(touch.IsDrag ? " after a drag" : "")}");
            IEnumerable<string> keys = Input.Keys.Select(key => $"{key.Key} {(key.Down ? "down" : "up")}");
            string[] typed = Input.Typed.Length > 0 ? [$"'{Input.Typed}'"] : [];
            string heard = $"{Input.Moment} {string.Join(", ", touches.Concat(keys).Concat(typed))}".Trim();
            GameLoop.Frame(0.01f);
            Now += 100;
            return heard;
        }
    }
}
