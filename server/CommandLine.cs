namespace Kessar.Server;

/// <summary>What the program was started with. The owner is a process, 0 for none.</summary>
sealed record CommandLine(ServerOptions Options, int Owner)
{
    public const string Usage = """
        kessar-server [--port N] [--list-port N] [--data FOLDER] [--world FOLDER] [--owner PROCESS]
        Port 0 takes a free one. With an owner, the server saves and ends when that process ends or closes the server's input.
        """;

    /// <summary>Null when the arguments do not follow the usage.</summary>
    public static CommandLine? Parse(string[] args)
    {
        ServerOptions options = new() { RegisterFirst = true, Log = Console.WriteLine };
        int owner = 0;
        foreach (string[] option in args.Chunk(2))
        {
            switch (option)
            {
                case ["--port", var text] when ushort.TryParse(text, out ushort port): options = options with { Port = port }; break;
                case ["--list-port", var text] when ushort.TryParse(text, out ushort port): options = options with { ListPort = port }; break;
                case ["--data", var folder]: options = options with { AccountFolder = folder }; break;
                case ["--world", var folder]: options = options with { WorldFolder = folder }; break;
                case ["--owner", var text] when int.TryParse(text, out owner): break;
                default: return null;
            }
        }
        return new(options, owner);
    }
}
