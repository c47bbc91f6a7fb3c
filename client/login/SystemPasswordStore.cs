using Microsoft.Identity.Client.Extensions.Msal;

namespace Kessar;

/// The system's own: the secret service of Linux, the keychain of macOS, the data protection of Windows.
/// Where there is none, nothing is kept. It may ask its owner to unlock it, so it works aside, one call after the other.
public sealed class SystemPasswordStore(Func<Storage> open) : IPasswordStore
{
    static readonly Lock gate = new();
    static Task last = Task.CompletedTask;

    readonly Lazy<Storage> storage = new(open);

    public SystemPasswordStore() : this(openSystem) { }

    public Task<string> load(string userName) => queue("", () =>
    {
        if (storage.Value.ReadData() is not { Length: > 0 } data) return "";
        DataInputStreamQor entry = new(Util.cast(data));
        return entry.readUTF() == userName ? entry.readUTF() : "";
    });

    public void save(string userName, string password) => queue(true, () =>
    {
        if (password == "") storage.Value.Clear();
        else
        {
            DataOutputStreamQor entry = new();
            entry.writeUTF(userName);
            entry.writeUTF(password);
            storage.Value.WriteData(Util.cast(entry.toByteArray()));
        }
        return true;
    });

    /// Each folder of records has a password of its own.
    static Storage openSystem()
    {
        string folder = Path.GetDirectoryName(Path.GetFullPath(RmsQor.folder));
        return Storage.Create(new StorageCreationPropertiesBuilder("password", folder)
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
