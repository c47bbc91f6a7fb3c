using System.Runtime.InteropServices;

namespace Kessar.Engine;

/// <summary>Thai has no spaces between its words. The dictionary that tells them apart is in the system's ICU, which .NET runs on too.</summary>
public static unsafe class ThaiWords
{
    const int LineBreaks = 2, OldestVersion = 60, NewestVersion = 120;

    /// <summary>Words that the dictionary lacks and would cut in two.</summary>
    public static string[] Loanwords { get; set; } = [];

    static readonly Lock turn = new();
    static readonly Lazy<nint> finder = new(OpenFinder);
    static delegate* unmanaged<nint, char*, int, int*, void> setText;
    static delegate* unmanaged<nint, int, int> preceding;

    /// <summary>Where the Thai word at a place begins: 0 for any other letter, and on a system without ICU.</summary>
    public static int StartOf(ReadOnlySpan<char> text, int at)
    {
        bool isThai = text[at] is >= 'ก' and <= '๛';
        if (!isThai || finder.Value == 0) return 0;
        lock (turn)
            fixed (char* letters = text)
            {
                int error = 0;
                setText(finder.Value, letters, text.Length, &error);
                return error > 0 ? 0 : OutOfLoanword(text, Math.Max(0, preceding(finder.Value, at + 1)));
            }
    }

    static int OutOfLoanword(ReadOnlySpan<char> text, int cut)
    {
        foreach (string word in Loanwords)
            for (int start = Math.Max(0, cut - word.Length + 1); start < cut; start++)
                if (text[start..].StartsWith(word)) return start;
        return cut;
    }

    static nint OpenFinder()
    {
        foreach ((string file, string suffix) in Libraries())
        {
            if (!NativeLibrary.TryLoad(file, out nint icu) || !NativeLibrary.TryGetExport(icu, "ubrk_open" + suffix, out nint open)) continue;
            setText = (delegate* unmanaged<nint, char*, int, int*, void>)NativeLibrary.GetExport(icu, "ubrk_setText" + suffix);
            preceding = (delegate* unmanaged<nint, int, int>)NativeLibrary.GetExport(icu, "ubrk_preceding" + suffix);
            int error = 0;
            fixed (byte* language = "th\0"u8)
                return ((delegate* unmanaged<int, byte*, char*, int, int*, nint>)open)(LineBreaks, language, null, 0, &error);
        }
        return 0;
    }

    // On Linux the version is part of the file's name and of each function's.
    static IEnumerable<(string File, string Suffix)> Libraries()
    {
        if (OperatingSystem.IsWindows()) return [("icu.dll", "")];
        if (OperatingSystem.IsMacOS()) return [("libicucore.dylib", "")];
        return Enumerable.Range(OldestVersion, NewestVersion - OldestVersion + 1).Select(version => ($"libicuuc.so.{version}", $"_{version}"));
    }
}
