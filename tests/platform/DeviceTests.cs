/*
 * Feeds the game raw SDL events and key combinations that the test machine may not produce itself,
 * and checks what reaches the input, the text fields and the window. The method receive builds an
 * event from hex digits and hands it to Devices.Take; the effect is read at once or after
 * frames(). Numbers in the events have their lowest byte first, so 0003 is type 0x300, a key
 * press. The state of Input is static and has to be left as it was found.
 */
using Kessar.Engine;
using Kessar.Engine.Desktop;

namespace Kessar.Tests;

// What only other systems send or need.
public class DeviceTests : GameTest
{
    /// <summary>
    /// The size of the event union in SDL 2; bytes that a body does not fill stay zero.
    /// </summary>
    const int EventBytes = 56;

    // An event as its bytes, lowest first: the type, a time stamp and the body.
    internal static unsafe void receive(string type, string body)
    {
        byte[] bytes = new byte[EventBytes];
        Convert.FromHexString($"{type} 0000 00000000 {body}".Replace(" ", "")).CopyTo(bytes, 0);
        fixed (byte* e = bytes) Devices.Take((SdlEvent*)e);
    }

    /// <summary>
    /// Reads the list of packages that a restore of the client project leaves behind. The closing
    /// quotation mark makes sure that the file name is whole.
    /// </summary>
    [Theory]
    [InlineData("win-x64", Sdl.WindowsFile)]
    [InlineData("osx", Sdl.MacFile)]
    [InlineData("linux-x64", Sdl.LinuxFile)]
    public void The_window_library_has_the_file_name_that_its_package_ships(string system, string file) =>
        Assert.Contains($"runtimes/{system}/native/{file}\"", File.ReadAllText(Path.Combine(Resources.Files.Root, "../client/obj/project.assets.json")));

    /// <summary>
    /// A null action means that the keys do no editing. Control with Alt is left alone because many
    /// layouts use that pair, as AltGr, to type characters.
    /// </summary>
    [Theory]
    [InlineData(true, "Command", Key.V, EditAction.Paste)]
    [InlineData(true, "Command", Key.LeftArrow, EditAction.Home)]
    [InlineData(true, "Alt", Key.Backspace, EditAction.DeleteWord)]
    [InlineData(true, "Control", Key.A, null)]
    [InlineData(false, "Control", Key.V, EditAction.Paste)]
    [InlineData(false, "Control", Key.LeftArrow, EditAction.WordLeft)]
    [InlineData(false, "Command", Key.V, null)]
    [InlineData(false, "Control, Alt", Key.A, null)]
    public void Each_system_has_its_own_editing_keys(bool isMac, string held, Key key, EditAction? action) =>
        Assert.Equal(action, KeyNames.Edit(key, Enum.Parse<Modifiers>(held), isMac)?.Action);

    [Fact]
    public void The_keypad_has_an_Enter_too()
    {
        // Position 0x58 is Enter on the keypad, and its symbol is the same number with 0x40000000
        // added. It has to arrive as the ordinary Return.
        receive("0003", "01000000 01 00 0000 58000000 58000040 0000");
        Assert.Equal(Key.Return, Assert.Single(Input.Keys).Key);
        frames();
    }

    /// <summary>
    /// Symbol and position are the numbers that SDL gives for a key. A combination with Command
    /// gives no text, so a shortcut does not type its letter as well, and Caps Lock does not cancel
    /// Shift.
    /// </summary>
    [Theory]
    [InlineData("2", 0x32, 31, "None")]
    [InlineData("5", 0x4000005D, 93, "None")] // on the keypad
    [InlineData("", 0x40000057, 87, "None")] // plus on the keypad
    [InlineData("", 0x76, 25, "Command")]
    [InlineData("m", 0x6D, 16, "None")]
    [InlineData("M", 0x6D, 16, "Shift")]
    [InlineData("M", 0x6D, 16, "Shift, CapsLock")]
    public void Keys_type_their_characters_without_an_input_method(string typed, int symbol, int position, string held) =>
        Assert.Equal(typed, KeyNames.Character(symbol, position, Enum.Parse<Modifiers>(held)));

