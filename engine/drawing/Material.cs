namespace Kessar.Engine;

/// <summary>A look that many objects share; changing it changes all of them at once.</summary>
public class Material
{
    /// <summary>Multiplies every picture drawn with the material; black leaves silhouettes.</summary>
    public Color Tint { get; set; } = Color.White;

    public virtual Material Clone() => new() { Tint = Tint };
}

/// <summary>Lights of one colour that run round the edge of an item cell.</summary>
public sealed class CellGlow(Sprite? frame, Sprite? spark) : Material
{
    public Sprite? Frame => frame;
    public Sprite? Spark => spark;

    public Color Overlay { get; set; } = Color.White;

    /// <summary>Running lights, 0 to 4.</summary>
    public int Trails { get; set; }

    public override Material Clone() => new CellGlow(frame, spark) { Tint = Tint, Overlay = Overlay, Trails = Trails };
}
