using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Builds the interface. Places and sizes are design units, where a call does not say otherwise: a place is the object's centre,
/// counted from its parent's centre, y down.
/// </summary>
public static partial class mUILib
{
    public const int LayerUI = 5;

    public const int HCENTER = 1, VCENTER = 2, LEFT = 4, RIGHT = 8, TOP = 16, BOTTOM = 32;

    static float z => Zoom.zoomLevel;

    public static void SetSize(UIObject trans, Vector2 size) => trans.Size = size;

    public static void setSizeRect(UIObject rect, float w, float h) => SetSize(rect, new(w * z, h * z));

    public static void setPosition(UIObject rect, float x, float y)
    {
        (float px, float py) = (x * z, -y * z);
        if (rect.X != px || rect.Y != py) rect.Position = new(px, py);
    }

    public static void setSprite(UIImage img, UIObject rect, Sprite sprice)
    {
        if (ReferenceEquals(img.Sprite, sprice)) return;
        setSizeRect(rect, getWidth(sprice), getHeight(sprice));
        img.Sprite = sprice;
    }

    public static void setSprite(UIImage img, Sprite sprice)
    {
        if (!ReferenceEquals(img.Sprite, sprice)) img.Sprite = sprice;
    }

    public static void setColorImage(UIImage obj, Color color) => obj.Color = color;

    /// <summary>Design size of a picture; 0 for none.</summary>
    public static float getWidth(Sprite spr) => spr == null ? 0 : spr.Width / Zoom.ZoomMax;
    public static float getHeight(Sprite spr) => spr == null ? 0 : spr.Height / Zoom.ZoomMax;

    /// <summary>Canvas pixels as design units.</summary>
    public static float getWidth(float per) => per / z;

    public static Color getColor(int rgb) =>
        new((rgb >> 16 & 0xFF) / 256f, (rgb >> 8 & 0xFF) / 256f, (rgb & 0xFF) / 256f);

    public static Color setColor(int rgb) => getColor(rgb);

    /// <summary>The column of the tables that have one for each of zoom 2, 3 and 4.</summary>
    public static int getIndexArr() => Math.Clamp((int)z - 2, 0, 2);

    /// <summary>From the point of a box that the anchor names to the box's top left corner.</summary>
    public static Vector2 getAnchorValue(int anchor, float w, float h) => anchor switch
    {
        HCENTER + VCENTER => new(-w / 2, -h / 2),
        VCENTER + LEFT => new(0, -h / 2),
        VCENTER + RIGHT => new(-w, -h / 2),
        HCENTER + TOP => new(-w / 2, 0),
        RIGHT + TOP => new(-w, 0),
        HCENTER + BOTTOM => new(-w / 2, -h),
        LEFT + BOTTOM => new(0, -h),
        RIGHT + BOTTOM => new(-w, -h),
        _ => Vector2.Zero,
    };

    /// <summary>The size at which a picture of w x h fills the screen.</summary>
    public static Vector2 scaleFullScreen(float w, float h)
    {
        float width = Engine.Screen.Width, height = Engine.Screen.Height, p = CanvasState.perZoom;
        float across = height * 100 / h * w / 100;
        return across > width ? new(across / p, p) : new(p, width * 100 / w * h / 100 / p);
    }

    public static DataInputStreamQor initLoad(string name)
    {
        sbyte[] data = RmsQor.loadRMS(name, canBeFetched: true);
        return data == null ? null : new DataInputStreamQor(data);
    }

    static T place<T>(T o, float x, float y, float w, float h) where T : UIObject
    {
        o.Layer = LayerUI;
        o.Position = new(x * z, -y * z);
        o.Size = new(w * z, h * z);
        return o;
    }
}
