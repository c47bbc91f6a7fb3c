using System.Numerics;
using Kessar.Engine;

namespace Kessar.Engine.Tests;

public class InputTests
{
    [Fact]
    public void Quick_taps_are_told_step_by_step()
    {
        Vector2 a = new(10, 20), b = new(30, 20);
        Input.Touch(0, TouchPhase.Began, a);
        Input.Touch(0, TouchPhase.Moved, b);
        Input.Touch(0, TouchPhase.Ended, b);
        Input.Touch(0, TouchPhase.Began, a);
        Input.Touch(0, TouchPhase.Ended, a);

        List<Touch> told = [];
        for (int frame = 0; frame < 6; frame++)
        {
            told.AddRange(Input.Touches);
            GameLoop.Frame(0.01f);
        }

        Assert.Equal([new(0, TouchPhase.Began, a), new(0, TouchPhase.Ended, b), new(0, TouchPhase.Began, a), new(0, TouchPhase.Ended, a)], told);
    }
}
