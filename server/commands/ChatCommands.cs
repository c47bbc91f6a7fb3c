/*
 * Finds the command that a chat line names and runs it with the rest of the line as its arguments.
 * The lookup and the help text both come from the same tables, so a command added to a table can
 * be run and is listed too. A name that no table has leads to the help.
 */
using System.Text;

namespace Kessar.Server;

/// <summary>Chat lines that begin with a slash.</summary>
static class ChatCommands
{
    static readonly CommandTable[] tables = [ShellCommands.Table, RewardCommands.Table, EventCommands.Table, ConnectionCommands.Table, PeopleCommands.Table, ClanCommands.Table, MapCommands.Table, OwnCommands.Table, FightCommands.Table, SmithCommands.Table];

    /// <summary>
    /// Must stay below tables, because static fields are initialized in the order of the text. Two
    /// commands of the same name would make ToDictionary throw, and then no chat command works.
    /// </summary>
    static readonly Dictionary<string, ChatCommand> byName = tables.SelectMany(table => table).ToDictionary(command => command.Name);

    public static IEnumerable<string> Names => byName.Keys;

    public static void Run(Player player, string line)
    {
        // The typed name is lowered but the table names are not, so a command must be declared in
        // lower case to be found. "/Item 13 5" gives the name "item" and the arguments "13 5".
        string name = line[1..].Split(' ')[0].ToLowerInvariant();
        if (byName.TryGetValue(name, out ChatCommand? command)) command.Run(player, new(line[(1 + name.Length)..].Trim(), player.Client.Language));
        else Help(player);
    }

    static void Help(Player player)
    {
        int language = player.Client.Language;
        var text = new StringBuilder();
        foreach (CommandTable table in tables)
        {
            text.Append(table.Title.In(language)).Append('\n');
            foreach (ChatCommand command in table)
                text.Append(Describe(command, language)).Append('\n');
        }
        ShellCommands.Alert(player, text.ToString());
    }

    static string Describe(ChatCommand command, int language) => $"/{command.Name} {command.Usage.In(language)}".TrimEnd() + ": " + command.Meaning.In(language);
}
