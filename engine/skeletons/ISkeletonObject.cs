namespace Kessar.Engine;

/// <summary>A display object that carries a skeleton, in the world or on the canvas.</summary>
public interface ISkeletonObject
{
    Skeleton Skeleton { get; }
}
