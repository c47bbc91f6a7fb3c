/*
 * Finds the moment at which a skeleton's animation covers most, and shows that moment fitted into
 * a cell. Fullest plays the animation in equal steps and has Measure draw each step into a shared
 * draw list, from which bounds, cover and look are computed. ShowIn later replays the animation up
 * to the stored time on a new object.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

/// One moment of a skeleton's animation. Corners are picture pixels from its origin, y down.
sealed record EffectStill(Template Template, string Animation, float Time, Vector2 Least, Vector2 Most, float Cover, int Look)
{
    const int Moments = 16, Reach = 4000;

    /// <summary>
    /// Shared by all measurements; Draw restarts it, so its vertices must be read before the next
    /// Draw.
    /// </summary>
    static readonly DrawList list = new();
    static readonly Vector2 origin = new(Reach, Reach);

    /// The moment at which the animation covers most.
    public static EffectStill Fullest(Template template, string animation)
    {
        Skeleton skeleton = ((ISkeletonObject)template.Create()).Skeleton;
        TrackEntry track = skeleton.SetAnimation(animation, false);
        // Fifteen steps of a sixteenth leave out the very start and end. The steps build on each
        // other, so the sequence may be enumerated only once.
        return Enumerable.Range(1, Moments - 1).Select(_ =>
        {
            skeleton.Advance(track.Duration / Moments);
            return Measure(template, skeleton, track);
        }).MaxBy(still => still.Cover);
    }

    public void ShowIn(UIObject cell)
    {
        var effect = (UISkeleton)Template.Create(cell);
        effect.Skeleton.SetAnimation(Animation, false);
        effect.Skeleton.Advance(Time);
        Vector2 room = cell.Size / (Most - Least), middle = (Least + Most) / 2;
        float scale = effect.ScaleX = effect.ScaleY = Math.Min(1, Math.Min(room.X, room.Y));
        // Brings the middle of the bounds to the cell's origin; Y keeps its sign because the
        // bounds count downwards.
        effect.Position = new Vector2(-middle.X, middle.Y) * scale;
    }

    static EffectStill Measure(Template template, Skeleton skeleton, TrackEntry track)
    {
        // The first drawing only asks for the pictures.
        Draw(skeleton);
        Resources.Finish();
        Draw(skeleton);
        (Vector2 least, Vector2 most) = (new(float.MaxValue), new(float.MinValue));
        float cover = 0;
        // HashCode is seeded per process, so looks can be compared within one run but not stored.
        HashCode look = new();
        foreach (Vertex[] quad in list.Vertices.ToArray().Chunk(4))
        {
            Vector2[] corners = [.. quad.Select(v => new Vector2(v.X, v.Y) - origin)];
            (least, most) = (corners.Aggregate(least, Vector2.Min), corners.Aggregate(most, Vector2.Max));
            float opacity = (quad[0].Color >> 24) / 255f;
            // Squaring the opacity favours solid moments: a quad at half opacity counts a quarter
            // of its diagonal.
            cover += Vector2.Distance(corners[0], corners[2]) * opacity * opacity;
            foreach (Vertex v in quad) look.Add((v.X, v.Y, v.U, v.V, v.Color));
        }
        return new(template, skeleton.AnimationName, track.Time, least, most, cover, look.ToHashCode());
    }

    static void Draw(Skeleton skeleton)
    {
        list.Begin(2 * Reach, 2 * Reach);
        skeleton.Draw(list, Matrix3x2.CreateTranslation(origin), Color.White);
    }
}
