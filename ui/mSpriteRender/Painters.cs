/*
 * Callers keep the sprite that is returned and pass it back at the next call, so one object is
 * reused while its picture changes. The result is still null if neither a sprite nor a picture was
 * given.
 */
using Kessar.Engine;

namespace Kessar;

// Create a sprite at the first call and change it from then on. Without a picture they return the given sprite unchanged.
public partial class mSpriteRender
{
    public static mSpriteRender paint(DisplayObject objFarent, mSpriteRender sprRender, Sprite spr, int order, string name)
    {
        if (spr == null) return sprRender;
        if (sprRender == null) sprRender = new mSpriteRender(objFarent, name, spr, order, true);
        sprRender.setSprite(spr);
        return sprRender;
    }

    public static mSpriteRender paint(DisplayObject objFarent, mSpriteRender sprRender, Sprite spr, int order, string name, int layer)
    {
        bool isNew = sprRender == null;
        sprRender = paint(objFarent, sprRender, spr, order, name);
        // The layer is set at creation only; a later call with another layer leaves it as it was.
        if (isNew && sprRender != null) sprRender.obj.Layer = layer;
        return sprRender;
    }

    public static mSpriteRender paintSetPosition(DisplayObject objFarent, mSpriteRender sprRender, float x, float y, Sprite spr,
        int order, string name, int othor, int transf)
    {
        // Returns before the sprite is touched, as it may be null here; an existing one keeps its
        // place and rotation too.
        if (spr == null) return sprRender;
        sprRender = paint(objFarent, sprRender, spr, order, name);
        sprRender.setAble(true);
        sprRender.setRotation(transf);
        sprRender.placeBy(othor, x, y);
        return sprRender;
    }
}
