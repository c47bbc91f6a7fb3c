/*
 * Checks what server messages and keys do to a login screen that is loading, asks something or
 * holds a form. Wire.Receive plays the server and strike and press play the player, after which
 * the tests read Modal.top and the recorded requests.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Messages and keys while the login screen is busy.
public class CoverTests : LoginTest
{
    [Theory]
    [InlineData("notice")]
    [InlineData("queue")]
    [InlineData("maintenance")]
    [InlineData("form")]
    public void A_window_that_needs_the_player_ends_the_loading_overlay(string what)
    {
        GameCanvas.setLoading(true);
        if (what == "notice") Wire.Receive("E6 'Full'");
        else if (what == "queue") Wire.Receive("DE 00000009");
        else if (what == "maintenance") screen.onBaoTri();
        else account.init();
        Assert.False(GameCanvas.isLoading);

        Assert.NotNull(Modal.top);
        strike(Key.Escape);
        // The queue notice is ended by its cancel button, the other three windows by Escape alone.
        if (what == "queue") press(mText.cancel);
        Assert.Null(Modal.top);
    }

    [Fact]
    public void Escape_on_the_login_screen_quits_after_a_confirmation()
    {
        strike(Key.Escape);
        Assert.NotNull(shown(mText.banCoMuonTHoat));
        // Escape answers the question with no.
        strike(Key.Escape);
        Assert.Equal((false, null), (GameLoop.QuitRequested, Modal.top));

        strike(Key.Escape);
        press(mText.YES);
        Assert.True(GameLoop.QuitRequested);
    }

    [Fact]
    public void A_password_typed_in_the_frame_of_Return_is_sent_whole_once()
    {
        account.init();
        type("lan");
        tab();
        Input.Typed.Append("secret");
        // The letters have to reach the field before Return sends it, and the second Return must
        // not send again.
        strike(Key.Return, Key.Return);
        Assert.Single(session.Sent);
        Assert.Contains(Convert.ToHexString("secret"u8), session.Bytes);

        Wire.Receive("E6 'Wrong'");
        // This Return only closes the refusal, so the count stays at one.
        strike(Key.Return);
        Assert.Single(session.Sent);
        Assert.True(account.tfUserPass.isFocus);
    }

    [Fact]
    public void The_notice_of_a_missing_list_ends_when_a_server_answers()
    {
        screen.getListIP();
        for (int i = 0; i < 3; i++) screen.setIP("");
        Assert.NotNull(shown(mText.khongTaiDuocServer));
        Wire.Receive([CmdMsg.CMD_LOGIN, CmdMsg.CMD_CLIENT_INFO, .. Wire.Bytes("00 00 00 '' '' '' 00")]);
        Assert.Null(shown(mText.khongTaiDuocServer));
    }
}
