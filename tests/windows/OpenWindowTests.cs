/*
 * Opens a window, changes something behind it and checks that the window shows the change within
 * REFRESHED frames. The constructor prepares one world for all tests: Mai with a mount in her bag,
 * a quest, a daily order, and Rita as friend and party member. Changes come from commands, from
 * requests, or from Serve, which runs code on the server's side. Seen then collects the visible
 * texts of the current window. The later tests check that a refresh leaves scroll position, open
 * panels and pressed rows alone.
 */
using System.Text.RegularExpressions;
using Kessar.Engine;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// An open window shows changes without disturbing the player.
public sealed class OpenWindowTests : SteppedGame
{
    const int MOUNT = 443, HUNT = 10;

    /// <summary>Frames between two refreshes, and a few for the answer.</summary>
    const int REFRESHED = 40;

    /// <summary>
    /// Shown is a function because some texts, such as Rita's health, are known only after the
    /// change.
    /// </summary>
    sealed record Case(Action Open, Action Change, Func<string> Shown);

    /// <summary>
    /// The table is static so that Names can list the cases before a test object exists. Each entry
    /// is therefore a function that receives the running test and builds its case from that test's
    /// helpers.
    /// </summary>
    static readonly Dictionary<string, Func<OpenWindowTests, Case>> cases = new()
    {
        ["the quest log counts"] = t => new(Map.doTaskPopup, () => t.Serve(own => own.Progress(StepKind.Kill, own.MainStep.Monster)), () => "1/4"),
        ["an order is counted"] = t => new(t.Orders, () => t.Serve(own => Daily.Count(own, t.Prey(own))), () => "1/10"),
        ["a badge can be chosen"] = t => new(() => Map.openPopup(ItemGame.U_AUTO), t.Said("/badge 1"), () => ManagerDataGame.getHuyHieuTemplate(1).name),
        ["a player nearby has arrived"] = t => new(() => t.Social(TeamListPopupQor.TAB_NEAR), t.Said("/join Kai"), () => "Kai"),
        ["a player nearby is hurt"] = t => new(() => t.Social(TeamListPopupQor.TAB_NEAR), t.HurtRita, HealthOfRita),
        ["a member of the party is hurt"] = t => new(() => t.Social(TeamListPopupQor.TAB_PARTY), t.HurtRita, HealthOfRita),
        ["a friend has left"] = t => new(() => t.Social(TeamListPopupQor.TAB_FRIENDS), t.RitaGoes, () => mText.offline),
        ["a player on the map has arrived"] = t => new(ListCharInMapPopupQor.gI().doShowCharInMap, t.Said("/join Kai"), () => "Kai"),
        ["the viewed player is hurt"] = t => new(t.ViewRita, t.HurtRita, HealthOfRita),
        ["the mount that was put on"] = t => new(() => t.Page(BagPopupQor.TAB_MOUNTS), () => t.Use(MOUNT), () => ManagerDataGame.getItemTemplate(MOUNT).name),
        ["the mount has learnt"] = t => new(t.Mounted, t.Said("/train 500"), () => "500/1000"),
    };

    public static TheoryData<string> Names => [.. cases.Keys];

    public OpenWindowTests()
    {
        arrive("Mai", language: mText.L_EN);
        foreach (string gift in new[] { "/level 40", $"/item {MOUNT}", "/join Rita" }) command(gift);
        Serve(own =>
        {
            // The quest number has to be set before TakeMainQuest reads it. SendAll then tells the
            // client about the daily order that was written straight into the server's data.
            own.Self.Quest = HUNT;
            own.TakeMainQuest();
            own.Self.Tasks[Daily.Hunt] = new(0, 2, 10);
            Daily.SendAll(own);
        });
        Service.gI().addFriend("Rita");
        Service.gI().addParty("Rita");
        exchange();
        frames(60);
    }

    /// <summary>
    /// Single throws unless exactly one player is connected. Rita joined by command and is found
    /// among the people of the room instead.
    /// </summary>
    Player Own => server.Game.Players.Single();

    Person Rita => Own.Room.People.First(person => person.Name == "Rita");

    [Theory]
    [MemberData(nameof(Names))]
    public void An_open_window_shows_what_has_changed(string name)
    {
        Case c = cases[name](this);
        c.Open();
        exchange();
        // The window settles first, so the texts taken before the change include those of its own
        // first answer.
        frames(REFRESHED);
        string[] before = Seen();
        c.Change();
        exchange();
        frames(REFRESHED);

        string now = c.Shown();
        // Without this check a text that was there from the start would pass as an update.
        Assert.DoesNotContain(before, text => text.Contains(now));
        Assert.Contains(Seen(), text => text.Contains(now));
    }

