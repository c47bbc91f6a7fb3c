/*
 * Drives the registration and verification forms of the login window and compares the messages the
 * client sends. A test opens a form through the buttons with openRegistration or by a direct call
 * with openVerification, and types into it with fill. Wire.Receive then plays the server's part,
 * and sent checks the outgoing bytes, written as hex numbers and quoted texts. The results are
 * read from the open window, the loading flag and the stored password.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The forms that need the code of a picture.
public class RegistrationTests : LoginTest
{
    static readonly sbyte[] picture = Wire.Bytes(Blobs.Picture);

    public RegistrationTests() => GameCanvas.isSubmit = false;

    /// <summary>
    /// The request E3 00 has to be out before the picture is fed in. The 01 in the reply opens the
    /// form without a question first.
    /// </summary>
    void openRegistration()
    {
        press(mText.CHANGE_ACC);
        press(mText.T_Reg);
        sent("E3 00");
        Wire.Receive("E4 94 'Read the picture' 01" + Blobs.Block(Blobs.Picture));
    }

    // Opens the form as a login reply with a picture does.
    static void openVerification(string name, string mail, bool isBirthday)
    {
        account.isXacThucAc = true;
        account.onXacThucTK(picture, name, "", false, mail, isBirthday);
    }

    // Types into one field after the other.
    void fill(params string[] fields)
    {
        foreach (string text in fields)
        {
            type(text);
            tab();
        }
    }

    bool isSyncing => GameCanvas.currentPop is DownloadPopupQor;

    /// <summary>
    /// Rows with two faults fix the order of the checks: differing passwords come before missing
    /// entries, and those before the code. The comparison heeds case, and 1.5 gets the same answer
    /// as an empty code.
    /// </summary>
    [Theory]
    [InlineData("lan", "secret", "secreT", "1234", nameof(mText.T_XacNhanMKChuaDung))]
    [InlineData("", "secret", "", "", nameof(mText.T_XacNhanMKChuaDung))]
    [InlineData("lan", "", "", "1234", nameof(mText.T_VuiLongDienDuThongTin))]
    [InlineData("", "secret", "secret", "", nameof(mText.T_VuiLongDienDuThongTin))]
    [InlineData("lan", "secret", "secret", "", nameof(mText.T_VuiLongDienMaXacThuc))]
    [InlineData("lan", "secret", "secret", "1.5", nameof(mText.T_VuiLongDienMaXacThuc))]
    public void A_faulty_form_shows_the_fault_and_keeps_its_input(string name, string password, string again, string code, string message)
    {
        openRegistration();
        fill(name, password, again, "", code);
        press(mText.T_DangKy);
        sent();
        Assert.Equal(typeof(mText).GetField(message).GetValue(null), YesNoSDKDlg.gI().text);
        Assert.Equal((name, false), (account.tfQorMail.text, account.isLoadding));
    }

    [Theory]
    [InlineData("E6 'Taken'")]
    [InlineData("E4 AA 'Taken'")]
    public void The_short_form_can_be_sent_again_and_fills_the_login(string refusal)
    {
        // The slashes are a birth date of three empty parts. The code 1234 gets the form past its
        // check but is not part of this message.
        const string Request = "E3 85 'lan' 'secret' '' '' '//' '' 00 'a@b.example'";
        openRegistration();
        fill("lan", "secret", "secret", "a@b.example", "1234");
        press(mText.T_DangKy);
        sent(Request);

        Wire.Receive(refusal);
        Assert.Equal(("Taken", false), (YesNoSDKDlg.gI().text, account.isLoadding));
        press(mText.ok);
        press(mText.T_DangKy);
        sent(Request);

        Wire.Receive("E3 85 'lan' 'secret'");
        press(mText.T_login);
        sent($"E3 81 03 'lan' 'secret' {Version} 00");
    }

    [Fact]
    public void The_full_form_sends_all_fields_but_the_identity_card()
    {
        GameCanvas.isRegFull = true;
        openRegistration();
        fill("lan", "secret", "secret", "", "0912", "3", "12", "99", "777", "1234");
        tap(shown(mText.T_GioiTinhNu));
        // The second tap must not undo the choice: the byte in the message stays 01.
        tap(shown(mText.T_GioiTinhNu));
        press(mText.T_DangKy);
        sent("E3 85 'lan' 'secret' '' '0912' '3/12/99' '' 01 ''");
    }

    [Fact]
    public void A_verification_keeps_name_and_mail_and_starts_the_sync()
    {
        openVerification("lan", "a@b.example", false);
        // The name is already filled in, so typing starts at the password. The code 300 is sent as
        // 012C.
        fill("secret", "secret", "300");
        // The x must not reach the name, which is still lan in the message.
        tap(account.tfQorMail.objBg);
        type("x");
        press(mText.T_DangKy);
        sent("E3 86 012C 'lan' 'secret' '' '' '//' '' 00 'a@b.example'");
        Assert.False(isSyncing);

        Wire.Receive("E3 86 'lan' 'secret'");
        Assert.Equal((true, "secret"), (isSyncing, passwords.Password));
    }

    [Fact]
    public void The_birth_date_is_sent_alone_and_keeps_the_saved_login()
    {
        // Saves a login that the empty name and password in the later reply must not overwrite.
        account.onLoginSuccessToServerGame(SDKPopup.T_Qor, "lan", "secret");
        openVerification("lan", "", true);
        fill("3", "12", "99", "57");
        press(mText.T_CapNhat);
        sent("E3 86 0039 '' '' '' '' '3/12/99' '' 00 ''");

        Wire.Receive("E3 86 '' ''");
        Assert.Equal((true, "secret"), (isSyncing, passwords.Password));
    }

    /// <summary>
    /// Escape closes the form in both cases, but only the ordinary verification then goes on to the
    /// sync.
    /// </summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Only_the_birth_date_form_cannot_be_skipped(bool isBirthday, bool goesOn)
    {
        openVerification("lan", "", isBirthday);
        strike(Key.Escape);
        Assert.Equal((true, goesOn), (account.objBg == null, isSyncing));
    }

    /// <summary>
    /// What openVerification has set must not outlive the closed form: Escape in the registration
    /// leads back to the login form, not to the sync.
    /// </summary>
    [Fact]
    public void After_a_closed_verification_another_form_starts_no_sync()
    {
        openVerification("lan", "", true);
        strike(Key.Escape);
        openRegistration();
        strike(Key.Escape);
        Assert.NotNull(shown(mText.T_login));
        strike(Key.Escape);
        Assert.Null(GameCanvas.currentPop);
        sent();
    }

    [Fact]
    public void After_giving_up_a_registration_the_player_can_log_in()
    {
        openRegistration();
        fill("lan", "secret", "secret", "", "1234");
        press(mText.T_DangKy);
        session.Sent.Clear();
        strike(Key.Escape);
        tap(account.tfUserName.objBg);
        type("ma");
        // The answer to the abandoned request comes in the middle of typing. The name must grow
        // from ma to mai and not become lan.
        answerLate();
        fill("i", "other");
        press(mText.T_login);
        sent($"E3 81 03 'mai' 'other' {Version} 00");
        // A late answer must not end the wait for the login either.
        answerLate();
        Assert.True(account.isLoadding);

        static void answerLate() => Wire.Receive("E3 85 'lan' 'secret'");
    }

    [Fact]
    public void An_optional_verification_opens_only_after_a_yes()
    {
        Out.errorLog = TextWriter.Null;
        // The 00 after the text makes this an offer, which a no turns down without opening a form.
        Wire.Receive("E4 94 'Verify?' 00 00000002 0102");
        press(mText.khong);
        Assert.Null(GameCanvas.currentPop);

        Wire.Receive("E4 94 'Verify?' 00 00000002 0102");
        press(mText.YES);
        fill("lan", "secret", "secret", "", "7");
        strike(Key.Return);
        sent("E3 86 0007 'lan' 'secret' '' '' '//' '' 00 ''");
    }

    [Fact]
    public void A_registration_begun_by_the_server_leaves_no_window_open()
    {
        // Without isXacThucAc and with true as fourth argument, the answer stores the password and
        // closes the window, and no sync follows.
        account.onXacThucTK(picture, "", "", true, "", false);
        Wire.Receive("E3 85 'lan' 'secret'");
        Assert.Equal((null, "secret"), (GameCanvas.currentPop, passwords.Password));
    }
}
