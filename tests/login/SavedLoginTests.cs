/*
 * Checks how the login form, the saved login record and the password store work together across
 * runs of the game. A record holds a kind byte, a name and a place for a password, while the
 * password itself normally lies in the store under that name. The tests prepare both, start the
 * game, press buttons by their captions and compare the requests that went out, with Wire.Receive
 * playing the server's answers. Record and store outlive start(), which stands for the next run,
 * so they have to be prepared before it.
 */
using Kessar.Engine;
using Microsoft.Identity.Client.Extensions.Msal;

namespace Kessar.Tests;

// The login form and the saved login.
public class SavedLoginTests : LoginTest
{
    /// <summary>
    /// This has to be the key that the game itself uses, or restart would prepare a record that no
    /// login reads.
    /// </summary>
    const string Record = "accloginqor";

    /// <summary>
    /// The password place in the records is empty, so the password in a request can come from the
    /// store alone. A quick play login, kind 02, goes out with its name and without a password
    /// field.
    /// </summary>
    [Theory]
    [InlineData("02 'guest' ''", "", "02 'guest'")]
    [InlineData("03 'lan' ''", "secret77", "03 'lan' 'secret77'")]
    [InlineData("06 'lan' ''", "secret77", "06 'lan' 'secret77'")]
    public void One_click_repeats_the_last_login(string record, string password, string request)
    {
        restart(record, password);
        press(mText.vaoGame);
        sent($"E3 81 {request} {Version} 00");
        Assert.Equal((null, true), (GameCanvas.currentPop, GameCanvas.msgdlg.isWait));
    }

    /// <summary>
    /// The form is skipped when the kind is known, the record is whole and a password is stored for
    /// its name. The row with 'somebody' fails because restart stores the password under 'lan'; 03
    /// 00 ends too early to hold two strings; kind 04 opens the form although name and password are
    /// there.
    /// </summary>
    [Theory]
    [InlineData("03 '' ''", "secret77")]
    [InlineData("03 'lan' ''", "")]
    [InlineData("06 'lan' ''", "")]
    [InlineData("03 'somebody' ''", "secret77")]
    [InlineData("04 'lan' ''", "secret77")]
    [InlineData("FF '' ''", "")]
    [InlineData("03 00", "secret77")]
    public void An_incomplete_saved_login_opens_the_form(string record, string password)
    {
        restart(record, password);
        press(mText.vaoGame);
        sent();
        Assert.Equal((account, null, ""), (GameCanvas.currentPop, GameCanvas.currentDlg, account.tfUserPass.text));
    }

    /// <summary>
    /// Saves before it starts, because the game reads the record and the store while starting. The
    /// password goes under 'lan' whatever name the record has, and an empty one leaves nothing to
    /// load.
    /// </summary>
    void restart(string record, string password)
    {
        RmsQor.saveRMS(Record, Wire.Bytes(record));
        passwords.save("lan", password);
        start();
    }

    /// <summary>
    /// The kind that was accepted decides the first byte: 03 and 02 keep the name, while T_GG
    /// leaves FF and an empty name, so the next run has nothing to repeat. The store has to lose
    /// "earlier" in the two rows without a password.
    /// </summary>
    [Theory]
    [InlineData(SDKPopup.T_Qor, "secret77", "03 'lan' ''")]
    [InlineData(SDKPopup.T_CHOI_NHANH, "", "02 'lan' ''")]
    [InlineData(SDKPopup.T_GG, "", "FF '' ''")]
    public void An_accepted_login_replaces_the_saved_one(sbyte kind, string password, string record)
    {
        restart("03 'lan' ''", "earlier");
        // Brings up the form, so that the null currentPop at the end shows that an accepted login
        // closes it.
        account.init();
        account.onLoginSuccessToServerGame(kind, "lan", password);
        Assert.Equal(Wire.Bytes(record), RmsQor.loadRMS(Record));
        Assert.Equal((password, null), (passwords.Password, GameCanvas.currentPop));
    }

    /// <summary>
    /// Starting the game is enough for the move: no login has to be accepted first. The request at
    /// the end shows that the moved password is still used for a one-click login.
    /// </summary>
    [Fact]
    public void A_password_in_an_old_record_moves_to_the_password_store()
    {
        restart("03 'lan' 'secret77'", "");
        Assert.Equal("secret77", passwords.Password);
        Assert.DoesNotContain("secret77", everyRecord());
        press(mText.vaoGame);
        sent($"E3 81 03 'lan' 'secret77' {Version} 00");
    }

