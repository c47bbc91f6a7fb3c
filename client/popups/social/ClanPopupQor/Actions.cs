/*
 * Carries out the clan window's commands, each named by a short id. `performPopup` receives a
 * click in the window and adds the selected member's name, while menu entries made by `entry`
 * carry their own; both lead to `act`. That method handles what concerns the whole clan and passes
 * the rest to `actOn`, provided the member is found. Menus and questions call `act` again with a
 * further id, so a command such as expelling runs from menu to question to request.
 */
namespace Kessar;

// The menus and questions that manage the clan. Each keeps the name of its member.
public partial class ClanPopupQor
{
    /// <summary>
    /// All ids share the switches of `act` and `actOn`, so a new one must differ from the rest and
    /// needs a case in one of them. An id that works on a member belongs in `actOn`.
    /// </summary>
    public const short UNLOCK_ART = 0, NO = 1, USE_ITEM = 2, MAKE_DEPUTY = 3, MAKE_ELDER = 4, NOTICE_MENU = 5, VIEW_NEXT_ART = 6,
        CONTRIBUTE = 7, MEMBER_MENU = 8, DETAIL_MENU = 9, WRITE_NOTICE = 10, LEVEL_UP = 11, SWITCH_APPLICATIONS = 12, SORT_BY_WEEK = 13,
        RANK_MENU = 14, ASK_DISMISS = 15, DISMISS = 16, WAR_MENU = 17, CALL_TO_WAR = 18, CALL_ALL_TO_WAR = 19, CALL_TO_TRAINING = 20,
        ASK_EXPEL = 21, EXPEL = 22, OPTIONS_MENU = 23, ASK_LEAVE = 24, LEAVE = 25, VIEW_MEMBER = 26, INVITE_TO_PARTY = 27,
        SECRET_ART = 28, CREATE = 29, ASK_HAND_OVER = 30, HAND_OVER = 31;

    /// <summary>Captions in <c>mText.CLAN_MENU</c>, <c>CHAR_ORDER</c> and <c>TEAMLEADER_SELECT</c>.</summary>
    const int MENU_ONLINE_ONLY = 0, MENU_LEAVE = 1, MENU_NOTICE = 2, MENU_CONTRIBUTE = 3, MENU_LEVEL_UP = 5, MENU_TRAINING = 6, MENU_WAR = 7;
    /// <summary>
    /// The first is a place in `CHAR_ORDER`, the second in `TEAMLEADER_SELECT`.
    /// </summary>
    const int ORDER_BLOCK = 10, ORDER_BEFRIEND = 2;

    const int ASK_PRICE = 0, PAY_PRICE = 1, LONGEST_NOTICE = 180;

    /// <summary>Requests to join the hero's clan are blocked.</summary>
    public static bool isViewClanInvite;

    /// <summary>The name of the record of this setting, after the hero's name.</summary>
    public const string RECORD = RmsQor.CLAN_REQUESTS;

    /// <summary>
    /// Decides whether the member's menu offers a call to war or a call to training.
    /// </summary>
    static bool isOnWarMap => LoadMapgame.mapID is 98 or 104;

    public override void performPopup(short idAction, short indexAction)
    {
        // Only this command uses `indexAction`; the others work on the selected member.
        if (idAction == SECRET_ART) clickClanID(indexAction);
        else act(idAction, selectedName);
    }

    /// <summary>
    /// The name may be null for commands that concern the whole clan, as they never read it.
    /// </summary>
    void act(short idAction, string memberName)
    {
        Service service = Service.gI();
        switch (idAction)
        {
            case NO: GameCanvas.endDlg(); break;
            case UNLOCK_ART: service.unlockClanItem(PAY_PRICE); break;
            case USE_ITEM: service.useClanItem(); break;
            case VIEW_NEXT_ART: viewNextArt(); break;
            case CREATE: Service.gI().createClan(); break;
            case CONTRIBUTE: ask(mText.INPUT_CLAN_CONTRIBUTE, TFieldQor.INPUT_TYPE_NUMERIC, () => tellCanvas(CanvasAction.CLAN_COINS_IN)); break;

            case NOTICE_MENU: domenuClanNotice(); break;
            case WRITE_NOTICE:
                ask(mText.INPUT_CLAN_TEXT, TFieldQor.INPUT_TYPE_ANY, () => tellCanvas(CanvasAction.SEND_CLAN_NOTICE));
                // Comes after `ask`, which has just opened the shared input dialog for this
                // question.
                GameCanvas.inputDlg.tfInput.setMaxTextLenght(LONGEST_NOTICE);
                break;
            case LEVEL_UP: askLevelUp(); break;
            case SWITCH_APPLICATIONS:
                isViewClanInvite = !isViewClanInvite;
                // The hero's name is part of the key, so heroes on one device keep separate
                // settings. 1 means that requests are blocked.
                RmsQor.saveRMSInt(Char.itMe().name + RECORD, isViewClanInvite ? 1 : 0);
                break;

            case OPTIONS_MENU: domenuClanConfig(); break;
            case SORT_BY_WEEK:
                // Sorting moves the members to other rows, so the selection returns to the first
                // one.
                MapScr.indexRow = MapScr.indexSelect = 0;
                isSortClanByPointWeek = !isSortClanByPointWeek;
                sortClan();
                break;
            case CALL_ALL_TO_WAR: service.inviteClanBattlefieldAll(); break;
            case ASK_LEAVE: Prompt.confirm(mText.MOVE_OUT_CLAN1, this, LEAVE); break;
            case LEAVE: service.outClan(); break;

            default:
                // The member is looked up at the moment of the click. If no member has this name
                // by then, the command does nothing.
                if (findMember(memberName) is { } member) actOn(member, idAction);
                break;
        }
    }

