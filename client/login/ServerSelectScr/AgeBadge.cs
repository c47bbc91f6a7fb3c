/*
 * Builds the badge, lets it follow the pointer while held, and docks it to an edge afterwards.
 * createLogo18 makes the button and hands its actionUp to clickButLogo18, which flips the face
 * after a tap and docks the badge after taps and drags alike. Every move goes through moveLogo18,
 * so the stored centre and the image agree.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// The age rating: a badge that can be dragged to any edge, and shows its other face when it is tapped.
public partial class ServerSelectScr
{
    /// Pixels that a tap may move.
    const float TAP_RANGE = 20;

    const int REVIEW_PORT = 2801;

    public ImageClickButton clickLogo18;
    public UIImage imgLogo18;

    /// Its centre, from the screen's top left corner; 0 before it has a place.
    public float xLogo18, yLogo18;
    public float wLogo18, hLogo18;
    public int indexLogo18;

    void createLogo18()
    {
        clickLogo18?.Object.Destroy();
        bool isReviewed = GameCanvas.isSubmit && GameMidlet.portList[GameMidlet.indexServer] == REVIEW_PORT;
        if (isReviewed || GameCanvas.isThamDinh || isEL) return;

        Sprite face = LoadData.sprLogo18[indexLogo18];
        (wLogo18, hLogo18) = (mUILib.getWidth(face), mUILib.getHeight(face));
        // The clamp in moveLogo18 keeps a placed centre above 0, so 0 means unplaced; a rebuilt
        // badge keeps its place.
        if (xLogo18 == 0) (xLogo18, yLogo18) = (GameCanvas.w / 2 - wLogo18 / 2 - 20, GameCanvas.h - hLogo18 / 2);
        clickLogo18 = mUILib.createButton(objPickers, 0, 0, face, null);
        clickLogo18.actionUp = new IActionButIcon(this);
        imgLogo18 = (UIImage)clickLogo18.Object;
        moveLogo18(xLogo18, yLogo18);
    }

    void dragLogo18()
    {
        // The button's y is counted from the bottom in unzoomed pixels, hence the division and the
        // flip.
        if (ImageClickButton.isHeld(clickLogo18))
            moveLogo18(clickLogo18.x / GameMidlet.zoomLevel, GameCanvas.h - clickLogo18.y / GameMidlet.zoomLevel);
    }

    void moveLogo18(float x, float y)
    {
        // Uses the current face's size, so set wLogo18 and hLogo18 before moving.
        xLogo18 = Math.Clamp(x, wLogo18 / 2, GameCanvas.w - wLogo18 / 2);
        yLogo18 = Math.Clamp(y, hLogo18 / 2, GameCanvas.h - hLogo18 / 2);
        mUILib.setPosition(imgLogo18, xLogo18 - GameCanvas.w / 2f, yLogo18 - GameCanvas.h / 2f);
    }

    /// Let go, it slips to the nearest edge.
    public void clickButLogo18()
    {
        Vector2 moved = Vector2.Abs(new(clickLogo18.x - clickLogo18.xLast, clickLogo18.y - clickLogo18.yLast));
        // Both axes must stay in range: (20, 20) is a tap, (21, 0) a drag.
        if (moved is { X: <= TAP_RANGE, Y: <= TAP_RANGE })
        {
            indexLogo18 = 1 - indexLogo18;
            Sprite face = LoadData.sprLogo18[indexLogo18];
            float scale = GameCanvas.isThamDinh ? 1.5f : 1;
            (wLogo18, hLogo18) = (mUILib.getWidth(face) * scale, mUILib.getHeight(face) * scale);
            mUILib.setSprite(imgLogo18, face);
            mUILib.setSizeRect(imgLogo18, wLogo18, hLogo18);
        }
        bool isLeft = xLogo18 < GameCanvas.w / 2f, isTop = yLogo18 < GameCanvas.h / 2f;
        float across = isLeft ? xLogo18 : GameCanvas.w - xLogo18, down = isTop ? yLogo18 : GameCanvas.h - yLogo18;
        // The clamp turns 0 or the full size into a touching position: on a 400 by 240 screen,
        // (100, 150) is 100 from the left but 90 from the bottom, so it drops down. Ties go to top
        // or bottom.
        if (across < down) moveLogo18(isLeft ? 0 : GameCanvas.w, yLogo18);
        else moveLogo18(xLogo18, isTop ? 0 : GameCanvas.h);
        SettingPopupQor.save();
    }

    class IActionButIcon(ServerSelectScr me) : IActionQor
    {
        public void performAction() => me.clickButLogo18();
    }
}