    // The display, the part that its panels leave free, and the window.
    [Theory]
    [InlineData(1920, 1080, 0, 1080, 1920, 1080, 0, 0, true, true)]
    [InlineData(1920, 1080, 27, 1053, 1920, 1080, 0, 0, true, true)]
    [InlineData(1920, 1080, 27, 1053, 1280, 720, 320, 213, true, false)]
    [InlineData(1366, 768, 0, 768, 1280, 720, 43, 44, true, false)]
    [InlineData(1366, 768, 0, 728, 1280, 720, 43, 4, false, false)]
    [InlineData(1024, 600, 0, 600, 640, 480, 192, 80, true, false)]
    [InlineData(1920, 1080, 0, 741, 1280, 720, 320, 200, true, false)] // beside one of 1366 x 768 with a panel
    [InlineData(2560, 1440, 0, 1053, 1920, 1080, 320, 200, true, false)]
    public void The_window_fits_its_display_or_fills_the_whole_screen(
        int across, int down, int freeFrom, int free, int width, int height, int x, int y, bool hasBorder, bool isFullScreen)
    {
        // The display starts at across and not at 0, so a position that ignores the origin of the
        // display fails.
        Clip display = new(across, 0, across, down); // beside another of the same size
        // With a border, y is the middle of the free part plus 20 for the title: 27 + (1053 - 720)
        // / 2 + 20 = 213. A free height of 728 has no room for a title, so the border goes and y
        // is (728 - 720) / 2 = 4. In the last two rows the free part is too small to be believed,
        // and the whole height counts: (1080 - 720) / 2 + 20 = 200.
        Placement expected = new(across + x, y, hasBorder, isFullScreen);
        Assert.Equal(expected, Placement.Of(width, height, display, display with { Y = freeFrom, Height = free }));
    }

    [Fact]
    public void The_wheel_turns_and_tilts_by_fractions()
    {
        // The whole steps are zero here and the fractions follow at the end: -0.25 across, then
        // 0.5 for the turn.
        receive("0304", "01000000 00000000 00000000 00000000 00000000 000080BE 0000003F");
        Assert.Equal((0.5f, -0.25f), (Input.Wheel, Input.WheelAcross));
        frames();
    }

    /// <summary>
    /// The words up and down change the button without an event, told sends the event too, and away
    /// and back move the keyboard focus. Losing the window cancels a press that is held. A release
    /// with no known press stands for a whole click, so it gives a press and a release.
    /// </summary>
    [Theory]
    [InlineData("away, up, down, back, told up", "press, cancel, press, release")]
    [InlineData("away, up, down, up, back", "press, cancel")] // a click in the other window
    [InlineData("away, up, told up", "press, cancel, press, release")] // a click between two polls
    [InlineData("away, told up, told down, told up", "press, cancel, press, release")]
    [InlineData("told up, away, told down", "press, release, press")]
    public void The_mouse_is_released_with_the_window_and_can_press_again(string then, string expected)
    {
        // The left button at the point 100, 100.
        const string AT = "01000000 00000000 01 00 01 00 64000000 64000000";
        List<string> heard = [];
        bool isDown = true;
        receive("0104", AT);
        look();
        foreach (string deed in then.Split(", "))
        {
            // 0D reports that the window has lost the focus and 0C that it has gained it.
            if (deed is "away" or "back") receive("0002", $"01000000 {(deed == "away" ? "0D" : "0C")}");
            else isDown = deed.EndsWith("down");
            if (deed.StartsWith("told")) receive(isDown ? "0104" : "0204", AT);
            look();
        }
        Assert.Equal(expected, string.Join(", ", heard));

        void look()
        {
            Mouse.Follow(() => isDown, () => true);
            // Two frames, because a press and its release are reported one after the other.
            for (int i = 0; i < 2; i++)
            {
                // The mouse does not move in this test, so the remaining phase is the end of a
                // touch.
                heard.AddRange(Input.Touches.Select(touch => touch.Phase).Where(phase => phase != TouchPhase.Stationary).Select(phase => phase switch
                {
                    TouchPhase.Began => "press",
                    TouchPhase.Cancelled => "cancel",
                    _ => "release",
                }));
                frames();
            }
        }
    }

