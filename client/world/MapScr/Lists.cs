/*
 * Carries out the commands of the list windows' soft keys and row menus. The set...Command methods
 * put a command on a key only while the list has rows. A chosen command reaches performListAction,
 * which sends a request to the server, opens a menu or dialog, or changes the target. Commands
 * without an argument look up the row under indexRow at that moment; those with an mObjectQor
 * carry the name, record or id taken when the menu was built, so a list that changes meanwhile
 * cannot swap the player.
 */
namespace Kessar;

// The soft keys and row menus of the lists: friends, enemies, parties, rankings and matches.
public partial class MapScr
{
    /// <summary>The server's text box for the name of a player to travel to.</summary>
    const int BOX_MOVE_TO = 1;

    void performListAction(int idAction, mObjectQor p)
    {
        switch (idAction)
        {
            // The server gets the distance from CHALLENGE, so CHALLENGE itself sends 0.
            // Renumbering these constants changes the request.
            case CHALLENGE or WATCH_MATCHES or SEE_RESULTS: Service.gI().doThachDau(idAction - CHALLENGE); break;
            case RANKED_INFO: Service.gI().requestRanked(0, p.sValue); break;
            case RANKED_CHALLENGE:
                Service.gI().requestRanked(1, p.sValue);
                RandkedPopupQor.gI().close(); // an open list would keep the keys during the fight
                break;
            case ROW_CHALLENGE: doSetRankedListCommand(true); break;
            case ROW_INFO: doSetRankedListCommand(false); break;
            case ROW_MATCH: doSetDunListCommand(); break;

            case ADD_TYPED_FRIEND: doAddFriendOK(); break;
            case ADD_FRIEND: Service.gI().addFriend(p.sValue); break;
            case ASK_REMOVE_FRIEND: doConfirmRemoveFriend(p.sValue); break;
            case REMOVE_FRIEND:
                // This command comes from the Yes of the dialog that doConfirmRemoveFriend opened,
                // so that dialog has to be closed here.
                GameCanvas.endDlg();
                Service.gI().removeFriend(p.sValue);
                break;
            case VIEW_FRIEND: viewFriend(p); break;
            case MOVE_TO_FRIEND: moveToFriend(p.sValue); break;
            case FRIEND_MENU: FriendListPopupQor.gI().doFriendCommand(); break;
            case ENEMY_MENU: doSetEnemiesCmd(); break;
            case ENEMY_LIST_MENU: domenuEnemieLeft(); break;
            case TOGGLE_ONLINE_ONLY: toggleOnlineOnly(); break;
            case PIN_FOCUS: Char.userPinFocus = p.iValue; break;
            case UNPIN_FOCUS: Char.userPinFocus = -1; break;
            case TAKE_CLAN_MONEY:
                // The typed amount goes to GameCanvas.instance as CLAN_COINS_OUT, not back to this
                // switch.
                GameCanvas.inputDlg.show(mText.INPUT_CLAN_MONEY, new(mText.dongY, GameCanvas.instance, CanvasAction.CLAN_COINS_OUT), TFieldQor.INPUT_TYPE_NUMERIC);
                break;

            case INVITE_TO_PARTY or INVITE_NEARBY_TO_PARTY: Service.gI().addParty(p.sValue); break;
            case FOUND_PARTY_MENU: domenuFindTeamCenter(); break;
            // p.iValue is a character id. withMember turns it into the current index just before
            // the call.
            case EXPEL_MEMBER: withMember(p.iValue, TeamListPopupQor.expel); break;
            case MAKE_LEADER: withMember(p.iValue, Service.gI().changeTeamLeader); break;
            case VIEW_MEMBER: withMember(p.iValue, viewMemberInfo); break;
            case ROW_CHAT: TeamListPopupQor.gI().chatFriend(p.sValue); break;
        }
    }

    /// <summary>
    /// With an empty list the key is cleared, so no command is left that would act on a missing
    /// row.
    /// </summary>
    public void setEnemiesCommand() => center = listEnemies.Count > 0 ? new(mText.select, ENEMY_MENU) : null;

    public void setDunListCommand() => center = vList.Count > 0 ? new(mText.select, ROW_MATCH) : null;

    public void setRankedListCommand()
    {
        center = vList.Count > 0 ? new(mText.thachDau, ROW_CHALLENGE) : null;
        left = vList.Count > 0 ? new(mText.thongTin, ROW_INFO) : null;
    }

