using Kessar.Engine;

namespace Kessar;

/// What an NPC says, with the answers that the server offers.
public class NpcPopupYNQor : PopupQor
{
    public static NpcPopupYNQor me;

    public static NpcPopupYNQor gI() => me ??= new();

    public float w = 318, h = 80;

    /// Only the captions are used: answers go out by their position.
    public List<CommandGame> vmenu;
    public NpcGame npc;
    public string info;

    public void start(string info, List<CommandGame> vmenu, NpcGame npc)
    {
        GameCanvas.endPopup();
        (this.info, this.vmenu, this.npc) = (info, vmenu, npc);
        Sprite sprName = Resources.Sprite("UI/sprChat/sprBgName"), sprBut = Resources.Sprite("UI/sprChat/sprBut");
        Modal modal = Modal.cover(GameCanvas.objPopup, "NpcPopup", Modal.CLEAR).onTap(new IActionButton(this, IActionButton.T_BG, 0));
        objBg = modal.root;
        modal.setKeys(objBg, objBg);
        UIImage box = mUILib.CreateImageSliced(objBg, 0, GameCanvas.h / 2 - 40 - 30, w, h, Resources.Sprite("UI/sprChat/sprBg"));

        float hName = mUILib.getHeight(sprName);
        UIImage plate = mUILib.CreateImage(box, w / 2 - 105, 7 - h / 2, sprName);
        mTextLib name = mUILib.createFont(plate, npc?.template.name.ToUpperInvariant() ?? "", 0, 0, mUILib.TAHOMA_WHITE, 0);
        name.setRect(mUILib.getWidth(sprName), hName);
        name.text.LineSpacing = 0.8f;

        mTextLib words = mUILib.createFont(box, info, 0, h / 2 - (h - hName / 2) / 2 - 10, mUILib.tahoma_7_yellow_nau, 0);
        words.setRect(w - 20, h - hName / 2 - 10);

        int count = vmenu?.Count ?? 0;
        for (int i = 0; i < count; i++)
        {
            IActionButton action = new(this, IActionButton.T_BUTTON, i);
            UIImage answer = mUILib.createButton(box, count * -57 / 2 + 58 * i + 29, h / 2 - 5, sprBut, action).image;
            if (i == 0) modal.setKeys(answer, objBg);
            mTextLib caption = mUILib.createFont(answer, vmenu[i].caption, 0, 0, mUILib.tahoma_7_yellow_nau, 0);
            caption.setRect(mUILib.getWidth(sprBut), mUILib.getHeight(sprBut));
            caption.text.LineSpacing = 0.7f;
        }
        show();
    }

    public void clickButton(sbyte type, sbyte index)
    {
        close();
        if (type == IActionButton.T_BG) return;
        MySound.playSound(MySound.sBClick, 0.5f);
        Char me = Char.itMe();
        if (me.npcFocus == null) me.findFocusNpc();
        if (me.npcFocus != null) Service.gI().menu(me.npcFocus.template.npcTemplateId, index, 0);
    }

    public override void close()
    {
        objBg?.Destroy();
        base.close();
    }

    public class IActionButton(NpcPopupYNQor popup, sbyte type, int index) : IActionQor
    {
        public const sbyte T_BG = 0, T_BUTTON = 1;

        public void performAction() => popup.clickButton(type, (sbyte)index);
    }
}
