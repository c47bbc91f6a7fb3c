/*
 * Checks sign-in, purchases and event reports with and without a phone's services. Reporter and
 * Shop take the place of those services in PhoneSide and note what they are asked to do in heard,
 * which the tests compare along with the recorded requests. A purchase goes from the pack's button
 * to the server's consent, the player's yes and Shop.buy. Its receipt then goes to the server
 * before Shop.confirm.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Features of phones: on a computer, and with a phone's services, which the test provides.
public class PhoneTests : LoginTest
{
    /// <summary>
    /// Both reporters write into this one list, so the order of calls between them can be checked.
    /// </summary>
    readonly List<string> heard = [];

    sealed class Reporter(string name, List<string> heard) : IEventReporter
    {
        /// <summary>
        /// Without a key only the name and event are noted, as in "log af_login". A key with an
        /// empty value leaves a bare equals sign, as in "af_event_end=".
        /// </summary>
        public void report(string what, string key, string value) => heard.Add($"{name} {what}{(key == null ? "" : $" {key}={value}")}");
    }

    sealed class Shop(List<string> heard) : IStore, IStoreController
    {
        /// <summary>
        /// Answers within the call, so no test has to wait for the shop.
        /// </summary>
        public void initialize(string[] products, IStoreListener listener) => listener.OnInitialized(this);
        public void buy(string product) => heard.Add("buy " + product);
        public void confirm(string product) => heard.Add("confirm " + product);
    }

    static InappSDKPopup store => InappSDKPopup.gI();

    void recordEvents() => (PhoneSide.eventLog, PhoneSide.attribution) = (new Reporter("log", heard), new Reporter("attribution", heard));

    void openStore(bool hasShop = true)
    {
        if (hasShop) PhoneSide.store = new Shop(heard);
        store.init();
        sent("E3 87");
        // Lists two packs. The last string of each is the product name that Shop.buy later
        // receives, so 4.99 leads to "large".
        Wire.Receive("E3 87 02 00000064 '0.99' 'small' 00000226 '4.99' 'large'");
    }

    [Fact]
    public void A_computer_signs_in_on_a_web_page_and_logs_no_token()
    {
        Net.accountSite = "https://id.example";
        StringWriter log = new();
        // Both logs go into one writer, synchronized because other threads may write too, so the
        // search for the token covers them both.
        Out.debugLog = Out.errorLog = TextWriter.Synchronized(log);
        account.init();
        press("Google");
        press("Apple");
        sent($"DF {Version} 00 07", $"DF {Version} 00 07");
        Assert.False(account.isLoadding);

        // One page for each login that the player began, whatever the server sends.
        for (int i = 0; i < 5; i++) Wire.Receive("DF 'tok3n&game=9 #' 07 01");
        // Five tokens came but only two logins were begun, hence two pages. The token is escaped,
        // since its "&game=9" would otherwise read as a parameter of its own.
        Assert.Equal(Enumerable.Repeat("?client_token=tok3n%26game%3D9%20%23&game_area_id=7&channel_id=1&game=2", 2), pages.Select(page => page.Query));
        Assert.DoesNotContain("tok3n", log.ToString());
    }

    [Fact]
    public void A_sign_in_without_a_phone_ends_in_a_notice()
    {
        Service.CLIENT_TYPE = Service.ANDROID;
        account.init();
        // For this client type the Apple button opens no dialog, while the Google button ends in a
        // notice. Neither sends a request.
        press("Apple");
        Assert.Null(GameCanvas.currentDlg);
        press("Google");
        Assert.Equal((mText.T_ChiCoTrenDienThoai, false), (YesNoSDKDlg.gI().text, account.isLoadding));
        sent();
    }

    [Fact]
    public void A_phone_login_is_counted_and_its_token_sent_but_not_shown()
    {
        recordEvents();
        GameCanvas.classAndroid.loginSuccess("tok3n");
        Assert.Equal(["log af_login", "attribution af_login"], heard);
        GameCanvas.classAndroid.loginAppleSuccess("tok3n");
        // The two sign-ins differ in the byte after the command: 04 for the first, 05 for Apple.
        sent($"E3 81 04 'tok3n' {Version} 00", $"E3 81 05 'tok3n' {Version} 00");
        Assert.DoesNotContain("tok3n", string.Concat(GameCanvas.listTest));
    }

    [Theory]
    [InlineData("E4 98 00 0002", "log af_start_trial, attribution af_event_start af_param_1=1")]
    [InlineData("E4 98 00 0003", "")]
    [InlineData("E4 98 00 000A", "attribution af_tutorial_completion af_param_1=1, log af_tutorial_completion")]
    [InlineData("E4 98 01", "log af_event_end, attribution af_event_end af_event_end=")]
    [InlineData("E3 86 '' ''", "log af_complete_registration, attribution af_complete_registration af_registration_method=")]
    public void Milestones_reach_both_reporters(string frame, string events)
    {
        recordEvents();
        Wire.Receive(frame);
        // The joined text also fixes the order: the log comes first for 0002, the attribution for
        // 000A. 0003 is reported to nobody and gives an empty string.
        Assert.Equal(events, string.Join(", ", heard));
    }

    [Fact]
    public void Without_a_store_the_packs_are_shown_but_cannot_be_bought()
    {
        openStore(hasShop: false);
        strike(Key.Escape);
        Assert.Null(GameCanvas.currentPop);
        // The packs are kept from the first visit. This call sends no request, as the empty sent
        // below shows, and yet the button is there.
        store.init();
        press("4.99$");
        Assert.Equal((mText.T_KhongCoCuaHang, false), (GameCanvas.msgdlg.text, store.isLoadding));
        sent();
    }

    [Fact]
    public void A_purchase_needs_the_consent_of_server_and_player()
    {
        openStore();
        press("4.99$");
        // The pack is named by its index from zero, so the second one is 1.
        sent("E4 B4 00 01");
        // FF in place of the index refuses: the wait ends and no question appears.
        Wire.Receive("E4 B4 00 FF");
        Assert.Equal((false, null), (store.isLoadding, GameCanvas.currentDlg));

        press("4.99$");
        Wire.Receive("E4 B4 00 01 'Buy it?'");
        press(mText.YES);
        Assert.Equal(("buy large", true), (heard.Single(), store.isLoadding));
        store.OnPurchaseFailed("large", "cancelled");
        Assert.False(store.isLoadding);
    }

    [Fact]
    public void A_closed_store_asks_for_no_payment()
    {
        openStore();
        press("4.99$");
        // The consent comes too late here. Without a question the player cannot agree, and so
        // nothing is bought.
        store.close();
        Wire.Receive("E4 B4 00 01 'Buy it?'");
        Assert.Null(GameCanvas.currentDlg);
    }

    [Fact]
    public void A_purchase_is_confirmed_only_after_its_receipt_is_sent()
    {
        openStore();
        store.ProcessPurchase("large", "receipt");
        sent("E3 01 'receipt' 'large'");
        // The recording session only notes the receipt and never delivers it, so some frames must
        // pass without a confirmation.
        frames(5);
        Assert.Empty(heard);

        // From here on the real session is used. While it is closed the receipt cannot leave, so
        // the wait ends but the purchase stays unconfirmed.
        ServiceSDK.gI().session = Session_ME.gI();
        Session_ME.gI().close();
        store.setLoadding(true);
        store.ProcessPurchase("large", "receipt");
        frames(5);
        Assert.Equal((0, false), (heard.Count, store.isLoadding));

        // With a connection the receipt can go out, and only that brings the confirmation.
        screen.setClient();
        store.ProcessPurchase("large", "receipt");
        until(() => heard.Count > 0, "the confirmation");
        Assert.Equal(["confirm large"], heard);
    }

    [Fact]
    public void The_first_top_up_shows_its_tiers_in_pack_order_without_gaps()
    {
        account.init();
        // The three tiers carry 0B, 16 and 21, which are 11, 22 and 33 in decimal. The second is
        // not shown.
        Wire.Receive("E4 96 03  01 '' 01 00 7FFF 0000000B  02 '' 01 01 FFFF 00000016  03 '' 01 04 FFFF 00000021  '' 03 03 01 01");
        Assert.True(account.objBg == null);
        Assert.Null(shown("22"));
        float pitch = NapDauSDKPopup.gI().scroll.Content.Width / 3;
        // The third tier stands one pitch from the first instead of two, so it has moved into the
        // place of the hidden one.
        Assert.Equal(pitch, shown("33").ScreenRect.X - shown("11").ScreenRect.X, 1.5f);
    }
}
