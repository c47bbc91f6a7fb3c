namespace Kessar.Server;

/// <summary>
/// Requests that are not answered as their rows say: an operator's server refuses much that this one grants. Only tests ask for it,
/// between two turns of a stepped server.
/// </summary>
sealed class Refusals
{
    readonly Dictionary<Command, Action<Client, Action>> answers = [];

    public void InWords(Command command) => answers[command] = (client, _) => Requests.Refuse(client, command, Notices.NothingHappens);

    public void BySilence(Command command) => answers[command] = (_, _) => { };

    /// <summary>Granted after so many seconds.</summary>
    public void Late(Command command, double seconds) => answers[command] = (client, grant) => client.Game.Thread.After(seconds, grant);

    /// <summary>Something else happens than what was asked for.</summary>
    public void Otherwise(Command command, Action<Player> answer) => answers[command] = (client, _) => answer(client.Player!);

    /// <summary>From now on it is granted.</summary>
    public void End(Command command) => answers.Remove(command);

    public void Answer(Client client, Command command, Action grant)
    {
        if (answers.TryGetValue(command, out Action<Client, Action>? refuse)) refuse(client, grant);
        else grant();
    }
}
