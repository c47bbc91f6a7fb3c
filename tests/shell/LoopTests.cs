using System.Net;
using System.Net.Sockets;

namespace Kessar.Tests;

public class LoopTests : ShellTest
{
    sealed class LoginScreen(List<string> log, Func<string> state) : ServerSelectScr
    {
        public override void show()
        {
            base.show();
            log.Add("login screen, " + state());
        }
    }

    sealed class Broken : PopupQor
    {
        public override void update() => throw new InvalidOperationException("broken popup");
        public override void close() => throw new InvalidOperationException("broken popup, too");
    }

    /// Everything at once: each step of the update leaves its mark on what the next ones see.
    [Fact]
    public void A_step_keeps_its_order()
    {
        GameCanvas.currentScr = new Screen(log);
        GameCanvas.menu = new Menu(log);
        step("menu", "screen", "screen keys");

        GameCanvas.currentPop = new Popup(log);
        step("menu", "popup", "screen");

        GameCanvas.currentDlg = new Dialog(log);
        step("dialog", "popup", "screen");

        GameCanvas.selectsvScr = new LoginScreen(log, () => $"asleep: {GameCanvas.isSleep}");
        GameCanvas.setSleep(true);
        now += 30001;
        GameCanvas.resetToLoginScr();
        GameCanvas.resetToLoginScr();
        step("dialog", "popup", "screen", "dialog closed", "popup closed", "menu closed", "login screen, asleep: False");
        Assert.True(GameCanvas.isSleep);
        Assert.False(GameCanvas.mainCamera.Active);

        GameMidlet.gameCanvas.onPointerPressed(0, 0, 0);
        Assert.False(GameCanvas.isSleep);
        Assert.True(GameCanvas.mainCamera.Active);
    }

    void step(params string[] expected)
    {
        log.Clear();
        GameMidlet.gameCanvas.update();
        Assert.Equal(expected, log);
    }

    /// The login screen is back before the connection and the world go.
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

    [Theory]
    [InlineData(true, true, "Bảo trì", "Bảo trì", true)]
    [InlineData(true, true, null, null, true)]
    [InlineData(true, false, null, null, false)]
    [InlineData(false, true, "Bảo trì", null, false)]
    public void A_lost_connection_leads_to_the_login_screen_and_is_told_once(bool isDrop, bool isPlaying, string reason, string shown, bool isLoginAgain)
    {
        ServerSelectScr.isLoginAgain = false;
        GameCanvas.currentScr = isPlaying ? new MapScr() : GameCanvas.selectsvScr;
        GlobalMessage.textDisconnect = reason;
        (GameCanvas.isDisconnect, GameCanvas.isConnectFail) = (isDrop, !isDrop);

        frames();

        Assert.Same(GameCanvas.selectsvScr, GameCanvas.currentScr);
        Assert.Same(GameCanvas.msgdlg, GameCanvas.currentDlg);
        Assert.Equal(shown ?? mText.serverDisconnect, GameCanvas.msgdlg.text);
        Assert.Equal(isLoginAgain, ServerSelectScr.isLoginAgain);

        GameCanvas.msgdlg.clickButton(1);
        frames();
        Assert.Null(GameCanvas.currentDlg);
    }

    [Fact]
    public void A_popup_that_fails_is_closed_with_a_line_in_the_error_log()
    {
        Out.errorLog = new StringWriter();
        GameCanvas.currentScr = new Screen(log);
        GameCanvas.currentPop = new Broken();
        frames();
        Assert.Null(GameCanvas.currentPop);
        Assert.Equal(["screen", "screen keys", "screen paint"], log);
        Assert.Contains("broken popup", Out.errorLog.ToString());
    }
}
