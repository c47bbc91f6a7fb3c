namespace Kessar.Server;

static class Connecting
{
    public static void Ping(Client client)
    {
        double delay = Math.Max(client.PingDelay, client.Game.Faults.PingDelay.TotalSeconds);
        if (delay > 0) client.Game.Thread.After(delay, () => client.Send(MainCommand.Ping));
        else client.Send(MainCommand.Ping);
    }

    /// <summary>The sign-in through a web site never comes back into the client.</summary>
    public static void SignInByBrowser(Client client) => client.Tell(Notices.OnlyOwnAccounts);
}
