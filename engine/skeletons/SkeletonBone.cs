namespace Kessar.Engine;

/// A joint of one instance, read at any time.
public sealed class SkeletonBone
{
    readonly Skeleton skeleton;
    readonly int index;

    internal SkeletonBone(Skeleton skeleton, int index) => (this.skeleton, this.index) = (skeleton, index);

    /// Place in skeleton units, y up, without the object's scale, mirror and position.
    public float WorldX => skeleton.BonePosition(index).X;
    public float WorldY => skeleton.BonePosition(index).Y;
}
