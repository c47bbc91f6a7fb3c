namespace Kessar.Engine;

/// <summary>What moves by frame time: skeletons and particles. They live in the tree and stand still while inactive.</summary>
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
        try
        {
            (o as IAnimated)?.Advance(seconds);
        }
        catch (Exception error) when (GameLoop.Reported(error)) { }

        IReadOnlyList<DisplayObject> children = o.Children;
        for (int i = 0; i < children.Count; i++)
        {
            DisplayObject child = children[i];
            Walk(child, seconds);
            // One that has removed itself leaves its place to the next.
            if (child.Destroyed && !o.Destroyed) i--;
        }
    }
}
