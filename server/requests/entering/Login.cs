/*
 * Handles the first two messages of a connection. Introduce stores the language, decides whether
 * the client is a bot, and answers a full introduction with settings and links. LogIn then takes
 * one of three ways, for bots, quick play or a password, and each ends in Refuse or Accept. Accept
 * uses up the surprise waiting on the account, and Announce ties the account to the client and
 * sends the data versions. Introduce has to come first, because LogIn reads the message
 * differently for a bot.
 */
namespace Kessar.Server;

/// <summary>The first messages of a connection, up to the announcement of the data versions.</summary>
static class Login
{
    const int FirstServer = 1;

    /// <summary>
    /// These numbers travel in the messages: LogIn reads one, and Announce sends it back with the
    /// name and the password. A cast from a byte accepts other values too, and they end in the
    /// refusal in LogIn.
    /// </summary>
    enum Kind : byte { QuickPlay = 2, Account = 3, OldAccount = 6 }

    public static void Introduce(Client client, ByteReader fields)
    {
        fields.Byte(); // kind of client
        fields.Byte(); // zoom
        fields.Text(); // device
        // Set before the early return for short messages, because refusals to bots are written in
        // this language too.
        client.Language = fields.Byte();
        // A message that ends after the language marks a bot. Nothing more can be read from it,
        // and it gets no answer here.
        bool isShort = fields.Left == 0;

        // After the login this stays: a person would get the help for bots, and would not be saved.
        if (client.Account is null) client.IsBot = isShort;
        if (isShort) return;

        fields.Byte(); // server
        fields.Text(); // version
        string clientId = fields.Text();

        ServerList list = client.Game.List;
        client.Send(LoginCommand.ClientInfo, w =>
        {
            w.Bool(false).Bool(false); // no store review, no inspection
            w.Bool(true); // purchases are offered
            w.Text(list.Link("fanpage")).Text(list.Link("group")).Text("");
            w.Bool(false);
            w.Bool(false).Bool(false).Text("");
            // A client that has an id gets the same one back; an empty one is replaced by 32 new
            // hexadecimal digits.
            w.Text(clientId != "" ? clientId : Guid.NewGuid().ToString("N"));
            w.Bool(false).Bool(false).Bool(false); // nothing hidden, short registration form
            w.Bool(true); // fashion collections
            w.Bool(false);
            w.Text(list.Link("verification"));
            w.Bool(false); // the stall market is open
            w.Text(list.Link("terms")).Text(list.Link("password"));
        });
    }

    public static void LogIn(Client client, ByteReader fields)
    {
        if (client.IsBot)
        {
            // C# evaluates named arguments in the order in which they are written, so the name is
            // read before the password, as the message has them.
            AsBot(client, name: fields.Line(), password: fields.Text());
            return;
        }

        var kind = (Kind)fields.Byte();
        string name = fields.Line();
        // Only the two account kinds have their password read. For the others it is empty, and
        // what follows the name stays unread.
        string password = kind is Kind.Account or Kind.OldAccount ? fields.Text() : "";

        switch (kind)
        {
            case Kind.QuickPlay:
                QuickPlay(client, name);
                break;
            case Kind.Account or Kind.OldAccount:
                WithPassword(client, kind, name, password);
                break;
            default:
                Refuse(client, Notices.OnlyOwnAccounts);
                break;
        }
    }

    /// <summary>
    /// The account gets the kind Account but an empty password, so Announce sends no password back
    /// to the bot.
    /// </summary>
    static void AsBot(Client client, string name, string password)
    {
        if (name == "" || password == "") Refuse(client, Notices.NameAndPassword);
        else if (client.Game.Accounts.OfBot(name, password) is { } account) Accept(client, account, Kind.Account, password: "");
        else Refuse(client, Notices.WrongPassword);
    }

    /// <summary>
    /// A name whose account has a password is refused. An account without one is entered by its
    /// name, and an unknown name gets a new account without a password. If the unknown name is
    /// empty, FreeName supplies one.
    /// </summary>
    static void QuickPlay(Client client, string name)
    {
        AccountStore accounts = client.Game.Accounts;
        Account? account = accounts.Find(name);
        if (account?.Password is not null)
        {
            Refuse(client, Notices.WrongPassword);
            return;
        }
        Accept(client, account ?? accounts.Add(name != "" ? name : accounts.FreeName(), password: null), Kind.QuickPlay, "");
    }

