/*
 * Builds a column at the left edge, with the fold arrow above a tab for quests and one for party.
 * Clicks go to the handlers of MapScr, and the drawing follows its static flags isShowPaintDebug
 * and isShowQuest. Nothing here watches those flags, so refresh has to be called after either of
 * them changes; the constructor calls it once for the first state.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>At the left edge: the arrow that folds the panels away, and the tabs that choose between quests and party.</summary>
class PanelTabs
{
    public const int QUESTS = 0, PARTY = 1;

    public readonly UIObject root;
    public readonly UIImage arrow;

    readonly Tab quests, party;

    public PanelTabs(MapScr screen)
    {
        root = mUILib.CreatePanel(screen.objBg, MapScr.xScreen - GameCanvas.w / 2f, 0, 0, 0, "panelTabs");
        root.Active = screen.isShowUI;
        float y = mUILib.getHeight(LoadData.sprBgAvatar) - GameCanvas.h / 2f + 15;
        arrow = mUILib.createButton(root, 6.5f, y, LoadData.sprArrLeft, new Call(screen.clickArrLeft)).image;
        arrow.Name = "objArrLeft";

        y += mUILib.getHeight(LoadData.sprArrLeft) + 2;
        quests = createTab("objQuest", QUESTS, LoadData.sprTextQuest);
        y += mUILib.getHeight(LoadData.sprQ_P_Button[0]) + 2;
        party = createTab("objParty", PARTY, LoadData.sprTextParty);
        refresh();

        // Reads y at the moment of the call, so y must be moved on before each tab is created.
        Tab createTab(string name, int type, Sprite[] captions)
        {
            UIImage face = mUILib.createButton(root, 8.5f, y, LoadData.sprQ_P_Button[0], new Call(() => screen.clickButtonArr(type))).image;
            face.Name = name;
            return new(face, mUILib.CreateImage(face, 0, 0, captions[0]), captions);
        }
    }

    public void refresh()
    {
        arrow.Mirrored = !MapScr.isShowPaintDebug;
        // While the panels are folded away neither tab is chosen; otherwise exactly one is.
        quests.choose(MapScr.isShowPaintDebug && MapScr.isShowQuest);
        party.choose(MapScr.isShowPaintDebug && !MapScr.isShowQuest);
    }

    sealed record Tab(UIImage Face, UIImage Caption, Sprite[] Captions)
    {
        public void choose(bool isChosen)
        {
            Face.Sprite = LoadData.sprQ_P_Button[isChosen ? 1 : 0];
            Caption.Sprite = Captions[isChosen ? 1 : 0];
        }
    }
}
