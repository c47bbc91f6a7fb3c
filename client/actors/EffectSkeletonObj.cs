using Kessar.Engine;

namespace Kessar;

/// <summary>An effect that is one animation of a pooled skeleton, at a place or on a character.</summary>
public abstract class EffectSkeletonObj : EffectObj
{
    /// <summary>Null where nothing is drawn.</summary>
    protected readonly TrackEntry track;

    public ObjectLoad obj;
    public Char charFollow;
    public float dx, dy;

    public Skeleton skeAnim => obj.skeAnim;

    protected EffectSkeletonObj(ObjectLoad obj, string nameEff, bool isLoop, int time)
    {
        (this.obj, this.time) = (obj, time);
        track = obj.play(nameEff, isLoop);
    }

    public override void update()
    {
        base.update();
        if (track?.IsComplete == true) isRemove = true;
    }

    public override void fixUpdate()
    {
        if (charFollow == null) return;
        obj.moveTo(charFollow.painted.X + dx, charFollow.painted.Y + dy);
        obj.gameobject?.Active = !charFollow.isConcealed;
    }

    public override void close() => obj.release();
}
