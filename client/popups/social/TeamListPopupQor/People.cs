/*
 * Builds two tabs of the social window from live lists: the friends in
 * FriendListPopupQor.listFriend and the characters in MapScr.listCharInMap. paintTab calls
 * createTabFriends or createTabNear, which turn entries into rows, each with a key, a state and a
 * callback that paints it. While the friends tab is chosen, the watches set up in clickTab follow
 * stateOfFriends. An icon may be clicked long after its row was painted, so those of a nearby
 * player look the character up again by id.
 */
namespace Kessar;

// The tabs of friends and of the players nearby.
public partial class TeamListPopupQor
{
    const int ONLINE = 0x01B26D, OFFLINE = 0x676767;

    public void refreshFriend(bool isFresh)
    {
        if (isFresh) repaint(TAB_FRIENDS);
    }

    /// <summary>A checksum of the friends who are on the map.</summary>
    static int stateOfFriends()
    {
        int state = 0;
        // A friend who is not on the map counts as 0, so entering or leaving the map changes what
        // is summed. The watches in clickTab then repaint the rows and request the friends anew.
        foreach (FriendObj friend in FriendListPopupQor.listFriend) state = StateWatch.sum(state, MapScr.getCharInMap(friend.friendName)?.charID ?? 0);
        return state;
    }

    void createTabFriends()
    {
        List<FriendObj> friends = FriendListPopupQor.listFriend;
        scroll.showRows(friends.Select(friend => FriendListPopupQor.isListed(friend) ? rowOf(friend) : null), mText.NO_FRIEND, name: "listFriend");
    }

    /// <summary>
    /// The state holds a copy, so that a later change of the friend itself does not change the old
    /// state with it. No viewed name is passed: a click only selects the row and requests no
    /// profile.
    /// </summary>
    Row rowOf(FriendObj friend) => rowOf(friend.friendName, (friend with { }, MapScr.getCharInMap(friend.friendName)), row => paint(row, friend));

    void paint(PersonRow row, FriendObj friend)
    {
        row.addFace(friend.isOnline ? PersonRow.faceOf(friend.cgender, friend.hair) : null);
        row.addIcon(LoadData.sprMenuTeam, "menu", () => FriendListPopupQor.openMenu(FriendListPopupQor.listFriend, friend.friendName));
        row.addIcon(LoadData.sprChatTeam, "chat", () => chatFriend(friend.friendName));
        row.addName(friend.friendName);
        if (MapScr.getCharInMap(friend.friendName) is { } here) row.addVitals(here);
        else row.addVitals(friend);
        row.addRight(friend.isOnline ? mText.online : mText.offline, PersonRow.LOWER - 2, friend.isOnline ? ONLINE : OFFLINE);
    }

    void createTabNear()
    {
        scroll.showRows(MapScr.listCharInMap.Select(c => rowOf(c.charID, (c.name, PersonRow.stateOf(c)), row => paint(row, c), c.name)), mText.NO_ONE, name: "listNear");
    }

    void paint(PersonRow row, Char c)
    {
        row.addFace(PersonRow.faceOf(c.cgender, c.hair));
        // The id is looked up at the click, and nothing happens if the character has left the map.
        row.addIcon(LoadData.sprMenuTeam, "menu", () => ifOnMap(doNearMenu));
        row.addIcon(LoadData.sprChatTeam, "chat", () => ifOnMap(there => chatFriend(there.name)));
        row.addName(c.name);
        row.addVitals(c);

        void ifOnMap(Action<Char> act)
        {
            if (MapScr.getCharInMap(c.charID) is { } there) act(there);
        }
    }

    void doNearMenu(Char c)
    {
        Char player = Char.itMe();
        player.aimAt(c);

        mObjectQor name = new(c.name);
        PersonMenu menu = new(() => MapScr.getCharInMap(c.charID) != null, c.name);
        menu.add(mText.select, () => focusAndClose(c.charID));
        menu.add(mText.CHAR_ORDER[PersonMenu.VIEW], MapScr.VIEW_FRIEND, name);
        menu.add(mText.PT, MapScr.INVITE_NEARBY_TO_PARTY, name);
        // Inviting needs a clan rank of the hero and no clan of the other player. The next line
        // swaps the two roles.
        if (mayAdmit(player, c) && !c.isPhanThan()) menu.add(mText.CHAR_ORDER[PersonMenu.INVITE_TO_CLAN], () => Service.gI().clanInvite(c.charID));
        if (mayAdmit(c, player) && !c.isPhanThan()) menu.add(mText.CHAR_ORDER[PersonMenu.ASK_CLAN], () => Service.gI().clanPlease(c.charID));
        menu.add(mText.diChuyenDen, MapScr.MOVE_TO_FRIEND, name);
        // -1 means that no target is pinned. If one is, even another player, the menu offers to
        // unpin it instead.
        if (Char.userPinFocus == -1) menu.add(mText.khoaMucTieu, MapScr.PIN_FOCUS, new(c.charID));
        else menu.add(mText.boKhoaMucTieu, MapScr.UNPIN_FOCUS, null);
        menu.open(0);
    }

    static bool mayAdmit(Char officer, Char stranger) =>
        officer.ctypeClan is >= ClanInfo.T_TRUONGLAO and <= ClanInfo.T_TOCTRUONG && string.IsNullOrEmpty(stranger.cClanName);

    void focusAndClose(int charId)
    {
        closePopup();
        doCharFocusList(charId);
    }

    /// <summary>Targets a player from a list, unless that one would not stay the target.</summary>
    public static void doCharFocusList(int charId)
    {
        Char player = Char.itMe();
        Char c = MapScr.getCharInMap(charId);
        if (c != null && player.whyNoFocus(c) is { } reason) InfoMeObj.addInfo(reason);
        else if (c != null) player.aimAt(c);
        // Runs in all three cases: the target was refused with a reason, was taken, or is no
        // longer on the map.
        MapScr.gI().resetButton();
    }
}
