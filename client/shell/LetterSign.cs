using Kessar.Engine;

namespace Kessar;

/// <summary>Shows that a private line is unread, in the corner of the screen behind a window: the icon on the map is hidden while one is open.</summary>
public class LetterSign : Behaviour
{
    // From the left and the upper edge. Notices at the top edge are above it.
    const float LEFT = 14, TOP = 21;

    UIImage letter;

    protected override void LateFrame()
    {
        bool isShown = ChatManagerQor.gI().waitList.Count > 0;
        if (isShown && letter == null) create();
        if (letter == null) return;
        letter.Active = isShown;
        mUILib.setSprite(letter, MapScr.blinking(LoadData.sprMail));
    }

    // Below all other parts of the window.
    void create()
    {
        UIObject window = (UIObject)Object;
        float middleX = mUILib.getWidth(window.X), middleY = mUILib.getWidth(-window.Y);
        letter = mUILib.CreateImage(window, LEFT - GameCanvas.w / 2f - middleX, TOP - GameCanvas.h / 2f - middleY, LoadData.sprMail[0]);
        letter.Name = "letter";
        letter.SetIndex(0);
    }
}
