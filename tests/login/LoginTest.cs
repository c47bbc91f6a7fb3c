using System.Net;
using System.Net.Sockets;
using System.Text;
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>The login screen with a list of servers that the test gives. Requests are only noted, and nobody answers.</summary>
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

    /// <summary>Where a connection comes up and stays quiet.</summary>
    protected int port => ((IPEndPoint)silent.LocalEndpoint).Port;

    /// <summary>A new run with the records of the last one.</summary>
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

    /// <summary>Exactly these frames were sent since the last look.</summary>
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
