/*
 * Shows an NPC's text in a box and sends the chosen answer to the server. start ends the open
 * popup and builds the box, giving the cover and each answer an IActionButton that leads back to
 * clickButton. That closes the box in either case, but only an answer's index is sent.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>An NPC's text, with the answers that the server offers.</summary>
public class NpcPopupYNQor : PopupQor
{
    public static NpcPopupYNQor me;

    public static NpcPopupYNQor gI() => me ??= new();

    const int ANSWER_PITCH = 58;

    public float w = SpeechBox.WIDTH, h = SpeechBox.LEAST_HEIGHT;

    /// <summary>Only the captions are used: an answer is sent as its index.</summary>
    public List<CommandGame> vmenu;
    public NpcGame npc;
    public string info;

    public void start(string info, List<CommandGame> vmenu, NpcGame npc)
    {
        GameCanvas.endPopup();
        (this.info, this.vmenu, this.npc) = (info, vmenu, npc);
        openCover("NpcPopup", Modal.CLEAR).onTap(new IActionButton(this, IActionButton.T_BG, 0));
        // Holds for a text without answers; otherwise the second setKeys call names the first
        // answer in place of the box.
        modal.setKeys(objBg, objBg);

        int count = vmenu?.Count ?? 0;
        speech = new(objBg, npc?.template.name.ToUpperInvariant() ?? "", info, h, count > 0);
        List<UIImage> answers = speech.addAnswers(vmenu ?? [], ANSWER_PITCH, i => new IActionButton(this, IActionButton.T_BUTTON, i));
        if (count > 0) modal.setKeys(answers[0], objBg);
        if (GlobalMessage.isUnrequested) modal.protect(count == 0 ? Guard.Notice : Guard.Question);
    }

    public void clickButton(sbyte type, sbyte index)
    {
        close();
        if (type == IActionButton.T_BG) return;
        MySound.playClick();
        Char me = Char.itMe();
        // The answer goes to the NPC in the hero's focus, which is searched for if there is none;
        // if that fails, nothing is sent.
        if (me.npcFocus == null) me.findFocusNpc();
        if (me.npcFocus != null) Service.gI().menu(me.npcFocus.template.npcTemplateId, index, 0);
    }

    public class IActionButton(NpcPopupYNQor popup, sbyte type, int index) : IActionQor
    {
        public const sbyte T_BG = 0, T_BUTTON = 1;

        public void performAction() => popup.clickButton(type, (sbyte)index);
    }
}
