using static Kessar.Engine.Desktop.SdlEvent;

namespace Kessar.Engine.Desktop;

/// <summary>Text for the field that is being edited: from the input method, or as the keys say it.</summary>
static unsafe class Typing
{
    // The line that is being edited, in whichever field.
    static object? target;
    static Clip? area;

    // The target takes plain keys. A dialog uses its field again for another kind of text,
    // and what is typed while the game is awaited may be for a field that is yet to come.
    static bool isPlain;

    // The window library has started the input method by itself.
    static bool isStale;

    // What the last key types by itself, if it has not done so yet: text, or what does not count, like the letter that some layouts write for a command.
    static bool isKeyTyping, isKeyMute;

    // On Linux an input method is asked about a key only while typed text is wanted. A field that takes plain keys
    // wants it just after that question.
    static bool isWantedByKey => OperatingSystem.IsLinux() && isPlain;

    // A Mac tells what is typed only by its input method, and without a field nobody would end the word that one begins.
    static bool isUntold => OperatingSystem.IsMacOS() && isPlain && target == null;

    public static void Prepare()
    {
        // The field shows the word that is being composed, however long, and the method its window of choices.
        Sdl.SetHint("SDL_IME_SUPPORT_EXTENDED_TEXT", "1");
        Sdl.SetHint("SDL_IME_SHOW_UI", "1");
    }

    public static void Listen()
    {
        Input.KeysEndWords = OperatingSystem.IsLinux();
        Input.CompositionKept = Restart;
        Restart();
    }

    /// <summary>The input method is on only while a field is edited, and then stands at that field. Else it would swallow the game's keys.</summary>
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

    // A method that is stopped forgets its word.
    static void Restart()
    {
        // The library has started it before the window had the keys. Some Wayland desktops do not take that back by a mere stop.
        if (Sdl.VideoDriver == Sdl.Wayland) Sdl.StartTextInput();
        Sdl.StopTextInput();
        bool isTextWanted = target != null || isPlain;
        if (!isTextWanted || isWantedByKey || isUntold) return;
        // Without its method, Windows goes on telling what the keys type; a Mac does not.
        if (isPlain && OperatingSystem.IsWindows()) Want(true);
        else Sdl.StartTextInput();
    }

    static void Want(bool isWanted) => Sdl.SetEventState(Kind.TextTyped, isWanted ? 1 : 0);

    public static void FocusChanged(bool isGained)
    {
        // The window library starts the method anew with the focus, whatever the field takes.
        if (isGained) isStale = true;
        else Input.FinishComposition();
    }

    public static void KeyChanged(KeyBody key, bool down, bool isStray)
    {
        bool hasCharacter = down && KeyNames.HasCharacter(key.Symbol, key.Position);
        isKeyMute = hasCharacter && (isStray || KeyNames.IsCommand(key.Held));
        isKeyTyping = hasCharacter && !isKeyMute;
        if (isWantedByKey) Want(isKeyTyping);
        if (isUntold && isKeyTyping) Typed(KeyNames.Character(key.Symbol, key.Position, key.Held));
    }

    public static void Typed(string text)
    {
        bool isMute = isKeyMute && Input.Composition == "";
        if (!isMute) Input.Type(text, byKey: isKeyTyping);
        isKeyTyping = isKeyMute = false;
        if (isWantedByKey) Want(false);
    }
}
