/*
 * Checks what one GameCanvas.update does and in which order, how the darkened screen, a reset to
 * the login screen and a lost connection behave, and how a failing part is removed. The test
 * screens and windows write their names into the shared log in the order in which the loop reaches
 * them. The method step clears that log, runs a single update and compares the whole log; other
 * tests drive the game with frames, taps and keys. Much of the state is static, so a test sets
 * what it depends on before it runs the loop.
 */
using System.Net;
using System.Net.Sockets;
using Kessar.Engine;

namespace Kessar.Tests;

public class LoopTests : ShellTest
{
    /// <summary>
    /// The function state runs inside show, so the log holds what was true at that moment of the
    /// reset, not when the test was set up.
    /// </summary>
    sealed class LoginScreen(List<string> log, Func<string> state) : ServerSelectScr
    {
        public override void show()
        {
            base.show();
            log.Add("login screen, " + state());
        }
    }

    // Fails in one of its methods.
    sealed class Broken : PopupQor
    {
        readonly string cause;

        public Broken(string cause)
        {
            this.cause = cause;
            objBg = mUILib.createButton(GameCanvas.objPopup, 0, 0, 50, 50, null, new Act(() => fail("button")));
        }

        public override void update() => fail("step");
        public override void keyPress(int keyCode) => fail("key");
        /// <summary>
        /// Passes its own cause, so closing throws in every case. The popup must be gone even when
        /// its close fails.
        /// </summary>
        public override void close() => fail(cause);

        void fail(string what)
        {
            if (what == cause) throw new InvalidOperationException("broken " + what);
        }
    }

    sealed class Watcher(Action look) : mScreen
    {
        public override void updateKey() => look();
    }

    // All parts at once: each step of the update changes what the next ones see.
    [Fact]
    public void A_step_keeps_its_order()
    {
        GameCanvas.currentScr = new Screen(log);
        GameCanvas.menu = new Menu(log);
        step("menu", "screen", "screen keys");

        // With a popup open the screen is still updated but gets no keys.
        GameCanvas.currentPop = new Popup(log);
        step("menu", "popup", "screen");

        // A dialog takes the menu's turn: the menu stays open, without an update.
        GameCanvas.currentDlg = new Dialog(log);
        step("dialog", "popup", "screen");

        GameCanvas.selectsvScr = new LoginScreen(log, () => $"asleep: {GameCanvas.isSleep}");
        GameCanvas.setSleep(true);
        now += 30001;
        // The reset waits until dialog, popup and screen have had their update. Two requests give
        // one reset, and the screen is awake again before the login screen shows.
        GameCanvas.resetToLoginScr();
        GameCanvas.resetToLoginScr();
        step("dialog", "popup", "screen", "dialog closed", "popup closed", "menu closed", "login screen, asleep: False");
        Assert.False(GameCanvas.isSleep);
    }

    [Fact]
    public void The_battery_saver_darkens_an_idle_screen_until_a_touch()
    {
        emptyScreen();
        UIObject beneath = mUILib.createButton(GameCanvas.objGame, 0, 0, 50, 50, null, new Act(() => log.Add("button")));
        GameCanvas.currentScr = new Screen(log);
        GameCanvas.setSleep(true);
        // Exactly 30000 ms still counts as awake. Sleep starts one millisecond later, in a step
        // that still runs the screen and its keys.
        now += 30000;
        step("screen", "screen keys");
        Assert.False(GameCanvas.isSleep);

        now++;
        step("screen", "screen keys");
        Assert.True(GameCanvas.isSleep);
        Assert.False(GameCanvas.mainCamera.Active);

        // Both clicks serve to wake the screen. Neither may reach the button, and no release may
        // be left over for a later step to take as a tap.
        doubleClick(beneath);
        Assert.False(GameCanvas.isSleep);
        Assert.True(GameCanvas.mainCamera.Active);
        Assert.DoesNotContain("button", log);
        Assert.False(GameCanvas.isTouchRelease[0]);
        tap(beneath);
        Assert.Contains("button", log);
    }

    [Fact]
    public void A_darkened_screen_paints_only_what_lies_above_the_cover()
    {
        emptyScreen();
        UIObject beneath = mUILib.createImageColor(GameCanvas.objGame, 0, 0, 50, 50, Color.White);
        GameCanvas.startSleep();
        int dark = painted();
        beneath.X += 10;
        Assert.Equal(dark, painted());

        UIObject above = mUILib.createImageColor(GameCanvas.objCanvas, 0, 0, 50, 50, Color.White);
        int covered = painted();
        Assert.NotEqual(dark, covered);
        above.X += 10;
        Assert.NotEqual(covered, painted());
        above.Destroy();

        // The picture is 50 by 50 and the frame 20 by 20, so widening the frame to 40 shows more
        // of it. The fingerprint changes only if clipping still works above the cover.
        UIObject frame = new(GameCanvas.objCanvas, "") { Clips = true, Size = new(20, 20) };
        mUILib.createImageColor(frame, 0, 0, 50, 50, Color.White);
        int narrow = painted();
        frame.Size *= 2;
        Assert.NotEqual(narrow, painted());
        frame.Destroy();

        // The same move without the cover changes the fingerprint, which proves that the equality
        // above came from the cover.
        GameCanvas.stopSleep();
        int light = painted();
        beneath.X += 10;
        Assert.NotEqual(light, painted());

        static int painted()
        {
            DrawList list = new();
            Painter.Paint(list);
            return list.Fingerprint;
        }
    }

