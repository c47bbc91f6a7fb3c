/*
 * Runs the party tab: it lists the hero's party with vitals and menus or, without one, the parties
 * found on the map with a button to join. Changes are sent to the server through Service, and the
 * tab is repainted by refreshTeam() and refreshPT() when news arrives. A search runs from
 * findParties(), which empties listPtMap and sets isSearching, to refreshPT(), which ends the
 * wait. Menus act through performPopup() or the map screen's commands.
 */
namespace Kessar;

// The first tab: the hero's party or, without one, the parties on the map.
public partial class TeamListPopupQor
{
    public const short LEADER_MENU = 3, LEAVE = 4, LOCK = 5, UNLOCK = 6, DISBAND = 12, TOGGLE_APPROVAL = 13;

    /// <summary>Indices in <c>mText.TEAMLEADER_SELECT</c>, and in <c>mText.CLANINFO</c>.</summary>
    const int EXPEL = 0, HAND_OVER = 1, BEFRIEND = 2, MEMBERS = 2;

    /// <summary>The parties on the map were requested, and have not arrived yet.</summary>
    bool isSearching;

    /// <summary>Names expelled by the player. They are not admitted automatically.</summary>
    static readonly HashSet<string> expelled = [];

    /// <summary>
    /// The leader is the first entry of listParty; an empty list makes this false.
    /// </summary>
    static bool isLeader => listParty is [var leader, ..] && leader.charId == Char.itMe().charID;

    /// <summary>The index by which the server knows a member at the moment; -1 for another player.</summary>
    public static int indexOfMember(int charId) => listParty.FindIndex(member => member.charId == charId);

    public static void forgetExpelled() => expelled.Clear();

    /// <summary>
    /// The index must be valid at the time of the call. The name is noted as well, since
    /// isAdmittedAtOnce() checks by name, and it stays noted until welcome() or forgetExpelled().
    /// </summary>
    public static void expel(int index)
    {
        expelled.Add(listParty[index].name);
        Service.gI().moveMember(index);
    }

    /// <summary>Forgets an expulsion: the player wants this one in the party again.</summary>
    public static void welcome(string name) => expelled.Remove(name);

    public bool isAdmittedAtOnce(string name) => isDuyetTuDong && !expelled.Contains(name);

    /// <summary>Called after every change of the party.</summary>
    public void refreshTeam()
    {
        if (objBg == null) return;
        MapScr screen = MapScr.gI();
        MapScr.indexRow = 0;
        screen.center = null;
        screen.left = isPaintTeam ? memberCommand() : null;
        // Comes before refresh(), so that the repaint finds the old results gone and shows the
        // waiting text if there is no party.
        if (isPaintFindTeam) doShowFindTeamUI();
        refresh();
    }

    CommandGame memberCommand() => isLeader ? new(mText.TEAMLEADER, this, LEADER_MENU) : new(mText.OUT_TEAM, this, LEAVE);

    public void refresh() => repaint(TAB_PARTY);

    void doShowFindTeamUI()
    {
        MapScr.gI().right = null;
        findParties();
        refreshFindTeam();
    }

    void findParties()
    {
        listPtMap.Clear();
        isSearching = true;
        Service.gI().openFindParty();
    }

    /// <summary>Called when the parties on the map have arrived.</summary>
    public void refreshPT()
    {
        isSearching = false;
        // With a party the tab shows its members, so the found parties need no repaint.
        if (listParty.Count == 0) refresh();
    }

    public void refreshFindTeam()
    {
        if (!isPaintFindTeam) return;
        // A row beyond the list gives null, so neither an empty list nor the hero's own party gets
        // the command.
        bool isAnother = listPtMap.ElementAtOrDefault(MapScr.indexRow) is { } party && party.name != Char.itMe().name;
        MapScr.gI().center = isAnother ? new(mText.select, MapScr.FOUND_PARTY_MENU) : null;
    }

    /// <summary>A checksum of the party members who are on the map.</summary>
    static int stateOfParty()
    {
        int state = 0;
        // A member who is elsewhere counts as 0, so the sum changes when someone enters or leaves
        // the map.
        foreach (PartyObj member in listParty) state = StateWatch.sum(state, member.c?.GetHashCode() ?? 0);
        return state;
    }

    void createTabParty()
    {
        bool hasParty = listParty.Count > 0;
        buttonParty.setCaption(hasParty ? memberCommand().caption : mText.CREATE_TEAM);
        if (hasParty)
        {
            // The tuple holds what a row's look depends on: member.c decides between vitals and
            // the note about another area, and isLeader decides which rows get a menu button.
            scroll.showRows(listParty.Select(member => rowOf(member.name, (member.charId, member.c, member.gender, member.hair, isLeader), row => paint(row, member), member.name)), "", name: "listTeam");
            return;
        }
        // An empty list means two things: the answer is still awaited, or there are no parties.
        scroll.showRows(listPtMap.Select(party => rowOf(party.name, (party.level, party.size), row => paintFound(row, party))), isSearching ? mText.xinCho : mText.khongCoNhom);
    }

