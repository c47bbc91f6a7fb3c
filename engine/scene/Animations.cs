namespace Kessar.Engine;

/// <summary>Moves by frame time: a skeleton or particles. Stands still while inactive.</summary>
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
            // If the child has removed itself, the next one has its index.
            if (child.Destroyed && !o.Destroyed) i--;
        }
    }
}
