using System.Net;
using System.Net.Sockets;
using System.Text;
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>The login screen with the test's own list of servers. Requests are only recorded, and nobody answers.</summary>
public abstract class LoginTest : GameTest
{
    protected const string Version = "'1.8.2'";

    readonly TcpListener silent = new(IPAddress.Loopback, 0);

    protected readonly RecordingSession session = new();

    protected LoginTest()
    {
        silent.Start();
        start();
    }

    protected static ServerSelectScr screen => GameCanvas.selectsvScr;
    protected static SDKPopup account => SDKPopup.gI();

    /// <summary>A port that accepts connections and stays silent.</summary>
    protected int port => ((IPEndPoint)silent.LocalEndpoint).Port;

    /// <summary>Starts the game again with the records of the last run.</summary>
    protected void start(bool hasList = true)
    {
        Session_ME.gI().close();
        begin(1280, 720);
        Out.debugLog = TextWriter.Null;
        Net.servers = () => $"http://127.0.0.1:{port}";
        Service.instance = new() { session = session };
        ServiceSDK.gI().session = session;
        StartScene.load();
        until(() => GameCanvas.currentScr is ServerSelectScr, "the login screen");
        if (hasList) screen.setIP($"One:127.0.0.1:{port}:7\nTwo:127.0.0.1:{port}:9");
        session.Sent.Clear();
    }

    /// <summary>Asserts that exactly these frames were sent since the last call.</summary>
    protected void sent(params string[] frames)
    {
        Assert.Equal(string.Join(" | ", frames.Select(frame => Convert.ToHexString(Util.cast(Wire.Bytes(frame))))), session.Bytes);
        session.Sent.Clear();
    }

    protected void type(string text)
    {
        Input.Typed.Append(text);
        frames(2);
    }

    protected void tab()
    {
        Input.Edit(new(EditAction.Tab, false));
        frames();
    }

    protected static string everyRecord() =>
        string.Concat(Directory.GetFiles(Path.GetDirectoryName(RmsQor.folder), "*", SearchOption.AllDirectories)
            .Select(file => File.ReadAllText(file, Encoding.Latin1)));

    public override void Dispose()
    {
        base.Dispose();
        silent.Dispose();
        GC.SuppressFinalize(this);
    }
}
