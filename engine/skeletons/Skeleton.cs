/*
 * Holds one instance's skin, running animation and pose. Advance only moves time and marks the
 * pose stale; Draw and BonePosition call Refresh, which evaluates the animation, blends it with
 * the previous pose, chooses the pictures and places the bones. Two flags steer this: stale asks
 * for a new pose, restyled also for a new choice of pictures. Whatever changes the state must set
 * them, or the old pose stays on screen.
 */
using System.Numerics;

namespace Kessar.Engine;

/// <summary>The state of one instance: skin, animation, and the resulting pose, which is computed only when needed.</summary>
public sealed class Skeleton : EngineObject
{
    const int Channels = SkeletonAnimation.Channels;

    /// <summary>
    /// Offsets from rest, Channels per bone: rotation in degrees, shift in x and y, then what is
    /// added to a scale of 1 in x and y. The second array keeps the pose from which a blend starts.
    /// </summary>
    readonly float[] pose, left;
    readonly Matrix3x2[] bones;
    readonly Attachment?[] shown;
    readonly string?[] variants;
    readonly Color[] colors;
    Skin skin;
    /// <summary>
    /// Seconds since the blend began; from Data.Blend on, there is none. The constructor starts
    /// there, so the first animation appears unblended.
    /// </summary>
    float blended;
    bool stale = true, restyled = true;

    internal Skeleton(SkeletonData data)
    {
        Data = data;
        // The setter runs before the arrays exist, so it must not touch them.
        Skin = skin = data.Default;
        pose = new float[data.Bones.Length * Channels];
        left = new float[pose.Length];
        bones = new Matrix3x2[data.Bones.Length];
        shown = new Attachment?[data.Slots.Length];
        variants = new string?[data.Slots.Length];
        colors = new Color[data.Slots.Length];
        blended = data.Blend;
        ResetSlots();
    }

    public SkeletonData Data { get; }

    /// <summary>The current animation, or the last one.</summary>
    public TrackEntry? Current { get; private set; }

    /// <summary>The playing animation's name, empty before the first one.</summary>
    public string AnimationName => Current?.Name ?? "";

    public float TimeScale { get; set; } = 1;

    /// <summary>Alpha of the whole skeleton.</summary>
    public float Alpha { get; set; } = 1;

    public Skin Skin
    {
        get => skin;
        set
        {
            skin = value;
            skin.Prepare();
            restyled = stale = true;
        }
    }

    /// <summary>Shows every slot's plain picture until the animation changes it.</summary>
    public void ResetSlots()
    {
        Array.Fill(variants, "");
        Array.Fill(colors, Color.White);
        restyled = stale = true;
    }

    /// <summary>Starts an animation at once. An unknown name draws nothing and never completes.</summary>
    public TrackEntry SetAnimation(string name, bool loop)
    {
        if (Current?.Animation is not null && Data.Blend > 0)
        {
            // Must run while Current is still the old entry. A change in the middle of a blend
            // saves the mixed pose, so nothing jumps.
            Refresh();
            pose.CopyTo(left, 0);
            blended = 0;
        }
        Current = new(name, Data.Animations.GetValueOrDefault(name), loop);
        ResetSlots();
        return Current;
    }

    /// <summary>Callbacks of the entry may start another animation or destroy the object.</summary>
    public void Advance(float seconds)
    {
        if (Destroyed || Current is not { Animation: { } animation } entry) return;
        // Blending runs on unscaled time: TimeScale does not stretch it.
        if (blended < Data.Blend) blended += seconds;
        stale = true;
        float duration = animation.Duration;
        entry.Time += seconds * TimeScale;
        if (!entry.Loop)
        {
            if (entry.Time < duration) return;
            // Time is clamped before the callback, which thus sees the final pose.
            entry.Time = duration;
            if (!entry.IsComplete) entry.Complete();
            return;
        }
        if (duration <= 0) return;
        // With a duration of 2, a time of 5 becomes 1 and completes twice. Time is wrapped first,
        // and the rounds end early if a callback starts another animation or destroys the
        // skeleton.
        int rounds = (int)(entry.Time / duration);
        entry.Time -= rounds * duration;
        for (; rounds > 0 && ReferenceEquals(Current, entry) && !Destroyed; rounds--) entry.Complete();
    }

    public SkeletonBone? FindBone(string name) => Data.BoneIndex(name) is >= 0 and int i ? new(this, i) : null;

    /// <summary>A joint's place in skeleton units, y up, without the object's own transform.</summary>
    internal Vector2 BonePosition(int index)
    {
        Refresh();
        Bone bone = Data.Bones[index];
        Vector2 at = Vector2.Transform(new(bone.X, bone.Y), bones[index]) * Data.Scale;
        return new(at.X / SkeletonData.PixelsPerUnit, -at.Y / SkeletonData.PixelsPerUnit);
    }

    internal void Vanish() => MarkDestroyed();

