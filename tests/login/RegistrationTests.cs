using Kessar.Engine;

namespace Kessar.Tests;

// The forms behind a picture code.
public class RegistrationTests : LoginTest
{
    static readonly sbyte[] picture = Wire.Bytes(Blobs.Picture);

    public RegistrationTests() => GameCanvas.isSubmit = false;

    void openRegistration()
    {
        press(mText.CHANGE_ACC);
        press(mText.T_Reg);
        sent("E3 00");
        Wire.Receive("E4 94 'Read the picture' 01" + Blobs.Block(Blobs.Picture));
    }

    // As a login reply with a picture opens it.
    static void demand(string name, string mail, bool isBirthday)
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

    [Theory]
    [InlineData("lan", "secret", "secreT", "1234", nameof(mText.T_XacNhanMKChuaDung))]
    [InlineData("", "secret", "", "", nameof(mText.T_XacNhanMKChuaDung))]
    [InlineData("lan", "", "", "1234", nameof(mText.T_VuiLongDienDuThongTin))]
    [InlineData("", "secret", "secret", "", nameof(mText.T_VuiLongDienDuThongTin))]
    [InlineData("lan", "secret", "secret", "", nameof(mText.T_VuiLongDienMaXacThuc))]
    [InlineData("lan", "secret", "secret", "1.5", nameof(mText.T_VuiLongDienMaXacThuc))]
    public void A_faulty_form_says_what_is_wrong_and_stays_as_it_is(string name, string password, string again, string code, string message)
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
    public void The_short_form_registers_survives_a_refusal_and_fills_the_login(string refusal)
    {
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
    public void The_full_form_sends_phone_date_and_gender_but_never_the_identity_card()
    {
        GameCanvas.isRegFull = true;
        openRegistration();
        fill("lan", "secret", "secret", "", "0912", "3", "12", "99", "777", "1234");
        tap(shown(mText.T_GioiTinhNu));
        tap(shown(mText.T_GioiTinhNu));
        press(mText.T_DangKy);
        sent("E3 85 'lan' 'secret' '' '0912' '3/12/99' '' 01 ''");
    }

    [Fact]
    public void A_verification_keeps_the_servers_name_and_mail_and_leads_on_to_the_data()
    {
        demand("lan", "a@b.example", false);
        fill("secret", "secret", "300");
        tap(account.tfQorMail.objBg);
        type("x");
        press(mText.T_DangKy);
        sent("E3 86 012C 'lan' 'secret' '' '' '//' '' 00 'a@b.example'");
        Assert.False(isSyncing);

        Wire.Receive("E3 86 'lan' 'secret'");
        Assert.Equal((true, "secret"), (isSyncing, passwords.Password));
    }

    [Fact]
    public void The_birth_date_goes_out_alone_and_its_answer_leaves_the_saved_login()
    {
        account.onLoginSuccessToServerGame(SDKPopup.T_Qor, "lan", "secret");
        demand("lan", "", true);
        fill("3", "12", "99", "57");
        press(mText.T_CapNhat);
        sent("E3 86 0039 '' '' '' '' '3/12/99' '' 00 ''");

        Wire.Receive("E3 86 '' ''");
        Assert.Equal((true, "secret"), (isSyncing, passwords.Password));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Only_the_birth_date_cannot_be_left_out(bool isBirthday, bool goesOn)
    {
        demand("lan", "", isBirthday);
        strike(Key.Escape);
        Assert.Equal((true, goesOn), (account.objBg == null, isSyncing));
    }

    [Fact]
    public void A_verification_left_open_does_not_let_a_later_form_into_the_game()
    {
        demand("lan", "", true);
        strike(Key.Escape);
        openRegistration();
        strike(Key.Escape);
        Assert.NotNull(shown(mText.T_login));
        strike(Key.Escape);
        Assert.Null(GameCanvas.currentPop);
        sent();
    }

    [Fact]
    public void Whoever_gives_up_a_registration_that_is_not_answered_can_log_in()
    {
        openRegistration();
        fill("lan", "secret", "secret", "", "1234");
        press(mText.T_DangKy);
        session.Sent.Clear();
        strike(Key.Escape);
        tap(account.tfUserName.objBg);
        type("ma");
        answerLate();
        fill("i", "other");
        press(mText.T_login);
        sent($"E3 81 03 'mai' 'other' {Version} 00");
        answerLate();
        Assert.True(account.isLoadding);

        static void answerLate() => Wire.Receive("E3 85 'lan' 'secret'");
    }

    [Fact]
    public void A_verification_that_is_only_offered_opens_after_a_yes_even_with_an_unreadable_picture()
    {
        Out.errorLog = TextWriter.Null;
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
    public void A_registration_that_the_server_began_leaves_no_dark_screen_behind()
    {
        account.onXacThucTK(picture, "", "", true, "", false);
        Wire.Receive("E3 85 'lan' 'secret'");
        Assert.Equal((null, "secret"), (GameCanvas.currentPop, passwords.Password));
    }
}
