namespace Kessar.Engine;

/// What a field lets in: anything, a number, anything but shown as dots, ASCII letters and digits,
/// an address, a name whose words begin with capitals.
public enum InputContent { Standard, Decimal, Password, LettersAndDigits, Email, Name }

static class InputRules
{
    const string EmailSigns = "!#$%&'*+-/=?^_`{|}~";

    /// Whether a character may stand between the two parts of the text; it may be changed to fit.
    public static bool Fit(InputContent content, ReadOnlySpan<char> before, ReadOnlySpan<char> after, ref char c)
    {
        switch (content)
        {
            case InputContent.Decimal:
                if (after.StartsWith("-")) return false;
                return char.IsAsciiDigit(c) || c == '-' && before.IsEmpty || c == '.' && !before.Contains('.') && !after.Contains('.');
            case InputContent.LettersAndDigits:
                return char.IsAsciiLetterOrDigit(c);
            case InputContent.Email:
                return char.IsAsciiLetterOrDigit(c) || EmailSigns.Contains(c)
                    || c == '@' && !before.IsEmpty && !before.Contains('@') && !after.Contains('@')
                    || c == '.' && !before.IsEmpty && before[^1] is not ('.' or '@') && !after.StartsWith(".");
            case InputContent.Name:
                bool first = before.IsEmpty || before[^1] == ' ';
                if (first) c = char.ToUpperInvariant(c);
                return char.IsLetter(c) || !first && (c is ' ' or '\'' or '-' || IsMark(c));
            default:
                if (c == '\n') c = ' ';
                return !char.IsControl(c);
        }
    }

    static bool IsMark(char c) => char.GetUnicodeCategory(c) is System.Globalization.UnicodeCategory.NonSpacingMark;
}
