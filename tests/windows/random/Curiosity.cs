using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

/// Finds what takes a click, and prefers what has seldom been tried. So it reaches every window without knowing any.
sealed class Curiosity(Random dice)
{
    readonly Dictionary<Target, int> tried = [];
    readonly Dictionary<string, int> spent = [];

    /// The window, the caption and the place make a control the same one, though it was built anew.
    public readonly record struct Target(string Window, string Caption, Vector2 At);

    /// The longer he has been in a window, the sooner he leaves it for others.
    public bool IsTiredOf(string window)
    {
        const int MOVES_TO_TIRE = 100, OUT_OF = 500;
        int moves = spent[window] = spent.GetValueOrDefault(window) + 1;
        return dice.Next(OUT_OF) < Math.Min(moves, MOVES_TO_TIRE);
    }

    /// None while nothing can be touched.
    public Target? Choose(string window)
    {
        var candidates = Touchables(Stage.Canvas)
            .Select(control => (control, target: new Target(window, CaptionOf(control), MiddleOf(control))))
            .OrderBy(candidate => dice.NextDouble() * Boredom(candidate.target));
        foreach ((UIObject control, Target target) in candidates)
        {
            if (!IsOnScreen(target.At) || Pointers.Hit(target.At) != control) continue;
            tried[target] = tried.GetValueOrDefault(target) + 1;
            return target;
        }
        return null;
    }

    /// A button with words on it is one of few, among many cells that are all alike.
    double Boredom(Target target)
    {
        const double OF_A_BUTTON = 0.2;
        bool hasWords = target.Caption.Any(char.IsLetter);
        return (1 + tried.GetValueOrDefault(target)) * (hasWords ? OF_A_BUTTON : 1);
    }

    static IEnumerable<UIObject> Touchables(DisplayObject root)
    {
        Stack<DisplayObject> open = new([root]);
        while (open.TryPop(out DisplayObject next))
        {
            if (!next.Active) continue;
            if (next is UIObject { Touchable: true } control) yield return control;
            foreach (DisplayObject child in next.Children) open.Push(child);
        }
    }

    static string CaptionOf(UIObject control) => control.Children.OfType<UIText>().FirstOrDefault(text => text.Active)?.Text ?? "";

    static Vector2 MiddleOf(UIObject control)
    {
        Engine.Clip area = control.ScreenRect;
        return new(area.X + area.Width / 2, Engine.Screen.Height - (area.Y + area.Height / 2));
    }

    static bool IsOnScreen(Vector2 at) => at.X >= 0 && at.X < Engine.Screen.Width && at.Y >= 0 && at.Y < Engine.Screen.Height;
}