    [Fact]
    public void Without_a_store_an_old_record_keeps_its_password()
    {
        // Set before the start, which would otherwise move the password out of the record.
        passwords.Missing = true;
        restart("03 'lan' 'secret77'", "");
        account.onLoginSuccessToServerGame(SDKPopup.T_Qor, "lan", "secret77");
        Assert.Equal(Wire.Bytes("03 'lan' 'secret77'"), RmsQor.loadRMS(Record));

        // The exception holds for the password that the record already had. That of a newly
        // accepted account is not written there, even though no store can take it.
        account.onLoginSuccessToServerGame(SDKPopup.T_Qor, "minh", "other");
        Assert.Equal(Wire.Bytes("03 'minh' ''"), RmsQor.loadRMS(Record));
    }

    /// <summary>
    /// The store answers late, after the player has done one of four things. Whatever it was, the
    /// late password may start a login only if the player is still waiting for it.
    /// </summary>
    [Theory]
    [InlineData("waits")]
    [InlineData("cancels")]
    [InlineData("opens the form")]
    [InlineData("logs in as another")]
    public void A_locked_store_does_not_block_the_game(string player)
    {
        TaskCompletionSource unlocking = new();
        // Keeps the password back until SetResult is called below.
        passwords.Unlocked = unlocking.Task;
        restart("03 'lan' ''", "secret77");
        press(mText.vaoGame);
        if (player != "waits") press(mText.cancel);
        if (player == "opens the form") press(mText.CHANGE_ACC);
        if (player == "logs in as another") account.onLoginSuccessToServerGame(SDKPopup.T_Qor, "minh", "other");
        // Pressing play must not send a login without its password.
        Assert.DoesNotContain(" 81", session.Payloads);
        session.Sent.Clear();
        // While the player unlocks the store, no request waits for an answer of the server.
        if (player == "waits") frames(65 * 50);

        unlocking.SetResult();
        // For the player who logged in as another, this holds at once, since userPass is "other"
        // already. The two frames after it give the late password time to do damage there.
        until(() => account.userPass != "", "the password");
        frames(2);

        sent(player == "waits" ? [$"E3 81 03 'lan' 'secret77' {Version} 00"] : []);
        // The late password of 'lan' is remembered unless another account has taken its place; it
        // must not overwrite "other".
        Assert.Equal(player == "logs in as another" ? "other" : "secret77", account.userPass);
        // An open form gets the late password filled in, while a form that was not opened stays
        // empty.
        Assert.Equal(player == "opens the form" ? "secret77" : "", account.tfUserPass.text);
        // Otherwise no later silence of the server would count.
        Assert.False(account.isPlayDue);
    }

    /// <summary>
    /// Quick play asks for confirmation when a login is saved. A no sends nothing, and a yes
    /// followed by a refusal leaves record and store as they were, because they change on
    /// acceptance and not on sending.
    /// </summary>
    [Theory]
    [InlineData("03 'lan' ''")]
    [InlineData("06 'lan' ''")]
    public void Quick_play_keeps_the_saved_login_until_it_is_accepted(string record)
    {
        restart(record, "secret77");
        press(mText.CHANGE_ACC);
        Assert.Equal("lan", account.tfUserName.text);
        press(mText.T_ChoiNhanh);
        press(mText.khong);
        sent();

        press(mText.T_ChoiNhanh);
        press(mText.YES);
        // The empty name shows that 'lan' is not passed on as a quick play account.
        sent($"E3 81 02 '' {Version} 00");
        Wire.Receive("E3 81 'Full'");
        Assert.Equal(Wire.Bytes(record), RmsQor.loadRMS(Record));
        Assert.Equal("secret77", passwords.Password);
    }

    /// <summary>
    /// The password stays in memory, so playGame can use it in the same run, but it is not written
    /// to a record as a substitute for the store. The next run knows the name alone and asks for
    /// the password.
    /// </summary>
    [Fact]
    public void Without_a_store_the_password_lasts_for_the_run()
    {
        passwords.Missing = true;
        account.onLoginSuccessToServerGame(SDKPopup.T_Qor, "lan", "secret77");
        Assert.True(account.playGame());
        Assert.DoesNotContain("secret77", everyRecord());

        start();
        press(mText.vaoGame);
        // Goes straight into the password field, because the name is filled in from the record.
        type("again");
        strike(Key.Return);
        sent($"E3 81 03 'lan' 'again' {Version} 00");
    }