    /// <summary>
    /// The key that ends a composed word can arrive before the text of that word. Acting on it
    /// first would submit the field or select its text without the last word.
    /// </summary>
    [Theory]
    [InlineData("28000000 0D000000 0000")] // Return
    [InlineData("58000000 58000040 0000")] // Enter on the keypad
    [InlineData("04000000 61000000 4000")] // Ctrl+A
    public void A_key_event_may_precede_the_word_that_it_ended(string key)
    {
        InputField field = new UIImage(Stage.Canvas, "field").Add<InputField>();
        field.Activate();
        Input.KeysEndWords = true;
        try
        {
            receive("0203", "01000000 7469C3AA"); // composing "tiê"
            frames();
            receive("0003", $"01000000 01 00 0000 {key}");
            receive("0303", "01000000 7469C3AA6E"); // typed "tiên"
            frames();
            Assert.Equal("tiên", field.Text);
        }
        finally
        {
            // The flag is static and would change the keys of later tests.
            Input.KeysEndWords = false;
        }
    }

    [Fact]
    public void A_shortcut_types_nothing_in_a_non_Latin_layout()
    {
        InputField field = new UIImage(Stage.Canvas, "field").Add<InputField>();
        field.Activate();
        write("ab");
        // The position, 04, is that of A, while the symbol is the Thai letter. The shortcut has to
        // go by the position.
        receive("0003", "01000000 01 00 0000 04000000 1F0E0000 4000"); // Ctrl+A, where a Thai letter is on that key
        receive("0303", "01000000 E0B89F");
        frames();
        write("c");
        // "c" replaces the selected "ab". An unnoticed shortcut would give "abc" or leave the Thai
        // letter in the text.
        Assert.Equal("c", field.Text);
    }

    [Fact]
    public void The_input_method_is_off_for_numbers_and_without_a_field()
    {
        // Asks SDL for the present state without changing it.
        const int Ask = -1;
        InputField field = new UIImage(Stage.Canvas, "field").Add<InputField>();
        field.Content = InputContent.Decimal;
        field.Activate();
        // Called after each change, because it compares the field in use with the state of the
        // input method. The first call turns it off for numbers, the second on again.
        Typing.Follow();
        field.Content = InputContent.Standard; // the same dialog with another question
        Typing.Follow();
        Assert.Equal(1, Sdl.SetEventState(SdlEvent.Kind.TextTyped, Ask));

        receive("0002", "01000000 0C"); // the window has got the keys, by a click that ends the typing
        field.Deactivate();
        Typing.Follow();
        Assert.Equal(0, Sdl.SetEventState(SdlEvent.Kind.TextTyped, Ask));
    }

    [Fact]
    public void A_composition_is_shown_and_gets_its_own_keys()
    {
        UIImage box = new(Stage.Canvas, "field") { Size = new(400, 40) };
        InputField field = box.Add<InputField>();
        field.Display = new UIText(box, "text") { Size = new(380, 40), FontSize = 20 };
        field.Activate();
        write("a!");
        // Puts the caret between "a" and "!", so that a composition shown at the end of the text
        // would be noticed.
        Input.Edit(new(EditAction.Left));

        receive("0203", "01000000 7469C3AA"); // composing "tiê"
        // While a word is being composed, Backspace belongs to the input method and must not
        // delete the "a".
        receive("0003", "01000000 01 00 0000 2A000000 08000000 0000"); // Backspace
        frames();
        // The composition is part of what is displayed but not yet of the text.
        Assert.Equal(("a!", "atiê!"), (field.Text, field.Display.Text));

        receive("0303", "01000000 7469C3AA6E"); // typed "tiên"
        frames();
        Assert.Equal(("atiên!", "atiên!"), (field.Text, field.Display.Text));

        // The word is finished, so the same key now edits the field and removes the "n".
        receive("0003", "01000000 01 00 0000 2A000000 08000000 0000");
        frames();
        Assert.Equal("atiê!", field.Text);
    }
}
