/*
 * Creates UI images with their picture, colour, place and size. Most methods build a UIImage and
 * hand it to place with coordinates and a size, taken from the picture or given by the caller.
 * Overloads with orthor then go through placeBy, which sets the position a second time from the
 * chosen anchor. The button factories build on these methods and turn touch on afterwards; the
 * overload that takes only a place and a size turns it on itself.
 */
using Kessar.Engine;

namespace Kessar;

// Images. None of them receives touches; without a picture they are invisible but keep their place.
public static partial class mUILib
{
    /// <summary>
    /// The size comes from the picture through getWidth and getHeight; use the overload with w and
    /// h for any other size.
    /// </summary>
    public static UIImage CreateImage(DisplayObject parent, float x, float y, Sprite sprice) =>
        place(new UIImage(parent, "image") { Sprite = sprice, Color = shade(sprice) }, x, y, getWidth(sprice), getHeight(sprice));

    public static UIImage CreateImage(DisplayObject parent, float x, float y, float w, float h, Sprite sprice) =>
        place(new UIImage(parent, "image1") { Sprite = sprice, Color = shade(sprice) }, x, y, w, h);

    /// <summary>
    /// The null picture makes shade return a clear colour, which is what hides the image.
    /// </summary>
    public static UIImage CreateImageTrans(DisplayObject parent, float x, float y, float w, float h) =>
        CreateImage(parent, x, y, w, h, null);

    public static UIImage CreateImageSliced(DisplayObject parent, float x, float y, float w, float h, Sprite sprice) =>
        place(new UIImage(parent, "image") { Sprite = sprice, Color = shade(sprice), Mode = ImageMode.Sliced }, x, y, w, h);

    public static UIImage CreateImageSlice(DisplayObject parent, float x, float y, float w, float h, Sprite sprice) =>
        CreateImageSliced(parent, x, y, w, h, sprice);

    /// <summary>
    /// Neither picture nor colour is set here, so the colour is the engine's default, unlike the
    /// clear one of CreateImageTrans.
    /// </summary>
    public static UIImage CreateImageRaw(DisplayObject parent, float x, float y, float w, float h) =>
        place(new UIImage(parent, "image1"), x, y, w, h);

    /// <summary>orthor 1 puts the centre at (x, y), 0 the top left corner; anything else takes the parent's centre.</summary>
    public static UIImage CreateImage(DisplayObject parent, float x, float y, Sprite sprice, int orthor) =>
        placeBy(CreateImage(parent, x, y, sprice), x, y, getWidth(sprice), getHeight(sprice), orthor);

    public static UIImage CreateImage(DisplayObject parent, float x, float y, float w, float h, Sprite sprice, int orthor) =>
        placeBy(place(new UIImage(parent, "image") { Sprite = sprice, Color = shade(sprice) }, x, y, w, h), x, y, w, h, orthor);

    /// <summary>Covers the screen, stretched where its shape is another.</summary>
    public static UIImage CreateImageScreen(DisplayObject parent, Sprite sprice)
    {
        float w = CanvasState.w, h = CanvasState.h, sw = getWidth(sprice), sh = getHeight(sprice);
        return sw < w ? CreateImage(parent, 0, 0, w, h * w / sw, sprice)
            : sw > w ? CreateImage(parent, 0, 0, w * h / sh, h, sprice)
            : CreateImage(parent, 0, 0, w, h, sprice);
    }

    /// <summary>
    /// Passes orthor 0, so (x, y) is the top left corner.
    /// </summary>
    public static UIImage CreateImage4(DisplayObject parent, float x, float y, Sprite sprice) => CreateImage(parent, x, y, sprice, 0);
    public static UIImage CreateImage2(DisplayObject parent, float x, float y, Sprite sprice) => CreateImage(parent, x, y, sprice);
    public static UIImage CreateImage2_4(DisplayObject parent, float x, float y, Sprite sprice) => CreateImage(parent, x, y, sprice);

    /// <summary>A white plate that can be touched. Place and size are canvas pixels with y up.</summary>
    public static UIImage CreateImage(DisplayObject parent, float x, float y, float w, float h) =>
        new(parent, "image") { Layer = LayerUI, Position = new(x, y), Size = new(w, h), Touchable = true };

    /// <summary>
    /// The colour is set directly and not through shade, so the area is visible although it has no
    /// picture.
    /// </summary>
    public static UIImage createImageColor(DisplayObject trans, float x, float y, float w, float h, Color color) =>
        place(new UIImage(trans, "image1") { Color = color }, x, y, w, h);

    public static UIImage createImageColor(DisplayObject trans, float x, float y, float w, float h, float r, float g, float b, float a) =>
        createImageColor(trans, x, y, w, h, new Color(r, g, b, a));

    /// <summary>
    /// An image without a picture would otherwise show as a plain plate; White leaves the picture's
    /// own colours unchanged.
    /// </summary>
    static Color shade(Sprite sprice) => sprice == null ? Color.Clear : Color.White;

    /// <summary>
    /// Works out the centre that setPosition is given. With orthor 0, an image of 40 x 20 at (10,
    /// 5) gets its centre at (30, 15). Values other than 0 and 1 ignore x and y.
    /// </summary>
    static UIImage placeBy(UIImage image, float x, float y, float w, float h, int orthor)
    {
        (float cx, float cy) = orthor switch { 1 => (x, y), 0 => (x + w / 2, y + h / 2), _ => (0, 0) };
        setPosition(image, cx, cy);
        return image;
    }
}