    // Parts that are no windows write no log: the screen's keys and the login screen note which of them have run.
    [Fact]
    public void Banners_overlay_reset_and_pointer_keep_their_order()
    {
        GameCanvas.currentScr = new Watcher(() => log.Add(done()));
        GameCanvas.selectsvScr = new LoginScreen(log, done);
        LoadingDialog.gI().start("");
        GameCanvas.startTopDlg("request", 8887, new(1));
        InfoDialog.show("banner", null, 5);
        PopupTopInfo.addInfo("marquee", 1, -1);
        GameCanvas.setTaskUI(0);
        UIObject pointer = GameCanvas.rectSubTaskUI;
        (GameCanvas.gameTick, GameCanvas.taskTick) = (10000, 1);
        // Each of the two flags shows the login screen, hence its two entries in one step. By the
        // second, InfoDialog.delay is no longer 4, so the banner's mark is missing.
        GameMidlet.gameCanvas.resetToLogin = GameCanvas.isConnectFail = true;

        step("ticks overlay", "login screen, ticks overlay request banner marquee", "login screen, ticks overlay request marquee");

        Assert.Equal(1, pointer.ScaleX);
        Assert.Equal(mText.serverDisconnect, GameCanvas.msgdlg.text);

        // Names the marks that hold, in the order of this array and not of the events. The order
        // follows from comparing the readings: ticks and overlay are done when the screen gets its
        // keys, and request, banner and marquee come after it.
        static string done() => string.Join(' ', new (string Name, bool IsDone)[]
        {
            ("ticks", GameCanvas.gameTick == 0 && GameCanvas.taskTick == 0),
            ("overlay", LoadingDialog.gI().indexImg == 1),
            ("request", TopRequestDialog.gI().y > TopRequestDialog.gI().yMin),
            ("banner", InfoDialog.delay == 4),
            ("marquee", PopupTopInfo.hTop > 0),
        }.Where(mark => mark.IsDone).Select(mark => mark.Name));
    }

    void step(params string[] expected)
    {
        log.Clear();
        GameMidlet.gameCanvas.update();
        Assert.Equal(expected, log);
    }

    // The login screen is shown before the connection and the world are removed.
    [Fact]
    public void The_reset_keeps_its_order()
    {
        using TcpListener peer = new(IPAddress.Loopback, 0);
        peer.Start();
        Session_ME.gI().connect("127.0.0.1", ((IPEndPoint)peer.LocalEndpoint).Port);
        Char me = Char.itMe();
        TeamListPopupQor.listParty.Add(new PartyObj(1, 1, "", 0, 0, 0, false));
        TeamListPopupQor.iNew = 3;
        GameCanvas.currentScr = new Screen(log);
        GameCanvas.currentPop = new Popup(log);
        GameCanvas.menu = new Menu(log);
        GameCanvas.setLoading(true);
        GameCanvas.isShowTaskUI = true;
        // At this moment the loading and the pointer are off already, while connection, character
        // and party must still be there. The checks after the reset find them gone or replaced.
        GameCanvas.selectsvScr = new LoginScreen(log, () => string.Join(' ', "loading:", GameCanvas.isLoading, "pointer:", GameCanvas.isShowTaskUI,
            "connected:", Session_ME.gI().isConnected(), "character:", Char.mChar == me, "party:", TeamListPopupQor.listParty.Count));

        GameCanvas.doResetToLoginScr();

        Assert.Equal(["popup closed", "menu closed",
            "login screen, loading: False pointer: False connected: True character: True party: 1"], log);
        Assert.Same(GameCanvas.selectsvScr, GameCanvas.currentScr);
        Assert.False(Session_ME.gI().isConnected());
        Assert.NotSame(me, Char.itMe());
        Assert.Empty(TeamListPopupQor.listParty);
        Assert.Equal(0, TeamListPopupQor.iNew);
    }

