using System.Net;
using System.Text;

namespace Kessar.Server;

/// The list of servers over HTTP, and a page for every link that the server hands out.
sealed class ServerList : IDisposable
{
    const string Path = "/krov/sv_pc_zorvek.txt";

    readonly HttpListener listener;
    readonly string list;

    /// The address that clients put the path of their list behind.
    public string Address { get; }

    /// Port 0 takes a free one.
    public ServerList(int port, string list)
    {
        this.list = list;
        (listener, Address) = Listen(port);
        _ = Answer();
    }

    public string Link(string page) => $"{Address}/page/{page}";

    static (HttpListener, string) Listen(int port)
    {
        for (int attempt = 1; ; attempt++)
        {
            string address = $"http://127.0.0.1:{(port != 0 ? port : Random.Shared.Next(20000, 32000))}";
            var listener = new HttpListener { Prefixes = { address + "/" } };
            try
            {
                listener.Start();
                return (listener, address);
            }
            catch (HttpListenerException) when (port == 0 && attempt < 50)
            {
            }
        }
    }

    async Task Answer()
    {
        while (listener.IsListening)
        {
            try
            {
                HttpListenerContext context = await listener.GetContextAsync();
                string path = context.Request.Url?.AbsolutePath ?? "/";
                bool found = path == Path || path.StartsWith("/page/");
                context.Response.StatusCode = found ? 200 : 404;
                context.Response.ContentType = "text/plain; charset=utf-8";
                context.Response.Close(Encoding.UTF8.GetBytes(path == Path ? list : Page(path, found)), willBlock: false);
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or IOException)
            {
            }
        }
    }

    static string Page(string path, bool found) => found
        ? $"Kessar practice server: this is where the page \"{path["/page/".Length..]}\" would be."
        : "Nothing here.";

    public void Dispose() => listener.Close();
}
