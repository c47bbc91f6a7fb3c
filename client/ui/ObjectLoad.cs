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

    public ObjectLoad(DisplayObject gameobject, int id) => (this.gameobject, ID) = (gameobject, id);

    public void show(bool isS)
    {
        isShow = isS;
        if (gameobject != null) gameobject.Active = isS;
    }
}
