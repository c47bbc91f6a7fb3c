namespace Kessar.Server;

/// <summary>Overrides answers: an operator's server refuses much that this one grants. Only for tests, between two steps of a stepped server.</summary>
sealed class Refusals
{
    readonly Dictionary<Command, Action<Client, Action>> answers = [];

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
