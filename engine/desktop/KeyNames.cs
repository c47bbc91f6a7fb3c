namespace Kessar.Engine.Desktop;

static class KeyNames
{
    // Positions on the keyboard, as the window system numbers them.
    const int FirstLetter = 4, FirstOfKeypad = 84, EnterOfKeypad = 88, LastOfKeypad = 99, FirstModifier = 224;

    // From here on, a symbol names a position and no character.
    const int NoCharacter = 1 << 30;

    static readonly Key[] positions =
    [
        Key.A, Key.B, Key.C, Key.D, Key.E, Key.F, Key.G, Key.H, Key.I, Key.J, Key.K, Key.L, Key.M,
        Key.N, Key.O, Key.P, Key.Q, Key.R, Key.S, Key.T, Key.U, Key.V, Key.W, Key.X, Key.Y, Key.Z,
        Key.Alpha1, Key.Alpha2, Key.Alpha3, Key.Alpha4, Key.Alpha5, Key.Alpha6, Key.Alpha7, Key.Alpha8, Key.Alpha9, Key.Alpha0,
        Key.Return, Key.Escape, Key.Backspace, Key.Tab, Key.Space,
        Key.Minus, Key.Equals, Key.LeftBracket, Key.RightBracket, Key.Backslash, Key.Backslash,
        Key.Semicolon, Key.Quote, Key.BackQuote, Key.Comma, Key.Period, Key.Slash, Key.CapsLock,
        Key.F1, Key.F2, Key.F3, Key.F4, Key.F5, Key.F6, Key.F7, Key.F8, Key.F9, Key.F10, Key.F11, Key.F12,
        Key.None, Key.None, Key.None, Key.Insert, Key.Home, Key.PageUp, Key.Delete, Key.End, Key.PageDown,
        Key.RightArrow, Key.LeftArrow, Key.DownArrow, Key.UpArrow, Key.None,
        Key.KeypadDivide, Key.KeypadMultiply, Key.KeypadMinus, Key.KeypadPlus, Key.Return,
        Key.Keypad1, Key.Keypad2, Key.Keypad3, Key.Keypad4, Key.Keypad5, Key.Keypad6, Key.Keypad7, Key.Keypad8, Key.Keypad9,
        Key.Keypad0, Key.KeypadPeriod,
    ];

    static readonly Key[] modifiers =
    [
        Key.LeftControl, Key.LeftShift, Key.LeftAlt, Key.None, Key.RightControl, Key.RightShift, Key.RightAlt,
    ];

    /// <summary>Finds a letter by the player's keyboard layout, all other keys by position.</summary>
    public static Key Find(int symbol, int position) => symbol switch
    {
        >= 'a' and <= 'z' => Key.A + (symbol - 'a'),
        >= '0' and <= '9' when position < FirstOfKeypad => Key.Alpha0 + (symbol - '0'),
        _ when position >= FirstLetter && position - FirstLetter < positions.Length => positions[position - FirstLetter],
        _ when position >= FirstModifier && position - FirstModifier < modifiers.Length => modifiers[position - FirstModifier],
        _ => Key.None,
    };

    public static bool HasCharacter(int symbol, int position)
    {
        bool isOnKeypad = position is >= FirstOfKeypad and <= LastOfKeypad and not EnterOfKeypad;
        return isOnKeypad || (symbol is > 0 and < NoCharacter && !char.IsControl((char)symbol));
    }

    /// <summary>The character that a key types on a Mac without its input method: enough for amounts and names.</summary>
    public static string Character(int symbol, int position, Modifiers held)
    {
        Key key = Find(symbol, position);
        if (key is >= Key.Keypad0 and <= Key.Keypad9) return (key - Key.Keypad0).ToString();
        bool isCommand = (held & Modifiers.Command) != 0;
        if (isCommand || symbol >= NoCharacter) return "";
        // On a Mac, Shift does not reverse Caps Lock.
        bool isCapital = (held & (Modifiers.Shift | Modifiers.CapsLock)) != 0;
        char letter = (char)symbol;
        return (isCapital ? char.ToUpperInvariant(letter) : letter).ToString();
    }

    /// <summary>Ctrl with Alt is AltGr, which types characters.</summary>
    public static bool IsCommand(Modifiers held) => (held & Modifiers.Control) != 0 && (held & Modifiers.Alt) == 0;

    /// <summary>A Mac has its commands on Cmd and moves by words with Option; elsewhere Ctrl does both, unless it is half of AltGr.</summary>
    public static EditKey? Edit(Key key, Modifiers held, bool isMac)
    {
        bool shift = Holds(Modifiers.Shift);
        bool control = IsCommand(held);
        bool command = isMac ? Holds(Modifiers.Command) : control;
        bool byWord = isMac ? Holds(Modifiers.Alt) : control;
        bool byLine = isMac && command;
        return key switch
        {
            Key.LeftArrow => new(byLine ? EditAction.Home : byWord ? EditAction.WordLeft : EditAction.Left, shift),
            Key.RightArrow => new(byLine ? EditAction.End : byWord ? EditAction.WordRight : EditAction.Right, shift),
            Key.Home => new(EditAction.Home, shift),
            Key.End => new(EditAction.End, shift),
            Key.Backspace => new(byWord ? EditAction.DeleteWord : EditAction.Backspace),
            Key.Delete => new(shift ? EditAction.Cut : EditAction.Delete),
            Key.Insert when shift => new(EditAction.Paste),
            Key.Insert when control => new(EditAction.Copy),
            Key.Return => new(EditAction.Return),
            Key.Escape => new(EditAction.Escape),
            Key.Tab => new(EditAction.Tab, shift),
            Key.A when command => new(EditAction.SelectAll),
            Key.C when command => new(EditAction.Copy),
            Key.X when command => new(EditAction.Cut),
            Key.V when command => new(EditAction.Paste),
            _ => null,
        };

        bool Holds(Modifiers either) => (held & either) != 0;
    }
}
