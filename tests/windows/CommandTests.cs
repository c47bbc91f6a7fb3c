/*
 * Drives the map screen through its icons, sub-icons, menu commands and popup codes, and checks
 * which window appears, what is sent and what state is left behind. The constructor brings a hero
 * into the game and only then routes outgoing messages to the recording session. Sent captures the
 * bytes of one call, so most expectations are made by calling the Service method directly and
 * comparing its bytes with those the user interface produces. The table of ways feeds the tests
 * that open windows one after another, with Open and Leave checking the state at both ends.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The effects of icons, sub-icons and commands of the map screen.
public sealed class CommandTests : SteppedGame
{
    readonly RecordingSession session = new();

    public CommandTests()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND && Map.isShowUI, "the player standing");
        // Set after the arrival, so the messages of logging in are not among the recorded ones.
        line.OnSend = session.sendMessage;
    }

    // What a call sends, without the pings and moves of the frames around it.
    string Sent(Action call)
    {
        // Whatever earlier frames sent is dropped first. A call that runs frames itself can still
        // record their traffic, which is why such callers look for the expected bytes with
        // Contains instead of Equal.
        session.Sent.Clear();
        call();
        return session.Bytes;
    }

    /// <summary>
    /// Each helper pairs the window type that must appear with a deferred call to one entry point,
    /// so building the table opens nothing.
    /// </summary>
    static (Type window, Action open) Icon<T>(int icon) => (typeof(T), () => Map.doButIcon(icon));
    static (Type window, Action open) SubIcon<T>(int type) => (typeof(T), () => Map.clickTypeSubMenu(type));
    static (Type window, Action open) MenuCommand<T>(int id) => (typeof(T), () => Map.actionPerform(id, null));
    static (Type window, Action open) Entry<T>(short id) => (typeof(T), () => Map.performPopup(id, 0));
    static (Type window, Action open) Code<T>(int code) => (typeof(T), () => Map.openPopup(code));

    /// <summary>
    /// One entry here puts a way under both window tests. A window may be listed more than once
    /// when several entry points or codes lead to it, as with ZonePopupQor and UpgradePopupQor.
    /// </summary>
    static readonly (Type window, Action open)[] ways =
    [
        Icon<ShopItemPopup>(MapScr.BUT_SHOP), Icon<TeamListPopupQor>(MapScr.BUT_TEAM), Icon<BagPopupQor>(MapScr.BUT_BAG),
        Icon<MapPopupQor>(MapScr.BUT_WORLD_MAP), Icon<MsgPopupQor>(MapScr.BUT_MAIL), Icon<CongDongPopup>(MapScr.BUT_NEWS),
        Icon<TanThuPopupQor>(MapScr.BUT_GUIDE), Icon<TopPopupQor>(MapScr.BUT_RANKING), Icon<ZonePopupQor>(MapScr.BUT_ZONES),
        Icon<BookPopup>(MapScr.BUT_BOOK),
        SubIcon<LatHinhPopupQor>(MapScr.SUB_CARD_FLIP), SubIcon<GianHangPopupQor>(MapScr.SUB_STALL), SubIcon<BanVatPhamPopupQor>(MapScr.SUB_SELL),
        SubIcon<PassBattlePopupQor>(MapScr.SUB_PASS), SubIcon<DiemDanhRewardPopupQor>(MapScr.SUB_CHECK_IN), SubIcon<ListGiftPopupQor>(MapScr.SUB_GIFTS),
        MenuCommand<RandkedPopupQor>(MapScr.CHALLENGE), MenuCommand<ListPopupQor>(MapScr.WATCH_MATCHES), MenuCommand<AutomaticPopupQor>(MapScr.OPEN_AUTO_PLAY),
        MenuCommand<FriendListPopupQor>(MapScr.OPEN_ENEMIES), MenuCommand<FriendListPopupQor>(MapScr.OPEN_FRIENDS),
        MenuCommand<SettingPopupQor>(MapScr.OPEN_SETTINGS), MenuCommand<ZonePopupQor>(MapScr.OPEN_ZONES), Entry<ClanPopupQor>(MapScr.DO_CLAN), Entry<TaskListPopupQor>(MapScr.DO_TASKS),
        Code<ShopItemPopup>(ItemGame.U_RUONG), Code<UpgradePopupQor>(ItemGame.U_CUONGHOA), Code<UpgradePopupQor>(ItemGame.U_CUONGHOA_GOLD),
        Code<LuyenDaPopupQor>(ItemGame.U_GHEP_NGOC), Code<LuyenDaPopupQor>(ItemGame.U_GHEP_NGOC_KHOA), Code<TachHPPopupQor>(ItemGame.U_TACH_HUYEN_TINH),
        Code<ChuyenHoaPopupQor>(ItemGame.U_HOAN_CHUYEN_TRANG_BI), Code<LuyenNgocPopupQor>(ItemGame.U_LUYEN_NGOC), Code<KhamNgocPopupQor>(ItemGame.U_KHAM_NGOC),
        Code<LuyenTrucPopupQor>(ItemGame.U_LUYEN_TRUC), Code<ThaoNgocPopupQor>(ItemGame.U_THAO_NGOC), Code<GotNgocPopupQor>(ItemGame.U_GOT_NGOC),
        Code<TinhLuyenPopupQor>(ItemGame.U_THAN_CAP_TINH_LUYEN), Code<TrucTinhLuyenPopupQor>(ItemGame.U_TRUC_LUYEN),
        Code<UpgradeWPFSPopupQor>(ItemGame.UI_LUYEN_VK_FUSHION),
    ];

    void Open((Type window, Action open) way)
    {
        way.open();
        // The type must match exactly; a window of a derived class would not count.
        within(2, () => GameCanvas.currentPop?.GetType() == way.window, way.window.Name);
        exchange();
    }

    void Leave(Type window)
    {
        strike(Key.Escape);
        frames(2);
        bool hasSoftKeys = (Map.left ?? Map.center ?? Map.right) != null;
        // The window stands on both sides only to name the culprit when the assertion fails. The
        // rest says that one Escape leaves no popup, no locked keys, at least one soft key and the
        // normal interface.
        Assert.Equal((window, null, false, false, false, true), (window, GameCanvas.currentPop, Map.isPaintPopup(), Map.isLockKey, hasSoftKeys, Map.isShowUI));
        // The way back to auto-play's zone would use the item in that slot.
        Assert.Equal(-1, Map.indexItemUse);
    }

    [Fact]
    public void Windows_outlast_unrelated_messages_and_free_the_hero()
    {
        string[] remarks = ["E4 AA 'No'", "35 00 '' 'No'", "E2 C6"];
        foreach (var way in ways)
        {
            Open(way);
            var before = (way.window, Map.isPaintPopup(), Map.isLockKey, MapScr.indexMenu, Map.left);
            foreach (string remark in remarks) Wire.Receive(remark);
            // A remark may raise a dialog over the window. It is closed first, so that the
            // comparison is about the window and its soft key alone.
            GameCanvas.endDlg();
            frames(2);
            Assert.Equal(before, (GameCanvas.currentPop?.GetType(), Map.isPaintPopup(), Map.isLockKey, MapScr.indexMenu, Map.left));
            Leave(way.window);
        }
    }

    [Fact]
    public void A_window_that_another_replaces_leaves_nothing_behind()
    {
        // The world map is left out because it is the replacement, and opening it over itself
        // would replace nothing.
        foreach (var way in ways.Where(way => way.window != typeof(MapPopupQor)))
        {
            Open(way);
            Open(Icon<MapPopupQor>(MapScr.BUT_WORLD_MAP));
            // The map is the window being closed here; way.window only labels a failure. A first
            // window that came back from under the map would fail the check for no popup.
            Leave(way.window);
        }
    }

    [Fact]
    public void A_journey_leads_out_of_the_arena_and_off_the_battlefield()
    {
        const int VILLAGE = 1;
        foreach (int map in new[] { 91, MapScr.MAP_ARENA })
        {
            travel(map);
            MapPopupQor.gI().mpoint = VILLAGE;
            Assert.True(MapPopupQor.gI().goToMap());
            // Waiting for the loading to end as well keeps the next round from travelling in the
            // middle of a map change.
            until(() => LoadMapgame.mapID == VILLAGE && !GameCanvas.isLoading, $"the way out of map {map}");
        }
    }

    [Fact]
    public void A_mode_without_a_window_ends_by_button_Escape_or_refusal()
    {
        foreach (int code in new[] { ItemGame.U_ELITES, ItemGame.U_LUYEN_THACH, ItemGame.U_TINH_LUYEN_AO, ItemGame.U_TINH_LUYEN_THU })
        {
            Map.openPopup(code);
            frames(2);
            Assert.False(Map.isShowUI);

            // The first mode is left by its close button, the others by Escape; both must remove
            // the button itself.
            if (code == ItemGame.U_ELITES) tap((UIObject)Stage.Find("objCloseMode").Children[0]);
            else strike(Key.Escape);
            frames(2);
            Assert.Equal((code, true, false), (code, Map.isShowUI, Map.isPaintPopup()));
            Assert.Null(Stage.Find("objCloseMode"));
        }

        // A server without an elite shop has no list for it.
        Map.openPopup(ItemGame.U_ELITES);
        Wire.Receive("E4 AA 'No'");
        frames(2);
        Assert.True(Map.isShowUI);

        Map.openPopup(ItemGame.U_BODY_FASHION);
        Assert.NotNull(shown(mText.dangPhatTrien));
    }

    [Fact]
    public void Skill_points_are_sent_only_if_owned_and_in_range()
    {
        // With 200 points owned, 128 can only be refused for its range, not for a lack of points.
        Me.sPoint = 200;
        MapScr.indexTitle = 1;
        int skill = Me.classChar.skillTemplates[MapScr.indexSelect = 0].id;
        // Null means that nothing may be sent. The space in " 3" is tolerated, while an empty
        // text, zero, a negative number and a fraction are refused.
        foreach ((string typed, int? points) in new (string, int?)[] { ("127", 127), (" 3", 3), ("", null), ("0", null), ("-1", null), ("128", null), ("1.5", null) })
        {
            Map.doUpSkill();
            GameCanvas.inputDlg.tfInput.setText(typed);

            string expected = points is { } count ? Sent(() => Service.gI().upSkill(skill, count)) : "";
            exchange();
            Assert.Equal((typed, expected), (typed, Sent(Map.cmdSkillUp.performAction)));
            // The input dialog has to go after a refused number too, not only after one that was
            // sent.
            Assert.NotSame(GameCanvas.inputDlg, GameCanvas.currentDlg);
            exchange();
        }
    }

    [Fact]
    public void Choosing_a_PK_mode_sends_it_and_closes_the_strip()
    {
        Map.doButIcon(MapScr.BUT_PK);
        strike(Key.Escape);
        Assert.Null(Stage.Find("subIcon"));

        // The words under a picture belong to it.
        tap(shown(mText.MENU_TOP[3]));
        string kill = Sent(() => Service.gI().changePk(3));
        // The place in the list is not the mode's number: the entry at index 2 sends mode 3.
        Assert.Contains(kill, Sent(() => tap(shown(mText.PKS[2][0]))));
        Assert.Null(Stage.Find("subIcon"));
    }

    [Fact]
    public void The_auto_button_toggles_auto_play_or_opens_its_settings()
    {
        // Moves the clock between press and release without running frames, so the length of the
        // hold is exact to the millisecond.
        void Hold(int milliseconds)
        {
            Map.doButIcon(MapScr.BUT_AUTO_DOWN);
            now += milliseconds;
            Map.doButIcon(MapScr.BUT_AUTO);
        }

        Me.listItemBody[ItemGame.T_WEAPON] = null;
        Hold(400);
        Assert.Equal((false, true), (AutomaticPopupQor.isAuto, GameCanvas.currentDlg != null));

        Me.listItemBody[ItemGame.T_WEAPON] = new();
        Hold(400);
        Assert.Equal((true, 1), (AutomaticPopupQor.isAuto, (int)AutomaticPopupQor.iDMapAuto));
        Hold(400);
        Assert.Equal((false, -1), (AutomaticPopupQor.isAuto, (int)AutomaticPopupQor.iDMapAuto));

        // The limit lies between 400 and 401: a hold of 400 still toggles, one millisecond more
        // opens the settings and leaves auto-play off.
        Hold(401);
        Assert.Equal((false, true), (AutomaticPopupQor.isAuto, MapScr.isShowAuto));
    }

    [Fact]
    public void A_healer_revives_the_last_choice_until_it_is_chosen_again()
    {
        const int KEEP_ALIVE = 10;
        // Choosing 12 after 11 moves the choice and keeps it on; choosing 12 again turns it off,
        // though aCID stays 12; 11 then turns it on anew.
        foreach ((int id, bool isKept) in new[] { (11, true), (12, true), (12, false), (11, true) })
        {
            Map.doMenuAttack(KEEP_ALIVE, new() { charID = id });
            Assert.Equal((id, isKept), (Char.aCID, Char.isAResuscitate));
        }
    }

    [Fact]
    public void A_players_menu_keeps_its_player_when_the_target_changes()
    {
        Me.charFocus = new() { charID = 11, name = "Lan" };
        MapScr.listCharInMap.Add(Me.charFocus);
        string challenge = Sent(() => Service.gI().testInvite(11));
        Map.doMenuChar();
        Assert.NotNull(shown("Lan"));
        // The focus moves while Lan's menu is open. A menu that looked up the focus only when
        // pressed would challenge 12 instead of 11.
        Me.charFocus = new() { charID = 12, name = "Bo" };
        Assert.Contains(challenge, Sent(() =>
        {
            press(mText.CHAR_ORDER[1]);
            frames(3);
        }));
    }

    [Fact]
    public void A_vendetta_begins_after_a_question_that_names_the_player()
    {
        const int VENDETTA = 4;
        string declare = Sent(() => Service.gI().addCuuSat(12));
        // The menu entry alone must not declare anything; the bytes may appear only after the
        // answer yes.
        Assert.DoesNotContain(declare, Sent(() => Map.doMenuAttack(VENDETTA, new() { charID = 12, name = "Bo" })));
        Assert.NotNull(shown($"Bo: {mText.hoiCuuSat}"));
        Assert.Contains(declare, Sent(() => tap(shown(mText.YES))));
    }

    [Fact]
    public void The_choice_of_characters_has_a_button_for_each_own_clone()
    {
        Map.doShowChangeChar();
        Assert.NotNull(shown(mText.khongCoPhanThan));
        GameCanvas.endDlg();

        MapScr.listCharInMap.Add(new() { charID = -1_200_000_000, ownerID = Me.charID });
        // This clone belongs to another player, so it must not get a button.
        MapScr.listCharInMap.Add(new() { charID = -1_200_000_001, ownerID = Me.charID + 1 });
        Map.doShowChangeChar();
        MapScr.listCharInMap.RemoveAll(c => c.charID < -1_000_000_000);
        UIObject[] buttons = [.. Map.objBgChangeChar.Children.Cast<UIObject>().Where(o => o.Touchable)];
        // One button is the hero's and one his clone's, and the clone's index 1 is also the number
        // its button sends.
        Assert.Equal(2, buttons.Length);

        string toClone = Sent(() => Service.gI().doChangeCharPhanThan(1));
        session.Answer();
        Assert.Contains(toClone, Sent(() => tap(buttons[1])));
        Assert.True(Map.objBgChangeChar == null);
    }
}
