namespace Kessar.Engine;

/// A display object that carries a skeleton, in the world or on the canvas.
public interface ISkeletonObject
{
    Skeleton Skeleton { get; }
}