    void paint(PersonRow row, PartyObj member)
    {
        row.addFace(PersonRow.faceOf(member.gender, member.hair));
        bool isMe = member.charId == Char.itMe().charID;
        // Icons come before the texts, because each one takes room from the right end that the
        // texts are then fitted to. The hero's own row has a menu only for a leader.
        if (!isMe || isLeader) row.addIcon(LoadData.sprMenuTeam, "menu", () => openMemberMenu(member));
        if (!isMe) row.addIcon(LoadData.sprChatTeam, "chat", () => chatFriend(member.name));
        if (member.c != null)
        {
            row.addName(member.name);
            row.addVitals(member.c);
            return;
        }
        // Only two lines here, so they move towards the middle, to -6 and 6 instead of -10 and 10.
        row.addName(member.name, PersonRow.UPPER / 2 - 1);
        row.addLeft(mText.oKhuVucKhac, PersonRow.LOWER / 2 + 1, OFFLINE);
    }

    static void paintFound(PersonRow row, PartyObj party)
    {
        const int W_BUTTON = 50;
        row.addButton(mText.xinVao, W_BUTTON, () => Service.gI().pleaseInputParty(party.name));
        row.addIcon(LoadData.sprMenuTeam, "menu", () => openFoundPartyMenu(party.name));
        row.addName(party.name);
        row.addPairLeft(mText.capDo, party.level, PersonRow.MIDDLE, Colors.textLv);
        row.addPairLeft(mText.CLANINFO[MEMBERS], party.size, PersonRow.LOWER, Colors.textLv);
    }

    public static void openFoundPartyMenu(string leader)
    {
        if (leader == Char.itMe().name) return;
        PersonMenu menu = new(() => listPtMap.Exists(party => party.name == leader), leader);
        menu.add(mText.CHAR_ORDER[PersonMenu.VIEW], MapScr.VIEW_FRIEND, new(leader));
        menu.add(mText.chat, MapScr.ROW_CHAT, new(leader));
        menu.add(mText.TEAMLEADER_SELECT[BEFRIEND], MapScr.ADD_FRIEND, new(leader));
        menu.open(3);
    }

    void clickPartyButton()
    {
        // The button creates a party, opens the leader's menu or leaves, in step with the caption
        // set in createTabParty().
        if (listParty.Count == 0) Service.gI().createParty();
        else performPopup(isLeader ? LEADER_MENU : LEAVE, 0);
    }

    /// <summary>Opens the menu of the member in the map screen's selected row.</summary>
    public void setPartyCommand()
    {
        MapScr.gI().center = null;
        if (listParty.ElementAtOrDefault(MapScr.indexRow) is { } member) openMemberMenu(member);
    }

    void openMemberMenu(PartyObj member)
    {
        bool isMe = member.charId == Char.itMe().charID;
        mObjectQor id = new(member.charId), name = new(member.name);
        // Entries hold the member's id and not the index, which can shift while the menu is open.
        // They stop working once the id is no longer in the party.
        PersonMenu menu = new(() => indexOfMember(member.charId) >= 0, member.name);
        if (isMe && isLeader)
        {
            menu.add(mText.huyNhom, () => performPopup(DISBAND, 0));
            menu.add(mText.duyetTuDong[isDuyetTuDong ? 1 : 0], () => performPopup(TOGGLE_APPROVAL, 0));
            addLock(menu);
        }
        else if (!isMe)
        {
            if (isLeader) menu.add(mText.TEAMLEADER_SELECT[EXPEL], MapScr.EXPEL_MEMBER, id);
            if (isLeader) menu.add(mText.TEAMLEADER_SELECT[HAND_OVER], MapScr.MAKE_LEADER, id);
            menu.add(mText.TEAMLEADER_SELECT[BEFRIEND], MapScr.ADD_FRIEND, name);
            menu.add(mText.CHAR_ORDER[PersonMenu.VIEW], MapScr.VIEW_MEMBER, id);
            if (!isLeader) menu.add(mText.diChuyenDen, MapScr.MOVE_TO_FRIEND, name);
        }
        menu.open(isLeader ? 3 : 0);
    }

    void doRefreshTeamLeader()
    {
        PersonMenu menu = new(() => listParty.Count > 0);
        menu.add(mText.OUT_TEAM, () => performPopup(LEAVE, 0));
        addLock(menu);
        menu.open(3);
    }

    void addLock(PersonMenu menu)
    {
        // The lock is read from the first member, so the party must not be empty; both callers
        // make sure that the hero leads one. Caption and action use the state at the time the menu
        // was built.
        bool isLocked = listParty[0].isLock;
        menu.add(isLocked ? mText.UNLOCK_TEAM : mText.LOCK_TEAM, () => performPopup(isLocked ? UNLOCK : LOCK, 0));
    }

    public override void performPopup(short idAction, short indexAction)
    {
        switch (idAction)
        {
            // If the hero no longer leads, no case matches and nothing happens.
            case LEADER_MENU when isLeader: doRefreshTeamLeader(); break;
            // Leaving and disbanding send the same request.
            case LEAVE or DISBAND: Service.gI().outParty(); break;
            case LOCK or UNLOCK: Service.gI().lockParty(idAction == LOCK); break;
            // Changes only this local flag, which isAdmittedAtOnce() reads; nothing is sent.
            case TOGGLE_APPROVAL: isDuyetTuDong = !isDuyetTuDong; break;
        }
    }
}