    // Another person takes over the computer, whatever login is saved, and types without looking at the screen.
    [Theory]
    [InlineData("03 'son' ''", "secret77")]
    [InlineData("03 'son' ''", "")]
    [InlineData("06 'son' ''", "secret77")]
    [InlineData("02 'guest' ''", "")]
    [InlineData("FF '' ''", "")]
    public void The_form_for_another_account_takes_name_then_password(string record, string password)
    {
        // Tab and Return both have to lead from the name to the password. Record and password are
        // written again for each of them, so that the second pass starts from the same state.
        foreach (Action toNextField in (Action[])[tab, () => strike(Key.Return)])
        {
            passwords.save("son", password);
            RmsQor.saveRMS(Record, Wire.Bytes(record));
            start();
            press(mText.CHANGE_ACC);
            // A quick play account brings up a question before the form opens.
            if (record.StartsWith("02")) press(mText.YES);
            // The caret is in the name field, and typing replaces what was filled in: the name has
            // to become "mai" and not "sonmai". The same goes for a stored "secret77" in the
            // password field.
            type("mai");
            toNextField();
            type("mine");
            Assert.Equal("mai", account.tfUserName.text);
            strike(Key.Return);
            sent($"E3 81 03 'mai' 'mine' {Version} 00");
        }
    }

    /// <summary>
    /// After a refusal the caret is back in the password field and the next typing replaces the old
    /// text, so "second" is sent and not "firstsecond". The button and Return are tried in turn, as
    /// each could leave the caret elsewhere.
    /// </summary>
    [Fact]
    public void With_only_the_password_missing_its_field_has_the_caret()
    {
        restart("03 'lan' ''", "");
        press(mText.vaoGame);
        type("first");
        strike(Key.Return);
        sent($"E3 81 03 'lan' 'first' {Version} 00");

        refuse();
        type("second");
        press(mText.T_login);
        sent($"E3 81 03 'lan' 'second' {Version} 00");

        refuse();
        type("third");
        strike(Key.Return);
        sent($"E3 81 03 'lan' 'third' {Version} 00");
    }

    /// <summary>
    /// The first press sends "earlier" without the form. After the refusal the same button has to
    /// open the form, since repeating a wrong password would fail again.
    /// </summary>
    [Fact]
    public void A_refused_saved_password_is_asked_for_again()
    {
        restart("03 'lan' ''", "earlier");
        press(mText.vaoGame);
        session.Sent.Clear();
        refuse();
        press(mText.vaoGame);
        type("changed");
        strike(Key.Return);
        sent($"E3 81 03 'lan' 'changed' {Version} 00");
    }

    /// <summary>
    /// The refusal belongs to 'mai', so it must not mark the stored password of 'lan' as wrong:
    /// play sends it at once after the form is closed.
    /// </summary>
    [Fact]
    public void A_refusal_of_another_account_keeps_the_saved_login()
    {
        restart("03 'lan' ''", "secret77");
        press(mText.CHANGE_ACC);
        type("mai");
        strike(Key.Return);
        type("wrong");
        strike(Key.Return);
        session.Sent.Clear();
        refuse();
        // Both fields still have text here, so closing the form does not delete the saved login.
        strike(Key.Escape);
        press(mText.vaoGame);
        sent($"E3 81 03 'lan' 'secret77' {Version} 00");
    }

    // Neither login could be typed into the form.
    [Theory]
    [InlineData("02 'guest' ''", "", "02 'guest'")]
    [InlineData("06 'lan' ''", "secret77", "06 'lan' 'secret77'")]
    public void A_refused_quick_play_or_old_account_is_sent_again(string record, string password, string request)
    {
        restart(record, password);
        press(mText.vaoGame);
        session.Sent.Clear();
        refuse();
        press(mText.vaoGame);
        sent($"E3 81 {request} {Version} 00");
    }

    /// <summary>
    /// Answers the login command with a text, which the game shows in a dialog. The dialog is
    /// closed here because it would cover the form or the buttons that the test needs next.
    /// </summary>
    void refuse()
    {
        Wire.Receive("E3 81 'Wrong password'");
        press(mText.ok);
    }

    /// <summary>
    /// The name is cut from 40 letters to 35 and the password from 20 to 14. Three submissions in a
    /// row, two by button and one by Return, have to give one request.
    /// </summary>
    [Fact]
    public void The_form_needs_both_fields_limits_them_and_sends_once()
    {
        press(mText.vaoGame);
        type(new('a', 40));
        press(mText.T_login);
        Assert.Equal(mText.T_VuiLongDienDuThongTin, YesNoSDKDlg.gI().text);
        press(mText.ok);

        tap(account.tfUserPass.objBg);
        type(new('b', 20));
        press(mText.T_login);
        press(mText.T_login);
        strike(Key.Return);
        sent($"E3 81 03 '{new('a', 35)}' '{new('b', 14)}' {Version} 00");

        // A general message of the server also ends the waiting, so that the form can be submitted
        // again.
        Wire.Receive("E6 'Busy'");
        Assert.Equal(("Busy", false), (YesNoSDKDlg.gI().text, account.isLoadding));

        // Another size of the window restarts the game.
        StartScene.load(640, 480);
        frames(8);
        press(mText.vaoGame);
        press(mText.T_login);
        // The notice about missing text has to be up for this press, which shows that the form
        // still works after the restart.
        press(mText.ok);
    }

