using Kessar.Engine;

namespace Kessar.Tests;

public class NetTests : GameTest, IKActionTfield
{
    string text;

    void IKActionTfield.perform(string text) => this.text = text;

    [Theory]
    [InlineData("https://example.org/a?b=c d", "https://example.org/a?b=c%20d")]
    [InlineData("http://example.org", "http://example.org/")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData("--help", null)]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void Only_web_pages_are_opened(string link, string opened)
    {
        string seen = null;
        Net.browser = page => seen = page.AbsoluteUri;
        Assert.Equal(opened != null, UIApplicationBridge.OpenURL(link));
        Assert.Equal(opened, seen);
    }

    [Fact]
    public void A_fetch_answers_on_the_main_thread_and_tells_a_failure()
    {
        Net net = Stage.World.Add<Net>();
        using System.Net.HttpListener web = new();
        int port = freePort();
        web.Prefixes.Add($"http://127.0.0.1:{port}/");
        web.Start();
        net.send($"http://127.0.0.1:{port}/list", this);
        System.Net.HttpListenerContext call = web.GetContext();
        call.Response.Close("a:b:1"u8.ToArray(), false);
        until(() => { Net.update(); return text != null; }, "answer");
        Assert.Equal("a:b:1", text);

        bool isFailed = false;
        web.Stop();
        net.send($"http://127.0.0.1:{port}/list", this, () => isFailed = true);
        until(() => { Net.update(); return isFailed; }, "failure");
    }

    static int freePort()
    {
        using System.Net.Sockets.TcpListener l = new(System.Net.IPAddress.Loopback, 0);
        l.Start();
        return ((System.Net.IPEndPoint)l.LocalEndpoint).Port;
    }
}
