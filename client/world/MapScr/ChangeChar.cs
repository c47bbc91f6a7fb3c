/*
 * Lets the player switch between the character and its clones through a row of buttons laid over
 * the map. Button 0 and the buttons of the clones carry their index through performPopup to
 * changeChar, which sends it to the server; a tap on the backdrop closes the row unchanged.
 */
using Kessar.Engine;

namespace Kessar;

// The choice between the player's own character and its clones.
public partial class MapScr
{
    /// <summary>The ids of clones lie between these.</summary>
    const int CLONE_IDS_FROM = -1_500_000_000, CLONE_IDS_TO = -1_000_000_000;

    public void doShowChangeChar()
    {
        Char me = Char.itMe();
        int clones = me.iHuman
            ? listCharInMap.Count(c => c.charID is > CLONE_IDS_FROM and < CLONE_IDS_TO && c.ownerID == me.charID)
            : Char.iOpenPhanThan;
        if (me.iHuman && clones == 0) GameCanvas.startOKDlg(mText.khongCoPhanThan);
        else createChangeChar(clones + 1);
    }

    void createChangeChar(int count)
    {
        const float GAP = 10, DARKNESS = 0.75f;
        objBgChangeChar?.Destroy();
        Modal choice = Modal.cover(objBg, "objBgChangeChar", DARKNESS).onTap(() => performPopup(DO_KEEP_CHAR, 0));
        objBgChangeChar = choice.root;

        Sprite frame = LoadData.sprChangeChar[1];
        float step = mUILib.getWidth(frame) + GAP;
        for (int i = 0; i < count; i++)
        {
            // The offsets centre the row on the screen's middle: three buttons stand at -1, 0 and
            // 1 steps, two at -0.5 and 0.5.
            UIObject button = mUILib.createButton(choice.root, step * (i + 0.5f - count / 2f), 0, frame, this, DO_CHANGE_CHAR, i).rect;
            mUILib.CreateImage(button, 0, 0, LoadData.sprIconChangeChar.ElementAtOrDefault(i));
            if (i == 0) choice.setKeys(button, choice.root);
        }
    }

    void changeChar(int index)
    {
        objBgChangeChar?.Destroy();
        MapPopupQor.gI().resetGoback();
        Service.gI().doChangeCharPhanThan(index);
    }
}
