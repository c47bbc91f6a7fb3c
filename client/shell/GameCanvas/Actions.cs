/*
 * Carries out what the player chose in the canvas's dialogs, menus and banner, mostly by sending a
 * request to the server. A command brings its action id and its payload p to performAction, which
 * switches on the id and leaves the longer cases to the helpers below it. NPC choices depend on
 * the current menu's index and the NPC in focus, typed answers on the shared input dialog. A
 * question is closed before its answer is checked, since closing it afterwards would also remove
 * the notice that a bad answer opens.
 */
using System.Numerics;

namespace Kessar;

// The actions of the canvas's dialogs and menus, by action id.
public partial class GameCanvas
{
    /// <summary>The id of the text box whose answer the input dialog sends itself.</summary>
    const int CHALLENGE_BOX = 2;

    /// <summary>The text of the shared input dialog.</summary>
    static string input => inputDlg.tfInput.text;

    /// <summary>
    /// Read when a choice is handled, so it refers to the menu of that moment; an earlier choice
    /// must be carried along in a payload.
    /// </summary>
    static int menuIndex => MenuQor.gI().index;

    /// <summary>
    /// Null while the hero has no NPC in focus.
    /// </summary>
    static NpcGame npcFocus => Char.itMe().npcFocus;

    /// <summary>
    /// The payload must suit the id: cases that read p fail on null, while CLOSE, for example, is
    /// sent with null by startOKDlg. An id without a case is only logged.
    /// </summary>
    public void performAction(int idAction, mObjectQor p)
    {
        Out.printLine(idAction);
        switch (idAction)
        {
            case CanvasAction.CLOSE:
                closeCurDlg();
                break;
            case CanvasAction.BACK_TO_SERVERS:
                endDlg();
                selectsvScr.show();
                break;
            case CanvasAction.QUIT:
                GameMidlet.notifyDestroyed();
                break;
            // These three may be answers to the banner: an open dialog, which is about something else, stays.
            case CanvasAction.ACCEPT_PARTY:
                TeamListPopupQor.settle(PartyObj.T_INVITE, p.iValue);
                Service.gI().addPartyAccept(p.iValue);
                break;
            case CanvasAction.JOIN_CLAN:
                TeamListPopupQor.settle(PartyObj.T_CLAN_INVITE, p.iValue);
                Service.gI().acceptInviteClan(p.iValue);
                break;
            case CanvasAction.ADMIT_TO_CLAN:
                TeamListPopupQor.settle(PartyObj.T_XIN_VAO_CLAN, p.iValue);
                Service.gI().acceptPleaseClan(p.iValue);
                break;
            case CanvasAction.DECLINE_PARTY:
                Service.gI().addPartyCancel(p.iValue);
                endDlg();
                break;
            case CanvasAction.REFUSE:
                TeamListPopupQor.refuse(p.partyValue);
                break;
            case CanvasAction.CONFIRM:
                endDlg();
                Service.gI().sendUIConfirmID(p.iValue);
                break;
            case CanvasAction.CLOSE_BAG:
                BagPopupQor.gI().close();
                break;
            case CanvasAction.BACK_TO_LOGIN:
                // Only the connection ends here; the flag leaves the change of screen to the
                // canvas's next step.
                Session_ME.gI().close();
                resetToLogin = true;
                break;
            case CanvasAction.RESUME_QUEST:
                BagPopupQor.gI().close();
                MapScr map = MapScr.gI();
                map.showHelpAuto(mText.bamGiuNutAuto, (int)map.xMenu - w / 2 - 40, (int)map.yMenu - h / 2 + 70, HelpBubble.RIGHT);
                // If the server has refused the weapon, the quest would return to this lesson again and again.
                if (Char.itMe().listItemBody[ItemGame.T_WEAPON] != null) map.clickTaskAuto(null, true);
                break;
            case CanvasAction.POINT_AT_AVATAR:
                MapScr.gI().showHelpAuto(mText.bamVaoAvatar, (int)mUILib.getWidth(LoadData.sprBgAvatar) - w / 2 + 35, -h / 2 + 10, HelpBubble.LEFT);
                break;
            // This and a challenge may be answers to the banner: a text that the player is typing stays.
            case CanvasAction.ACCEPT_TRADE:
                msgdlg.close();
                Service.gI().acceptInviteTrade(p.iValue);
                MapScr.gI().removeListInvite(p.iValue, PartyObj.T_TRADE_INVITE);
                break;
            case CanvasAction.DECLINE_TRADE:
                endDlg();
                Service.gI().cancelInviteTrade();
                break;
            case CanvasAction.ACCEPT_DUEL:
                msgdlg.close();
                Service.gI().acceptInviteTest(p.charValue.charID);
                break;
            case CanvasAction.CHOOSE_ANSWER:
                // Without an NPC in focus the answer still goes out, with 0 as the NPC's id.
                Service.gI().menu(npcFocus?.template.npcTemplateId ?? 0, menuIndex, 0);
                break;
            case CanvasAction.SEND_TEXT_BOX:
                // The challenge's text is skipped here because it would otherwise be sent twice;
                // the box is closed in both cases.
                if ((short)p.iValue != CHALLENGE_BOX) Service.gI().textBoxId((short)p.iValue, input.Trim());
                endDlg();
                break;
            case CanvasAction.CHOOSE_ID:
                Service.gI().menuId(p.iValue);
                AlertPopupQor.gI().doCloseAlert();
                break;
            case CanvasAction.CHOOSE_OPEN:
                if (npcFocus != null) openNpcMenu(p);
                break;
            case CanvasAction.CHOOSE_SUB_ENTRY:
                // Here p.iValue is the entry chosen first and menuIndex the one in the sub-menu.
                // If entry 2 was opened and index 1 picked in it, the server gets (NPC, 2, 1).
                if (npcFocus != null) Service.gI().menu(npcFocus.template.npcTemplateId, p.iValue, menuIndex);
                break;
            case CanvasAction.CHOOSE_ENTRY:
                if (npcFocus != null) chooseNpcMenu();
                break;
            case CanvasAction.RENAME:
                sendInput(name => Service.gI().changeName(name, p.iValue));
                break;
            case CanvasAction.SEND_CLAN_NOTICE:
                sendInput(Service.gI().changeClanAlert);
                break;
            case CanvasAction.CLAN_COINS_IN:
                endDlg();
                depositCoins();
                break;
            case CanvasAction.CLAN_COINS_OUT:
                endDlg();
                withdrawCoins();
                break;
            case CanvasAction.SPLIT_STACK:
                closeCurDlg();
                splitStack(p.iValue);
                break;
            case CanvasAction.ACCEPT_DUNGEON:
                msgdlg.close();
                TeamListPopupQor.settle(PartyObj.T_LOI_DAI_INVITE, p.iValue);
                Service.gI().acceptInviteDun(p.iValue);
                break;
            case CanvasAction.GO_TO_CLAN_WAR:
                TeamListPopupQor.goToClanWar();
                break;
            case CanvasAction.SEND_CLAN_ITEM:
                sendInput(Service.gI().sendClanItem);
                break;
            case CanvasAction.CHOOSE_FIXED:
                Service.gI().menu(0, 3, menuIndex);
                break;
        }
    }

