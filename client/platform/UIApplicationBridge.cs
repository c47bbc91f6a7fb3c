using System.Diagnostics;

namespace Kessar;

/// Links for the system's browser.
public static class UIApplicationBridge
{
    public static void OpenURL(string url)
    {
        Out.printLine("[UIApplicationBridge] OpenURL: " + url);
        _UIApplication_OpenURL(url);
    }

    public static bool CanOpenURL(string url)
    {
        Out.printLine($"[UIApplicationBridge] CanOpenURL({url}) = True");
        return _UIApplication_CanOpenURL(url);
    }

    static bool _UIApplication_CanOpenURL(string url) => true;

    /// Links come from the server too: only web pages are opened.
    static void _UIApplication_OpenURL(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out Uri link) && (link.Scheme == Uri.UriSchemeHttp || link.Scheme == Uri.UriSchemeHttps))
            Net.browser(link);
        else
            Out.printError("not a web page, not opened");
    }

    /// The link is one argument of a program; no shell reads it.
    internal static void openInBrowser(Uri link)
    {
        ProcessStartInfo start = OperatingSystem.IsWindows()
            ? new(Path.Combine(Environment.SystemDirectory, "rundll32.exe"), ["url.dll,FileProtocolHandler", link.AbsoluteUri])
            : new(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [link.AbsoluteUri]);
        try
        {
            Process.Start(start)?.Dispose();
        }
        catch (Exception e)
        {
            // The failure's own text may repeat the link, and a link may hold a token.
            Out.printError("no browser could be started: " + e.GetType().Name);
        }
    }
}
