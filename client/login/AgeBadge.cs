using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The age rating: a badge that the player can drag to any edge, and tap to see its other face.
/// Place and face stay when the picture is closed.
/// </summary>
public class AgeBadge
{
    /// <summary>
    /// The centre, from the screen's top left corner; 0 until the player has touched the badge,
    /// so that an untouched one stays in its corner in a window of another size.
    /// </summary>
    public float x, y;
    public sbyte face;
    public UIImage image;

    ImageClickButton button;
    Vector2 centre;
    float width, height;

    /// <summary>An untouched badge is on the lower edge, its left side at xFirst. A tap may move by tapRange pixels.</summary>
    public void create(DisplayObject parent, float xFirst, float tapRange)
    {
        close();
        button = mUILib.createButton(parent, 0, 0, LoadData.sprLogo18[face], null);
        button.actionUp = new Call(() => release(tapRange));
        image = button.image;
        image.Name = "objLogo18";
        showFace(1);
        if (x == 0) place(xFirst + width / 2, GameCanvas.h);
        else move(x, y);
    }

    public void close() => image?.Destroy();

    /// <summary>Moves the badge with the finger that holds it.</summary>
    public void drag()
    {
        if (!ImageClickButton.isHeld(button)) return;
        Vector2 finger = button.eventData.Position / GameMidlet.zoomLevel;
        move(finger.X, GameCanvas.h - finger.Y);
    }

    void move(float xTo, float yTo)
    {
        place(xTo, yTo);
        (x, y) = (centre.X, centre.Y);
    }

    void place(float xTo, float yTo)
    {
        centre.X = Math.Clamp(xTo, width / 2, GameCanvas.w - width / 2);
        centre.Y = Math.Clamp(yTo, height / 2, GameCanvas.h - height / 2);
        mUILib.setPosition(image, centre.X - GameCanvas.w / 2f, centre.Y - GameCanvas.h / 2f);
    }

    void showFace(float scale)
    {
        image.Sprite = LoadData.sprLogo18[face];
        (width, height) = (mUILib.getWidth(image.Sprite) * scale, mUILib.getHeight(image.Sprite) * scale);
        mUILib.setSizeRect(image, width, height);
    }

    // Moves the released badge to the nearest edge.
    void release(float tapRange)
    {
        Vector2 moved = Vector2.Abs(button.eventData.Position - button.pos);
        if (moved.X <= tapRange && moved.Y <= tapRange)
        {
            face = (sbyte)(1 - face);
            showFace(GameCanvas.isThamDinh ? 1.5f : 1);
        }
        move(centre.X, centre.Y);
        bool isLeft = x < GameCanvas.w / 2f, isTop = y < GameCanvas.h / 2f;
        float across = (isLeft ? x : GameCanvas.w - x) - width / 2;
        float down = (isTop ? y : GameCanvas.h - y) - height / 2;
        if (across < down) move(isLeft ? 0 : GameCanvas.w, y);
        else move(x, isTop ? 0 : GameCanvas.h);
        SettingPopupQor.save();
    }
}
