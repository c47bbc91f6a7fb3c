using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>An effect's animation at three moments: when a fifth, a half and four fifths of its visible area have been shown.</summary>
sealed class EffectFilm
{
    const int Frames = 24, Reach = 4000;

    static readonly float[] shares = [0.2f, 0.5f, 0.8f];
    static readonly DrawList list = new();
    static readonly Vector2 origin = new(Reach, Reach);

    readonly Template template;

    /// <summary>Corners are picture pixels from the skeleton's origin, y down. Equal looks are equal quads.</summary>
    public sealed record Still(float Time, Vector2 Least, Vector2 Most, float Cover, int Look);

    public EffectFilm(Template template, string animation)
    {
        (this.template, Animation) = (template, animation);
        Play();
        // The first run only requests the pictures.
        Resources.Finish();
        Still[] frames = Play();
        float whole = frames.Sum(frame => frame.Cover);
        IsEmpty = whole == 0;
        Stills = [.. shares.Select(share => frames.Where((_, i) => frames.Take(i + 1).Sum(frame => frame.Cover) >= whole * share).First())];
    }

    public string Animation { get; }
    public Still[] Stills { get; }
    public bool IsEmpty { get; }

    /// <summary>Shows a still at the place and size that all stills share, so that the movement can be seen.</summary>
    public void Show(Still still, UIObject cell)
    {
        var effect = (UISkeleton)template.Create(cell);
        effect.Skeleton.SetAnimation(Animation, false);
        effect.Skeleton.Advance(still.Time);
        (Vector2 least, Vector2 most) = (Stills.Select(s => s.Least).Aggregate(Vector2.Min), Stills.Select(s => s.Most).Aggregate(Vector2.Max));
        Vector2 room = cell.Size / (most - least), middle = (least + most) / 2;
        float scale = effect.ScaleX = effect.ScaleY = Math.Min(1, Math.Min(room.X, room.Y));
        effect.Position = new Vector2(-middle.X, middle.Y) * scale;
    }

    Still[] Play()
    {
        Skeleton skeleton = ((ISkeletonObject)template.Create()).Skeleton;
        TrackEntry track = skeleton.SetAnimation(Animation, false);
        return [.. Enumerable.Range(1, Frames - 1).Select(_ =>
        {
            skeleton.Advance(track.Duration / Frames);
            return Measure(skeleton, track.Time);
        })];
    }

    static Still Measure(Skeleton skeleton, float time)
    {
        list.Begin(2 * Reach, 2 * Reach);
        skeleton.Draw(list, Matrix3x2.CreateTranslation(origin), Color.White);
        (Vector2 least, Vector2 most) = (new(float.MaxValue), new(float.MinValue));
        float cover = 0;
        HashCode look = new();
        foreach (Vertex[] quad in list.Vertices.ToArray().Chunk(4))
        {
            Vector2[] corners = [.. quad.Select(v => new Vector2(v.X, v.Y) - origin)];
            (least, most) = (corners.Aggregate(least, Vector2.Min), corners.Aggregate(most, Vector2.Max));
            cover += Vector2.DistanceSquared(corners[0], corners[2]) * (quad[0].Color >> 24);
            foreach (Vertex v in quad) look.Add((v.X, v.Y, v.U, v.V, v.Color));
        }
        return new(time, least, most, cover, look.ToHashCode());
    }
}
