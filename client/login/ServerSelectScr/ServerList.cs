using System.Globalization;
using Kessar.Engine;

namespace Kessar;

// The list of game servers: fetched at every login, and saved in case that fails.
public partial class ServerSelectScr
{
    const string RECORD = "saveIPSv";

    /// <summary>The record counts in a signed byte.</summary>
    const int MOST = sbyte.MaxValue;

    /// <summary>Empty answers in a row before the player is told.</summary>
    const int TRIES = 3;

    /// <summary>The host of the testers' list, and a machine of the developers' network that stands for this one.</summary>
    public static string hostTest = "http://127.0.0.1", ipLocal = "10.173.61.219";

    /// <summary>A list is being fetched.</summary>
    public static bool isGetIP;

    int emptyReplies;

    /// <summary>Tells that there is no list, and offers to try again.</summary>
    UIObject objNoList;

    record Server(string Name, string Host, int Port, int Id);

    /// <summary>The list as received. In the game's own lists, a channel's address may have replaced its server's.</summary>
    static Server[] listed = [];

    /// <summary>The chosen server's name in the list.</summary>
    public static string chosenName => GameMidlet.nameSV?.ElementAtOrDefault(GameMidlet.indexServer);

    public void getListIP()
    {
        isGetIP = true;
        objNoList?.Destroy();
        string file = (Service.CLIENT_TYPE, isApk, isTest) switch
        {
            (Service.IOS, _, _) => $"sv_ios_{GameMidlet.VERSIONNum}.txt",
            (Service.ANDROID, false, _) => $"{GameMidlet.VERSIONNum}/android.txt",
            (Service.PC, _, true) => "sv/sv_g_text2.txt",
            _ => "sv_pc_zorvek.txt",
        };
        if (isTest) Net.connectHTTP($"{hostTest}/krov/{file}", new IActionIP(this), noList);
        else Net.connectServers($"/krov/{file}", new IActionIP(this), noList);
    }

    public void setIP(string text)
    {
        if (GameCanvas.currentScr != this) return;
        if (!readList(text))
        {
            emptyReplies++;
            if (emptyReplies < TRIES) getListIP();
            else noList();
            return;
        }
        isGetIP = false;
        emptyReplies = 0;
        objNoList?.Destroy();
        createLists();
        if (StartGameScr.isStart && !isLoginAgain && !isChangeKenh) setClient();
    }

    /// <summary>One server a line; other lines are skipped. Without a server the old list stays.</summary>
    static bool readList(string text)
    {
        // A network that requires a consent first answers with its own page.
        bool isPage = text.TrimStart().StartsWith('<');
        if (isPage) return false;

        Server[] servers = [.. text.Split('\r', '\n').Select(readServer).Where(server => server != null).Take(MOST)];
        if (servers.Length == 0) return false;

        // During a login, also an automatic one, a server that is no longer listed stays until the next login.
        bool isLoggingIn = isLoginAgain || GameCanvas.currentPop is SDKPopup || Session_ME.isServerDue;
        Server chosen = isLoggingIn ? listed.ElementAtOrDefault(GameMidlet.indexServer) : readRecord()?.server;
        int place = chosen == null ? 0 : find(chosen, servers);
        if (place < 0 && isLoggingIn) (servers, place) = ([chosen, .. servers.Take(MOST - 1)], 0);
        if (place < 0) onServerGone(chosen);
        setList(servers);
        GameMidlet.indexServer = (sbyte)Math.Max(place, 0);
        return true;
    }

    /// <summary>The chosen server is no longer listed. It may come back, so it stays in the record until the player chooses another one, or enters one with a hero.</summary>
    static void onServerGone(Server server)
    {
        Endings.endConnection();
        GameCanvas.showNotice($"{server.Name}: {mText.T_MatMayChu}");
    }

