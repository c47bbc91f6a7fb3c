using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Controls a window by keys: the directions move a hand from button to button, the attack key presses the one it points at,
/// the right soft key presses <c>back</c>. Every <c>Modal</c> has one.
/// </summary>
public class KeyCursor(Surface window) : Behaviour
{
    // Degrees that turn the hand, which points up to the left.
    const int POINTING_DOWN = 135;

    /// <summary>The button that the hand points at, or will once it is shown.</summary>
    public UIObject at;

    /// <summary>The button that leaves the window.</summary>
    public UIObject back;

    /// <summary>
    /// The window has one button: the attack key presses it at once. Otherwise the first key only shows the hand,
    /// so that a key meant for a fight gives no answer.
    /// </summary>
    public bool isSure;

    /// <summary>A text that up and down scroll, as far as it goes, before they move the hand.</summary>
    public ScrollView text;

    /// <summary>The hand waits above the buttons, and only the Down key moves it to them: no fight needs that key.</summary>
    public bool waitsForDown;

    UIImage hand;

    /// <summary>Sets the buttons. The hand stays on those inside the window.</summary>
    public void start(UIObject first, UIObject back)
    {
        (at, this.back, isSure) = (first, back, first != null && first == back);
        hand?.Destroy();
    }

    /// <summary>Handles a key slot of the canvas; returns false for one that has no meaning here.</summary>
    public bool take(int slot)
    {
        if (isTypingBeneath) return false;
        if (window.isUnread) return true;
        if (slot == CanvasState.SOFT_RIGHT) return press(back);
        bool isForHand = slot is CanvasState.FIRE or CanvasState.UP or CanvasState.DOWN or CanvasState.LEFT or CanvasState.RIGHT;
        if (isForHand && (!waitsForDown || slot == CanvasState.DOWN)) window.use();
        if (mayScroll(slot))
        {
            text.OnWheel(slot == CanvasState.UP ? 1 : -1);
            return true;
        }
        if (at == null || InputField.Current != null) return false;
        if (waitsForDown && isForHand)
        {
            waitsForDown = slot != CanvasState.DOWN;
            if (!waitsForDown) LastInput.isPlaying = false;
            return point();
        }
        return slot switch
        {
            CanvasState.FIRE => isSure || hand != null ? press(at) : point(),
            CanvasState.UP => move(0, -1),
            CanvasState.DOWN => move(0, 1),
            CanvasState.LEFT => move(-1, 0),
            CanvasState.RIGHT => move(1, 0),
            _ => false,
        };
    }

    // Once the hand points at a button within the text, it moves on to the next.
    bool mayScroll(int slot)
    {
        if (text == null || waitsForDown || (hand != null && isInside(at, text.Object))) return false;
        return slot switch { CanvasState.UP => text.Offset.Y > 1, CanvasState.DOWN => text.Rest.Y > 1, _ => false };
    }

    static bool isInside(DisplayObject o, DisplayObject view)
    {
        while (o != null && o != view) o = o.Parent;
        return o != null;
    }

    // The player still types in a field beneath the window, which keeps the keys.
    static bool isTypingBeneath => InputField.Current != null && Modal.isCovered(InputField.Current.Object);

    bool press(UIObject button)
    {
        if (button == null || !button.ActiveInTree) return false;
        LastInput.isPlaying = false;
        // The field that gets the keys back from the window must not receive this one.
        Input.DropTyped();
        button.Get<ImageClickButton>().press();
        return true;
    }

    // Moves the hand to the nearest button on that side.
    bool move(int dx, int dy)
    {
        if (hand == null) return isSure || point();
        Vector2 from = centre(at);
        float least = float.MaxValue;
        look(Object);
        return point();

        void look(DisplayObject parent)
        {
            foreach (DisplayObject child in parent.Children)
            {
                if (!child.Active) continue;
                if (child is UIObject button && child.Get<ImageClickButton>() != null)
                {
                    Vector2 way = centre(button) - from;
                    float ahead = way.X * dx + way.Y * dy, distance = ahead + 2 * Math.Abs(way.X * dy + way.Y * dx);
                    if (ahead > 1 && distance < least) (least, at) = (distance, button);
                }
                look(child);
            }
        }
    }

    bool point()
    {
        if (hand == null) hand = mUILib.CreateImage(Object, 0, 0, LoadData.getSprHandTask());
        for (DisplayObject o = at.Parent; o != Object; o = o.Parent) o.Get<ScrollView>()?.Reveal(at);
        return true;
    }

    /// <summary>Keeps the hand at the button's right end, or at the left one near the screen's edge.</summary>
    protected override void LateFrame()
    {
        if (hand == null || at == null) return;
        hand.Rotation = waitsForDown ? POINTING_DOWN : 0;
        if (waitsForDown)
        {
            // The hand points between "Yes" and "No", or is above the first entry of a menu.
            bool isBetween = back.Parent == at.Parent;
            Vector2 place = isBetween ? (centre(at) + centre(back)) / 2 : centre(at);
            float tip = isBetween ? at.Height / 6 : at.Height / 2;
            Vector2 above = place - new Vector2(0, tip + hand.Height / 2);
            (hand.ScaleX, hand.Position) = (1, fromMiddle(above));
            return;
        }
        Vector2 reach = at.Size * new Vector2(0.36f, 0.05f) + hand.Size * 0.4f;
        hand.ScaleX = centre(at).X + reach.X + hand.Width / 2 > Engine.Screen.Width ? -1 : 1;
        hand.Position = fromMiddle(centre(at) + reach * new Vector2(hand.ScaleX, 1));
    }

    Vector2 fromMiddle(Vector2 place)
    {
        Vector2 way = place - centre((UIObject)Object);
        return new(way.X, -way.Y);
    }

    static Vector2 centre(UIObject o)
    {
        Engine.Clip r = o.ScreenRect;
        return new(r.X + r.Width / 2f, r.Y + r.Height / 2f);
    }
}
