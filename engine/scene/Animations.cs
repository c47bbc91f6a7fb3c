using System.Numerics;

namespace Kessar.Engine;

/// What moves by frame time: skeletons and particles. They live in the tree and stand still while inactive.
public interface IAnimated
{
    void Advance(float seconds);
}

static class Animations
{
    public static void Advance(float seconds)
    {
        Walk(Stage.World, seconds);
        Walk(Stage.Canvas, seconds);
    }

    static void Walk(DisplayObject o, float seconds)
    {
        if (!o.Active || o.Destroyed) return;
        if (o is IAnimated animated) animated.Advance(seconds);
        IReadOnlyList<DisplayObject> children = o.Children;
        for (int i = 0; i < children.Count; i++) Walk(children[i], seconds);
    }
}