    [Fact]
    public void A_refreshed_profile_keeps_scroll_position_and_item_panel()
    {
        Page(BagPopupQor.TAB_ACCOUNT);
        exchange();
        ScrollView figures = GameCanvas.currentPop.objBg.Find("scroll").Get<ScrollView>();
        tap((UIObject)GameCanvas.currentPop.objBg.Find("eye"));
        // Half way down is a position that a rebuilt list would not have by itself.
        figures.Position = 0.5f;
        tap(BagPopupQor.gI().equipment.body[ItemGame.T_WEAPON].obj);
        exchange();
        Assert.True(BagPopupQor.gI().isShowPopupInfo);

        // A new level changes the health figures, which proves below that the profile was
        // refreshed at all.
        command("/level 41");
        frames(REFRESHED);

        Assert.Contains($"{Me.getHP()}/{Me.maxHP}", Seen());
        Assert.NotNull(shown($"{Me.userID}"));
        Assert.Equal((0.5f, true), (figures.Position, BagPopupQor.gI().isShowPopupInfo));
    }

    [Fact]
    public void A_pressed_row_stays_until_the_finger_is_lifted()
    {
        Social(TeamListPopupQor.TAB_NEAR);
        frames(REFRESHED);
        UIObject row = (UIObject)Stage.Find("row 0");
        // The finger stays down while Kai arrives and the list is refreshed. If the row were
        // replaced meanwhile, lifting the finger would no longer count as a tap on it.
        Input.Touch(0, TouchPhase.Began, middle(row));
        frames();
        command("/join Kai");
        frames(REFRESHED);
        Input.Touch(0, TouchPhase.Ended, middle(row));
        frames();
        exchange();

        Assert.Equal(MapScr.listCharInMap[0], MapScr.curCharViewInfo);
        Assert.Contains("Kai", Seen());
    }

    [Fact]
    public void Damage_updates_a_rows_figures_and_keeps_the_row()
    {
        Social(TeamListPopupQor.TAB_NEAR);
        frames(REFRESHED);
        // Keeps the row object itself, because a new row of the same name would look alike.
        DisplayObject row = Stage.Find("row 0");
        HurtRita();
        frames(REFRESHED);

        Assert.Contains(Seen(), text => text.Contains(HealthOfRita()));
        Assert.False(row.Destroyed);
    }

    static string[] Seen() => [.. Texts(GameCanvas.currentPop.modal.root)];

    /// <summary>
    /// A hidden object hides its whole branch. Tags are cut out, so "&lt;b&gt;5&lt;/b&gt;/9" is
    /// compared as "5/9".
    /// </summary>
    static IEnumerable<string> Texts(DisplayObject o) =>
        !o.Active ? [] : o.Children.SelectMany(Texts).Concat(o is UIText text ? [Regex.Replace(text.Text, "<[^>]*>", "")] : []);

    /// <summary>
    /// The action waits on the line until exchange runs it and brings its messages to the client.
    /// Own is looked up only then.
    /// </summary>
    void Serve(Action<Player> act)
    {
        line.Push(() => act(Own));
        exchange();
    }

    /// <summary>
    /// Gives back an action and sends nothing yet, so the command runs when the case asks for its
    /// change.
    /// </summary>
    Action Said(string words) => () => command(words);

    void Use(int template) => Service.gI().useItem(Me.getItemHanhTrang((short)template).indexUI);

    void Social(int tab)
    {
        Map.doShowTeam();
        TeamListPopupQor.gI().clickTab(tab);
    }

    void Page(int tab)
    {
        Map.doHanhTrang();
        BagPopupQor.gI().clickTab(tab);
    }

    /// <summary>
    /// The mount must be in use before the page opens, hence the exchange in between.
    /// </summary>
    void Mounted()
    {
        Use(MOUNT);
        exchange();
        Page(BagPopupQor.TAB_MOUNTS);
    }

    void Orders()
    {
        Map.doTaskPopup();
        press(mText.CHANGE);
    }

    Monster Prey(Player own) => new(0, own.Game.World.Maps[2].Monsters[0], own.Game.World.Monsters[own.Self.Tasks[Daily.Hunt].Monster]);

    void ViewRita() => Service.gI().viewInfo("Rita", Rita.Id, false, 0);

    /// <summary>
    /// Lowering the health on the server tells nobody, so the hit is also announced to the room,
    /// with Rita's id, the health she has left and the damage.
    /// </summary>
    void HurtRita() => Serve(_ =>
    {
        Rita.Self.Hp -= 100;
        Rita.Room.Tell(MainCommand.PlayerIsHit, w => w.Int(Rita.Id).Int(Rita.Self.Hp).Int(100));
    });

    /// <summary>
    /// Reads the client's copy of Rita, so the text is right only after the hit has been received.
    /// </summary>
    static string HealthOfRita()
    {
        Char rita = MapScr.getCharInMap("Rita");
        return $"{rita.getHP()}/{rita.maxHP}";
    }

    void RitaGoes() => Serve(own => own.Room.Leave(Rita));
}