    [Fact]
    public void A_reason_that_arrives_with_the_disconnect_is_shown()
    {
        using TcpListener server = new(IPAddress.Loopback, 0);
        server.Start();
        Session_ME.gI().connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        using TcpClient peer = server.AcceptTcpClient();
        until(() => !Session_ME.gI().connecting, "the connection");
        now += 501;
        // The command byte, a length of 5 in two bytes, then the text with its own two-byte
        // length: 2 + 3 = 5. The peer closes right after it, and the reason must win over the
        // default text.
        peer.GetStream().Write([(byte)CmdMsg.CMD_DISCONNECT, 0, 5, 0, 3, .. "Bye"u8]);
        peer.Close();
        until(() => GameCanvas.currentDlg != null, "the notice");

        Assert.Equal("Bye", GameCanvas.msgdlg.text);
    }

    /// <summary>
    /// A null in shown stands for the default text. An empty reason gives that text too, but unlike
    /// null it leads to no new login. A failed connect ignores the reason.
    /// </summary>
    [Theory]
    [InlineData(true, true, "Bảo trì", "Bảo trì", false)]
    [InlineData(true, true, "", null, false)]
    [InlineData(true, true, null, null, true)]
    [InlineData(true, false, null, null, false)]
    [InlineData(false, true, "Bảo trì", null, false)]
    public void A_lost_connection_is_reported_once_on_the_login_screen(bool isDrop, bool isPlaying, string reason, string shown, bool isLoginAgain)
    {
        ServerSelectScr.endReturn(ReturnEnd.Cancelled);
        GameCanvas.currentScr = isPlaying ? new MapScr() : GameCanvas.selectsvScr;
        GlobalMessage.textDisconnect = reason;
        (GameCanvas.isDisconnect, GameCanvas.isConnectFail) = (isDrop, !isDrop);

        frames();

        Assert.Same(GameCanvas.selectsvScr, GameCanvas.currentScr);
        Assert.Same(GameCanvas.msgdlg, GameCanvas.currentDlg);
        Assert.Equal(shown ?? mText.serverDisconnect, GameCanvas.msgdlg.text);
        Assert.Equal(isLoginAgain, ServerSelectScr.isLoginAgain);

        // Dismissing the notice must not bring a second one, so the flags have to be used up by
        // the first.
        GameCanvas.msgdlg.clickButton(1);
        frames();
        Assert.Null(GameCanvas.currentDlg);
    }

    [Fact]
    public void An_attack_key_does_not_close_the_disconnect_notice()
    {
        emptyScreen();
        strike(Key.Return);
        GameCanvas.isDisconnect = true;
        frames();
        strike(Key.Return);
        Assert.Same(GameCanvas.msgdlg, GameCanvas.currentDlg);
        // The Return that fails to close the notice right after a fight closes it once a second
        // has passed.
        now += 1000;
        strike(Key.Return);
        Assert.Null(GameCanvas.currentDlg);
    }

    [Theory]
    [InlineData("step")]
    [InlineData("key")]
    [InlineData("button")]
    public void A_failing_popup_is_closed_and_logged(string cause)
    {
        Out.errorLog = new StringWriter();
        emptyScreen();
        Broken popup = new(cause);
        popup.show();
        frames();
        // The step case needs no input: the frames above already made update throw.
        if (cause == "key") strike(Key.X);
        if (cause == "button") tap(popup.objBg);

        Assert.Null(GameCanvas.currentPop);
        Assert.True(popup.objBg.Destroyed);
        Assert.Contains("broken " + cause, Out.errorLog.ToString());
        GameCanvas.currentScr = new Screen(log);
        frames();
        // The loop runs on after the failure, and the screen gets its keys, so the removed popup
        // no longer holds them back.
        Assert.Equal(["screen", "screen keys", "screen paint"], log);
    }

    [Fact]
    public void A_failing_marquee_does_not_hide_a_lost_connection()
    {
        Out.errorLog = new StringWriter();
        // The null entry makes the marquee throw inside the same update that has to report the
        // loss.
        PopupTopInfo.infoWaitToShow.Add(null);
        GameCanvas.isDisconnect = true;
        GameMidlet.gameCanvas.update();
        Assert.Contains(nameof(PopupTopInfo), Out.errorLog.ToString());
        Assert.Equal(mText.serverDisconnect, GameCanvas.msgdlg.text);
    }

    [Fact]
    public void A_failing_answer_closes_its_dialog_and_keeps_the_popup()
    {
        Out.errorLog = new StringWriter();
        GameCanvas.currentPop = new Popup(log);
        GameCanvas.startY_NDlg("?", new CommandGame("yes", new Act(() => throw new InvalidOperationException("broken answer"))), command("no"));
        press("yes");
        Assert.Null(GameCanvas.currentDlg);
        // The failure is charged to the dialog whose answer threw, so the popup beneath stays
        // open.
        Assert.NotNull(GameCanvas.currentPop);
        Assert.Contains("broken answer", Out.errorLog.ToString());
    }
}
