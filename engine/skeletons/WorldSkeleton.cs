/*
 * Puts a Skeleton into the world: it passes time on to it, draws it through a matrix fitted to its
 * pixels, and tells it when the object is destroyed.
 */
using System.Numerics;

namespace Kessar.Engine;

/// <summary>A skeleton in the world; a skeleton unit is a world unit.</summary>
public sealed class WorldSkeleton(DisplayObject? parent, string name, SkeletonData data)
    : WorldRenderer(parent, name), IAnimated, ISkeletonObject
{
    const float Unit = 1 / SkeletonData.PixelsPerUnit;

    public Skeleton Skeleton { get; } = new(data);

    public void Advance(float seconds) => Skeleton.Advance(seconds);

    protected internal override void Draw(DrawList list, in Matrix3x2 toScreen)
    {
        // Pixels shrink to units and y is turned over; M31 and M32 stay, so the origin keeps its
        // place.
        Matrix3x2 m = toScreen;
        (m.M11, m.M12, m.M21, m.M22) = (m.M11 * Unit, m.M12 * Unit, -m.M21 * Unit, -m.M22 * Unit);
        Skeleton.Draw(list, m, Shade);
    }

    private protected override void OnDestroyed() => Skeleton.Vanish();
}
