/*
 * Sets up the practice server, takes connections and shuts everything down in order. The
 * constructor loads the world and the accounts, opens the port, then starts the game thread and
 * its repeated work. Serve runs once for each connection, outside the game thread, and posts
 * whatever touches the game. Requests thus meet the timers on one thread, in the order of posting.
 * Dispose runs the last work, which saves, before it lets go of the accounts.
 */
using System.Net;
using System.Net.Sockets;
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>A server to play and to test against, on this machine only.</summary>
public sealed class PracticeServer : IDisposable
{
    /// <summary>
    /// Both in seconds, as GameThread.Every takes them: four ticks a second, and a save each
    /// minute.
    /// </summary>
    const double Tick = 0.25, TimeToSave = 60;

    readonly ServerOptions options;
    readonly TcpListener listener;
    readonly ServerList list;
    readonly ServerLog log;
    readonly AccountStore accounts;
    readonly GameThread thread;
    readonly Game game;
    int connections;

    public PracticeServer(ServerOptions options)
    {
        this.options = options;
        log = new ServerLog(options.Log);
        WorldData world = WorldData.In(options.WorldFolder);
        int[] grown = [.. world.Items.Where(item => item.HasGrown).Select(item => item.Id)];
        if (grown.Length > 0) log.Line($"items.tsv: shops show a range below each value, so values within its width have grown by it, of the items {string.Join(' ', grown)}");
        accounts = new AccountStore(options.AccountFolder);
        new Leftovers(world, log).LetGo(accounts);

        listener = new TcpListener(IPAddress.Loopback, options.Port);
        // Must come before the list is made: with port 0 the system picks the number here, and
        // Port reads it from the listener.
        listener.Start();
        list = new ServerList(options.ListPort, $"Practice:{Server.Game.Host}:{Port}:1\n", log);
        thread = new GameThread(failure => log.Line("FAILED: " + failure), isStepped: options.SteppedWithSeed != null);
        game = new Game(world, accounts, thread, log, Faults)
        {
            List = list, Port = Port, FixedCode = options.Code, RegisterFirst = options.RegisterFirst, Outfitted = options.Outfitted,
            Random = options.SteppedWithSeed is { } seed ? new(seed) : new(),
        };
        // Timers belong to the game thread, so even setting them up is posted.
        thread.Post(() => thread.Every(Tick, game.Tick));
        thread.Post(() => thread.Every(Market.Beat, game.Market.Tick));
        accounts.FaultCameOrWent += game.TellOfSaving;
        thread.Post(() => thread.Every(TimeToSave, accounts.Save));
        _ = Task.Run(() => world.Blobs(0)); // ready before the first client asks
        // Comes last, since Serve uses the game and its thread.
        _ = Callers.Serve(listener, Serve, log);
    }

    public Faults Faults { get; } = new();

    /// <summary>The game, for tests of a stepped server between two of its steps.</summary>
    internal Game Game => game;

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>The address of the server list, without its path.</summary>
    public string ListAddress => list.Address;

    /// <summary>Lets time pass, before any later request.</summary>
    public void Advance(double seconds) => thread.Post(() => thread.Advance(seconds));

    async Task Serve(TcpClient socket)
    {
        if (Faults.RefuseConnections)
        {
            socket.Close();
            return;
        }
        var connection = new Connection(socket);
        // Connections are served at the same time, so the number is raised atomically and no two
        // clients share one.
        var client = new Client(game, connection, Interlocked.Increment(ref connections));
        thread.Post(() => game.Clients.Add(client));
        if (Faults.CloseAfter is { } time) _ = Task.Delay(time).ContinueWith(_ => connection.Close());
        try
        {
            await connection.Run((first, payload) =>
            {
                options.Received?.Invoke(first, payload);
                // The task completes once the answer has run on the game thread, which lets the
                // connection wait for it.
                return thread.Run(() => Requests.Answer(client, first, payload));
            });
        }
        finally
        {
            // Runs however the connection ends. The queue keeps its order, so the client has been
            // added before it is removed.
            thread.Post(() => Goodbye(client));
        }
    }

    void Goodbye(Client client)
    {
        log.Line($"{client.Name} is gone");
        game.Clients.Remove(client);
        client.LeaveGame();
    }

    public void Dispose()
    {
        listener.Stop();
        list.Dispose();
        // Posted before the thread is disposed, which takes no more work but runs what is queued.
        // The accounts go last, because this step still saves into them.
        thread.Post(game.Close);
        thread.Dispose();
        accounts.Dispose();
    }
}
