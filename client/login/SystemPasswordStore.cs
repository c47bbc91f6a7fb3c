using Microsoft.Identity.Client.Extensions.Msal;

namespace Kessar;

/// <summary>
/// The system's own store: the secret service of Linux, the keychain of macOS, the data protection of Windows. Without one, nothing is kept. It may ask
/// its owner to unlock it, so calls run in the background, one after the other.
/// </summary>
public sealed class SystemPasswordStore(Func<Storage> open, Func<Storage> openFormer = null) : IPasswordStore
{
    static readonly Lock gate = new();
    static Task last = Task.CompletedTask;

    readonly Lazy<Storage> storage = new(open);

    public SystemPasswordStore() : this(() => openSystem(RmsQor.folder), () => DataFolder.former == null ? null : openSystem(DataFolder.former)) { }

    /// <summary>A login that was copied from another folder has its password there, until it is saved here.</summary>
    public Task<string> load(string userName) => queue("", () =>
    {
        string own = read(storage.Value, userName);
        return own == "" && openFormer?.Invoke() is { } former ? read(former, userName) : own;
    });

    /// <summary>Saves the password. Not every store reports a failure: only what can be read back counts as saved.</summary>
    public Task<bool> save(string userName, string password) => queue(false, () =>
    {
        if (password == "") storage.Value.Clear();
        else write(userName, password);
        return read(storage.Value, userName) == password;
    });

    static string read(Storage storage, string userName)
    {
        if (storage.ReadData() is not { Length: > 0 } data) return "";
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

    // Each folder of records, and so each host, has a password of its own. Deleting records spares a file named after the saved login.
    static Storage openSystem(string records)
    {
        string folder = Path.GetFullPath(records);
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
