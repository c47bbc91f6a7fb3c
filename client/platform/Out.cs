namespace Kessar;

/// The game's log. No line carries a password or a token.
public static class Out
{
    /// Where the lines go; tests listen here.
    public static TextWriter debugLog = TextWriter.Null;
    public static TextWriter errorLog = Console.Error;

    /// Ordinary debug lines are switched off.
    public static void printLine(string text) { }
    public static void printLine(int text) { }
    public static void printLine2(string text) { }

    public static void printLine3(string text) => debugLog.WriteLine("aaa: " + text);

    /// Errors of this thread so far.
    [ThreadStatic] public static int errors;

    public static void printError(Exception e) => printError(e.ToString());

    public static void printError(string text)
    {
        errors++;
        errorLog.WriteLine(text);
    }
}
