namespace Kessar.Server;

/// <summary>New accounts, and accounts whose players have to read a code off a picture.</summary>
static class Registration
{
    sealed record Form(string Name, string Password, string Phone, string Birthday, string Mail);

    public static void Open(Client client)
    {
        client.Code = client.Game.DrawCode();
        client.Send(ServiceCommand.PictureCode, w => w.Text(Notices.TypeCode.In(client.Language)).Bool(true).Block(client.Code.Png));
    }

    /// <summary>The request does not contain the code.</summary>
    public static void Register(Client client, ByteReader fields)
    {
        Form form = ReadForm(fields);
        AccountStore accounts = client.Game.Accounts;
        if (form.Name == "" || form.Password == "") client.Tell(Notices.NameAndPassword);
        else if (accounts.Find(form.Name) is not null) client.Tell(Notices.AccountTaken);
        else
        {
            Fill(accounts.Add(form.Name, PasswordHash.Of(form.Password)), form);
            accounts.Save();
            client.Send(LoginCommand.Register, w => w.Text(form.Name).Text(form.Password));
        }
    }

    public static void Verify(Client client, ByteReader fields)
    {
        short code = fields.Short();
        Form form = ReadForm(fields);
        if (client.Account is not { } account || client.Code?.Code != code)
        {
            client.Tell(Notices.WrongCode);
            return;
        }
        if (form.Password != "") account.Password = PasswordHash.Of(form.Password);
        Fill(account, form);
        client.Game.Accounts.Save();
        client.Send(LoginCommand.Verify, w => w.Text(account.Name).Text(form.Password));
    }

    static Form ReadForm(ByteReader fields)
    {
        string name = fields.Line();
        string password = fields.Text();
        fields.Text(); // full name
        string phone = fields.Line();
        string birthday = fields.Line();
        fields.Text(); // identity card
        fields.Byte(); // gender
        string mail = fields.Line();
        return new(name, password, phone, birthday, mail);
    }

    // A form sends an empty text for a field that it lacks, and two slashes for an empty date.
    static void Fill(Account account, Form form)
    {
        if (form.Phone != "") account.Phone = form.Phone;
        if (form.Birthday != "//") account.Birthday = form.Birthday;
        if (form.Mail != "") account.Mail = form.Mail;
    }
}
