using System.Net;
using System.Net.Sockets;
using Kessar.Engine;

namespace Kessar;

/// <summary>Small text files over HTTP, and links for the browser.</summary>
public class Net : Behaviour
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(15);

    // The most bytes that a text may have; a longer one fails.
    const int LONGEST_TEXT = 1 << 20;

    // No proxy can reach this machine's loopback.
    static readonly Lazy<HttpClient> http = client(useProxy: true), loopback = client(useProxy: false);

    public static Net me;

    /// <summary>A single request that update serves; one that failed gives an empty text.</summary>
    public static Task<string> www;
    public static IKActionTfield h;

    /// <summary>The host of the server lists. Only for worker threads: it may wait until the practice server is up.</summary>
    public static Func<string> servers = static () => "http://127.0.0.1";

    /// <summary>The server is the practice server, which itself tells the players when nothing can be saved.</summary>
    public static bool isPractice;

    /// <summary>The host of the page where players sign in by browser; empty where there is none. It is given the sign-in token.</summary>
    public static string accountSite = "";

    /// <summary>Opens a link in the system's browser; tests put a recorder here.</summary>
    public static Action<Uri> browser = UIApplicationBridge.openInBrowser;

    /// <summary>Fetches a text; tests replace it, so as not to reach a server that happens to run on their machine.</summary>
    public static Func<Uri, Task<string>> download = fetch;

    protected override void Start() => me = this;

    /// <summary>Fetches a link and hands its text to h on the main thread; calls failed when there is none.</summary>
    public static void connectHTTP(string link, IKActionTfield h, Action failed = null)
    {
        Out.printLine3("connectHTTP: " + link);
        me.send(link, h, failed);
    }

    /// <summary>Fetches a path on the host of the server lists.</summary>
    public static void connectServers(string path, IKActionTfield h, Action failed = null)
    {
        (Net asker, Func<string> host) = (me, servers);
        _ = asker.GetRequest(Task.Run(locate), h, failed);

        string locate()
        {
            string link = host() + path;
            asker.tell(() => Out.printLine3("connectHTTP: " + link));
            return link;
        }
    }

    public void send(string web, IKActionTfield h, Action failed = null) => _ = GetRequest(Task.FromResult(web), h, failed);

    // The text is UTF-8, or what its byte order mark says. The encoding that web servers claim is often wrong or misspelt.
    static async Task<string> fetch(Uri link)
    {
        HttpClient web = (link.IsLoopback ? loopback : http).Value;
        byte[] text = await web.GetByteArrayAsync(link).ConfigureAwait(false);
        using StreamReader reader = new(new MemoryStream(text));
        return reader.ReadToEnd();
    }

    // Each request has its own connection: after a login to a hotel's network, older connections still lead to its portal.
    static Lazy<HttpClient> client(bool useProxy) => new(() => new(new SocketsHttpHandler
    {
        UseProxy = useProxy,
        AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = TimeSpan.Zero,
        ConnectCallback = connect,
    })
    {
        Timeout = patience,
        MaxResponseContentBufferSize = LONGEST_TEXT,
    });

    // Connects to the host itself or to its proxy.
    static ValueTask<Stream> connect(SocketsHttpConnectionContext context, CancellationToken end) => new(Task.Factory.StartNew<Stream>(
        () => new NetworkStream(Dialer.connect(context.DnsEndPoint.Host, context.DnsEndPoint.Port, end), ownsSocket: true),
        TaskCreationOptions.LongRunning));

    async Task GetRequest(Task<string> link, IKActionTfield h, Action failed)
    {
        try
        {
            Uri uri = new(await link.ConfigureAwait(false));
            string text = await download(uri).ConfigureAwait(false);
            tell(() => h?.perform(text));
        }
        catch (Exception e)
        {
            tell(() =>
            {
                // Without encryption the outer message only points to the inner one.
                bool isUnencrypted = e is HttpRequestException { HttpRequestError: HttpRequestError.SecureConnectionError };
                Out.printError("Error: " + (isUnencrypted ? e.GetBaseException() : e).Message);
                failed?.Invoke();
            });
        }
    }

    // Once the game has been restarted, results of earlier requests are ignored.
    void tell(Action answer) => MainThread.post(() =>
    {
        if (me == this) answer();
    });

    /// <summary>Main thread, once a frame: runs the jobs that other threads have posted, then serves the single request.</summary>
    public static void update()
    {
        MainThread.update();
        if (www is not { IsCompleted: true } request) return;
        www = null;
        h?.perform(request.IsCompletedSuccessfully ? request.Result : "");
    }
}
