using Kessar.Engine;

namespace Kessar;

/// <summary>A picture in the world. Places are design units with y down, counted from the parent, as a rule the map.</summary>
public partial class mSpriteRender : EngineObject
{
    /// <summary>Sorting orders; higher ones are drawn in front.</summary>
    public const int L_BG = -36, L_MAP = -30, L_NPC = -25, L_CLOUD = -21, L_MOB = -20, L_EGG_MONSTER = 10, L_BUNHIN = 16,
        L_CHAR = 20, L_ITEMMAP = 30, L_MOBSOUL = 35, L_OUT_TILEMAP = 37, L_EFFECT2 = 41;

    public const sbyte TOP_LEFT = 0, CENTER = 1, BOTTOM_CENTER = 2, TOP_CENTER = 3, BOTTTOM_LEFT = 4, BOTTOM_RIGHT = 5;

    public const sbyte TRANS_NONE = 0, TRANS_MIRROR_ROT180 = 1, TRANS_MIRROR = 2, TRANS_ROT180 = 3, TRANS_MIRROR_ROT270 = 4,
        TRANS_ROT90 = 5, TRANS_ROT270 = 6, TRANS_MIRROR_ROT90 = 7, TRANS_MIRROR_180 = 8;

    public WorldSprite obj;
    public Material mat;

    /// <summary>World size of what is shown now.</summary>
    public float w, h;
    public float x, y;

    /// <summary>The scale that fits the picture to the screen's pixels; setSize counts from it.</summary>
    public float scaleX_DF, scaleY_DF;

    /// <summary>Added to x and y by every setter of a place.</summary>
    public float dx, dy;

    /// <summary>The icon that is shown, when it came from the icon cache.</summary>
    public int ID;

    public override bool Destroyed => obj == null;
    public DisplayObject transform => obj;
    public WorldSprite spr => obj;

    static float pw => CanvasState.perWScreen * Zoom.zoomLevel;
    static float ph => CanvasState.perHScreen * Zoom.zoomLevel;

    public mSpriteRender(DisplayObject objFarent, string name, Sprite sprite, int order, bool isScale)
        : this(objFarent, name, LoadData.matAll, sprite, order, isScale ? designWidth(sprite) : sprite?.Width ?? 0) => storeScale();

    public mSpriteRender(DisplayObject objFarent, string name, Sprite sprite, int order, int id, bool isScale)
        : this(objFarent, name, LoadData.matAll, sprite, order, isScale ? designWidth(sprite) : sprite?.Width ?? 0) => ID = id;

    public mSpriteRender(DisplayObject objFarent, string name, Sprite sprite, int order)
        : this(objFarent, name, LoadData.matAll, sprite, order, designWidth(sprite)) { }

    public mSpriteRender(DisplayObject objFarent, string name, Sprite sprite, sbyte order)
        : this(objFarent, name, LoadData.matAll, sprite, order, sprite?.Width ?? 0) { }

    public mSpriteRender(DisplayObject objFarent, string name, Material mat, Sprite sprite, sbyte order)
        : this(objFarent, name, mat, sprite, order, sprite?.Width ?? 0) { }

    /// <summary>w0 screen pixels wide.</summary>
    public mSpriteRender(DisplayObject objFarent, string name, Material mat, Sprite sprite, int order, float w0)
    {
        obj = new WorldSprite(objFarent, name) { Material = mat, Sprite = sprite, Order = order };
        this.mat = mat;
        fitCameraWidth(w0);
        measure();
    }

    public mSpriteRender(DisplayObject objFarent, string name, string path, sbyte order) : this(objFarent, name, path, order, false) { }

    public mSpriteRender(DisplayObject objFarent, string name, string path, sbyte order, bool isScale)
        : this(objFarent, name, Resources.Sprite(path), order, isScale) { }

    /// <summary>Covers the whole view.</summary>
    public mSpriteRender(DisplayObject objFarent, string name, string path, float w0, float h0, sbyte order)
        : this(objFarent, name, Resources.Material(path), Resources.Sprite(path), order)
    {
        ResizeSpriteToScreen(w0, h0);
        measure();
    }

    public mSpriteRender(DisplayObject objFarent, string name, float w0, float h0, Sprite sprite, int order)
        : this(objFarent, name, sprite, order, false) => setSize(w0, h0);

    /// <summary>A rectangle of one colour, w0 x h0 design units.</summary>
    public mSpriteRender(DisplayObject objFarent, string name, float w0, float h0, int color, int order)
        : this(objFarent, name, w0, h0, LoadData.sprRectFill, order) => obj.Color = MyFontLib.getColor(color);

    /// <summary>Takes over an object that is there already.</summary>
    public mSpriteRender(DisplayObject objFarent, WorldSprite sprite, string name, float w0)
    {
        obj = sprite;
        obj.Name = name;
        obj.SetParent(objFarent);
        obj.Order = 0;
        mat = obj.Material;
        fitCameraWidth(w0);
        measure();
    }

    public void setSprite(Sprite sprite)
    {
        if (sprite == null || obj == null || ReferenceEquals(obj.Sprite, sprite)) return;
        obj.Sprite = sprite;
        measure();
    }

    public void setSprite(Sprite spr, Material mat)
    {
        obj.Sprite = spr;
        this.mat = mat;
    }

    public void setRotation(int transf)
    {
        if (obj == null) return;
        dx = dy = 0;
        (obj.FlipX, obj.FlipY) = transf switch
        {
            TRANS_MIRROR => (true, false),
            TRANS_MIRROR_ROT180 or TRANS_MIRROR_ROT270 or TRANS_MIRROR_ROT90 => (false, true),
            TRANS_MIRROR_180 => (true, true),
            _ => (false, false),
        };
        obj.Rotation = transf switch
        {
            TRANS_NONE or TRANS_MIRROR => 0,
            TRANS_ROT180 => 180,
            TRANS_MIRROR_ROT270 or TRANS_ROT90 => -90,
            TRANS_ROT270 or TRANS_MIRROR_ROT90 => 90,
            _ => obj.Rotation,
        };
    }

    public void setAngle(float ang) => obj.Rotation = ang;
    public void setColor(Color color) => obj.Color = color;

    /// <summary>Shows the sprite only through masks. The world has none, so the sprite is hidden.</summary>
    public void setMask() => setAble(false);

    public void setAble(bool isA)
    {
        if (obj != null && obj.Visible != isA) obj.Visible = isA;
    }

    public void setActive(bool isA)
    {
        if (obj != null) obj.Active = isA;
    }

    public static void cleanImg(mSpriteRender img) => img?.close();

    /// <summary>A part of a texture, counted in design units from its top left.</summary>
    public static Sprite createSprite(Texture texture, float x0, float y0, float w0, float h0)
    {
        float k = Zoom.ZoomMax;
        return new Sprite(texture, x0 * k, y0 * k, w0 * k, h0 * k);
    }

    static float designWidth(Sprite sprite) => sprite == null ? 0 : sprite.Width * 0.25f * Zoom.zoomLevel;

    void storeScale() => (scaleX_DF, scaleY_DF) = (obj.ScaleX, obj.ScaleY);

    void measure() => (w, h) = (obj.Bounds.X, obj.Bounds.Y);
}
