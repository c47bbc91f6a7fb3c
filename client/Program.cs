using System.Globalization;
using Kessar.Engine;
using Kessar.Engine.Desktop;

namespace Kessar;

static class Program
{
    const string Help = """
        Kessar, a side-scrolling online role-playing game.

          --servers URL  fetch the lists of game servers from this host;
                         without it, a practice server on this machine is started
          --data DIR     keep records, settings and the log in this folder
          --help         show this text
        """;

    static int Main(string[] args)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        Uri servers = null;
        for (int i = 0; i < args.Length; i++)
            switch (args[i])
            {
                case "--help" or "-h":
                    Console.WriteLine(Help);
                    return 0;
                case "--servers" when i + 1 < args.Length && Uri.TryCreate(args[i + 1], UriKind.Absolute, out servers) && servers.Scheme is "http" or "https":
                    i++;
                    break;
                case "--data" when i + 1 < args.Length:
                    RmsQor.folder = Path.Combine(Path.GetFullPath(args[++i]), "records");
                    break;
                default:
                    Console.Error.WriteLine($"'{args[i]}' is no option, or its value is missing or wrong.\n\n{Help}");
                    return 2;
            }

        string data = Path.GetDirectoryName(RmsQor.folder);
        LogFile.open(data);
        using PracticeServer practice = servers == null ? new(Path.Combine(data, "server")) : null;
        Net.servers = new(() => practice?.Address() ?? servers.GetLeftPart(UriPartial.Authority));
        GameLoop.Failed += Out.printError;
        Resources.Refused += static what => Out.printError("refused: " + what);
        Resources.Missing += static path => Out.printError("missing: " + path);
        StartScene.restoreSize();
        GameMidlet.checkZoomLevel(Engine.Screen.Width, Engine.Screen.Height);
        // All other work waits for the first picture: beside it, the window would take twice as long to open.
        Window.Run("Kessar", StartScene.load, opened: () =>
        {
            Resources.DrawsAhead = true;
            practice?.Start();
            Task.Run(LoadData.preload);
        });
        return 0;
    }
}
