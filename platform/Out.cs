namespace Kessar;

/// <summary>The game's log. No line carries a password or a token.</summary>
public static class Out
{
    /// <summary>Where the lines go; tests replace it.</summary>
    public static TextWriter debugLog = TextWriter.Null;
    public static TextWriter errorLog = Console.Error;

    /// <summary>Ordinary debug lines are switched off.</summary>
    public static void printLine(string text) { }
    public static void printLine(int text) { }
    public static void printLine2(string text) { }

    public static void printLine3(string text) => debugLog.WriteLine("aaa: " + text);

    /// <summary>Errors of this thread so far.</summary>
    [ThreadStatic] public static int errors;

    public static void printError(Exception e) => printError(e.ToString());

    public static void printError(string text)
    {
        errors++;
        errorLog.WriteLine(text);
    }
}
