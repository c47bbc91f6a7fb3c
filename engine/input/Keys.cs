namespace Kessar.Engine;

/// <summary>Physical keys. A name stays the same whatever modifiers are held. Return is also the Enter of the keypad.</summary>
public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Alpha0, Alpha1, Alpha2, Alpha3, Alpha4, Alpha5, Alpha6, Alpha7, Alpha8, Alpha9,
    Keypad0, Keypad1, Keypad2, Keypad3, Keypad4, Keypad5, Keypad6, Keypad7, Keypad8, Keypad9,
    KeypadPeriod, KeypadDivide, KeypadMultiply, KeypadMinus, KeypadPlus,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    UpArrow, DownArrow, LeftArrow, RightArrow,
    Return, Escape, Space, Backspace, Tab, Delete, Insert, Home, End, PageUp, PageDown,
    Minus, Equals, At, LeftBracket, RightBracket, Semicolon, Quote, BackQuote, Backslash, Comma, Period, Slash,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt, CapsLock,
}

/// <summary>The action of a key in a text field.</summary>
public enum EditAction
{
    Left, Right, WordLeft, WordRight, Home, End, Backspace, Delete, DeleteWord, Return, Escape, Tab,
    SelectAll, Copy, Cut, Paste,
}

/// <summary>An editing key; with Select the selection grows to the new place. TypedBefore tells how much of the frame's typed text came before it.</summary>
public readonly record struct EditKey(EditAction Action, bool Select = false)
{
    internal int TypedBefore { get; init; }
}
