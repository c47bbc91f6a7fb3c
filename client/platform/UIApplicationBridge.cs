using System.Diagnostics;

namespace Kessar;

/// Links for the system's browser.
public static class UIApplicationBridge
{
    /// Links come from the server too: only web pages are opened.
    public static void OpenURL(string url)
    {
        Out.printLine("[UIApplicationBridge] OpenURL: " + url);
        if (Uri.TryCreate(url, UriKind.Absolute, out Uri link) && (link.Scheme == Uri.UriSchemeHttp || link.Scheme == Uri.UriSchemeHttps))
            Net.browser(link);
        else
            Out.printError("not a web page, not opened");
    }

    public static bool CanOpenURL(string url) => true;

    internal static void openInBrowser(Uri link)
    {
        ProcessStartInfo start = OperatingSystem.IsWindows()
            ? new(link.AbsoluteUri) { UseShellExecute = true }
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
