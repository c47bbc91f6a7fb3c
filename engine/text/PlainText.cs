namespace Kessar.Engine;

/// Text that a player wrote is shown letter for letter: it sets no colour and begins no line.
/// What would mean something travels as a stand-in until it is drawn, so the result can be joined to texts with tags
/// and broken into lines like any other. It is for showing only: compare and send the original.
public static class PlainText
{
    /// Code points that Unicode leaves to a program's own use.
    const char Bracket = '\uFDD0', Bar = '\uFDD1';

    /// Most texts come back as they are, so a label may ask in every frame.
    public static string Of(string? written)
    {
        written ??= "";
        foreach (char c in written)
            if (StandIn(c) != c) return string.Concat(written.Select(StandIn));
        return written;
    }

    public static bool IsStandIn(char c) => c is Bracket or Bar;

    static char StandIn(char c) => c switch
    {
        '<' => Bracket,
        '|' => Bar,
        _ => char.IsControl(c) ? ' ' : c,
    };

    internal static char Shown(char c) => c == Bracket ? '<' : '|';
}
