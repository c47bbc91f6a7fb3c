using System.Numerics;

namespace Kessar.Engine;

/// <summary>
/// A joint in the drawing; its parent always stands before it. Its place follows the parent,
/// its turn and scale follow the guide: mostly the parent too.
/// </summary>
sealed record Bone(string Name, int Parent, int Guide, float X, float Y);

/// <summary>A place for one picture. With an end bone the picture is stretched from joint to joint.</summary>
sealed record Slot(string Name, int Bone, int End, bool Local);

/// <summary>The data that all instances of a skeleton share: bones, slots, skins and animations.</summary>
public sealed class SkeletonData
{
    /// <summary>Picture pixels that make a skeleton unit.</summary>
    public const float PixelsPerUnit = 100;

    internal Bone[] Bones { get; init; } = [];
    internal Slot[] Slots { get; init; } = [];
    internal Dictionary<string, Skin> Skins { get; init; } = [];
    internal Dictionary<string, SkeletonAnimation> Animations { get; init; } = [];

    internal Skin Default { get; init; } = new("default");

    /// <summary>Seconds in which one animation passes into the next.</summary>
    internal float Blend { get; init; }

    /// <summary>How much larger than its drawings the whole is, mirrored below 0.</summary>
    internal Vector2 Scale { get; init; } = Vector2.One;

    /// <summary>Lives on the canvas whatever its parent is.</summary>
    internal bool Canvas { get; init; }

    public IEnumerable<string> SkinNames => Skins.Keys;
    public IEnumerable<string> AnimationNames => Animations.Keys;

    public Skin? FindSkin(string name) => Skins.GetValueOrDefault(name);

    internal int BoneIndex(string name) => Array.FindIndex(Bones, b => b.Name == name);

    /// <summary>Makes an instance for the world, or for the canvas when the parent stands there.</summary>
    public DisplayObject Create(DisplayObject? parent, string name) =>
        Canvas || parent is UIObject ? new UISkeleton(parent, name, this) : new WorldSkeleton(parent, name, this);
}
