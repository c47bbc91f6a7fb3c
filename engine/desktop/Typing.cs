using static Kessar.Engine.Desktop.SdlEvent;

namespace Kessar.Engine.Desktop;

/// <summary>Brings text to the edited field, from the input method or straight from the keys.</summary>
static unsafe class Typing
{
    // The line that is being edited. Another field may take it over.
    static object? target;
    static Clip? area;

    // The target takes keys without an input method. A dialog reuses its field for another kind of text, and delayed input may be for a field that has
    // yet to open.
    static bool isPlain;

    // The window library has restarted the input method, so it must be set up again.
    static bool isStale;

    // Text from the last key is still due: for the field, or to be ignored, like the letter that some layouts send with a command.
    static bool isKeyTyping, isKeyMute;

    // On Linux the input method gets a key only while text events are enabled. For plain keys they are enabled just after that.
    static bool isWantedByKey => OperatingSystem.IsLinux() && isPlain;

    // A Mac reports text only through its input method. Without a field nothing would end its word, so the keys are translated.
    static bool isTranslated => OperatingSystem.IsMacOS() && isPlain && target == null;

    public static void Prepare()
    {
        // The field shows all of the composition, the input method its window of choices.
        Sdl.SetHint("SDL_IME_SUPPORT_EXTENDED_TEXT", "1");
        Sdl.SetHint("SDL_IME_SHOW_UI", "1");
    }

    public static void Listen()
    {
        Input.KeysEndWords = OperatingSystem.IsLinux();
        Input.CompositionKept = Restart;
        Restart();
    }

    /// <summary>The input method is on only while a field is edited, at that field: otherwise it would swallow the game's keys.</summary>
    public static void Follow()
    {
        InputField? current = InputField.Current;
        object? line = current == null ? null : current.Line;
        bool takesPlainKeys = current != null ? current.TakesPlainKeys : Input.IsDelaying;
        if (isStale || takesPlainKeys != isPlain || !ReferenceEquals(line, target))
        {
            (target, area, isPlain, isStale) = (line, null, takesPlainKeys, false);
            Restart();
        }
        if (current == null) return;

        Clip place = ((UIObject)current.Object).ScreenRect;
        if (place != area) Sdl.SetTextInputRect(&place);
        area = place;
    }

    // Restarts the input method, which makes it forget its composition.
    static void Restart()
    {
        // The library started it before the window had the focus. Some Wayland desktops ignore a stop without another start.
        if (Sdl.VideoDriver == Sdl.Wayland) Sdl.StartTextInput();
        Sdl.StopTextInput();
        bool isTextWanted = target != null || isPlain;
        if (!isTextWanted || isWantedByKey || isTranslated) return;
        // Without the input method, Windows still reports what the keys type; a Mac does not.
        if (isPlain && OperatingSystem.IsWindows()) Want(true);
        else Sdl.StartTextInput();
    }

    static void Want(bool isWanted) => Sdl.SetEventState(Kind.TextTyped, isWanted ? 1 : 0);

    public static void FocusChanged(bool isGained)
    {
        // The window library restarts the input method with the focus, whatever the field takes.
        if (isGained) isStale = true;
        else Input.FinishComposition();
    }

    public static void KeyChanged(KeyBody key, bool down, bool isStray)
    {
        bool hasCharacter = down && KeyNames.HasCharacter(key.Symbol, key.Position);
        isKeyMute = hasCharacter && (isStray || KeyNames.IsCommand(key.Held));
        isKeyTyping = hasCharacter && !isKeyMute;
        if (isWantedByKey) Want(isKeyTyping);
        if (isTranslated && isKeyTyping) Typed(KeyNames.Character(key.Symbol, key.Position, key.Held));
    }

    public static void Typed(string text)
    {
        bool isMute = isKeyMute && Input.Composition == "";
        if (!isMute) Input.Type(text, byKey: isKeyTyping);
        isKeyTyping = isKeyMute = false;
        if (isWantedByKey) Want(false);
    }
}
