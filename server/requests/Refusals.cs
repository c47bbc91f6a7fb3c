namespace Kessar.Server;

/// <summary>Overrides answers: an operator's server refuses much that this one grants. Only for tests, between two steps of a stepped server.</summary>
sealed class Refusals
{
    readonly Dictionary<Command, Action<Client, Action>> answers = [];

    /// <summary>
    /// Leaves out what the protocol does not promise: an NPC's words after the message of a quest, the first step of a new side quest, and reward windows.
    /// Two of these texts begin lessons in the client, about buying food and eating it, which are missing too.
    /// </summary>
    public bool OnlyPromised { get; set; }

    public void InWords(Command command) => answers[command] = (client, _) => Requests.Refuse(client, command, Notices.NothingHappens);

    public void BySilence(Command command) => answers[command] = (_, _) => { };

    public void Late(Command command, double seconds) => answers[command] = (client, grant) => client.Game.Thread.After(seconds, grant);

    /// <summary>Does something else than requested.</summary>
    public void Otherwise(Command command, Action<Player> answer) => answers[command] = (client, _) => answer(client.Player!);

    /// <summary>Grants the request again.</summary>
    public void End(Command command) => answers.Remove(command);

    public void Answer(Client client, Command command, Action grant)
    {
        if (answers.TryGetValue(command, out Action<Client, Action>? refuse)) refuse(client, grant);
        else grant();
    }
}
