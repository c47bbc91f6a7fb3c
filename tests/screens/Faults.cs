/*
 * Walks the active objects of the canvas and describes layout faults as text: things off the
 * screen, cut by their list, spilling from their button, squeezed, or lying over each other.
 * Find's inner Look checks single objects on the way down and collects the visible texts; only
 * afterwards are these compared in pairs. The pairs rely on the walk's order, in which parents
 * come before children and earlier siblings before later ones, so the later text is the upper one.
 */
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>Finds the faults that a careful look at the canvas would find.</summary>
static class Faults
{
    // Pixels of tolerance for rounding.
    const int Slack = 2;

    /// <summary>
    /// Remembers per sprite whether its middle is transparent, so that its pixels are read only
    /// once.
    /// </summary>
    static readonly Dictionary<Sprite, bool> isOpen = [];

    /// <summary>
    /// Area is the part of the text left after clipping, not its full extent.
    /// </summary>
    sealed record Line(UIText Text, Clip Area);

    public static IEnumerable<string> Find(Scene scene)
    {
        List<string> faults = [];
        List<Line> lines = [];
        Look(Stage.Canvas, new(0, 0, Engine.Screen.Width, Engine.Screen.Height), false);
        for (int i = 0; i < lines.Count; i++)
            for (int j = i + 1; j < lines.Count; j++)
                if (Overlap(lines[i].Area, lines[j].Area) && !IsCovered(lines[i], lines[j]))
                    faults.Add($"texts lie over each other: {Name(lines[i].Text)} and {Name(lines[j].Text)}");
        return faults;

        void Look(DisplayObject o, Clip clip, bool isClipped)
        {
            // Leaves out the whole branch, children included.
            if (!o.Active || scene.Outside.Contains(o.Name)) return;
            if (o is UIObject ui)
            {
                if (Drawn(ui) is { Empty: false } area)
                {
                    // Something that covers the whole clip, such as a backdrop, may stick out.
                    // Inside a clipping parent the check is dropped, because content there may be
                    // scrolled away.
                    if (!isClipped && !Covers(area, clip) && !Inside(area, clip)) faults.Add($"leaves the screen: {Name(ui)} {area}");
                    if (ui is UIImage && ListOf(ui) is { } list && IsCutAside(area, list)) faults.Add($"is cut by its list: {Name(ui)} {area}, {list.ScreenRect}");
                    if (ui is UIText text)
                    {
                        if (ButtonOf(text) is { } button && !Inside(area, button.ScreenRect))
                            faults.Add($"leaves its button: {Name(ui)} {area}, {button.ScreenRect}");
                        if (IsSqueezed(text)) faults.Add($"is far smaller than the label before it: {Name(ui)}");
                        // Without rich text the colour tag would appear as plain letters.
                        if (!text.RichText && text.Text.Contains("<color=#")) faults.Add($"prints its colours: {Name(ui)}");
                        if (area.Cut(clip) is { Empty: false } seen) lines.Add(new(text, seen));
                    }
                }
                if (HasNeedlessMoreMark(ui)) faults.Add($"tells of more below where there is none: {Name(ui)}");
                // Set after the object's own checks, so it holds for the children only. Both are
                // parameters of this call, so siblings keep the old clip.
                if (ui.Clips) (clip, isClipped) = (clip.Cut(ui.ScreenRect), true);
            }
            foreach (DisplayObject child in o.Children) Look(child, clip, isClipped);
        }
    }

    /// <summary>
    /// Returns the nearest clipping ancestor, starting at the parent, or null if there is none.
    /// </summary>
    static UIObject ListOf(DisplayObject o)
    {
        for (o = o.Parent; o != null; o = o.Parent)
            if (o is UIObject { Clips: true } list) return list;
        return null;
    }

    // Content may scroll out of sight at the ends of a list, but not at its sides.
    static bool IsCutAside(Clip area, UIObject list)
    {
        Clip view = list.ScreenRect;
        // An image entirely out of view is scrolled away, not cut.
        if (list.Get<ScrollView>() is not { } scroll || area.Cut(view).Empty) return false;
        bool isCutDown = area.Y < view.Y - Slack || area.Y + area.Height > view.Y + view.Height + Slack;
        bool isCutAcross = area.X < view.X - Slack || area.X + area.Width > view.X + view.Width + Slack;
        // A cut counts only across a direction that the list can't scroll: in a vertical list an
        // image may be cut at the bottom, but not at the right.
        return (isCutDown && !scroll.Vertical) || (isCutAcross && !scroll.Horizontal);
    }

    static bool HasNeedlessMoreMark(UIObject area)
    {
        if (area.Get<ScrollView>() is not { Content: { } content }) return false;
        bool tells = area.Children.Any(o => o is UIObject { Name: "more", Active: true, Anchor.Y: 0 });
        // The mark is needless if nothing drawn in the content ends below the area's lower edge.
        return tells && !ReachesBelow(content, area.ScreenRect.Y + area.ScreenRect.Height);
    }

