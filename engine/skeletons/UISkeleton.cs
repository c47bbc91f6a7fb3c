using System.Numerics;

namespace Kessar.Engine;

/// <summary>A skeleton on the canvas; a picture pixel is a pixel. Its origin stands at the object's place.</summary>
public sealed class UISkeleton(DisplayObject? parent, string name, SkeletonData data)
    : UIObject(parent, name), IAnimated, ISkeletonObject
{
    public Skeleton Skeleton { get; } = new(data);

    public Color Color { get; set; } = Color.White;

    public void Advance(float seconds) => Skeleton.Advance(seconds);

    protected internal override void Draw(DrawList list, in Matrix3x2 toScreen)
    {
        Matrix3x2 m = toScreen;
        (m.M21, m.M22) = (-m.M21, -m.M22);
        Skeleton.Draw(list, m, Color);
    }

    private protected override void OnDestroyed() => Skeleton.Vanish();
}