    /// <summary>A line is name:host:port[:id]; null for any other.</summary>
    static Server readServer(string line)
    {
        string[] fields = line.Split(':', StringSplitOptions.RemoveEmptyEntries);
        if (fields.Length < 3) return null;

        string host = fields[1] == ipLocal ? "localhost" : fields[1];
        int? port = number(fields[2]);
        int? id = fields.Length > 3 ? number(fields[3]) : 0;
        bool isPort = port is > 0 and <= ushort.MaxValue;
        return isPort && id != null ? new(fields[0], host, port.Value, id.Value) : null;

        static int? number(string field) => int.TryParse(field, CultureInfo.InvariantCulture, out int value) ? value : null;
    }

    /// <summary>The server's index in a new list, -1 if it is gone. Its name or its address may have changed, but not both.</summary>
    static int find(Server server, Server[] servers)
    {
        int exact = Array.FindIndex(servers, other => isNamed(other) && isThere(other));
        if (exact >= 0) return exact;
        int moved = Array.FindIndex(servers, isNamed);
        return moved >= 0 ? moved : Array.FindIndex(servers, isThere);

        bool isNamed(Server other) => other.Name == server.Name;
        bool isThere(Server other) => (other.Host, other.Port) == (server.Host, server.Port);
    }

    static void setList(Server[] servers)
    {
        listed = servers;
        GameMidlet.nameSV = [.. servers.Select(server => server.Name)];
        GameMidlet.ipList = [.. servers.Select(server => server.Host)];
        GameMidlet.portList = [.. servers.Select(server => server.Port)];
        GameMidlet.idServerList = [.. servers.Select(server => server.Id)];
    }

    /// <summary>An earlier list is used meanwhile.</summary>
    void noList()
    {
        if (GameCanvas.currentScr != this) return;
        isGetIP = false;
        emptyReplies = 0;
        createNoList();
        createLists();
    }

    /// <summary>A server of the old list has answered, so the new one is not needed.</summary>
    public void onServerReached()
    {
        if (objNoList != null) objNoList.Destroy();
    }

    void createNoList()
    {
        objNoList?.Destroy();
        objNoList = mUILib.CreatePanel(objPopup, 0, 28, 240, 50, "noList");
        mUILib.createFont(objNoList, mText.khongTaiDuocServer, 0, -13, mUILib.TAHOMA_BORDER, 0xFFFFFF, 1);
        createButtonOK(objNoList, 0, 8, 70, mText.thuLai, new IActionAgain(this));
    }

    public static void saveIP()
    {
        DataOutputStreamQor record = new();
        record.writeByte(GameMidlet.indexServer);
        record.writeByte(listed.Length);
        foreach (Server server in listed)
        {
            record.writeUTF(server.Name);
            record.writeUTF(server.Host);
            record.writeInt(server.Port);
        }
        RmsQor.saveRMS(RECORD, record.toByteArray());
    }

    public static void loadIP()
    {
        if (readRecord() is not var (servers, server)) return;
        GameMidlet.indexServer = (sbyte)Array.IndexOf(servers, server);
        setList(servers);
    }

    /// <summary>The saved list, and the server that the player has chosen from it.</summary>
    static (Server[] servers, Server server)? readRecord()
    {
        if (RmsQor.loadRMS(RECORD) is not { } data) return null;
        try
        {
            DataInputStreamQor record = new(data);
            sbyte index = record.readByte();
            var servers = new Server[Math.Max((sbyte)0, record.readByte())];
            for (int i = 0; i < servers.Length; i++) servers[i] = new(record.readUTF(), record.readUTF(), record.readInt(), 0);
            return (servers, servers[index]);
        }
        catch (Exception e)
        {
            Out.printLine(e.Message);
            return null;
        }
    }

    class IActionIP(ServerSelectScr me) : IKActionTfield
    {
        public void perform(string text) => me.setIP(text);
    }

    class IActionAgain(ServerSelectScr me) : IActionQor
    {
        public void performAction() => me.getListIP();
    }
}
