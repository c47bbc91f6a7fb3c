/*
 * Guides the player by moving the usable pieces of the window onto a covering layer and back. The
 * owner calls show every tick with the phase it is in; a change of phase goes through enter, which
 * has light reparent the pieces and then makes a new hint. The layer carries its own close button,
 * placed exactly over the window's. end has to be called last, to return the pieces to the frame.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The first enhancement in the story: darkens the window except for what to click next, and shows a hint.</summary>
public class EnhanceLesson
{
    /// <summary>
    /// The values index mText.enhanceLesson, so their order has to match the texts there.
    /// </summary>
    public enum Phase { Slot, Picker, Stones, Start }

    const float PULSE = 0.01f, LARGEST = 1.1f;
    const float HINT_HIGH = 20, HINT_MARGIN = 8, HINT_ROOM = 190, GAP = 2;

    readonly WindowFrame frame;
    readonly ItemPicker picker;
    readonly UIObject slot, stones, start, close;
    readonly Modal layer;

    UIImage hint;
    Phase? phase;
    sbyte dirScale = 1;

    public EnhanceLesson(WindowFrame frame, ItemPicker picker, UIObject slot, UIObject stones, UIObject start, Action onClose)
    {
        (this.frame, this.picker, this.slot, this.stones, this.start) = (frame, picker, slot, stones, start);
        layer = Modal.cover(frame.obj, "lesson");
        close = mUILib.createButton(layer.root, 0, 0, LoadData.sprClose, new Call(onClose)).image;
        close.WorldPosition = frame.closeButton.WorldPosition;
    }

    /// <summary>Called every tick.</summary>
    public void show(Phase now)
    {
        if (now != phase) enter(now);
        if (now != Phase.Slot) return;
        // The scale itself is the state: it grows by 0.01 a tick until it passes 1.1, then shrinks
        // until it falls below 1.
        slot.ScaleX = slot.ScaleY = slot.ScaleX + dirScale * PULSE;
        if (slot.ScaleX > LARGEST) dirScale = -1;
        if (slot.ScaleX < 1) dirScale = 1;
    }

    public void end()
    {
        // The borrowed pieces must be back in the frame before the layer that holds them is
        // destroyed.
        light(null);
        layer.root.Destroy();
    }

    void enter(Phase now)
    {
        phase = now;
        light(now);
        // The picker brings its own dark cover, so this layer steps aside, along with its close
        // button.
        layer.root.Active = now != Phase.Picker;
        layer.setKeys(now switch { Phase.Slot => slot, Phase.Start => start, _ => null }, close);

        UIObject subject = now switch { Phase.Slot => slot, Phase.Picker => picker.frame.obj, _ => start };
        hint = createHint(mText.enhanceLesson[(int)now], subject);
        float beside = mUILib.getWidth(subject.Width + hint.Width) / 2 + 2 * GAP;
        float above = mUILib.getWidth(subject.Height + hint.Height) / 2 + GAP;
        if (now == Phase.Slot) mUILib.setPosition(hint, -beside, 0);
        else mUILib.setPosition(hint, 0, -above);
        // The hint is first a child of the subject, so that its offset counts from the subject's
        // middle. Moved out with its world position kept, it does not pulse with the slot; in the
        // picker phase it joins the strip's parent, since the layer is hidden.
        hint.SetParent(now == Phase.Picker ? subject.Parent : layer.root, keepWorldPosition: true);
    }

    // Lifts what a phase uses above the dark cover; without a phase, everything is back in its place.
    void light(Phase? now)
    {
        hint?.Destroy();
        slot.ScaleX = slot.ScaleY = 1;
        lift(slot, now is not (null or Phase.Picker));
        lift(stones, now is Phase.Stones or Phase.Start);
        lift(start, now is Phase.Start);
    }

    /// <summary>
    /// Unlit pieces go to frame.body, so that has to be their parent when the lesson begins.
    /// </summary>
    void lift(UIObject piece, bool isLit) => piece.SetParent(isLit ? layer.root : frame.body, keepWorldPosition: true);

    static UIImage createHint(string text, DisplayObject parent)
    {
        UIImage plate = mUILib.CreateImageSliced(parent, 0, 0, HINT_ROOM, HINT_HIGH, LoadData.sprBgPannel);
        plate.Name = "hint";
        mTextLib words = Label.middle(plate, text, 0, 0, mUILib.tahoma_7_yellow, room: HINT_ROOM - 2 * HINT_MARGIN);
        // The plate starts at full width and shrinks to its words: a text 100 wide gives 116.
        mUILib.setSizeRect(plate, words.width + 2 * HINT_MARGIN, HINT_HIGH);
        return plate;
    }
}