    void actOn(MemberClan member, short idAction)
    {
        Service service = Service.gI();
        // Taken from the member found, so that later menus and questions hold on to the name and
        // not to the selection.
        string name = member.name;
        switch (idAction)
        {
            case MEMBER_MENU: domenuClanLeader(member); break;
            case RANK_MENU: domenuClanPermission(name); break;
            case MAKE_DEPUTY: service.changeClanType(name, ClanInfo.T_TOCPHO); break;
            case MAKE_ELDER: service.changeClanType(name, ClanInfo.T_TRUONGLAO); break;
            case ASK_HAND_OVER: askAbout(mText.HAND_OVER_CLAN, HAND_OVER); break;
            case HAND_OVER: service.changeClanType(name, ClanInfo.T_TOCTRUONG); break;
            case ASK_DISMISS: askAbout(mText.CLEAR_CLAN_TYPE, DISMISS); break;
            case DISMISS: service.changeClanType(name, ClanInfo.T_NORMAL); break;
            case ASK_EXPEL: askAbout(mText.MOVE_OUT_CLAN, EXPEL); break;
            case EXPEL: service.moveOutClan(name); break;

            case WAR_MENU:
                // The second entry needs no name, because calling everyone is handled in `act`
                // before any member is looked up.
                MenuQor.gI().startAt([entry(mText.INVITE_THIS_PERSON, CALL_TO_WAR, name), entry(mText.INVITE_ALL, CALL_ALL_TO_WAR)], 0, owner: name);
                break;
            case CALL_TO_WAR: service.inviteClanBattlefield(name); break;
            case CALL_TO_TRAINING: service.inviteClanDun(name); break;

            case DETAIL_MENU: actSetClanCommand(name); break;
            case VIEW_MEMBER: viewMemberClanInfo(name); break;
            case INVITE_TO_PARTY: service.addParty(name); break;
        }

        // The answer goes through `act` and not straight to the request, so the member is looked
        // up again when the player agrees.
        void askAbout(string question, short idYes) => Prompt.confirm(Prompt.about(name, question), () => act(idYes, name));
    }

    /// <summary>Asks before the clan's level is raised, and again with the new price if another officer has raised it meanwhile.</summary>
    static void askLevelUp()
    {
        // Also ends the repeated question if the hero has no clan any more.
        if (Char.clan is not { } clan) return;
        // The fee is remembered as shown. If the question said 500 and the clan's price is 800
        // when the player agrees, nothing is sent and the question returns with 800.
        int fee = clan.coinUp;
        Prompt.confirm($"{mText.CLAN_MENU[MENU_LEVEL_UP]}? {mText.CLANINFO[FEE]}{coins(fee)}", () =>
        {
            if (Char.clan?.coinUp == fee) Service.gI().clanUpLevel();
            else askLevelUp();
        });
    }

    /// <summary>
    /// The name is bound when the entry is made, so a later change of selection does not redirect
    /// an open menu.
    /// </summary>
    CommandGame entry(string caption, short idAction, string memberName = null) => new(caption, new Call(() => act(idAction, memberName)));

    void domenuClanNotice()
    {
        // Ranks are compared as numbers, so the constants must rise with the rank. Members below
        // deputy get no menu.
        if (myRank < ClanInfo.T_TOCPHO) return;
        MenuQor.gI().startAt(
        [
            entry(mText.CLAN_MENU[MENU_NOTICE], WRITE_NOTICE),
            entry(mText.CLAN_MENU[MENU_LEVEL_UP], LEVEL_UP),
            entry(switchCaption(mText.CHAR_ORDER[ORDER_BLOCK], isViewClanInvite), SWITCH_APPLICATIONS),
        ], 3);
    }

