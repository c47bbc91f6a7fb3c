using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// A chair in an internet café: each customer gives it to the next.
public class SharedComputerTests : LoginRoad
{
    const string Exit = "exit";

    static SDKPopup form => SDKPopup.gI();

    void sitDown(bool isComputerShared = true)
    {
        isShared = isComputerShared;
        play();
        press(mText.vaoGame);
    }

    void logIn(string name)
    {
        Assert.Equal((form, "", ""), (GameCanvas.currentPop, form.tfUserName.text, form.tfUserPass.text));
        form.tfUserName.setText(name);
        form.tfUserPass.setText("secret77");
        press(mText.T_login);
    }

    void leave(string way)
    {
        now += 501; // an earlier end counts as a failed connect
        if (way == Exit)
        {
            MapScr.gI().doExitGame();
            press(mText.YES);
        }
        else Service.gI().chat(way);
        until(() => GameCanvas.currentScr is ServerSelectScr && ServerSelectScr.listCmd != null, "the login screen");
        if (way != Exit) press(mText.ok);
    }

    void findNobody()
    {
        foreach (string button in (string[])[mText.vaoGame, mText.CHANGE_ACC])
        {
            press(button);
            Assert.Equal((form, null, "", ""), (GameCanvas.currentPop, GameCanvas.currentDlg, form.tfUserName.text, form.tfUserPass.text));
            strike(Key.Escape);
        }
    }

    // The server ends a game with a text when its account is used elsewhere.
    [Theory, InlineData(Exit), InlineData("/kick")]
    public void Whoever_leaves_the_game_is_forgotten_at_once(string way)
    {
        sitDown();
        logIn("lan");
        createCharacter();
        leave(way);
        findNobody();

        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        createCharacter();
        leave(way);
        findNobody();

        sitDown(isComputerShared: false);
        logIn("lan");
        untilInTown();
    }

    [Fact]
    public void A_lost_line_brings_the_player_back_unless_somebody_else_sits_there()
    {
        sitDown();
        logIn("lan");
        createCharacter();
        foreach (int _ in (int[])[1, 2])
        {
            leave("/drop");
            now += 20000;
            untilInTown();
        }

        leave("/drop");
        press(mText.CHANGE_ACC);
        Assert.Equal(("", ""), (form.tfUserName.text, form.tfUserPass.text));
        strike(Key.Escape);
        findNobody();
    }

    [Fact]
    public void A_computer_that_has_slept_on_the_way_back_asks_who_sits_there()
    {
        sitDown();
        logIn("lan");
        createCharacter();
        leave("/drop");
        sleep(61);
        Assert.Equal(mText.T_MayDaNgu, GameCanvas.msgdlg.text);
        press(mText.YES);
        until(() => GameCanvas.currentPop == form, "the form");
        Assert.Equal(("", ""), (form.tfUserName.text, form.tfUserPass.text));
    }

    [Fact]
    public void Whoever_gives_up_before_he_has_a_hero_is_forgotten_too()
    {
        sitDown();
        logIn("lan");
        until(() => GameCanvas.currentScr is CreatePlayerScr && CreatePlayerScr.tfName.text != "", "the creation screen");
        strike(Key.Escape);
        findNobody();
        Assert.Equal("", CreatePlayerScr.tfName.text);
    }

    [Fact]
    public void A_registration_that_is_answered_when_he_has_gone_is_his_alone()
    {
        server.Game.Refusals.Late(LoginCommand.Register, 1);
        sitDown();
        press(mText.T_Reg);
        until(() => form.objPopupReg != null, "the registration");
        ServiceSDK.gI().doReg("lan", "secret77", "", "", "//", "", 0, "");
        Thread.Sleep(300); // until it is asked
        strike(Key.Escape);
        strike(Key.Escape);
        until(() => server.Game.Accounts.Find("lan") != null, "the account");
        frames(20);
        findNobody();
    }

    [Fact]
    public void Whose_new_channel_is_not_there_is_led_back()
    {
        sitDown();
        press(mText.T_ChoiNhanh);
        createCharacter();
        string name = Char.itMe().name;
        Wire.Receive("E3 84 '127.0.0.1' 00000001");
        until(() => GameCanvas.currentScr is ServerSelectScr && ServerSelectScr.listCmd != null, "the login screen");
        now += 3001;
        until(() => GameCanvas.msgdlg.text == mText.serverDisconnect, "the end of the attempt");
        until(() => GameMidlet.portList[0] == server.Port, "the new list");
        now += 30001;
        untilInTown();
        Assert.Equal(name, Char.itMe().name);
    }

    [Fact]
    public void What_an_earlier_start_has_kept_is_not_offered_and_not_lost()
    {
        sitDown(isComputerShared: false);
        logIn("owner");
        createCharacter();
        string owner = Char.itMe().name;

        sitDown();
        logIn("lan");
        createCharacter();
        leave(Exit);
        findNobody();

        sitDown(isComputerShared: false);
        untilInTown();
        Assert.Equal(owner, Char.itMe().name);
    }
}
