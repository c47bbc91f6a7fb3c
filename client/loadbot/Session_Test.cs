using System.Globalization;

namespace Kessar;

/// <summary>The connection of one bot. Its end affects only that bot.</summary>
public class Session_Test : Session, IKActionTfield
{
    const string SERVER_LIST = "/sv/server_ob_2.txt";

    public ControllerTestGame messageHandler;

    /// <summary>The server's address is known or has been requested.</summary>
    public bool isGetIP;

    public string IPConnect;
    public int portConnect;

    /// <summary>Gets every message in both directions, for measurements.</summary>
    public Action<Message> onTraffic;

    // A list of servers that waits for the next update.
    string serverList;

    protected override IMessageHandler handler => messageHandler;

    /// <summary>A bot's session always keeps its controller.</summary>
    public override void setHandler(IMessageHandler messageHandler) { }

    public override void sendMessage(Message message)
    {
        onTraffic?.Invoke(message);
        base.sendMessage(message);
    }

    /// <summary>Main thread, once a step of the driver.</summary>
    public void update()
    {
        deliver();
        if (serverList is not { } text) return;
        serverList = null;
        setIP(text);
    }

    public void fetchIP()
    {
        isGetIP = true;
        Net.connectServers(SERVER_LIST, this, failed: () => perform(""));
    }

    public void perform(string text) => serverList = text;

    /// <summary>Connects to the last server of a list of lines "name:address:port".</summary>
    public void setIP(string text)
    {
        if (text.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries) is [.., var last])
        {
            string[] fields = last.Split(':', StringSplitOptions.RemoveEmptyEntries);
            (IPConnect, portConnect) = (fields[1], int.Parse(fields[2], CultureInfo.InvariantCulture));
        }
        connect(IPConnect, portConnect);
    }

    protected override void hand(Message message)
    {
        onTraffic?.Invoke(message);
        base.hand(message);
    }
}
