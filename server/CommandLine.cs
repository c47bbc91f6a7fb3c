/*
 * Turns the program's arguments into options. Parse starts from defaults and lets each pair of
 * name and value make a changed copy, so a repeated option keeps its last value. Whatever fits no
 * case gives null, and Program then prints Usage and returns 2.
 */
namespace Kessar.Server;

/// <summary>The program's options. An owned server ends when its input closes.</summary>
sealed record CommandLine(ServerOptions Options, bool IsOwned)
{
    const string Owned = "--owned";

    public const string Usage = """
        kessar-server [--port N] [--list-port N] [--data FOLDER] [--world FOLDER] [--owned]
        Port 0 takes a free one. An owned server saves and ends when its input does: with the process that started it, if not before.
        """;

    /// <summary>Returns null if the arguments do not follow the usage.</summary>
    public static CommandLine? Parse(string[] args)
    {
        ServerOptions options = new() { RegisterFirst = true, Log = Console.WriteLine };
        // The owned flag has no value, so it must go before the rest is paired. A name without a
        // value stays alone in its chunk and fits no case.
        foreach (string[] option in args.Where(arg => arg != Owned).Chunk(2))
        {
            switch (option)
            {
                // ushort keeps a port within 0 to 65535: "70000" does not parse and ends in the
                // default case.
                case ["--port", var text] when ushort.TryParse(text, out ushort port): options = options with { Port = port }; break;
                case ["--list-port", var text] when ushort.TryParse(text, out ushort port): options = options with { ListPort = port }; break;
                case ["--data", var folder]: options = options with { AccountFolder = folder }; break;
                case ["--world", var folder]: options = options with { WorldFolder = folder }; break;
                default: return null;
            }
        }
        return new(options, args.Contains(Owned));
    }
}
