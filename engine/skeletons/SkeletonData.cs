using System.Numerics;

namespace Kessar.Engine;

/// A joint in the drawing; its parent always stands before it. Its place follows the parent,
/// its turn and scale follow the guide: mostly the parent too.
sealed record Bone(string Name, int Parent, int Guide, float X, float Y);

/// A place for one picture. With an end bone the picture is stretched from joint to joint.
sealed record Slot(string Name, int Bone, int End, bool Local);

/// What all instances of a skeleton share: bones, slots, skins and animations.
public sealed class SkeletonData
{
    /// Picture pixels that make a skeleton unit.
    public const float PixelsPerUnit = 100;

    internal Bone[] Bones { get; init; } = [];
    internal Slot[] Slots { get; init; } = [];
    internal Dictionary<string, Skin> Skins { get; init; } = [];
    internal Dictionary<string, SkeletonAnimation> Animations { get; init; } = [];

    internal Skin Default { get; init; } = new("default");

    /// Seconds in which one animation passes into the next.
    internal float Blend { get; init; }

    /// The body's size in picture pixels.
    internal float Width { get; init; }
    internal float Height { get; init; }

    /// How much larger than its drawings the whole is, mirrored below 0.
    internal Vector2 Scale { get; init; } = Vector2.One;

    /// Lives on the canvas whatever its parent is.
    internal bool Canvas { get; init; }

    public IEnumerable<string> SkinNames => Skins.Keys;
    public IEnumerable<string> AnimationNames => Animations.Keys;

    public Skin? FindSkin(string name) => Skins.GetValueOrDefault(name);

    internal int BoneIndex(string name) => Array.FindIndex(Bones, b => b.Name == name);

    /// Makes an instance for the world, or for the canvas when the parent stands there.
    public DisplayObject Create(DisplayObject? parent, string name) =>
        Canvas || parent is UIObject ? new UISkeleton(parent, name, this) : new WorldSkeleton(parent, name, this);
}
