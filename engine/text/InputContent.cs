namespace Kessar.Engine;

/// <summary>
/// What a field lets in: anything, a number that may have dots between its groups, anything but shown as dots, ASCII letters and digits,
/// an address, a name whose words begin with capitals.
/// </summary>
public enum InputContent { Standard, Decimal, Password, LettersAndDigits, Email, Name }

static class InputRules
{
    const string EmailSigns = "!#$%&'*+-/=?^_`{|}~";

    /// <summary>Whether a character may stand between the two parts of the text; it may be changed to fit.</summary>
    public static bool Fit(InputContent content, ReadOnlySpan<char> before, ReadOnlySpan<char> after, ref char c)
    {
        switch (content)
        {
            case InputContent.Decimal:
                if (after.StartsWith("-")) return false;
                return c == '-' ? before.IsEmpty : c == '.' || char.IsAsciiDigit(c);
            case InputContent.LettersAndDigits:
                return char.IsAsciiLetterOrDigit(c);
            case InputContent.Email:
                return c switch
                {
                    '@' => !before.IsEmpty && !before.Contains('@') && !after.Contains('@'),
                    '.' => !before.IsEmpty && before[^1] is not ('.' or '@') && !after.StartsWith("."),
                    _ => char.IsAsciiLetterOrDigit(c) || EmailSigns.Contains(c),
                };
            case InputContent.Name:
                bool first = before.IsEmpty || before[^1] == ' ';
                if (first) c = char.ToUpperInvariant(c);
                bool followsLetters = (c is ' ' or '\'' or '-') || IsMark(c);
                return char.IsLetter(c) || (followsLetters && !first);
            default:
                if (c == '\n') c = ' ';
                return !char.IsControl(c);
        }
    }

    static bool IsMark(char c) => char.GetUnicodeCategory(c) is System.Globalization.UnicodeCategory.NonSpacingMark;
}
