namespace Kessar.Engine;

/// <summary>A joint of one instance, read at any time.</summary>
public sealed class SkeletonBone
{
    readonly Skeleton skeleton;
    readonly int index;

    internal SkeletonBone(Skeleton skeleton, int index) => (this.skeleton, this.index) = (skeleton, index);

    /// <summary>Place in skeleton units, y up, without the object's scale, mirror and position.</summary>
    public float WorldX => skeleton.BonePosition(index).X;
    public float WorldY => skeleton.BonePosition(index).Y;
}
