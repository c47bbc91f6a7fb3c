/*
 * Checks that the player's settings reach the stored record loadSetting, come back from it, and
 * take effect at the right moment. The tests drive the settings window by taps, captions and keys,
 * then compare the game's static fields with the stored bytes, which record() returns as hex.
 * Those fields outlive a test, so a test calls forget() before it loads a record or opens the
 * window.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class SettingsTests : ShellTest
{
    /// <summary>
    /// The record in hex: sound, music, control scheme, low graphics and language as one byte each,
    /// then single bytes around two 16-bit numbers. FF is the language -1 that forget() sets.
    /// </summary>
    const string DEFAULTS = "01 01 00 00 FF 01 01 0000 0000 00 01 00";

    // Resets the settings to their values before a start has read the record.
    static void forget()
    {
        MySound.isSound = MySound.isMusic = MapScr.isShowPaintDebug = MapScr.isShowMenuIconTop = SettingPopupQor.isHelpHoldAuto = true;
        GameCanvas.lowGraphic = GameCanvas.isTietKiemPin = false;
        SettingPopupQor.typeControl = SettingPopupQor.iControl = 0;
        mText.lang = -1;
        (MapScr.ageBadge.x, MapScr.ageBadge.y, MapScr.ageBadge.face) = (0, 0, 0);
        // Otherwise choices held by the window of an earlier test could reach the next one.
        SettingPopupQor.me = null;
    }

    /// <summary>
    /// A row gives the stored bytes and the record expected after one load and save. Missing bytes
    /// keep their defaults: 00 00 02 sets just the first three. A pair of 16-bit numbers that is
    /// cut short is dropped whole, so 0012 00 yields 0000 0000. Bytes past the known end are
    /// ignored, and a value out of range, such as control 03, gives way to its default.
    /// </summary>
    [Theory]
    [InlineData(null, DEFAULTS)]
    [InlineData("", DEFAULTS)]
    [InlineData("00 00 02", "00 00 02 00 FF 01 01 0000 0000 00 01 00")]
    [InlineData("00 01 01 01 02", "00 01 01 01 02 01 01 0000 0000 00 01 00")]
    [InlineData("01 01 00 00 01 00 00", "01 01 00 00 01 00 00 0000 0000 00 01 00")]
    [InlineData("01 01 00 00 01 01 01 0012 00", DEFAULTS, 1)]
    [InlineData("01 01 00 00 01 01 01 0112 00F0 01 00 01", "01 01 00 00 01 01 01 0112 00F0 01 00 01")]
    [InlineData("01 01 00 00 01 01 01 0112 00F0 01 00 01 01 01 00", "01 01 00 00 01 01 01 0112 00F0 01 00 01")]
    [InlineData("07 80 03 09 07 55 FF 0012 0013 09 03 04", DEFAULTS)]
    public void A_short_settings_record_leaves_the_rest_at_its_defaults(string stored, string expected, int lang = -1)
    {
        forget();
        // A null row means no record at all, so one left by another test must go. The row with an
        // empty string stores a record without bytes.
        File.Delete(Path.Combine(RmsQor.folder, "loadSetting"));
        if (stored != null) RmsQor.saveRMS("loadSetting", Util.cast(Convert.FromHexString(stored.Replace(" ", ""))));
        SettingPopupQor.loadSetting();
        // FF occurs in DEFAULTS only as the language, so this puts the row's language 1 there as
        // 01.
        if (lang >= 0) expected = expected.Replace("FF", $"{lang:X2}");
        SettingPopupQor.save();
        Assert.Equal(expected.Replace(" ", ""), record());
        Assert.False(GameCanvas.isDisconnected);
    }

    static string record() => Convert.ToHexString(Util.cast(RmsQor.loadRMS("loadSetting")));

    [Fact]
    public void New_controls_and_graphics_apply_when_the_window_closes()
    {
        forget();
        mText.lang = mText.L_VN;
        SettingPopupQor window = SettingPopupQor.gI();
        window.init();
        tap(window.imgIcon[0]);
        tap(window.imgIcon[3]);
        tap(window.imgIcon[2]);
        tap(window.objCheckDieuKhien[2].obj);
        Assert.False(MySound.isSound || GameCanvas.lowGraphic);
        // Two digits a byte: sound 00, music 01, control 02, low graphics 01. The record has the
        // new control and graphics already, while the game keeps the old ones until closePopup().
        Assert.Equal("00010201", record()[..8]);
        Assert.Equal(0, SettingPopupQor.typeControl);

        window.closePopup();
        Assert.True(GameCanvas.lowGraphic);
        Assert.Equal(SettingPopupQor.T_ANALOG, SettingPopupQor.typeControl);
        Assert.Equal("0001020100", record()[..10]);
        Assert.Null(GameCanvas.currentPop);
        Assert.True(GameCanvas.objPopup.Children.Count == 0);
    }

    [Fact]
    public void Settings_are_saved_even_if_the_game_ends_in_their_window()
    {
        forget();
        SettingPopupQor.gI().init();
        press(mText.TEXT_CAUHINH[0][2]);
        press(mText.dieuKhien[1]);
        press(mText.TEXT_CAUHINH[0][3]);
        // Wipes the choices from memory with the window still open, so what loadSetting() brings
        // back can come only from the record.
        forget();
        SettingPopupQor.loadSetting();
        Assert.Equal((true, SettingPopupQor.T_2_HUONG), (GameCanvas.lowGraphic, SettingPopupQor.typeControl));
    }

    [Fact]
    public void A_battery_saver_switched_off_does_not_darken_the_screen()
    {
        forget();
        GameCanvas.currentScr = new Screen(log);
        GameCanvas.isTietKiemPin = true;
        GameCanvas.setSleep(true);
        SettingPopupQor.gI().init();
        press(mText.tietKiemPin);
        // Moves the test's clock on instead of waiting, so the next frame sees a long idle time.
        now += 30_001;
        frames();
        Assert.False(GameCanvas.isSleep);
    }

    // From the first icon to the controls, down to the analog stick, up to the battery saver and out by the close button.
    [Fact]
    public void Keys_reach_every_button()
    {
        forget();
        GameCanvas.currentScr = new Screen(log);
        SettingPopupQor window = SettingPopupQor.gI();
        window.init();
        strike(Key.RightArrow, Key.RightArrow, Key.RightArrow, Key.Return, Key.DownArrow, Key.RightArrow, Key.Return);
        Assert.Equal(SettingPopupQor.T_ANALOG, SettingPopupQor.iControl);
        strike(Key.UpArrow, Key.LeftArrow, Key.LeftArrow, Key.UpArrow, Key.Return);
        Assert.True(GameCanvas.isTietKiemPin);
        strike(Key.UpArrow, Key.Return);
        Assert.Null(GameCanvas.currentPop);
        // The Return that closed the window must not stay pressed for the screen behind it.
        Assert.False(GameCanvas.kPress[GameCanvas.FIRE]);
    }
}
