/*
 * Handles what the hero has to do with other players: profiles, parties, friends, challenges and
 * matches. Decisions go through choose, while refusals and lists go through send. Requests for a
 * match take the path over goToMatch, which tells MapScr first. Inviting or admitting someone to
 * the party first calls TeamListPopupQor.welcome with the name.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    public void requestPlayerInfo(List<Char> chars)
    {
        // The count comes first and must equal the number of ids after it: three players give one
        // byte and three ints. The list may not contain null.
        Message m = new Message(REQUEST_PLAYERS).writeByte(chars.Count);
        foreach (Char c in chars) m.writeInt(c.charID);
        send(m);
    }

    /// <summary>
    /// The message order is not that of the parameters: camchat goes second, before the id.
    /// </summary>
    public void viewInfo(string cName, int charId, bool isPhanThan, int camchat) =>
        choose(new Message(GET_CHAR_INFO).writeUTF(cName).writeByte(camchat).writeInt(charId).writeBoolean(isPhanThan));

    /// <summary>Requests a match to fight or to watch. Guidance waits for the answer.</summary>
    void goToMatch(Message m)
    {
        // Comes before the request, so that the choice is already noted when the answer arrives.
        MapScr.chooseMatch();
        choose(m);
    }

    public void addParty(string name)
    {
        // The name is noted before the invitation leaves, so it is known by the time the other
        // player can join.
        TeamListPopupQor.welcome(name);
        choose(new Message(PARTY_INVITE).writeUTF(name));
    }

    public void addPartyAccept(int charId) => choose(new Message(PARTY_ACCEPT).writeInt(charId));

    /// <summary>
    /// A refusal needs no answer, so it goes through send, unlike the acceptance.
    /// </summary>
    public void addPartyCancel(int charId) => send(new Message(PARTY_CANCEL).writeInt(charId));

    public void createParty() => choose(messageSubCommand(CREATE_PARTY));

    public void lockParty(bool isLock) => choose(messageSubCommand(LOCK_PARTY).writeBoolean(isLock));

    public void outParty() => choose(new Message(PARTY_OUT));

    /// <summary>
    /// The index is a position in the team, and the answer may change the order; hence movesThings,
    /// as in moveMember.
    /// </summary>
    public void changeTeamLeader(int index) => ask(messageSubCommand(CHANGE_TEAMLEADER).writeByte(index), movesThings: true);

    public void moveMember(int index) => ask(messageSubCommand(MOVE_MEMBER).writeByte(index), movesThings: true);

    public void openFindParty() => send(messageSubCommand(FIND_PARTY));

    public void pleaseInputParty(string str) => choose(new Message(PLEASE_INPUT_PARTY).writeUTF(str));

    /// <summary><c>isChoice</c>: the player has admitted the other one, not the game.</summary>
    public void acceptPleaseParty(string str, bool isChoice = true)
    {
        TeamListPopupQor.welcome(str);
        Message m = new Message(ACCEPT_PLEASE_PARTY).writeUTF(str);
        // Admission by the game itself must not count as a decision of the player, so it takes the
        // plain way.
        if (isChoice) choose(m);
        else send(m);
    }

    public void addFriend(string name) => choose(new Message(FRIEND_INVITE).writeUTF(name));

    public void requestFriend() => send(messageSubCommand(REQUEST_FRIEND));

    public void requestEnemies() => send(messageSubCommand(REQUEST_ENEMIES));

    public void removeFriend(string name) => choose(messageSubCommand(FRIEND_REMOVE).writeUTF(name));

    public void testInvite(int charId) => choose(new Message(TI_THI).writeInt(charId));

    public void acceptInviteTest(int playerMapId) => goToMatch(new Message(TI_THI_INVITE_ACCEPT).writeInt(playerMapId));

    public void acceptInviteDun(int playerMapId) => goToMatch(new Message(TEST_DUN_INVITE).writeInt(playerMapId));

    /// <summary>
    /// Looking at a match counts as choosing one, so this also goes through goToMatch.
    /// </summary>
    public void requestMatchInfo(int zoneid) => goToMatch(new Message(TEST_DUN_LIST).writeByte(zoneid));

    public void acceptInviteGTChien(int playerMapId) => goToMatch(new Message(INVITE_GT_CHIEN).writeInt(playerMapId));

    public void addCuuSat(int charId) => choose(new Message(ADD_CUU_SAT).writeInt(charId));

    public void doThachDau(int type) => choose(messageInGame(THACH_DAU).writeByte(type));

    /// <summary>Requests the profile of a player on the ladder (index 0), or challenges that player.</summary>
    public void requestRanked(int index, string name)
    {
        Message m = new Message(RANKED_MATCH).writeByte(index).writeUTF(name);
        // Only a challenge leads to a match. For index 0 MapScr.chooseMatch must not run, since
        // just a profile will be shown.
        if (index == 0) choose(m);
        else goToMatch(m);
    }

    public void openTop(int id) => choose(messageInGame(REQUEST_LIST_TOP).writeByte(id));

    public void requestCongDong(int type, int index) => send(messageInGame(LIST_CONG_DONG).writeByte(type).writeByte(index));
}
