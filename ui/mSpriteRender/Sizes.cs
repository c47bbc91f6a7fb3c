using Kessar.Engine;

namespace Kessar;

public partial class mSpriteRender
{
    /// <summary>Shows the picture wTo screen pixels wide, without smoothing.</summary>
    public void fitCameraWidth(float wTo) => resizeWidth(obj, wTo);

    public static void resizeWidth(WorldSprite obj, float wTo)
    {
        if (obj == null || obj.Sprite is not { Width: > 0 } sprite) return;
        sprite.Texture.Sampling = Sampling.Nearest;
        obj.ScaleX = obj.ScaleY = wTo / Stage.Camera.PixelsPerUnit / obj.Size.X;
    }

    public void fitCameraHeight()
    {
        obj.Sprite.Texture.Sampling = Sampling.Nearest;
        obj.ScaleX = obj.ScaleY = 2 * Stage.Camera.HalfHeight / obj.Size.Y;
    }

    public void ResizeSpriteToScreen(float w, float h)
    {
        float view = 2 * Stage.Camera.HalfHeight;
        (obj.ScaleX, obj.ScaleY) = (view * Stage.Camera.Aspect / obj.Size.X, view / obj.Size.Y);
    }

    /// <summary>Design units; for rectangles made of the fill picture.</summary>
    public void setSize(float w0, float h0) => scaleTo(
        w0 / LoadData.sprRectFill.Width * scaleX_DF * Zoom.zoomLevel,
        h0 / LoadData.sprRectFill.Height * scaleY_DF * Zoom.zoomLevel);

    /// <summary>Shows the picture w0 x h0 design units large.</summary>
    public void fit(float w0, float h0) => scaleTo(w0 * pw / obj.Size.X, h0 * ph / obj.Size.Y);

    /// <summary>Scales the picture to that many times its own size.</summary>
    public void enlarge(float times) => scaleTo(scaleX_DF * times, scaleY_DF * times);

    public float getWidth() => w / pw;
    public float getHeight() => h / ph;

    /// <summary>Design height of the picture.</summary>
    public float hSpr() => obj.Sprite.Height / Zoom.ZoomMax;

    void scaleTo(float sx, float sy)
    {
        if (obj.ScaleX == sx && obj.ScaleY == sy) return;
        (obj.ScaleX, obj.ScaleY) = (sx, sy);
        measure();
    }
}