    /// <summary>
    /// Searches the object and its active descendants. A text of size 20 must pass the edge by more
    /// than 4 pixels, as that much is taken off for tails.
    /// </summary>
    static bool ReachesBelow(DisplayObject o, int edge) =>
        (o is UIObject ui && Drawn(ui) is { Empty: false } area && area.Y + area.Height - BelowLetters(ui) > edge)
        || o.Children.Any(child => child.Active && ReachesBelow(child, edge));

    // A line keeps room for tails below its letters.
    static float BelowLetters(UIObject o) => o is UIText text ? 0.2f * text.FontSize : 0;

    /// <summary>
    /// Transparent things, blank texts and other kinds of objects give an empty area, which the
    /// callers skip.
    /// </summary>
    static Clip Drawn(UIObject o) => o switch
    {
        UIText { Color.A: > 0 } text when !string.IsNullOrWhiteSpace(text.Text) => text.LinesRect,
        UIImage { Color.A: > 0 } image => image.ScreenRect,
        _ => default,
    };

    // Returns the button that has the text in its middle. Captions at a button's edge may stand out.
    static UIObject ButtonOf(UIText text)
    {
        if (text.Parent is not UIObject button || button.Get<ImageClickButton>() == null) return null;
        Clip area = text.LinesRect, face = button.ScreenRect;
        float away = Math.Abs(area.Y + area.Height / 2f - face.Y - face.Height / 2f);
        // On a button 40 pixels high, the middles must be less than 14 pixels apart.
        return away < face.Height * 0.35f ? button : null;
    }

    // A value on the same line as its label has about the label's size.
    static bool IsSqueezed(UIText value)
    {
        // Only the sibling directly before the value counts as its label, and only if it is an
        // active text.
        if (value.Parent.Children.TakeWhile(o => o != value).LastOrDefault() is not UIText { Active: true } label) return false;
        Clip before = label.LinesRect, area = value.LinesRect;
        bool isOnLine = Math.Abs(before.Y + before.Height / 2f - area.Y - area.Height / 2f) <= Slack;
        bool goesOn = Math.Abs(area.X - before.X - before.Width) < before.Height / 2f;
        // Beside a label of size 20, a value below size 15 is reported.
        return isOnLine && goesOn && value.FontSize < 0.75f * label.FontSize;
    }

    static bool Inside(Clip a, Clip b) =>
        a.X >= b.X - Slack && a.Y >= b.Y - Slack && a.X + a.Width <= b.X + b.Width + Slack && a.Y + a.Height <= b.Y + b.Height + Slack;

    static bool Covers(Clip a, Clip b) => Inside(b, a);

    // Line boxes are higher than their letters, so neighbours may touch.
    static bool Overlap(Clip a, Clip b)
    {
        Clip both = a.Cut(b);
        return both.Width > Slack && both.Height > Math.Min(a.Height, b.Height) * 0.35f;
    }

    // Something opaque that is drawn between the two hides the lower one where they meet.
    static bool IsCovered(Line below, Line above)
    {
        // Climbs from the upper text to the first ancestor that also holds the lower one. Both
        // texts hang under the canvas, so the climb ends there at the latest.
        for (DisplayObject o = above.Text; !IsAbove(o, below.Text); o = o.Parent)
        {
            IEnumerable<DisplayObject> drawnBefore = o.Parent.Children.TakeWhile(child => child != o).Prepend(o.Parent);
            // Goes backwards from the nearest earlier sibling to the parent and stops at the
            // branch holding the lower text, since whatever comes before that is drawn beneath it.
            if (drawnBefore.Reverse().TakeWhile(each => !IsAbove(each, below.Text)).OfType<UIImage>().Any(Hides)) return true;
        }
        return false;

        // The image needs to hide only the rectangle where both texts meet, not the whole lower
        // text.
        bool Hides(UIImage image) =>
            image is { Active: true, Color.A: > 0.9f } && Inside(below.Area.Cut(above.Area), image.ScreenRect) && !HasOpenMiddle(image.Sprite);

        static bool IsAbove(DisplayObject ancestor, DisplayObject o)
        {
            for (; o != null; o = o.Parent)
                if (o == ancestor) return true;
            return false;
        }
    }

    // As the borders over a window's paper have.
    static bool HasOpenMiddle(Sprite sprite)
    {
        // In a 9 x 9 sample, index 40 is the centre pixel, at row 4 and column 4.
        const int Side = 9, Middle = Side * Side / 2, Bytes = 4, Alpha = 3;
        if (sprite == null) return false;
        // If no pixels come back, the comparison with null is false and the sprite counts as
        // closed.
        if (!isOpen.ContainsKey(sprite)) isOpen[sprite] = Resources.Pixels(sprite.Path, Side, Side)?[Middle * Bytes + Alpha] == 0;
        return isOpen[sprite];
    }

    static string Name(UIObject o) =>
        o is UIText text ? $"\"{text.Text}\"" : $"'{o.Name}'{(o is UIImage { Sprite: { } sprite } ? $" ({sprite})" : "")} in '{o.Parent?.Name}'";
}
