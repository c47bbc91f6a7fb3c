using System.Globalization;

namespace Kessar;

/// What the buttons of the canvas's dialogs and menus do, by action id.
public partial class GameCanvas
{
    /// The text of the shared input dialog.
    static string input => inputDlg.tfInput.text;

    static int menuIndex => MenuQor.gI().index;

    static NpcGame npcFocus => Char.itMe().npcFocus;

    public void performAction(int idAction, mObjectQor p)
    {
        Out.printLine(idAction);
        switch (idAction)
        {
            case CLOSE:
                closeCurDlg();
                break;
            case 8884: // back to the servers
                endDlg();
                selectsvScr.show();
                break;
            case 8885: // quit
                GameMidlet.notifyDestroyed();
                break;
            case 8887: // party invitation: yes
                endDlg();
                Service.gI().addPartyAccept(p.iValue);
                break;
            case 8888: // party invitation: no
                Service.gI().addPartyCancel(p.iValue);
                endDlg();
                break;
            case 8889: // trade invitation: dropped without an answer
                if (TeamListPopupQor.iNew > 0) TeamListPopupQor.iNew--;
                if (TeamListPopupQor.iNewYeuCau > 0) TeamListPopupQor.iNewYeuCau--;
                MapScr.listPartyInvite.Remove(p.partyValue);
                closeCurDlg();
                break;
            case 8890: // a question of the server: yes
                endDlg();
                Service.gI().sendUIConfirmID(p.iValue);
                break;
            case 10001:
                BagPopupQor.gI().close();
                break;
            case 10002: // back to the login screen
                Session_ME.gI().close();
                resetToLogin = true;
                break;
            case 10003: // on with the quest
                BagPopupQor.gI().close();
                MapScr.gI().clickTaskAuto(null, true);
                break;
            case 10004:
                MapScr.gI().showHelpAuto(mText.bamVaoAvatar, (int)mUILib.getWidth(LoadData.sprBgAvatar) - w / 2 + 35, -h / 2 + 10, 1);
                break;
            case 88810: // trade invitation: yes
                endDlg();
                Service.gI().acceptInviteTrade(p.iValue);
                MapScr.gI().removeListInvite(p.iValue, PartyObj.T_TRADE_INVITE);
                break;
            case 88811: // trade invitation: no
                endDlg();
                Service.gI().cancelInviteTrade();
                break;
            case 88812: // duel: yes
                endDlg();
                Service.gI().acceptInviteTest(p.charValue.charID);
                break;
            case 88817: // an entry of an NPC's menu
                Service.gI().menu(npcFocus?.template.npcTemplateId ?? 0, menuIndex, 0);
                break;
            case 88818: // a text box of the server
                if ((short)p.iValue != 2) Service.gI().textBoxId((short)p.iValue, input);
                endDlg();
                break;
            case 88819: // an entry of the server's menu
                Service.gI().menuId(p.iValue);
                AlertPopupQor.gI().doCloseAlert();
                break;
            case 88820: // an entry that may have sub-entries
                if (npcFocus != null) openNpcMenu(p);
                break;
            case 88821: // a sub-entry
                if (npcFocus != null) Service.gI().menu(npcFocus.template.npcTemplateId, p.iValue, menuIndex);
                break;
            case 88822:
                if (npcFocus != null) chooseNpcMenu();
                break;
            case 88829: // a new name for the character
                endDlg();
                if (input != "") Service.gI().changeName(input, p.iValue);
                break;
            case 88830: // clan invitation: yes
                endDlg();
                Service.gI().acceptInviteClan(p.iValue);
                break;
            case 88831: // request to join the clan: yes
                endDlg();
                Service.gI().acceptPleaseClan(p.iValue);
                break;
            case 88832: // the clan's notice
                endDlg();
                if (input != "") Service.gI().changeClanAlert(input);
                break;
            case 88833:
                endDlg();
                depositCoins();
                break;
            case 88834: // coins out of the clan's purse
                endDlg();
                if (number(input) is >= 1 and var amount) Service.gI().outputCoinClan(amount);
                break;
            case 88835:
                closeCurDlg();
                splitStack(p.iValue);
                break;
            case 88840: // dungeon invitation: yes
                endDlg();
                Service.gI().acceptInviteDun(p.iValue);
                break;
            case 88842:
                Service.gI().acceptClanBattlefield();
                break;
            case 88843: // a thing of the clan for a member
                endDlg();
                if (input == "") startOKDlg(mText.INVALID_NUM);
                else Service.gI().sendClanItem(input);
                break;
            case 19000000:
                Service.gI().menu(0, 3, menuIndex);
                break;
        }
    }

    /// An entry with sub-entries opens them round the NPC; the first text is the entry's own.
    void openNpcMenu(mObjectQor p)
    {
        if (p.arrSValue.Length <= 1)
        {
            chooseNpcMenu();
            return;
        }
        List<CommandGame> entries = [];
        for (int i = 1; i < p.arrSValue.Length; i++)
        {
            CommandGame entry = new(p.arrSValue[i], this, 88821, new mObjectQor(menuIndex));
            if (p.subIcon != null) entry.iconMenu = p.subIcon[i];
            entries.Add(entry);
        }
        MenuQor.gI().startAt(entries, 3, true, false, false);
    }

    static void chooseNpcMenu()
    {
        ChatPopupEff.addChatPopup("", 1, npcFocus);
        Service.gI().menu(npcFocus.template.npcTemplateId, menuIndex, 0);
    }

    static void depositCoins()
    {
        if (number(input) is not { } amount) return;
        if (amount < 0 || amount > Char.itMe().xu) InfoMeObj.addInfo(mText.NOT_ENOUGH_XU, 20);
        else Service.gI().inputCoinClan(amount);
    }

    static void splitStack(int slot)
    {
        if (number(input) is >= 1 and var amount && amount < Char.itMe().listItemBag[slot]?.quantity) Service.gI().inputNumSplit(slot, amount);
        else startOKDlg(mText.INVALID_NUMSPLIT);
    }

    static int? number(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : null;
}
