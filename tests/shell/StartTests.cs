/*
 * Covers the way from launch to the login screen: the loading steps, the clearing of stored
 * records by version, and the zoom for a screen width. start() is empty, so a test can put its
 * records in place first, then call StartScene.load() and advance the loading by frames.
 */
namespace Kessar.Tests;

public class StartTests : ShellTest
{
    protected override void start() { }

    [Fact]
    public void The_loading_screen_starts_the_game_in_seven_steps()
    {
        StartScene.load();
        // A step takes one frame. The message dialog is missing after four and exists after the
        // fifth; the seventh, 4 + 1 + 1 + 1, replaces the loading screen.
        frames(4);
        Assert.IsType<StartGameScr>(GameCanvas.currentScr);
        Assert.Null(GameCanvas.msgdlg);
        frames();
        Assert.NotNull(GameCanvas.msgdlg);
        frames();
        Assert.IsType<StartGameScr>(GameCanvas.currentScr);
        frames();
        Assert.Same(GameCanvas.selectsvScr, GameCanvas.currentScr);
        Assert.True(GameCanvas.objUIGame.Find("LoadStartGameScr") == null);
    }

    /// <summary>
    /// The record named data goes when the version is missing or 1.8.1 and stays in the other rows.
    /// Login and language outlast the start in all five.
    /// </summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData("1.8.1", false)]
    [InlineData("1.8.2", true)]
    [InlineData("18.2", true)]
    [InlineData("beta", true)]
    public void Records_of_another_build_go_but_login_and_language_stay(string version, bool isKept)
    {
        File.Delete(Path.Combine(RmsQor.folder, "version1"));
        if (version != null) RmsQor.saveRMSString("version1", version);
        RmsQor.saveRMS("accloginqor", [1]);
        RmsQor.saveRMS("data", [2]);
        string[] ofOtherServers = ["server", "2.data"];
        foreach (string record in ofOtherServers) RmsQor.saveRMS(record, [3]);
        // The other build had fewer settings.
        RmsQor.saveRMS("loadSetting", [1, 1, 0, 0, mText.L_EN]);
        StartScene.load();
        frames(8);
        // The English caption shows that the fifth byte of the short settings record was kept and
        // read.
        Assert.Equal("Enter the game", mText.vaoGame);
        Assert.NotNull(RmsQor.loadRMS("accloginqor"));
        Assert.Equal(isKept, RmsQor.loadRMS("data") != null);
        Assert.All(ofOtherServers, record => Assert.Null(RmsQor.loadRMS(record)));
    }

    /// <summary>
    /// Width 1056 stands apart: it gives 2.2, more than the 2 of the wider 1080.
    /// </summary>
    [Theory]
    [InlineData(600, 1.5f)]
    [InlineData(720, 1.5f)]
    [InlineData(1056, 2.2f)]
    [InlineData(1080, 2)]
    [InlineData(1200, 2.5f)]
    [InlineData(1800, 3.5f)]
    [InlineData(2400, 4.5f)]
    public void The_zoom_goes_by_half_steps(int width, float zoom)
    {
        GameMidlet.checkZoomLevel(width, 0);
        Assert.Equal(zoom, GameMidlet.zoomLevel);
    }
}
