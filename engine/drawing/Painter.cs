/*
 * Walks the scene's two trees from parent to child, multiplying matrices on the way, and fills a
 * draw list. World renderers are first gathered into static arrays, sorted by key and then drawn,
 * while canvas objects are drawn during the walk itself. In the dark, the world and the canvas
 * children before the darkness are left out. The static arrays serve one PaintWorld at a time.
 */
using System.Numerics;

namespace Kessar.Engine;

/// <summary>Turns the scene into quads: the world by drawing order, then the canvas in tree order.</summary>
public static class Painter
{
    // Higher than any serial number.
    const long Foremost = 1L << 31;

    static WorldRenderer[] shown = new WorldRenderer[1024];
    static long[] keys = new long[1024];
    static int count;
    static uint hidden;

    public static void Paint(DrawList list)
    {
        list.Begin(Screen.Width, Screen.Height);
        Camera camera = Stage.Camera;
        if (camera.Active && !Stage.IsDark) PaintWorld(list, camera, list.Clip);
        PaintTree(list, Stage.Canvas, Screen.FromCanvas, FirstSeen());
        list.End();
    }

    // The first canvas child to paint: the darkness, if it is shown.
    static int FirstSeen()
    {
        int first = 0;
        // The darkness must be a direct child of the canvas, or the index runs past the end.
        if (Stage.IsDark) while (!ReferenceEquals(Stage.Canvas.Children[first], Stage.Darkness)) first++;
        return first;
    }

    internal static void PaintWorld(DrawList list, Camera camera, Clip area)
    {
        count = 0;
        hidden = camera.Hidden;
        Gather(Stage.World, camera.ToArea(area), 0);
        Array.Sort(keys, shown, 0, count);
        for (int i = 0; i < count; i++)
        {
            shown[i].Draw(list, shown[i].OnScreen);
            // Drops the reference, so that the static array does not keep a removed object alive.
            shown[i] = null!;
        }
    }

    static void Gather(DisplayObject o, in Matrix3x2 parent, long precedence)
    {
        if (!o.Active) return;
        // Passed down, so all descendants of a foremost object sort as foremost too.
        if (o.IsForemost) precedence = Foremost;
        Matrix3x2 here = o.ShownMatrix * parent;
        if (o.Snaps) here.Translation = new(MathF.Round(here.M31), MathF.Round(here.M32));
        // One bit per layer: a mask of 4 hides layer 2. Children of a hidden renderer are still
        // visited.
        if (o is WorldRenderer { Visible: true } r && (hidden >> r.Layer & 1) == 0)
        {
            if (count == shown.Length)
            {
                Array.Resize(ref shown, count * 2);
                Array.Resize(ref keys, count * 2);
            }
            r.OnScreen = here;
            keys[count] = r.Rank | precedence;
            shown[count++] = r;
        }
        IReadOnlyList<DisplayObject> children = o.Children;
        for (int i = 0; i < children.Count; i++) Gather(children[i], here, precedence);
    }

    static void PaintTree(DrawList list, DisplayObject o, in Matrix3x2 parent, int firstChild = 0)
    {
        if (!o.Active) return;
        Matrix3x2 here = o.ShownMatrix * parent;
        UIObject? ui = o as UIObject;
        ui?.Draw(list, here);
        bool clips = ui != null && ui.Clips;
        if (clips) list.PushClip(ui!.ScreenClip(here));
        // An empty clip skips the whole subtree, but the clip pushed above must still be popped.
        if (!clips || !list.Clip.Empty)
        {
            IReadOnlyList<DisplayObject> children = o.Children;
            for (int i = firstChild; i < children.Count; i++) PaintTree(list, children[i], here);
        }
        if (clips) list.PopClip();
    }
}
