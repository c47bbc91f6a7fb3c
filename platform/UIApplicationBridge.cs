using System.Diagnostics;

namespace Kessar;

/// <summary>Links for the system's browser.</summary>
public static class UIApplicationBridge
{
    /// <summary>False when nothing was opened.</summary>
    public static bool OpenURL(string url)
    {
        Out.printLine("[UIApplicationBridge] OpenURL: " + url);
        return _UIApplication_OpenURL(url);
    }

    public static bool CanOpenURL(string url)
    {
        Out.printLine($"[UIApplicationBridge] CanOpenURL({url}) = True");
        return _UIApplication_CanOpenURL(url);
    }

    static bool _UIApplication_CanOpenURL(string url) => true;

    /// <summary>Null for all but an absolute http or https address.</summary>
    public static Uri webPage(string url)
    {
        bool isLink = Uri.TryCreate(url, UriKind.Absolute, out Uri link);
        return isLink && link.Scheme is ("http" or "https") ? link : null;
    }

    static string withScheme(string url)
    {
        // "example.org:8080" has a port, not a scheme.
        bool hasScheme = Uri.TryCreate(url, UriKind.Absolute, out Uri link) && !link.Scheme.Contains('.');
        return hasScheme ? url : "https://" + url;
    }

    // Links come from the server too: only web pages are opened.
    static bool _UIApplication_OpenURL(string url)
    {
        if (string.IsNullOrEmpty(url)) return false;
        if (webPage(withScheme(url)) is not { } link)
        {
            Out.printError("not a web page, not opened");
            return false;
        }
        try
        {
            Net.browser(link);
            return true;
        }
        catch (Exception e)
        {
            // The failure's own text may repeat the link, and a link may hold a token.
            Out.printError("no browser could be started: " + e.GetType().Name);
            return false;
        }
    }

    /// <summary>The link is one argument of a program; no shell reads it.</summary>
    internal static void openInBrowser(Uri link)
    {
        ProcessStartInfo start = OperatingSystem.IsWindows()
            ? new(Path.Combine(Environment.SystemDirectory, "rundll32.exe"), ["url.dll,FileProtocolHandler", link.AbsoluteUri])
            : new(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [link.AbsoluteUri]);
        Process.Start(start)?.Dispose();
    }
}
