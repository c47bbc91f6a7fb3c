/*
 * Puts a line that can be muted between game and server, so that the connection stays open while
 * nothing comes through. The game has to notice the silence by itself, and frames stand in for the
 * time that passes, 50 to the second.
 */
namespace Kessar.Tests;

// A connection that has died without an end that could be reported.
public class DeadLineTests : PracticeGame
{
    const int FRAMES_A_SECOND = 50;
    const byte MAP_CLEAR = 0xF0;

    readonly MutableLine line;

    /// <summary>
    /// The base class has started the server by now, so its port is known.
    /// </summary>
    public DeadLineTests() => line = new(server.Port);

    /// <summary>
    /// The game is shut down first, while its line still exists.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        line.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Sends the logins of the base class through the line instead of directly to the server.
    /// </summary>
    protected override void login(string name) => login(name, line.Port);

    [Theory, InlineData(false), InlineData(true)]
    public void A_connection_silent_for_a_minute_is_lost_and_retried(bool isBetweenMaps)
    {
        arrive("Mai");
        line.IsMute = true;
        if (isBetweenMaps) Wire.Receive($"{MAP_CLEAR:X2}");

        // After 55 seconds, 2750 frames, the game still has to be running; 10 more take it past
        // the minute.
        frames(55 * FRAMES_A_SECOND);
        Assert.IsType<MapScr>(GameCanvas.currentScr);
        frames(10 * FRAMES_A_SECOND);
        until(() => GameCanvas.currentScr is ServerSelectScr, "the end of the wait");

        // A loss between two maps must not leave the loading state behind, which would cover the
        // login screen.
        Assert.Equal((false, true), (GameCanvas.isLoading, ServerSelectScr.isLoginAgain));
        Assert.Equal(mText.serverDisconnect, GameCanvas.msgdlg.text);
    }

    [Fact]
    public void A_login_without_an_answer_ends()
    {
        start();
        // Muted before the login, so not even a first answer gets through.
        line.IsMute = true;
        login("Mai");
        GameCanvas.startWaitDlg(mText.xinCho, new(mText.cancel, 1));
        frames(65 * FRAMES_A_SECOND);
        until(() => GameCanvas.msgdlg.text == mText.serverDisconnect, "the end of the wait");
    }
}
