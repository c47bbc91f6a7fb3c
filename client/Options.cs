/*
 * Turns the command line into settings, on top of defaults that the build may supply through
 * AppContext. The constructor reads the arguments from left to right, as pairs of name and value
 * except for --bots, and stops with an exception at the first fault. Whether the build names an
 * operator's servers also decides if --bots is explained and accepted.
 */
namespace Kessar;

/// <summary>The options of the command line.</summary>
public sealed class Options
{
    public static string Help => $"""
        Kessar, a side-scrolling online role-playing game.

          --servers URL        fetch the lists of game servers from this host;
                               without it, {(operatorsServers == null ? "a practice server on this machine is started" : $"they come from {operatorsServers}")}
          --account-site URL   the host on which players sign in by browser
          --terms URL          the page of the terms, unless the server names one
          --recovery URL       the page for a forgotten password, unless the server names one
          --data DIR           keep records, settings and the log in this folder, which belongs to one running game;
                               without it, the log is {Path.Combine(DataFolder.root, LogFile.NAME)}{(isForPlayers ? "" : helpOnBots)}
          --help               show this text
        """;

    /// <summary>
    /// The empty first line supplies the line break after the path of the log, where Help appends
    /// this text.
    /// </summary>
    const string helpOnBots = """

          --bots               let the chat line "checkccu20" bring twenty bots to the chosen server, for a load test;
                               KESSAR_BOT_PASSWORD in the environment sets the password of their accounts
        """;

    /// <summary>The names by which the build passes on the operator's servers and account site.</summary>
    public const string SERVERS = "Kessar.Servers", ACCOUNT_SITE = "Kessar.AccountSite";

    /// <summary>
    /// Null if the build names no servers; the practice server is then the default.
    /// </summary>
    static Uri operatorsServers => setByOperator(SERVERS);

    // The operator names addresses when building the players' folder.
    static Uri setByOperator(string name) => UIApplicationBridge.webPage(AppContext.GetData(name) as string);

    // A players' folder has no load test: only the operator runs one.
    static bool isForPlayers => operatorsServers != null;

    /// <summary>Null for the practice server.</summary>
    public Uri Servers { get; private set; } = operatorsServers;
    /// <summary>
    /// Initialisers run before the constructor's body, so the operator's address is a default that
    /// --account-site replaces.
    /// </summary>
    public string AccountSite { get; private set; } = hostOf(setByOperator(ACCOUNT_SITE));
    public string Terms { get; private set; } = "";
    public string Recovery { get; private set; } = "";
    public string Data { get; private set; } = DataFolder.root;
    public bool Bots { get; private set; }

    /// <summary>
    /// Cuts off path and query after the host and port; null becomes an empty string.
    /// </summary>
    static string hostOf(Uri page) => page?.GetLeftPart(UriPartial.Authority) ?? "";

    /// <summary>Throws a FormatException that names the fault.</summary>
    public Options(string[] args)
    {
        for (int i = 0; i < args.Length; i++)
        {
            string name = args[i];
            // Handled before a value is fetched, since --bots has none and would swallow the next
            // option. In a players' folder it falls through to the switch and is refused like an
            // unknown name.
            if (name == "--bots" && !isForPlayers)
            {
                Bots = true;
                continue;
            }

            // Moves on to the value, and the loop then to the next name: a name at 0 has its value
            // at 1, and the next name is at 2. Past the end the value is null, which the cases
            // below report.
            string value = args.ElementAtOrDefault(++i);
            switch (name)
            {
                case "--servers":
                    Servers = link();
                    break;
                case "--account-site":
                    AccountSite = hostOf(link());
                    break;
                case "--terms":
                    Terms = link().AbsoluteUri;
                    break;
                case "--recovery":
                    Recovery = link().AbsoluteUri;
                    break;
                case "--data":
                    // Checked here because GetFullPath would throw a different exception than the
                    // promised FormatException.
                    if (string.IsNullOrEmpty(value)) throw new FormatException("--data needs a folder.");
                    // Made absolute now, so a later change of the current folder does not move the
                    // data.
                    Data = Path.GetFullPath(value);
                    break;
                default:
                    throw new FormatException($"'{name}' is no option.");
            }

            // Called only by the cases that need an address, so a folder is not tested as one.
            Uri link() => UIApplicationBridge.webPage(value) ?? throw new FormatException($"{name} needs an address that begins with http:// or https://.");
        }
    }
}
