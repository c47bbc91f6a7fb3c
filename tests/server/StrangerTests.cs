using System.Net.Sockets;
using System.Text;

namespace Kessar.Server.Tests;

// Any web page can make the player's browser write to the server's ports.
public sealed class StrangerTests : IDisposable
{
    readonly PracticeServer server = new(new());

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_web_pages_request_is_cut_off_before_it_deletes_a_hero()
    {
        const string LoginAsMai = "E3 0007 8102 0003 4D6169", DeleteAccount = "E4 0001 BF";
        server.Game.Accounts.Add("Mai", password: null);
        // Taken for a message, "POS" announces that many bytes.
        string post = "POST / HTTP/1.1\r\n".PadRight(3 + ('O' << 8 | 'S'));

        Assert.True(IsCutOff(server.Port, [.. Encoding.ASCII.GetBytes(post), .. Convert.FromHexString((LoginAsMai + DeleteAccount).Replace(" ", ""))]));
        Assert.NotNull(server.Game.Accounts.Find("Mai"));
    }

    [Fact]
    public void An_endless_request_for_the_list_is_cut_off()
    {
        // Small enough to be sent before the server cuts the connection: otherwise .NET may report a timeout.
        const int LongerThanAllowed = 32 << 10;
        int port = new Uri(server.ListAddress).Port;

        Assert.True(IsCutOff(port, Encoding.ASCII.GetBytes("GET /".PadRight(LongerThanAllowed, 'a'))));
    }

    static bool IsCutOff(int port, byte[] sent)
    {
        using TcpClient page = new("127.0.0.1", port) { ReceiveTimeout = 10_000 };
        try
        {
            page.GetStream().Write(sent);
            return page.GetStream().ReadByte() < 0;
        }
        catch (IOException e)
        {
            return e.InnerException is SocketException { SocketErrorCode: not (SocketError.TimedOut or SocketError.WouldBlock) };
        }
    }
}
