using Microsoft.Identity.Client.Extensions.Msal;

namespace Kessar;

/// <summary>
/// The system's own: the secret service of Linux, the keychain of macOS, the data protection of Windows.
/// Where there is none, nothing is kept. It may ask its owner to unlock it, so it works aside, one call after the other.
/// </summary>
public sealed class SystemPasswordStore(Func<Storage> open) : IPasswordStore
{
    static readonly Lock gate = new();
    static Task last = Task.CompletedTask;

    readonly Lazy<Storage> storage = new(open);

    public SystemPasswordStore() : this(openSystem) { }

    public Task<string> load(string userName) => queue("", () => read(userName));

    /// <summary>Not every store tells of a failure: only what can be read back counts as kept.</summary>
    public Task<bool> save(string userName, string password) => queue(false, () =>
    {
        if (password == "") storage.Value.Clear();
        else write(userName, password);
        return read(userName) == password;
    });

    string read(string userName)
    {
        if (storage.Value.ReadData() is not { Length: > 0 } data) return "";
        DataInputStreamQor entry = new(Util.cast(data));
        return entry.readUTF() == userName ? entry.readUTF() : "";
    }

    void write(string userName, string password)
    {
        DataOutputStreamQor entry = new();
        entry.writeUTF(userName);
        entry.writeUTF(password);
        storage.Value.WriteData(Util.cast(entry.toByteArray()));
    }

    // Each folder of records, and so each host, has a password of its own. Wipes spare a file named after the saved login.
    static Storage openSystem()
    {
        string folder = Path.GetFullPath(RmsQor.folder);
        return Storage.Create(new StorageCreationPropertiesBuilder("accloginqor.password", folder)
            .WithMacKeyChain("Kessar", folder)
            .WithLinuxKeyring("kessar", MsalCacheHelper.LinuxKeyRingDefaultCollection, "Kessar", new("folder", folder), new("kind", "login"))
            .Build());
    }

    static Task<T> queue<T>(T none, Func<T> work)
    {
        lock (gate)
        {
            Task<T> next = last.ContinueWith(_ => attempt(none, work), TaskScheduler.Default);
            last = next;
            return next;
        }
    }

    static T attempt<T>(T none, Func<T> work)
    {
        try
        {
            return work();
        }
        catch (Exception e)
        {
            Out.printLine3("no password store: " + e.GetType().Name);
            return none;
        }
    }
}
