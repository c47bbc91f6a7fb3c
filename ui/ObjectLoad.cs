using Kessar.Engine;

namespace Kessar;

/// <summary>An object of a pool: free while hidden.</summary>
public class ObjectLoad
{
    const int EFFECT_ORDER = 22;

    /// <summary>Stands in where effects are not drawn.</summary>
    public static readonly ObjectLoad none = new(null, 0);

    public DisplayObject gameobject;

    /// <summary>The pet's id; 1 for effects.</summary>
    public int ID;
    public bool isShow;

    public DisplayObject transform => gameobject;
    public Skeleton skeAnim => (gameobject as ISkeletonObject)?.Skeleton;

    public ObjectLoad(DisplayObject gameobject, int id) => (this.gameobject, ID) = (gameobject, id);

    /// <summary>Takes an object out of the scene, to wait at the origin for its next use.</summary>
    public static void park(DisplayObject o)
    {
        if (o == null) return;
        o.SetParent(null);
        (o.Position, o.Active) = (default, false);
    }

    public void moveTo(float x, float y)
    {
        if (gameobject != null) mSpriteRender.setPositionObj(gameobject, x, y);
    }

    /// <summary>Null without a skeleton to play it.</summary>
    public TrackEntry play(string animation, bool isLoop)
    {
        if (gameobject == null || gameobject is not WorldSkeleton shown) return null;
        shown.Order = EFFECT_ORDER;
        return shown.Skeleton.SetAnimation(animation, isLoop);
    }

    /// <summary>Takes the object off the map, and back to its pool.</summary>
    public void release()
    {
        show(false);
        if (gameobject != null) gameobject.SetParent(null);
    }

    public void show(bool isS)
    {
        isShow = isS;
        if (gameobject != null) gameobject.Active = isS;
    }
}
