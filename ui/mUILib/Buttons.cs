/*
 * Turns UI images into buttons by adding an ImageClickButton to them. Each public factory gets its
 * image from an image method, and one of the two button helpers makes it touchable and stores the
 * receiver: an IActionQor, or an IActionPopup with an id and an index. For plain coloured areas,
 * coloured then stores the two colours. The two factories that take both a size and an unsliced
 * picture return the image instead of the button.
 */
using Kessar.Engine;

namespace Kessar;

// Buttons: an image that reacts to the pointer. Without a picture they are invisible areas that never change colour.
public static partial class mUILib
{
    public static ImageClickButton createButton(DisplayObject trans, float x, float y, Sprite spr, IActionQor acton) =>
        button(CreateImage(trans, x, y, spr), acton);

    public static ImageClickButton createButton(DisplayObject trans, float x, float y, Sprite spr, IActionPopup action, int idAction, int indexAction) =>
        button(CreateImage(trans, x, y, spr), action, idAction, indexAction);

    public static ImageClickButton createButtonSlided(DisplayObject trans, float x, float y, float w, float h, Sprite spr, IActionQor acton) =>
        button(CreateImageSliced(trans, x, y, w, h, spr), acton);

    public static ImageClickButton createButtonSlided(DisplayObject trans, float x, float y, float w, float h, Sprite spr, IActionPopup action, int idAc, int indexAction) =>
        button(CreateImageSliced(trans, x, y, w, h, spr), action, idAc, indexAction);

    /// <summary>
    /// CreateImage4 takes (x, y) as the top left corner, so the centre lies half the picture's size
    /// further on.
    /// </summary>
    public static ImageClickButton createButton4(DisplayObject trans, float x, float y, Sprite spr, IActionQor acton) =>
        button(CreateImage4(trans, x, y, spr), acton);

    public static ImageClickButton createButton2(DisplayObject trans, float x, float y, Sprite spr, IActionQor acton) =>
        createButton(trans, x, y, spr, acton);

    public static ImageClickButton createButton2_4(DisplayObject trans, float x, float y, Sprite spr, IActionQor acton) =>
        createButton(trans, x, y, spr, acton);

    public static UIImage createButton(DisplayObject trans, float x, float y, float w, float h, Sprite spr, IActionQor acton)
    {
        UIImage image = CreateImage(trans, x, y, w, h, spr);
        // The helper has just stored the image. Without a picture that reference is cleared again,
        // so the button has nothing to recolour, while the image itself stays touchable.
        button(image, acton).image = spr == null ? null : image;
        return image;
    }

    public static UIImage createButton(DisplayObject trans, float x, float y, float w, float h, Sprite spr, IActionPopup action, int idAc, int indexAc)
    {
        UIImage image = CreateImage(trans, x, y, w, h, spr);
        // The cast keeps ids from -128 to 127 as they are; 130 would arrive as -126.
        button(image, action, (sbyte)idAc, indexAc).image = spr == null ? null : image;
        return image;
    }

    public static ImageClickButton createButton(DisplayObject trans, float x, float y, float w, float h, Color color, Color colorClick, IActionQor action) =>
        coloured(button(createImageColor(trans, x, y, w, h, color), action), color, colorClick);

    public static ImageClickButton createButton(DisplayObject trans, float x, float y, float w, float h, Color color, Color colorClick, IActionPopup action, int idAc, int indexAc) =>
        coloured(button(createImageColor(trans, x, y, w, h, color), action, (sbyte)idAc, indexAc), color, colorClick);

    /// <summary>Tells the popup of a completed click, not of the release.</summary>
    public static ImageClickButton createButtonClick(DisplayObject trans, float x, float y, float w, float h, Color color, Color colorClick, IActionPopup action, int idAc, int indexAc)
    {
        // The helper is called without a receiver, so action stays null and the popup is reached
        // through actionClick alone.
        ImageClickButton b = coloured(button(createImageColor(trans, x, y, w, h, color)), color, colorClick);
        (b.actionClick, b.idAction, b.indexAction) = (action, (sbyte)idAc, (short)indexAc);
        return b;
    }

    static ImageClickButton button(UIImage image, IActionQor action = null)
    {
        image.Touchable = true;
        ImageClickButton b = image.Add<ImageClickButton>();
        (b.image, b.action) = (image, action);
        return b;
    }

    /// <summary>
    /// Reuses the other helper with a null action, so the popup is the receiver. Id and index must
    /// fit a short, or they wrap.
    /// </summary>
    static ImageClickButton button(UIImage image, IActionPopup action, int idAction, int indexAction)
    {
        ImageClickButton b = button(image);
        (b.actionPopup, b.idAction, b.indexAction) = (action, (short)idAction, (short)indexAction);
        return b;
    }

    /// <summary>
    /// colorMain must equal the colour the image was made with, so callers pass the same value to
    /// both.
    /// </summary>
    static ImageClickButton coloured(ImageClickButton b, Color color, Color colorClick)
    {
        (b.colorMain, b.colorClick) = (color, colorClick);
        return b;
    }
}
