using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>Chooses controls to click, preferably those seldom tried. So it reaches every window without knowing any.</summary>
sealed class Curiosity(Random dice)
{
    readonly Dictionary<Target, int> tried = [];
    readonly Dictionary<string, int> spent = [];
    HashSet<Target> lastSeen = [];

    /// <summary>Identifies a control by window, caption and position, even after it was built again.</summary>
    public readonly record struct Target(string Window, string Caption, Vector2 At);

    /// <summary>Whether the player should leave the window: the likelier, the more moves were spent in it.</summary>
    public bool IsTiredOf(string window)
    {
        const int MOVES_TO_TIRE = 100, OUT_OF = 800;
        int moves = spent[window] = spent.GetValueOrDefault(window) + 1;
        return dice.Next(OUT_OF) < Math.Min(moves, MOVES_TO_TIRE);
    }

    /// <summary>Chooses a control; null if none can be touched.</summary>
    public Target? Choose(string window)
    {
        (UIObject Control, Target Target)[] all =
            [.. Touchables(Stage.Canvas).Select(control => (control, new Target(window, CaptionOf(control), MiddleOf(control))))];
        (UIObject Control, Target Target)[] byAppeal = [.. all.OrderBy(one => dice.NextDouble() * Boredom(one.Control, one.Target))];
        lastSeen = [.. all.Select(one => one.Target)];

        foreach ((UIObject control, Target target) in byAppeal)
        {
            if (!IsOnScreen(target.At) || Pointers.Hit(target.At) != control) continue;
            tried[target] = tried.GetValueOrDefault(target) + 1;
            return target;
        }
        return null;
    }

    // Controls that the last click opened lead deeper. Buttons with words are few, and empty cells are many.
    double Boredom(UIObject control, Target target)
    {
        const double NEW = 0.1, WITH_WORDS = 0.2, EMPTY_CELL = 20;
        double boredom = 1 + tried.GetValueOrDefault(target);
        if (!lastSeen.Contains(target)) boredom *= NEW;
        if (target.Caption.Any(char.IsLetter)) boredom *= WITH_WORDS;
        if (control.Name == "cell" && control.Children.Count == 0) boredom *= EMPTY_CELL;
        return boredom;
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
