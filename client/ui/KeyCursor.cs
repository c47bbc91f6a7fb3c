using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// A hand that points at one of a window's buttons: the direction keys move it, the fire key presses the button.
public class KeyCursor(UIObject window, UIObject first)
{
    UIObject at = first;
    UIImage hand;

    /// Takes the keys of this step.
    public void update()
    {
        if (GameCanvas.currentDlg != null) return;
        if (GameCanvas.isKeyPressed(GameCanvas.UP)) move(0, -1);
        if (GameCanvas.isKeyPressed(GameCanvas.DOWN)) move(0, 1);
        if (GameCanvas.isKeyPressed(GameCanvas.LEFT)) move(-1, 0);
        if (GameCanvas.isKeyPressed(GameCanvas.RIGHT)) move(1, 0);
        if (!GameCanvas.isKeyPressed(GameCanvas.FIRE)) return;
        if (hand == null) point();
        else if (at.ActiveInTree) at.Get<ImageClickButton>().press();
    }

    /// To the nearest button on that side; the first key only shows the hand.
    void move(int dx, int dy)
    {
        if (hand != null)
        {
            Vector2 from = centre(at);
            float least = float.MaxValue;
            look(window);

            void look(DisplayObject o)
            {
                if (!o.Active) return;
                if (o is UIObject button && o.Get<ImageClickButton>() != null)
                {
                    Vector2 way = centre(button) - from;
                    float ahead = way.X * dx + way.Y * dy, distance = ahead + 2 * Math.Abs(way.X * dy + way.Y * dx);
                    if (ahead > 1 && distance < least) (least, at) = (distance, button);
                }
                foreach (DisplayObject child in o.Children) look(child);
            }
        }
        point();
    }

    static Vector2 centre(UIObject o)
    {
        Engine.Clip r = o.ScreenRect;
        return new(r.X + r.Width / 2f, r.Y + r.Height / 2f);
    }

    void point()
    {
        hand?.Destroy();
        hand = mUILib.CreateImage(at, 0, 0, LoadData.sprHand);
        hand.Touchable = false;
        hand.ScaleX = -1;
        mUILib.setPosition(hand, 2 - (mUILib.getWidth(at.Width) + mUILib.getWidth(hand.Width)) / 2, 0);
    }
}
