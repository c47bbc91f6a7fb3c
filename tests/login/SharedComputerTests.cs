/*
 * Plays whole visits against a running test server and checks what the next customer finds on a
 * shared computer. A visit goes from startGame over fillInForm or quick play to a hero in town,
 * and ends with leave; assertForgotten then looks for traces. A login is kept while a lost
 * connection is retried and deleted when the customer leaves. The field now is the clock of the
 * game, which the tests move forward instead of waiting.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// A computer in an internet café, which one customer after the other uses.
public class SharedComputerTests : LoginRoad
{
    const string Exit = "exit";

    static SDKPopup form => SDKPopup.gI();

    /// <summary>
    /// Whether the computer is shared has to be set before play(), which starts the game with it.
    /// </summary>
    void startGame(bool isComputerShared = true)
    {
        isShared = isComputerShared;
        play();
        press(mText.vaoGame);
    }

    /// <summary>
    /// Checks that the form is empty before filling it, so a second login in a test also proves
    /// that nothing of the first was left behind.
    /// </summary>
    void fillInForm(string name)
    {
        Assert.Equal((form, "", ""), (GameCanvas.currentPop, form.tfUserName.text, form.tfUserPass.text));
        form.tfUserName.setText(name);
        form.tfUserPass.setText("secret77");
        press(mText.T_login);
    }

    /// <summary>
    /// Leaves through the menu, or has the server end the connection through a chat command. The
    /// latter brings up a message that has to be closed before the buttons can be used.
    /// </summary>
    void leave(string way)
    {
        now += 501; // an earlier end counts as a failed connection
        if (way == Exit)
        {
            MapScr.gI().doExitGame();
            press(mText.YES);
        }
        else Service.gI().chat(way);
        // The screen appears before its buttons exist, so both are awaited.
        until(() => GameCanvas.currentScr is ServerSelectScr && ServerSelectScr.listCmd != null, "the login screen");
        if (way != Exit) press(mText.ok);
    }

    /// <summary>
    /// Both ways to a login have to open an empty form with no dialog over it. Escape closes the
    /// form for the next button.
    /// </summary>
    void assertForgotten()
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
    public void Leaving_the_game_deletes_the_login(string way)
    {
        startGame();
        fillInForm("lan");
        createCharacter();
        leave(way);
        assertForgotten();

        // The second round is for quick play, whose account would otherwise be continued by the
        // next customer with one click.
        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        createCharacter();
        leave(way);
        assertForgotten();

        // On a computer that is not shared the form is empty too, as the shared visit saved
        // nothing there. The hero of 'lan' exists on the server by now, so the login leads
        // straight to the town.
        startGame(isComputerShared: false);
        fillInForm("lan");
        untilInTown();
    }

    [Fact]
    public void A_lost_connection_is_retried_until_the_account_is_changed()
    {
        startGame();
        fillInForm("lan");
        createCharacter();
        // Twice, because the first retry must not use up the login that the second one needs.
        foreach (int _ in (int[])[1, 2])
        {
            leave("/drop");
            // Moves the clock past the wait before the next attempt.
            now += 20000;
            untilInTown();
        }

        leave("/drop");
        press(mText.CHANGE_ACC);
        Assert.Equal(("", ""), (form.tfUserName.text, form.tfUserPass.text));
        strike(Key.Escape);
        assertForgotten();
    }

    [Fact]
    public void Leaving_before_a_hero_is_created_deletes_the_login_too()
    {
        startGame();
        fillInForm("lan");
        // Waits for the suggested name, since the check that the field is empty at the end would
        // mean nothing if it had not been filled.
        until(() => GameCanvas.currentScr is CreatePlayerScr && CreatePlayerScr.tfName.text != "", "the creation screen");
        strike(Key.Escape);
        assertForgotten();
        Assert.Equal("", CreatePlayerScr.tfName.text);
    }

    [Fact]
    public void A_late_registration_is_not_offered_to_the_next_customer()
    {
        // Makes the server hold back its answer to the registration, so that it arrives after the
        // customer has gone.
        server.Game.Refusals.Late(LoginCommand.Register, 1);
        startGame();
        press(mText.T_Reg);
        until(() => form.objPopupReg != null, "the registration");
        ServiceSDK.gI().doReg("lan", "secret77", "", "", "//", "", 0, "");
        Thread.Sleep(300); // until the request has arrived
        // The first Escape closes the registration and the second the form behind it.
        strike(Key.Escape);
        strike(Key.Escape);
        until(() => server.Game.Accounts.Find("lan") != null, "the account");
        // The account exists on the server now; these frames let the late answer reach the game
        // before the form is examined.
        frames(20);
        assertForgotten();
    }

    [Fact]
    public void A_missing_channel_leads_back_to_the_previous_server()
    {
        startGame();
        press(mText.T_ChoiNhanh);
        createCharacter();
        string name = Char.itMe().name;
        // Sends the game on to port 1 of this computer, where the attempt to connect fails.
        Wire.Receive("E3 84 '127.0.0.1' 00000001");
        until(() => GameCanvas.currentScr is ServerSelectScr && ServerSelectScr.listCmd != null, "the login screen");
        now += 3001;
        until(() => GameCanvas.msgdlg.text == mText.serverDisconnect, "the end of the attempt");
        // The list has to name the first server again, or the retry would go to the missing
        // channel once more.
        until(() => GameMidlet.portList[0] == server.Port, "the new list");
        now += 30001;
        untilInTown();
        // The same hero shows that the quick play login was kept for the retry and no new account
        // was made.
        Assert.Equal(name, Char.itMe().name);
    }

    /// <summary>
    /// The login of the owner must neither fill the form for customers nor be replaced by theirs.
    /// The last start needs no form and ends with the hero of the owner.
    /// </summary>
    [Fact]
    public void A_login_saved_before_sharing_is_hidden_and_kept()
    {
        startGame(isComputerShared: false);
        fillInForm("owner");
        createCharacter();
        string owner = Char.itMe().name;

        startGame();
        fillInForm("lan");
        createCharacter();
        leave(Exit);
        assertForgotten();

        startGame(isComputerShared: false);
        untilInTown();
        Assert.Equal(owner, Char.itMe().name);
    }
}
