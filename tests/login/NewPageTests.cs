using Kessar.Engine;

namespace Kessar.Tests;

// The server names the page of a new client and then refuses the old one.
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

    // The server names its page, refuses, is in maintenance, hangs up or is not there: all at once or one after the other.
    [Theory]
    [InlineData("nr")]
    [InlineData("nh")]
    [InlineData("nrh")]
    [InlineData("rnh")]
    [InlineData("rnrh")]
    [InlineData("nm")]
    [InlineData("nf")]
    [InlineData("nhnh")]
    public void The_question_about_a_new_client_stays_until_it_is_answered(string course)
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

            // The server's other notices follow, and the question is not repeated.
            frames(3);
            for (; GameCanvas.currentDlg != null; frames(3))
            {
                Assert.NotEqual(Named, GameCanvas.msgdlg.text);
                press(mText.ok);
            }
            if (shown(mText.T_QuayLai) != null) press(mText.T_QuayLai);
        }
    }

    // The operator has corrected the first page, or both have arrived while the player was away.
    [Theory]
    [InlineData(Named)]
    [InlineData("There is a newer version")]
    public void Only_the_last_of_several_client_pages_is_offered(string info)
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

    // The player is away, and a thousand clients log in at once.
    [Fact]
    public void During_automatic_logins_a_new_client_is_offered_once()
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
