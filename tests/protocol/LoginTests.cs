/*
 * Feeds login replies, written as hex and quoted text, to the client and checks what it remembers,
 * requests and shows. A reply without a picture leads straight to the eight sync requests; one
 * with a picture holds them back until the verification is answered. The constructor points the
 * static writers of Out at one log, which the tests search for errors and secrets, and Dispose
 * restores the console.
 */
namespace Kessar.Tests;

// What follows a login, and its secrets, which must never be written down.
public class LoginTests : StartedTest
{
    const string Token = "t0ken-of-the-day", Password = "open-sesame";

    // The reply up to the length of the picture that asks for a verification.
    const string Accepted = $"""
        E4 85 00000007 00000003 00000002 00000004 00000009 00000005 01 00 0B 'Dawn' 01 '{Token}' 00000006 02 00000008
        01 00 03 'mai' '{Password}' 00
        """;

    static readonly string Picture = Blobs.Block(Blobs.Picture);

    /// <summary>Every message with a secret in it.</summary>
    public static readonly string[] SecretFrames =
    [
        Accepted + "00000000",
        Accepted + Picture + "'mai@home' 'guard@home' 00",
        $"E3 85 'mai' '{Password}'",
        $"E3 86 'mai' '{Password}'",
        $"DF '{Token}' 05 02",
    ];

    readonly StringWriter log = new();

    public LoginTests() => Out.errorLog = Out.debugLog = TextWriter.Synchronized(log);

    /// <summary>
    /// The writers are static and outlive the test, so without this reset later tests would go on
    /// writing to its log.
    /// </summary>
    public override void Dispose()
    {
        (Out.errorLog, Out.debugLog) = (Console.Error, Console.Out);
        base.Dispose();
    }

    /// <summary>
    /// FFFFFFFF is -1 as a signed number and, like zero, means that no picture follows.
    /// </summary>
    [Theory]
    [InlineData("00000000")]
    [InlineData("FFFFFFFF")]
    public void An_accepted_login_is_remembered_and_starts_the_sync(string pictureLength)
    {
        Wire.Receive(Accepted + pictureLength);

        // The eight versions in the reply all differ, so a field read out of order shows up here.
        Assert.Equal([7, 3, 2, 4, 9, 5, 6, 8],
        [
            DownloadPopupQor.vsData, DownloadPopupQor.vsMap, DownloadPopupQor.vsSkill, DownloadPopupQor.vsItem, DownloadPopupQor.verWaypoint,
            DownloadPopupQor.verNewPassBattle, DownloadPopupQor.verNew_MapTemplateData, DownloadPopupQor.verNew_ItemInMapTemplate,
        ]);
        Assert.Equal((true, false, true, true), (GameCanvas.isThamDinh, GameCanvas.isSubmit, GameCanvas.isAT, GameCanvas.isLien));
        Assert.Equal((11, "Dawn", Token, 2), (GameMidlet.idServer, GameMidlet.nameServer, GameMidlet.access_token, Char.iOpenPhanThan));
        Assert.Equal(("mai", Password), (passwords.UserName, passwords.Password));
        Assert.Equal(("C6 86 87 88 89 C5 C1 C0", true), (session.Payloads, GameCanvas.isFPS));
    }

    /// <summary>
    /// The first case ends right after one text, so what comes after it is optional.
    /// </summary>
    [Theory]
    [InlineData("'mai@home'")]
    [InlineData("'mai@home' 'guard@home' 01")]
    public void A_picture_puts_the_verification_before_the_sync(string rest)
    {
        Wire.Receive(Accepted + Picture + rest);
        Assert.Same(SDKPopup.gI(), GameCanvas.currentPop);
        Assert.Equal(("", true, true), (session.Payloads, SDKPopup.gI().isXacThucAc, GameCanvas.isFPS));

        Wire.Receive("E3 86 '' ''");

        Assert.Equal("C6 86 87 88 89 C5 C1 C0", session.Payloads);
    }

    [Fact]
    public void A_login_reply_that_is_cut_short_starts_nothing()
    {
        // The length claims 2,147,483,647 bytes and one follows, so the reading fails before
        // anything is sent. The log names the message by its signed bytes: E4 85 becomes -28/-123.
        Wire.Receive(Accepted + "7FFFFFFF 00");

        Assert.Equal(("", null), (session.Payloads, GameCanvas.currentPop));
        Assert.Contains("ERROR -28/-123", log.ToString());
    }

    [Fact]
    public void A_later_verification_asks_first()
    {
        Wire.Receive("E4 94 'Still there?' 00" + Picture);

        Assert.Equal("Still there?", GameCanvas.msgdlg.text);
    }

    [Fact]
    public void No_secret_of_a_login_reaches_the_log_or_a_record()
    {
        Service.gI().login(3, "mai", Password, GameMidlet.VERSION);
        Service.gI().login(3, "mai", Password + new string('!', 40_000), GameMidlet.VERSION);
        // Each cut stops the reading at another byte, also in the middle of a secret; the whole
        // frame comes last.
        foreach (sbyte[] frame in SecretFrames.Select(Wire.Bytes))
            for (int length = 1; length <= frame.Length; length++) Wire.Receive(frame[..length]);

        string written = log + string.Concat(Directory.GetFiles(RmsQor.folder).Select(File.ReadAllText));
        // Proves that failures were logged, so the secrets are not missing merely because the log
        // is empty.
        Assert.Contains("ERROR -29/-123", written);
        Assert.DoesNotContain(Token, written);
        Assert.DoesNotContain(Password, written);
    }
}
