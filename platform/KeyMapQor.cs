/*
 * Builds one table before the first lookup and only reads it afterwards. The caller joins the
 * prefix and the key's name into one string; map finds it as it stands and returns a character
 * code, or a negative number for arrows, Return, Backspace, F1 and F2.
 */
namespace Kessar;

/// <summary>Key codes by the name of a physical key, with the prefix "shift", "CapsLock" or "CapsLockshift" when those are on.</summary>
public static class KeyMapQor
{
    static readonly Dictionary<string, int> hList = build();

    /// <summary>0 for a key that means nothing to the game.</summary>
    public static int map(string k) => hList.GetValueOrDefault(k);

    static Dictionary<string, int> build()
    {
        Dictionary<string, int> list = new()
        {
            ["KeypadPlus"] = '+', ["KeypadMinus"] = '-', ["KeypadMultiply"] = '*', ["KeypadDivide"] = '/',
            ["Space"] = ' ', ["Period"] = '.', ["Comma"] = ',', ["Semicolon"] = ';', ["Quote"] = '\'', ["Slash"] = '/',
            ["BackQuote"] = '`', ["At"] = '@', ["LeftBracket"] = '[', ["RightBracket"] = ']', ["Backslash"] = '\\',
            ["Minus"] = '-', ["Equals"] = '=',
            ["UpArrow"] = -1, ["DownArrow"] = -2, ["LeftArrow"] = -3, ["RightArrow"] = -4,
            ["Return"] = -5, ["Backspace"] = -8, ["F1"] = -21, ["F2"] = -22,
            ["shiftMinus"] = '_', ["shiftEquals"] = '+', ["shiftPeriod"] = '>', ["shiftComma"] = '<', ["shiftSemicolon"] = ':',
            ["shiftQuote"] = '"', ["shiftBackQuote"] = '~', ["shiftLeftBracket"] = '{', ["shiftRightBracket"] = '}',
            ["shiftBackslash"] = '|', ["shiftSlash"] = '?',
        };
        // Shift and Caps Lock cancel each other out for letters: "A" and "CapsLockshiftA" both
        // give 'a', "shiftA" and "CapsLockA" give 'A'.
        for (char c = 'A'; c <= 'Z'; c++)
        {
            list[c.ToString()] = char.ToLowerInvariant(c);
            list["shift" + c] = c;
            list["CapsLock" + c] = c;
            list["CapsLockshift" + c] = char.ToLowerInvariant(c);
        }
        for (int i = 0; i <= 9; i++)
        {
            list["Alpha" + i] = list["Keypad" + i] = '0' + i;
            // The digit is the index into the string, which therefore starts with the sign for 0:
            // "shiftAlpha2" gives '@'.
            list["shiftAlpha" + i] = list["CapsLockshiftAlpha" + i] = ")!@#$%^&*("[i];
        }
        return list;
    }
}
