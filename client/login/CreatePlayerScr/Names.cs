/*
 * Offers the server's suggested names on the character form. onGoiY stores a list, and setGoiY
 * writes the chosen name into the field and makes a button for each other one. A click returns
 * through doClickGoiY, which moves indexGoiY and has setGoiY rebuild the buttons.
 */
using Kessar.Engine;

namespace Kessar;

// Names that the server proposes: one stands in the field, the others beneath it.
public partial class CreatePlayerScr
{
    public string[] listGoiY = [];
    public sbyte indexGoiY;
    public UIObject[] objGoiY = [];
    public Sprite sprGoiY;

    /// <summary>If the server's names come before the form is open, it begins with them.</summary>
    public void onGoiY(string[] list)
    {
        listGoiY = list;
        indexGoiY = 0;
        setGoiY();
    }

    public void doClickGoiY(int index)
    {
        Out.printLine("doClickGoiY: " + index);
        indexGoiY = (sbyte)index;
        setGoiY();
    }

    void setGoiY()
    {
        foreach (UIObject button in objGoiY) button.Destroy();
        objGoiY = [];
        if (listGoiY.Length == 0 || objPopup == null) return;

        tfName.setText(listGoiY[indexGoiY]);
        tfName.focus();
        sprGoiY ??= Resources.Sprite("UI/createChar/sprGoiY");
        for (int i = 0; i < listGoiY.Length; i++)
        {
            if (i == indexGoiY) continue;
            // Counts the buttons made so far, not i, so the chosen name leaves no gap: with three
            // names and index 1, name 0 gets offset 0 and name 2 gets 20.
            float y = 20 * objGoiY.Length - h0 / 2 + hBut + tfName.height + 16;
            ImageClickButton button = mUILib.createButtonSlided(objPopup, xCenter, y, tfName.width, 17, sprGoiY, new IActionGoiY(this, i));
            mUILib.createFont(button.Object, listGoiY[i], 0, -1.5f, mUILib.TAHOMA_BORDER_Red, 1);
            objGoiY = [.. objGoiY, (UIObject)button.Object];
        }
    }

    class IActionGoiY(CreatePlayerScr me, int index) : IActionQor
    {
        public void performAction() => me.doClickGoiY(index);
    }
}
