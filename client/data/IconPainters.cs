/*
 * Paints icons by id through the pictures that ManagerImgSmall holds. Both painting methods return
 * the renderer to use from then on, so a caller should store the result and pass it in again next
 * time.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Ways to paint an icon by its id.</summary>
public static class IconPainters
{
    extension(mSpriteRender)
    {
        public static mSpriteRender paint(mSpriteRender sprRender, int id, int transf, int order, string name)
        {
            Sprite spr = ManagerImgSmall.getSpr(id).spr;
            // Without a picture the given renderer comes back unchanged, even if it is null;
            // painting again later picks the icon up.
            if (spr == null) return sprRender;
            sprRender = mSpriteRender.paint(LoadMapgame.objMap, sprRender, spr, order, name);
            sprRender.setRotation(transf);
            return sprRender;
        }

        /// <summary>With an icon's id; a transform code of -1 leaves the picture turned as it is.</summary>
        public static mSpriteRender paintSetPosition(DisplayObject objFarent, mSpriteRender sprRender, float x, float y, short id,
            int order, string name, int othor, int transf)
        {
            Sprite spr = ManagerImgSmall.getSpr(id).spr;
            if (spr == null) return sprRender;
            // Rotation and position go to the renderer returned here, which needn't be the one
            // passed in.
            sprRender = mSpriteRender.paint(objFarent, sprRender, spr, order, name);
            sprRender.setAble(true);
            if (transf != -1) sprRender.setRotation(transf);
            sprRender.placeBy(othor, x, y);
            return sprRender;
        }
    }

    public static void setSpriteByID(this mSpriteRender render, MyImageQor img)
    {
        // Equal ids leave the renderer's sprite untouched.
        if (img.idImage != render.ID) render.setSprite(img.spr);
    }
}