    /// <summary>A caption that names what a click does, not the current state.</summary>
    static string switchCaption(string what, bool isSet) => $"{what}: {(isSet ? mText.turnOff : mText.turnOn)}";

    void domenuClanLeader(MemberClan member)
    {
        string name = member.name;
        // The chief's post and the hero himself are excluded, so nobody is offered to expel or
        // dismiss either.
        bool isOtherBelowChief = member.type != ClanInfo.T_TOCTRUONG && name != Char.itMe().name;
        bool holdsPost = member.type is ClanInfo.T_TRUONGLAO or ClanInfo.T_TOCPHO;
        // One place in the menu serves both cases: who holds a post can lose it, who holds none
        // can be given one.
        CommandGame post = holdsPost ? entry(mText.CLEAR_TYPE_CLAN, ASK_DISMISS, name) : entry(mText.SET_TYPE_CLAN, RANK_MENU, name);
        CommandGame call = isOnWarMap ? entry(mText.CLAN_MENU[MENU_WAR], WAR_MENU, name) : entry(mText.CLAN_MENU[MENU_TRAINING], CALL_TO_TRAINING, name);
        CommandGame expel = entry(mText.FIRED_CLAN, ASK_EXPEL, name);

        // The chief may do all four things, a deputy only expel and call, and others start with an
        // empty list.
        List<CommandGame> entries = myRank switch
        {
            ClanInfo.T_TOCTRUONG when isOtherBelowChief => [post, call, expel, entry(mText.NHUONG_TOC, ASK_HAND_OVER, name)],
            ClanInfo.T_TOCPHO when isOtherBelowChief => [expel, call],
            _ => [],
        };
        // Added for each rank, so the menu is never empty.
        entries.Add(entry(mText.config, OPTIONS_MENU));
        // The chief is not offered to leave, but can hand the clan over to another member.
        if (myRank != ClanInfo.T_TOCTRUONG) entries.Add(entry(mText.CLAN_MENU[MENU_LEAVE], ASK_LEAVE));
        MenuQor.gI().startAt(entries, 3, owner: name);
    }

    /// <summary>
    /// Leads on from the entry for giving a post; each choice sends its request without a further
    /// question.
    /// </summary>
    void domenuClanPermission(string name) =>
        MenuQor.gI().startAt([entry(mText.CLANS[1], MAKE_DEPUTY, name), entry(mText.CLANS[2], MAKE_ELDER, name)], 3, owner: name);

    void domenuClanConfig() => MenuQor.gI().startAt(
    [
        new(switchCaption(mText.CLAN_MENU[MENU_ONLINE_ONLY], isViewClanMemOnline), MapScr.TOGGLE_ONLINE_ONLY),
        entry(mText.CLAN_SORTTYPE, SORT_BY_WEEK),
    ], 0);

    void actSetClanCommand(string name)
    {
        // The menu receives the test as a function, so it can check whether the person is still in
        // the clan after it was built.
        PersonMenu menu = new(() => findMember(name) != null, name);
        menu.add(mText.CHAR_ORDER[PersonMenu.VIEW], () => act(VIEW_MEMBER, name));
        menu.add(mText.chat, () => TeamListPopupQor.gI().chatFriend(name));
        menu.add(mText.PT, () => act(INVITE_TO_PARTY, name));
        menu.add(mText.diChuyenDen, MapScr.MOVE_TO_FRIEND, new(name));
        menu.add(mText.TEAMLEADER_SELECT[ORDER_BEFRIEND], MapScr.ADD_FRIEND, new(name));
        menu.open(3);
    }

    /// <summary>Requests the member's profile, which opens in place of this window.</summary>
    static void viewMemberClanInfo(string name)
    {
        // An empty name would request nobody's profile, so nothing is sent.
        if (name != "") Service.gI().viewInfo(name, -1, false, 0);
    }

    void ask(string question, int inputType, Action onOk)
    {
        // The input dialog is shared by the whole game, so its question, command and type are set
        // anew at each use.
        GameCanvas.inputDlg.show(question, new CommandGame(mText.dongY, new Call(onOk)), inputType);
        // The dialog closes with the window.
        GameCanvas.inputDlg.actionPop = this;
    }

    /// <summary>
    /// These answers are handled by the canvas, which gets only the id and no further argument.
    /// </summary>
    static void tellCanvas(int idAction) => GameCanvas.instance.performAction(idAction, null);
}
