using Kessar.Engine;

namespace Kessar;

// The pictures of effects and shots come and go by the hundred: a closed one waits for its next use.
public partial class mSpriteRender
{
    static readonly List<mSpriteRender> spares = [];

    bool isPooled;

    /// <summary>Paints a picture by a sprite from the pool. The code that closes the sprite must drop its reference.</summary>
    public static mSpriteRender paintPooled(DisplayObject objFarent, mSpriteRender sprRender, float x, float y, Sprite spr,
        int order, string name, int othor, int transf)
    {
        if (spr == null) return sprRender;
        if (sprRender == null) sprRender = take(objFarent, name, spr, order);
        return paintSetPosition(objFarent, sprRender, x, y, spr, order, name, othor, transf);
    }

    static mSpriteRender take(DisplayObject objFarent, string name, Sprite spr, int order)
    {
        if (spares.Count == 0) return new(objFarent, name, spr, order, true) { isPooled = true };

        mSpriteRender spare = spares[^1];
        spares.RemoveAt(spares.Count - 1);
        spare.obj.SetParent(objFarent);
        (spare.obj.Name, spare.obj.Sprite, spare.obj.Order, spare.obj.Rotation) = (name, spr, order, 0);
        spare.fitCameraWidth(designWidth(spr));
        spare.measure();
        return spare;
    }

    public void close()
    {
        if (obj == null) return;
        if (!isPooled) obj.Destroy();
        else if (obj.Parent != null)
        {
            obj.SetParent(null);
            spares.Add(this);
        }
    }
}
