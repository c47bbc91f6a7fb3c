using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Kessar.Server;

/// <summary>
/// The list of servers over HTTP, and a page for every link that the server sends. On a plain socket: the web server of Windows may require an
/// administrator for a numeric address.
/// </summary>
sealed class ServerList : IDisposable
{
    const string Path = "/krov/sv_pc_zorvek.txt";

    // Bytes of a request's head. Browsers send one or two thousand.
    const int LongestHead = 16 << 10;

    readonly TcpListener listener;
    readonly string list;

    /// <summary>The address to which clients append the path of their list.</summary>
    public string Address { get; }

    /// <summary>Port 0 takes a free one.</summary>
    public ServerList(int port, string list, ServerLog log)
    {
        this.list = list;
        listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        Address = $"http://{listener.LocalEndpoint}";
        _ = Callers.Serve(listener, Answer, log);
    }

    public string Link(string page) => $"{Address}/page/{page}";

    async Task Answer(TcpClient caller)
    {
        try
        {
            using (caller)
            {
                string? path = await ReadPath(caller.GetStream()).ConfigureAwait(false);
                if (path is not null) await caller.GetStream().WriteAsync(Reply(path)).ConfigureAwait(false);
            }
        }
        catch (Exception e) when (e is IOException or InvalidOperationException)
        {
            // The caller has left.
        }
    }

    // Reads a request up to the empty line that ends its head. Returns null if that does not come.
    static async Task<string?> ReadPath(Stream stream)
    {
        byte[] head = new byte[LongestHead];
        int length = 0;
        while (head.AsSpan(0, length).IndexOf("\r\n\r\n"u8) < 0)
        {
            int read = await stream.ReadAsync(head.AsMemory(length)).ConfigureAwait(false);
            if (read == 0) return null; // the caller has left, or the head is full
            length += read;
        }
        return Encoding.UTF8.GetString(head, 0, length).Split(' ', '?', '\r') is [_, var path, ..] ? path : "/";
    }

    byte[] Reply(string path)
    {
        bool found = path == Path || path.StartsWith("/page/");
        string body = path == Path ? list : Page(path, found);
        string[] lines =
        [
            found ? "HTTP/1.1 200 OK" : "HTTP/1.1 404 Not Found",
            "Content-Type: text/plain; charset=utf-8",
            $"Content-Length: {Encoding.UTF8.GetByteCount(body)}",
            "Connection: close",
            "",
            body,
        ];
        return Encoding.UTF8.GetBytes(string.Join("\r\n", lines));
    }

    static string Page(string path, bool found) => found
        ? $"Kessar practice server: this is where the page \"{path["/page/".Length..]}\" would be."
        : "Nothing here.";

    public void Dispose() => listener.Stop();
}