    /// <summary>
    /// A quick play account has no password to type, so it could not be entered again once lost.
    /// Hence the question before the form, and a record that stays until the server accepts another
    /// login.
    /// </summary>
    [Fact]
    public void A_quick_play_account_is_kept_until_another_is_accepted()
    {
        restart("02 'guest' ''", "");
        press(mText.CHANGE_ACC);
        press(mText.khong);
        Assert.Null(GameCanvas.currentPop);
        Assert.Equal(Wire.Bytes("02 'guest' ''"), RmsQor.loadRMS(Record));

        press(mText.CHANGE_ACC);
        press(mText.YES);
        // Both fields are empty here, yet the account is kept, unlike an account with a password,
        // whose emptied form deletes it.
        strike(Key.Escape);
        press(mText.vaoGame);
        sent($"E3 81 02 'guest' {Version} 00");
        press(mText.cancel);

        press(mText.CHANGE_ACC);
        press(mText.YES);
        session.Sent.Clear();
        press(mText.T_ChoiNhanh);
        sent($"E3 81 02 '' {Version} 00");
        Assert.Equal(Wire.Bytes("02 'guest' ''"), RmsQor.loadRMS(Record));

        account.onLoginSuccessToServerGame(SDKPopup.T_CHOI_NHANH, "newcomer", "");
        Assert.Equal(Wire.Bytes("02 'newcomer' ''"), RmsQor.loadRMS(Record));
    }

    /// <summary>
    /// One emptied field may be a slip, so the login is deleted only if both are empty. The last
    /// two rows empty one field each.
    /// </summary>
    [Theory]
    [InlineData("03 'lan' ''", true, true)]
    [InlineData("06 'lan' ''", true, true)]
    [InlineData("03 'lan' ''", true, false)]
    [InlineData("03 'lan' ''", false, true)]
    public void Closing_the_form_with_both_fields_empty_deletes_the_login(string record, bool isNameEmptied, bool isPasswordEmptied)
    {
        restart(record, "secret77");
        press(mText.CHANGE_ACC);
        if (isNameEmptied) account.tfUserName.setText("");
        if (isPasswordEmptied) account.tfUserPass.setText("");
        strike(Key.Escape);
        bool isForgotten = isNameEmptied && isPasswordEmptied;
        Assert.Equal(isForgotten ? "" : "secret77", passwords.Password);

        start();
        press(mText.vaoGame);
        // If the login is forgotten, nothing with the password is sent and an empty form is open.
        // In the other rows this whole condition has to be false, because play sends the password
        // again.
        Assert.Equal(isForgotten, !session.Payloads.Contains("secret77") && GameCanvas.currentPop == account && account.tfUserName.text == "");
    }

    /// <summary>
    /// Uses the real store on plain files, so no keyring of the system takes part. The stores share
    /// nothing but the files, as separate runs would.
    /// </summary>
    [Fact]
    public async Task The_store_returns_a_password_only_for_its_user_name()
    {
        string folder = Path.GetDirectoryName(RmsQor.folder);
        Storage vault() => open("vault");
        Storage open(string name) => Storage.Create(new StorageCreationPropertiesBuilder(name, folder).WithUnprotectedFile().Build());
        // The second source of nextFolder is read when its own storage has no password for the
        // name.
        SystemPasswordStore store = new(vault), nextRun = new(vault), nextFolder = new(() => open("another"), vault);

        // Not awaited on purpose: the later save has to win, although the earlier one may still be
        // running.
        _ = store.save("lan", "first");
        Assert.True(await store.save("lan", "mật khẩu"));
        Assert.Equal(("mật khẩu", ""), (await nextRun.load("lan"), await nextRun.load("minh")));

        // A login that was copied from another folder.
        Assert.Equal("mật khẩu", await nextFolder.load("lan"));
        Assert.True(await nextFolder.save("lan", "changed"));
        // A save goes to the store's own storage and leaves the one it fell back on unchanged.
        Assert.Equal(("changed", "mật khẩu"), (await nextFolder.load("lan"), await nextRun.load("lan")));

        Assert.True(await store.save("lan", ""));
        Assert.Equal("", await nextRun.load("lan"));
    }

    /// <summary>
    /// The factory throws as it would where a native library is absent. Saving reports this as
    /// false and loading as an empty password, so callers need no handler.
    /// </summary>
    [Fact]
    public async Task Without_a_password_store_saving_fails_without_an_error()
    {
        SystemPasswordStore store = new(() => throw new DllNotFoundException());
        Assert.False(await store.save("lan", "secret77"));
        Assert.Equal("", await store.load("lan"));
        Assert.DoesNotContain("secret77", everyRecord());
    }
}
