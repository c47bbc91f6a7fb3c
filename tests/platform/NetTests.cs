/*
 * Tests how Net opens links and fetches texts. For most downloads the test plays the web server
 * itself: it accepts the connection on a local listener and writes a raw HTTP answer. Net.send
 * reports to perform() or to a failure action, and those reports need MainThread.update, which
 * untilTold calls while it waits. Net.download returns a task instead, which tests await or poll.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Text;
using Kessar.Engine;

namespace Kessar.Tests;

public class NetTests : GameTest, IKActionTfield
{
    /// <summary>
    /// Stays null until an answer has come, which the waiting test relies on.
    /// </summary>
    string text;

    void IKActionTfield.perform(string text) => this.text = text;

    void untilTold(Func<bool> isDone, string what) => until(() =>
    {
        MainThread.update();
        return isDone();
    }, what);

    /// <summary>
    /// Only http and https pass. A link without a scheme gets https, also where a port follows the
    /// host, as in "example.org:8080/a". "--help" turns into a host name, so the browser gets an
    /// address and not an option.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/a?b=c d", "https://example.org/a?b=c%20d")]
    [InlineData("http://example.org", "http://example.org/")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData("www.example.org/a", "https://www.example.org/a")]
    [InlineData("example.org:8080/a", "https://example.org:8080/a")]
    [InlineData("--help", "https://--help/")]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void Only_web_pages_are_opened(string link, string opened)
    {
        string seen = null;
        // Takes the place of the browser; seen stays null if the link is refused.
        Net.browser = page => seen = page.AbsoluteUri;
        Assert.Equal(opened != null, UIApplicationBridge.OpenURL(link));
        Assert.Equal(opened, seen);
    }

    [Fact]
    public void A_download_reports_text_or_failure_on_the_main_thread()
    {
        Net net = Stage.World.Add<Net>();
        frames();
        using TcpListener web = new(IPAddress.Loopback, 0);
        web.Start();
        net.send($"http://{web.LocalEndpoint}/list", this);
        using TcpClient call = web.AcceptTcpClient();
        // Waits until the request has begun to arrive before the answer is written.
        call.GetStream().ReadByte();
        call.GetStream().Write("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\na:b:1"u8);
        untilTold(() => text != null, "answer");
        Assert.Equal("a:b:1", text);

        bool isFailed = false;
        using DeafPort deaf = new();
        net.send($"http://127.0.0.1:{deaf.Number}/list", this, () => isFailed = true);
        untilTold(() => isFailed, "failure");
    }

    /// <summary>
    /// The first header says "utf8", while the registered name is "utf-8". The second names an
    /// encoding that the body contradicts with its UTF-16 byte order mark, and the mark must win.
    /// The third body is compressed and names no charset.
    /// </summary>
    public static TheoryData<string, byte[]> encodedTexts => new()
    {
        { "Content-Type: text/plain; charset=utf8", Encoding.UTF8.GetBytes("Làng:1") },
        { "Content-Type: text/plain; charset=iso-8859-1", [.. Encoding.Unicode.GetPreamble(), .. Encoding.Unicode.GetBytes("Làng:1")] },
        { "Content-Encoding: gzip", packed("Làng:1") },
    };

    static byte[] packed(string text)
    {
        MemoryStream result = new();
        // The packer writes its last bytes when it is disposed, so this must happen before the
        // result is read.
        using (GZipStream pack = new(result, CompressionMode.Compress)) pack.Write(Encoding.UTF8.GetBytes(text));
        return result.ToArray();
    }

    [Theory, MemberData(nameof(encodedTexts))]
    public async Task A_text_is_read_whatever_encoding_the_web_server_names(string header, byte[] body)
    {
        using TcpListener web = new(IPAddress.Loopback, 0);
        web.Start();
        Task<string> request = Net.download(new($"http://{web.LocalEndpoint}/list"));
        using TcpClient call = web.AcceptTcpClient();
        call.GetStream().ReadByte();
        // The length counts the bytes sent, which for the compressed text differ from those of the
        // text.
        call.GetStream().Write([.. Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {body.Length}\r\n{header}\r\n\r\n"), .. body]);
        Assert.Equal("Làng:1", await request);
    }

    // The login page of a public network goes on answering on a connection that it has answered before.
    [Fact]
    public void Each_request_has_a_connection_of_its_own()
    {
        using TcpListener web = new(IPAddress.Loopback, 0);
        web.Start();
        foreach (string answer in (string[])["<p>", "a:b"])
        {
            Task<string> request = Net.download(new($"http://{web.LocalEndpoint}/list"));
            until(web.Pending, "a connection");
            // The connection is left open after its answer, so a client that reused it would never
            // show up as pending in the second round. Both answers are 3 bytes long, as the header
            // says.
            NetworkStream call = web.AcceptTcpClient().GetStream();
            call.ReadByte();
            call.Write(Encoding.ASCII.GetBytes("HTTP/1.1 200 OK\r\nContent-Length: 3\r\n\r\n" + answer));
            until(() => request.IsCompletedSuccessfully, "the answer");
        }
    }

    [Fact]
    public void The_log_names_the_reason_of_a_failed_encryption()
    {
        Out.errorLog = new StringWriter();
        Net net = Stage.World.Add<Net>();
        frames();
        // The outer message says nothing useful, so the log has to include the inner exception to
        // contain "NotTimeValid".
        Net.download = static _ => throw new HttpRequestException(HttpRequestError.SecureConnectionError, "see inner exception", new AuthenticationException("NotTimeValid"));
        net.send("https://example.org", this);
        untilTold(() => Out.errorLog.ToString().Contains("NotTimeValid"), "the reason");
    }

    [Fact]
    public void An_endless_download_fails_before_it_fills_the_memory()
    {
        const int MOST_TAKEN = 32 << 20;
        Net net = Stage.World.Add<Net>();
        frames();
        using TcpListener web = new(IPAddress.Loopback, 0);
        web.Start();
        bool isFailed = false;
        net.send($"http://{web.LocalEndpoint}/list", this, () => isFailed = true);
        using TcpClient call = web.AcceptTcpClient();
        // No length is announced, so the client can notice the excess only by counting what it
        // receives.
        call.GetStream().Write("HTTP/1.1 200 OK\r\n\r\n"u8);
        int taken = 0;
        Assert.Throws<IOException>(() =>
        {
            byte[] piece = new byte[65536];
            // Up to 512 pieces of 64 KiB, 32 MiB in all. Writing fails once the client has hung
            // up; if it never does, the loop ends without an exception and the test fails.
            for (; taken < MOST_TAKEN; taken += piece.Length) call.GetStream().Write(piece);
        });
        untilTold(() => isFailed, "failure");
    }
}