    /// <summary>Opens the sub-entries of an entry round the NPC; the first text is the entry's own.</summary>
    void openNpcMenu(mObjectQor p)
    {
        // One text is just the entry's own name, so there is nothing to open and the entry itself
        // is chosen.
        if (p.arrSValue.Length <= 1)
        {
            chooseNpcMenu();
            return;
        }
        List<CommandGame> entries = [];
        for (int i = 1; i < p.arrSValue.Length; i++)
        {
            // The index of the parent entry is stored now, because the new menu will replace the
            // one that menuIndex reads. Text 1 becomes sub-entry 0.
            CommandGame entry = new(p.arrSValue[i], this, CanvasAction.CHOOSE_SUB_ENTRY, new mObjectQor(menuIndex));
            // The icons are numbered like the texts, with slot 0 for the entry itself, so subIcon
            // must be as long as arrSValue.
            if (p.subIcon != null) entry.iconMenu = p.subIcon[i];
            entries.Add(entry);
        }
        MenuQor.gI().startAt(entries, 3, true, false, false);
    }

    /// <summary>
    /// Callers must have checked that an NPC is in focus. The last 0 stands where a sub-entry's
    /// index would go.
    /// </summary>
    static void chooseNpcMenu()
    {
        ChatPopupEff.addChatPopup("", 1, npcFocus);
        Service.gI().menu(npcFocus.template.npcTemplateId, menuIndex, 0);
    }

    /// <summary>
    /// The text is read after the dialog is closed, so closing must leave it in the field. Only an
    /// empty text is refused; spaces alone are sent.
    /// </summary>
    static void sendInput(Action<string> send)
    {
        endDlg();
        if (input == "") startOKDlg(mText.INVALID_NUM);
        else send(input);
    }

    static void depositCoins()
    {
        // Without a usable amount nothing is sent.
        if (inputDlg.takeAmount() is not { } amount) return;
        // The smaller of the hero's coins and the int limit is the ceiling, which keeps the cast
        // below from overflowing: 2,147,483,648 is refused however rich the hero is.
        if (amount > Math.Min(Char.itMe().xu, int.MaxValue)) InfoMeObj.addInfo(mText.NOT_ENOUGH_XU, 20);
        else Service.gI().inputCoinClan((int)amount);
    }

    static void withdrawCoins()
    {
        if (inputDlg.takeAmount() is not { } amount) return;
        // This checks only that the amount fits the int that the request takes.
        if (amount > int.MaxValue) startOKDlg(mText.INVALID_NUMSPLIT);
        else Service.gI().outputCoinClan((int)amount);
    }

    static void splitStack(int slot)
    {
        // A missing number counts as 0 and so ends in the notice below, as does any amount for an
        // empty slot, whose quantity is 0.
        BigInteger amount = inputDlg.number ?? 0;
        int owned = Char.itMe().listItemBag[slot]?.quantity ?? 0;
        // At least one item must stay behind: a stack of 10 can give 1 to 9, and a stack of 1
        // can't be split. The comparison is made on the BigInteger, so a huge input is refused
        // before the cast.
        if (amount >= 1 && amount < owned) Service.gI().inputNumSplit(slot, (int)amount);
        else startOKDlg(mText.INVALID_NUMSPLIT);
    }
}
