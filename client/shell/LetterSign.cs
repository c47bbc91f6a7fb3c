using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Tells that a letter waits, or somebody's question, in the corner of the screen behind a window: the signs on the map are away while one is open.
/// </summary>
public class LetterSign : Behaviour
{
    // From the left and the upper edge. A running notice has its place above.
    const float LEFT = 14, TOP = 21;

    // From the letter to the people.
    const float PITCH = 22;

    const int PEOPLE = 1;

    UIImage letter, people;

    protected override void LateFrame()
    {
        letter = show(letter, "letter", LEFT, MapScr.blinking(LoadData.sprMail), ChatManagerQor.gI().waitList.Count > 0);
        people = show(people, "asker", LEFT + PITCH, LoadData.sprIconGame[PEOPLE], News.isSomebodyWaiting);
    }

    UIImage show(UIImage sign, string name, float x, Sprite look, bool isShown)
    {
        if (isShown && sign == null) sign = create(name, x);
        if (sign == null) return null;
        sign.Active = isShown;
        mUILib.setSprite(sign, look);
        return sign;
    }

    // Whatever the window shows lies above it.
    UIImage create(string name, float x)
    {
        UIObject window = (UIObject)Object;
        float middleX = mUILib.getWidth(window.X), middleY = mUILib.getWidth(-window.Y);
        UIImage sign = mUILib.CreateImage(window, x - GameCanvas.w / 2f - middleX, TOP - GameCanvas.h / 2f - middleY, LoadData.sprMail[0]);
        sign.Name = name;
        sign.SetIndex(0);
        return sign;
    }
}
