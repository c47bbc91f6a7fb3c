using Kessar.Engine;

namespace Kessar;

/// An object of a pool: free while hidden.
public class ObjectLoad
{
    public DisplayObject gameobject;

    /// The pet's id; 1 for effects.
    public int ID;
    public bool isShow;

    public DisplayObject transform => gameobject;
    public Skeleton skeAnim => (gameobject as ISkeletonObject)?.Skeleton;

    public ObjectLoad(DisplayObject gameobject, int id) => (this.gameobject, ID) = (gameobject, id);

    /// Takes an object out of the scene, to wait at the origin for its next use.
    public static void park(DisplayObject o)
    {
        if (o == null) return;
        o.SetParent(null);
        (o.Position, o.Active) = (default, false);
    }

    public void show(bool isS)
    {
        isShow = isS;
        if (gameobject != null) gameobject.Active = isS;
    }
}
