using System.Collections.Concurrent;
using Kessar.Engine;

namespace Kessar;

/// Small text files over HTTP, and links for the browser.
public class Net : Behaviour
{
    static readonly Lazy<HttpClient> http = new(static () => new() { Timeout = TimeSpan.FromSeconds(15) });

    public static Net me;

    /// A single request that update serves; one that failed gives an empty text.
    public static Task<string> www;
    public static IKActionTfield h;

    /// The host of the server lists. Whoever asks first may have to wait until the practice server is up.
    public static Lazy<string> servers = new("http://127.0.0.1");

    /// Opens a link in the system's browser; tests put a recorder here.
    public static Action<Uri> browser = UIApplicationBridge.openInBrowser;

    readonly ConcurrentQueue<Action> finished = new();

    protected override void Start() => me = this;

    /// Fetches a link and hands its text to h on the main thread; failed is told when there is none.
    public static void connectHTTP(string link, IKActionTfield h, Action failed = null)
    {
        Out.printLine3("connectHTTP: " + link);
        me.send(link, h, failed);
    }

    public void send(string web, IKActionTfield h, Action failed = null) => _ = GetRequest(web, h, failed);

    async Task GetRequest(string uri, IKActionTfield h, Action failed)
    {
        try
        {
            string text = await http.Value.GetStringAsync(uri).ConfigureAwait(false);
            finished.Enqueue(() => h?.perform(text));
        }
        catch (Exception e)
        {
            finished.Enqueue(() =>
            {
                Out.printError("Error: " + e.Message);
                failed?.Invoke();
            });
        }
    }

    /// Main thread, once a frame.
    public static void update()
    {
        while (me != null && me.finished.TryDequeue(out Action done)) done();
        if (www is not { IsCompleted: true } request) return;
        www = null;
        h?.perform(request.IsCompletedSuccessfully ? request.Result : "");
    }

    public static void OpenURL(string url) => UIApplicationBridge.OpenURL(url);
}