    public void doSetEnemiesCmd()
    {
        // An indexRow outside the list gives null, and no menu opens.
        if (listEnemies.ElementAtOrDefault(indexRow) is not { } enemy) return;
        mObjectQor name = new(enemy.friendName);
        // VIEW_FRIEND gets the whole record because viewFriend checks its online state; the other
        // entries need only the name.
        MenuQor.gI().startAt(
        [
            new(mText.CHAR_ORDER[PersonMenu.VIEW], VIEW_FRIEND, new mObjectQor(enemy)),
            new(mText.chat, ROW_CHAT, name),
            new(mText.PT, INVITE_TO_PARTY, name),
            new(mText.diChuyenDen, MOVE_TO_FRIEND, name),
            new(mText.delete, ASK_REMOVE_FRIEND, name),
        ], 3, owner: enemy.friendName);
    }

    public void domenuFindTeamCenter()
    {
        if (TeamListPopupQor.listPtMap.ElementAtOrDefault(indexRow) is { } party) TeamListPopupQor.openFoundPartyMenu(party.name);
    }

    public void domenuEnemieLeft()
    {
        string state = ClanPopupQor.isViewClanMemOnline ? mText.on : mText.off;
        MenuQor.gI().startAt([new(mText.CLAN_MENU[0] + ": " + state, TOGGLE_ONLINE_ONLY)], 0);
    }

    static void toggleOnlineOnly()
    {
        // The filter can shorten the list, so the cursor returns to row 0. The clan list and the
        // friend popup share one flag, hence both are updated after it flips.
        indexRow = indexSelect = 0;
        ClanPopupQor.isViewClanMemOnline = !ClanPopupQor.isViewClanMemOnline;
        ClanPopupQor.gI().sortClan();
        FriendListPopupQor.gI().refresh();
    }

    public void doSetDunListCommand()
    {
        if (vList.ElementAtOrDefault(indexRow) is { } match) Service.gI().requestMatchInfo(match.id);
    }

    /// <summary>Challenges the player in the selected row, or requests information.</summary>
    public void doSetRankedListCommand(bool index)
    {
        if (vList.ElementAtOrDefault(indexRow) is not { } row) return;
        // 1 challenges and 0 asks for information, the same codes that RANKED_CHALLENGE and
        // RANKED_INFO send.
        Service.gI().requestRanked(index ? 1 : 0, row.name);
        closeViewsAndLine();
    }

    /// <summary>The server identifies members by index, which may have changed since the menu opened.</summary>
    static void withMember(int charId, Action<int> act)
    {
        // If the menu was opened on index 2 and the member at index 1 then leaves, the id now
        // yields 1. A negative index drops the action.
        int index = TeamListPopupQor.indexOfMember(charId);
        if (index >= 0) act(index);
    }

    void viewMemberInfo(int index)
    {
        Char member = TeamListPopupQor.listParty[index].c;
        // A party entry can lack its Char; then there is no name or id to ask with, and only a
        // message appears.
        if (member == null)
        {
            InfoMeObj.addInfo(mText.oKhuVucKhac);
            return;
        }
        if (member == Char.itMe()) return;
        closeViewsAndLine();
        Service.gI().viewInfo(member.name, member.charID, false, 0);
    }

    /// <summary>Only the friends' records tell who is online. A party's row holds just the name of its leader, who is on this map.</summary>
    void viewFriend(mObjectQor row)
    {
        // Only a record that is both offline and in the friend list is refused. Enemies share this
        // command, and their isOnline is not relied on.
        if (row.friendValue is { isOnline: false } friend && FriendListPopupQor.listFriend.Contains(friend))
        {
            InfoMeObj.addInfo(Prompt.about(friend.friendName, mText.friendOffline));
            return;
        }
        closeViewsAndLine();
        // Rows without a record fall back to the plain name. No character id is known here, so -1
        // is sent.
        Service.gI().viewInfo(row.friendValue?.friendName ?? row.sValue, -1, false, 0);
    }

    static void moveToFriend(string name)
    {
        // Needs the travel item in the bag, with a level no higher than the hero's: a level 30
        // item at hero level 29 gives only the alert.
        if (isHaveVanBienLenh()) Service.gI().textBoxId(BOX_MOVE_TO, name);
        else GameCanvas.startOKDlg(mText.ALERT_MOVETO);
    }

    public void doConfirmRemoveFriend(string name) =>
        GameCanvas.startY_NDlg(Prompt.about(name, mText.CONFIRM_REMOVE_FRIEND), new(mText.YES, REMOVE_FRIEND, new mObjectQor(name)), new(mText.khong, CLOSE_DIALOG));

    public void doAddFriendOK()
    {
        string name = GameCanvas.inputDlg.tfInput.text.Trim();
        // Input of nothing but spaces is trimmed to "" and never sent.
        if (name == "")
        {
            GameCanvas.startOKDlg(mText.NOT_INPUT_NAME);
            return;
        }
        Service.gI().addFriend(name);
        GameCanvas.endDlg();
    }

    public void doUnfocusChar()
    {
        Char.itMe().charFocus = null;
        // The id must go together with charFocus, as it names the player to keep as the target.
        // cPreFocusID stays.
        cLastFocusID = -1;
        resetButton();
    }
}