    /// <summary>The matrix maps picture pixels, y down, to the screen.</summary>
    public void Draw(DrawList list, in Matrix3x2 toScreen, Color shade)
    {
        if (Alpha <= 0 || Current is { Animation: null }) return;
        Refresh();
        shade = shade.WithAlpha(shade.A * Alpha);
        // Row vectors: the leftmost matrix applies first.
        Matrix3x2 scaled = Matrix3x2.CreateScale(Data.Scale) * toScreen;
        int[]? order = Current?.Animation?.Order;
        for (int i = 0; i < shown.Length; i++)
        {
            // An animation's order must hold a slot index for every slot.
            int slot = order is null ? i : order[i];
            // Reading Picture requests a missing one; the slot is skipped until it is there.
            if (shown[slot]?.Picture is not { } picture || colors[slot].A <= 0) continue;
            Matrix3x2 m = SlotMatrix(Data.Slots[slot]) * scaled;
            list.Sprite(picture.Sprite, m, picture.Left, picture.Top, picture.Right, picture.Bottom, colors[slot] * shade);
        }
    }

    void Refresh()
    {
        if (!stale) return;
        stale = false;
        // Channels that the animation does not move stay at rest.
        Array.Clear(pose);
        if (Current is { Animation: { } animation } entry)
        {
            float time = entry.Time;
            animation.Apply(time, pose);
            foreach (SlotTrack track in animation.Slots)
            {
                track.At(time, out string? variant, out colors[track.Slot]);
                // Compares references: equal text in another string merely costs a needless Dress.
                if (ReferenceEquals(variant, variants[track.Slot])) continue;
                variants[track.Slot] = variant;
                restyled = true;
            }
        }
        if (blended < Data.Blend) BlendFromLeft(blended / Data.Blend);
        if (restyled) Dress();
        // Place reads the matrices of parent and guide, so both must come before the bone in
        // Data.Bones.
        for (int i = 0; i < bones.Length; i++) Place(i);
    }

    // Blends from the last pose of the previous animation into the new one.
    void BlendFromLeft(float k)
    {
        // The weight of the old pose, falling smoothly from 1 to 0; a quarter of the way in it is
        // about 0.84.
        k = 1 - k * k * (3 - 2 * k);
        for (int i = 0; i < pose.Length; i++)
        {
            float difference = left[i] - pose[i];
            // Rotation takes the short way: from 350 to 10 degrees the difference of 340 becomes
            // -20.
            if (i % Channels == 0) difference -= 360 * MathF.Round(difference / 360);
            pose[i] += difference * k;
        }
    }

    void Dress()
    {
        restyled = false;
        for (int i = 0; i < shown.Length; i++)
            shown[i] = variants[i] is { } variant ? skin.Find(i, variant) ?? Data.Default.Find(i, variant) : null;
    }

    // The matrix moves the drawing with the bone from its place at rest.
    void Place(int index)
    {
        Bone bone = Data.Bones[index];
        ReadOnlySpan<float> p = pose.AsSpan(index * Channels, Channels);
        float sx = 1 + p[3], sy = 1 + p[4];
        Matrix3x2 m = new(sx, 0, 0, sy, 0, 0);
        if (p[0] != 0)
        {
            (float sin, float cos) = MathF.SinCos(p[0] * (MathF.PI / 180));
            m = new(sx * cos, sx * sin, -sy * sin, sy * cos, 0, 0);
        }
        Vector2 joint = new(bone.X, bone.Y), at = new(bone.X + p[1], bone.Y + p[2]);
        if (bone.Parent >= 0)
        {
            // Rotation and scale are inherited from the guide, but the joint's place from the
            // parent.
            m *= bones[bone.Guide];
            at = Vector2.Transform(at, bones[bone.Parent]);
        }
        // Chosen so that the joint's rest place lands on its new place: a joint at (10, 0) turned
        // by 90 degrees goes to (0, 10), so the translation is (10, -10).
        m.Translation = at - Vector2.TransformNormal(joint, m);
        bones[index] = m;
    }

    /// <summary>
    /// A slot with an end bone is stretched between two joints: if they move from 10 to 15 apart,
    /// the picture grows by half along that line and keeps its thickness.
    /// </summary>
    Matrix3x2 SlotMatrix(Slot slot)
    {
        if (slot.End < 0) return bones[slot.Bone];

        Bone start = Data.Bones[slot.Bone], end = Data.Bones[slot.End];
        Vector2 restStart = new(start.X, start.Y), rest = new Vector2(end.X, end.Y) - restStart;
        Vector2 newStart = Vector2.Transform(restStart, bones[slot.Bone]);
        Vector2 now = Vector2.Transform(new(end.X, end.Y), bones[slot.End]) - newStart;
        float length = rest.Length(), reach = now.Length();
        // Joints that coincide give no direction, and dividing by their distance would spoil the
        // matrix.
        if (length < 1e-3f || reach < 1e-3f) return bones[slot.Bone];

        Vector2 along = rest / length, to = now / reach;
        // A negative determinant means that the bone is mirrored; the picture's cross axis then
        // flips too.
        float k = reach / length, side = bones[slot.Bone].GetDeterminant() < 0 ? -1 : 1;
        Matrix3x2 m = new(
            along.X * to.X * k + along.Y * to.Y * side, along.X * to.Y * k - along.Y * to.X * side,
            along.Y * to.X * k - along.X * to.Y * side, along.Y * to.Y * k + along.X * to.X * side, 0, 0);
        m.Translation = newStart - Vector2.Transform(restStart, m);
        return m;
    }
}
