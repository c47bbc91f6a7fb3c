using System.Globalization;
using System.Text;

namespace Kessar.Engine;

/// <summary>
/// Text that a player wrote is shown letter for letter: it sets no colour and begins no line.
/// What would mean something travels as a stand-in until it is drawn, so the result can be joined to texts with tags
/// and broken into lines like any other. It is for showing only: compare and send the original.
/// </summary>
public static class PlainText
{
    // Code points that Unicode leaves to a program's own use.
    const char Bracket = '\uFDD0', Bar = '\uFDD1';

    // No script needs more on one letter, and a heap of them would stand over half the screen.
    const int MostMarks = 3;

    /// <summary>Most texts come back as they are, so a label may ask in every frame.</summary>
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

    // Those that stand on the letter before them and take no width.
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