    /// <summary>
    /// The order of the checks matters: empty fields are refused before an account could be added
    /// for them, and an unknown name makes a new account only if the game does not demand
    /// registration first. Comparing with "!= true" also refuses an account that has no password,
    /// such as one made by quick play.
    /// </summary>
    static void WithPassword(Client client, Kind kind, string name, string password)
    {
        AccountStore accounts = client.Game.Accounts;
        Account? account = accounts.Find(name);
        if (name == "" || password == "") Refuse(client, Notices.NameAndPassword);
        else if (account is null && client.Game.RegisterFirst) Refuse(client, Notices.NoSuchAccount);
        else if (account is null) Accept(client, accounts.Add(name, PasswordHash.Of(password)), kind, password);
        else if (account.Password?.Fits(password) != true) Refuse(client, Notices.WrongPassword);
        else Accept(client, account, kind, password);
    }

    public static void Refuse(Client client, World.Text reason) => client.Send(LoginCommand.Login, w => w.Text(reason.In(client.Language)));

    static void Accept(Client client, Account account, Kind kind, string password)
    {
        Surprise surprise = account.NextLogin;
        // Cleared before it is acted on, so a surprise counts for one login, and the next attempt
        // after a refusal goes through normally.
        account.NextLogin = Surprise.None;
        if (surprise is Surprise.Refusal) Refuse(client, Notices.Banned);
        else if (surprise is Surprise.Maintenance) client.Send(LoginCommand.Maintenance);
        else Announce(client, account, kind, password, surprise);
    }

    // Clients show the button for switching to a clone only if this number is not 0.
    static int CountClones(Game game, Character? self) =>
        self is not null && game.World.Classes[self.Class].Skills.Any(skill => skill.CallsClone && self.Skills.ContainsKey(skill.Id)) ? 1 : 0;

    /// <summary>
    /// The earlier connection of the same account is closed and this client leaves the game before
    /// the account is assigned, so one account is not played by two open clients.
    /// </summary>
    static void Announce(Client client, Account account, Kind kind, string password, Surprise surprise)
    {
        Game game = client.Game;
        if (game.Clients.Find(other => other != client && !other.IsClosed && other.Account == account) is { } earlier)
            earlier.Disconnect(Notices.LoggedInElsewhere);
        client.LeaveGame();
        client.Account = account;
        client.IsReady = false;
        client.IsMoved = surprise is Surprise.OtherAddress;
        client.SaveAccount();

        World.DataBlobs blobs = game.World.Blobs(client.Language);
        // Only two surprises need a picture. The code is kept on the client because
        // Registration.Verify compares the typed number with it later.
        CodePicture? code = (surprise is Surprise.PictureCode or Surprise.BirthDate) ? game.DrawCode() : null;
        if (code is not null) client.Code = code;
        client.Send(ServiceCommand.Versions, w =>
        {
            // The client reads these fields by position, so their order and types must stay as
            // they are.
            w.Int(blobs.Data.Version).Int(blobs.Maps.Version).Int(blobs.Skills.Version).Int(blobs.Items.Version);
            w.Int(blobs.Exits.Version).Int(blobs.BattlePass.Version);
            w.Bool(false).Bool(false); // no inspection, no store review
            w.Byte(FirstServer).Text("Practice");
            w.Bool(false);
            w.Text(Guid.NewGuid().ToString("N")); // no server asks for this token again
            w.Int(blobs.MapRecords.Version);
            w.Byte(CountClones(game, account.Character));
            w.Int(blobs.Decorations.Version);
            w.Bool(false); // menus choose the entry that a quest needs
            w.Bool(false);
            w.Byte((int)kind).Text(account.Name).Text(password); // what the client keeps for the next time
            w.Bool(false);
            // Without a code the block is empty and the message ends here. The name, mail and
            // birth date flag follow only with a picture.
            w.Block(code?.Png ?? []);
            if (code is not null) w.Text(account.Name).Text(account.Mail).Bool(surprise is Surprise.BirthDate);
        });
    }
}
