using System.Globalization;
using System.Text;

namespace Kessar.Engine;

/// <summary>
/// Makes a player's text safe to show: it sets no colour and begins no line. Stand-ins replace its control characters until it is drawn, so the result
/// can be joined to texts with tags and broken into lines. It is for showing only: compare and send the original.
/// </summary>
public static class PlainText
{
    // Code points that Unicode leaves to a program's own use.
    const char Bracket = '\uFDD0', Bar = '\uFDD1';

    // No script needs more marks on one letter, and a pile of them would cover half the screen.
    const int MostMarks = 3;

    /// <summary>Returns most texts unchanged, so a label may call this in every frame.</summary>
    public static string Of(string? written)
    {
        written ??= "";
        int marks = 0;
        foreach (Rune letter in written.EnumerateRunes())
        {
            marks = IsMark(letter) ? marks + 1 : 0;
            if (marks > MostMarks || StandIn(letter) != letter) return Rewrite(written);
        }
        return written;
    }

    static string Rewrite(string written)
    {
        StringBuilder plain = new(written.Length);
        int marks = 0;
        foreach (Rune letter in written.EnumerateRunes())
        {
            marks = IsMark(letter) ? marks + 1 : 0;
            if (marks <= MostMarks) plain.Append(StandIn(letter));
        }
        return plain.ToString();
    }

    // Marks that stand on the letter before them and take no width.
    static bool IsMark(Rune letter) =>
        !letter.IsAscii && Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format;

    public static bool IsStandIn(char c) => c is Bracket or Bar;

    static Rune StandIn(Rune letter) => letter.Value switch
    {
        '<' => new(Bracket),
        '|' => new(Bar),
        _ => Rune.IsControl(letter) ? new(' ') : letter,
    };

    internal static char Shown(char c) => c == Bracket ? '<' : '|';
}
