/*
 * Builds the still picture of a map object from the pieces of its template's first frame. Calls to
 * update change nothing visible until the template reports frames, then build once; close destroys
 * the parent object.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>An object that belongs to the map's data.</summary>
public class ItemInMapInfo
{
    const int ORDER = -29;

    public short IDTemplate, x, y;
    public ItemInMapTemplate template;
    public DisplayObject obj;
    public mSpriteRender[] imgRender;

    /// <summary>Creates the object once its pictures are loaded.</summary>
    public void update()
    {
        if (imgRender != null && obj != null) return;
        template ??= ManagerDataGame.getItemInMapTemplate(IDTemplate);
        // Without frames nothing is built, so a later call tries again; listFrame[0] below relies
        // on this.
        if (template.MAX_IMG_FRAME == 0) return;

        obj = new DisplayObject(LoadMapgame.objMap, "ItemInMapInfo " + IDTemplate);
        mSpriteRender.setPositionObj(obj, x, y);
        ImgObj[] pieces = template.listFrame[0].listImg;
        imgRender = new mSpriteRender[pieces.Length];
        for (int i = 0; i < pieces.Length; i++)
        {
            // Offsets count from obj, which stands at (x, y). Orders rise from -29, so the third
            // piece gets -27.
            imgRender[i] = mSpriteRender.paintSetPosition(obj, null, pieces[i].dx, pieces[i].dy, template.spr[pieces[i].ID], ORDER + i,
                "imgRender a", mSpriteRender.TOP_LEFT, mSpriteRender.TRANS_NONE);
            if (imgRender[i] != null) imgRender[i].obj.Layer = LoadMapgame.LAYER_TILE;
        }
    }

    public void close() => obj?.Destroy();
}
