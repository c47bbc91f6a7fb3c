namespace Kessar.Engine;

/// <summary>A pattern from which display objects are made, each with its own state.</summary>
public sealed class Template(Func<DisplayObject?, DisplayObject> make)
{
    /// <summary>Makes an object for the world, or for the canvas when the parent stands there.</summary>
    public DisplayObject Create(DisplayObject? parent = null) => make(parent);
}
