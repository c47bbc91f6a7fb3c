using Kessar.Engine;

namespace Kessar.Tests;

// An old client hears where the new one is, and is then not let in.
public class NewPageTests : LoginTest
{
    const string Named = "There is a new version", Link = "https://new.example/";

    static readonly Dictionary<char, Action> events = new()
    {
        ['n'] = () => Wire.Receive($"E1 32 '{Named}' '{Link}'"),
        ['r'] = () => Wire.Receive("E3 81 'Too old'"),
        ['m'] = () => Wire.Receive("E3 82"),
        ['h'] = () => GameCanvas.isDisconnect = true,
        ['f'] = () => GameCanvas.isConnectFail = true,
    };

    public NewPageTests() => account.onLoginSuccessToServerGame(SDKPopup.T_CHOI_NHANH, "guest", "");

    // The server names its page, refuses, is being worked on or hangs up, or nobody is there any more: all at once or one after the other.
    [Theory]
    [InlineData("nr")]
    [InlineData("nh")]
    [InlineData("nrh")]
    [InlineData("rnh")]
    [InlineData("rnrh")]
    [InlineData("nm")]
    [InlineData("nf")]
    [InlineData("nhnh")]
    public void The_way_to_the_new_client_stays_until_he_has_answered(string course)
    {
        foreach (int pause in (int[])[0, 3])
        {
            pages.Clear();
            press(mText.vaoGame);
            foreach (char next in course)
            {
                events[next]();
                frames(pause);
            }
            frames(3);
            bool isFirst = course[0] == 'n' && pause > 0;
            if (isFirst) Assert.Equal(Named, GameCanvas.msgdlg.text);
            while (GameCanvas.msgdlg.text != Named) press(mText.ok);
            press(mText.YES);
            Assert.Equal([new Uri(Link)], pages);

            // What else he was told follows, and the question is not asked again.
            frames(3);
            for (; GameCanvas.currentDlg != null; frames(3))
            {
                Assert.NotEqual(Named, GameCanvas.msgdlg.text);
                press(mText.ok);
            }
            if (shown(mText.T_QuayLai) != null) press(mText.T_QuayLai);
        }
    }

    // The first one was a slip of the operator's, or both have come since he went away.
    [Theory]
    [InlineData(Named)]
    [InlineData("There is a newer version")]
    public void The_last_of_several_pages_is_opened_and_no_other_is_asked_about(string info)
    {
        press(mText.vaoGame);
        events['n']();
        frames(3);
        Wire.Receive($"E1 32 '{info}' 'https://newer.example/'");
        frames(3);
        Assert.Equal(info, GameCanvas.msgdlg.text);
        press(mText.YES);
        frames(3);
        Assert.Equal(("newer.example", null), (Assert.Single(pages).Host, GameCanvas.currentDlg));
    }

    // He has left the game to itself, and a thousand players log in at once.
    [Fact]
    public void Whoever_is_asked_while_the_game_logs_in_by_itself_is_left_alone_and_asked_once()
    {
        until(() => ServerSelectScr.timeLoginAgain != 0, "the first connection");
        Session_ME.gI().close();
        ServerSelectScr.onLineBroken();
        for (int i = 0; i < 3; i++)
        {
            attempt();
            Assert.Equal(Named, GameCanvas.msgdlg.text);
        }
        press(mText.khong);
        while (GameCanvas.currentDlg != null) press(mText.ok);
        attempt();
        Assert.Equal(mText.serverDisconnect, GameCanvas.msgdlg.text);
        Assert.Empty(pages);

        void attempt()
        {
            session.Sent.Clear();
            now += 30001;
            until(() => session.Payloads.Contains(" 8102"), "the next login");
            events['n']();
            frames();
            events['h']();
            frames(3);
            screen.setIP($"One:127.0.0.1:{port}");
        }
    }
}
