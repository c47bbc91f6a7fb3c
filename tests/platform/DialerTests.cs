using System.Net;
using System.Net.Sockets;

namespace Kessar.Tests;

// A host with several addresses, of which some lead nowhere.
public class DialerTests : GameTest
{
    const string SILENT = "127.0.0.2", REFUSING = "127.0.0.3", UNKNOWN_KIND = "2001:db8::1";

    readonly TcpListener host = new(IPAddress.Loopback, 0);
    readonly SilentPort silent;

    public DialerTests()
    {
        // Port 0 lets the system choose a number, so the listener must run before port is read for
        // the silent address.
        host.Start();
        silent = new(IPAddress.Parse(SILENT), port);
    }

    int port => ((IPEndPoint)host.LocalEndpoint).Port;

    public override void Dispose()
    {
        base.Dispose();
        silent.Dispose();
        host.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Answers for whatever name is asked, so "localhost" has just these addresses, in this order.
    /// </summary>
    static void resolve(params string[] addresses) => Dialer.resolve = _ => [.. addresses.Select(IPAddress.Parse)];

    // Linux lists the address of each connection, with state 2 while it is unanswered.
    bool isCalling() => OperatingSystem.IsLinux() && File.ReadLines("/proc/net/tcp").Any(call => call.Contains($":{port:X4} 02 "));

    [Theory]
    [InlineData(SILENT, "127.0.0.1")]
    [InlineData(REFUSING, SILENT, UNKNOWN_KIND, "127.0.0.1")]
    public void The_game_and_the_list_use_any_address_that_answers(params string[] addresses)
    {
        resolve(addresses);
        Session_ME.gI().connect("localhost", port);
        until(host.Pending, "the game");
        using TcpClient game = host.AcceptTcpClient();
        // The session must have its line before the download starts, so that the next pending
        // connection is the request's.
        until(() => !Session_ME.gI().connecting, "the line");

        Task<string> list = Net.download(new($"http://localhost:{port}/list"));
        until(host.Pending, "the request");
        using TcpClient request = host.AcceptTcpClient();
        request.GetStream().ReadByte();
        request.GetStream().Write("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\na:b:1"u8);
        until(() => list.IsCompletedSuccessfully, "the list");
        // Calls to the silent address must be ended once another address has answered. Without
        // Linux's table, this passes at once.
        until(() => !isCalling(), "the end of the other calls");
    }

    [Fact]
    public void A_cancelled_login_ends_its_connection_attempts()
    {
        resolve(SILENT);
        Session_ME.gI().connect("localhost", port);
        // Closing before the call is under way would prove nothing, so the test first sees it in
        // the table.
        if (OperatingSystem.IsLinux()) until(isCalling, "the call");
        Session_ME.gI().close();
        until(() => !isCalling(), "its end");
        Assert.False(GameCanvas.isConnectFail);
    }

    /// <summary>
    /// The family of the first address leads and each family keeps its own order: three of IPv6 and
    /// two of IPv4 give 6, 4, 6, 4, 6.
    /// </summary>
    [Theory]
    [InlineData("2001:db8::1 2001:db8::2 2001:db8::3 192.0.2.1 192.0.2.2", "2001:db8::1 192.0.2.1 2001:db8::2 192.0.2.2 2001:db8::3")]
    [InlineData("192.0.2.1 192.0.2.2 2001:db8::1", "192.0.2.1 2001:db8::1 192.0.2.2")]
    public void IPv4_and_IPv6_addresses_alternate(string addresses, string called) =>
        Assert.Equal(called, string.Join(' ', Dialer.takeTurns([.. addresses.Split(' ').Select(IPAddress.Parse)])));

    [Fact]
    public void Keep_alive_starts_before_a_router_drops_the_connection()
    {
        // In seconds, as TcpKeepAliveTime counts.
        const int SHORTEST_MEMORY = 30;
        using Socket line = Dialer.connect("127.0.0.1", port, TestContext.Current.CancellationToken);
        Assert.NotEqual(0, line.GetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive));
        Assert.InRange((int)line.GetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime), 1, SHORTEST_MEMORY);
    }
}
