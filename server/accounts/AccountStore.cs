using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Kessar.Server;

/// <summary>All accounts and clans, in memory and, if a folder is given, in one file: an exchange between two characters is saved for both or for neither.</summary>
sealed class AccountStore : IDisposable
{
    readonly string? file;
    FileStream? claim;

    // Whether the file holds this game, as read or as written.
    bool isOwnFile;

    // Hash of the file's content; null until this game has been written.
    byte[]? digest;

    // Path under which the next save keeps the previous file; null for not at all.
    string? former;

    readonly Dictionary<string, Account> accounts = new(StringComparer.OrdinalIgnoreCase);

    // Kept apart from people's accounts and in memory only, so a fast hash is enough for their passwords.
    readonly Dictionary<string, (Account Account, byte[] Digest)> bots = new(StringComparer.OrdinalIgnoreCase);

    public AccountStore(string? folder)
    {
        if (folder is null) return;

        folder = Path.GetFullPath(folder);
        claim = SavedGameClaim.Take(folder);
        file = Path.Combine(folder, "accounts.json");
        if (!File.Exists(file)) return;
        try
        {
            Saved? saved = Parse(File.ReadAllText(file));
            foreach (Account account in saved?.Accounts ?? []) accounts[account.Name] = account;
            Clans.AddRange(saved?.Clans ?? []);
            SideQuests = saved?.SideQuests;
            isOwnFile = true;
        }
        catch (Exception e) when (e is JsonException or UnauthorizedAccessException)
        {
            throw new InvalidDataException($"{file}: {e.Message} To begin a new game, move this file away.", e);
        }
    }

    // Older files are a bare list of accounts.
    static Saved? Parse(string json) =>
        json.TrimStart().StartsWith('[') ? new(JsonSerializer.Deserialize<Account[]>(json), []) : JsonSerializer.Deserialize<Saved>(json);

    public List<Clan> Clans { get; } = [];

    /// <summary>Names of the side quests, in the order by which characters number them. Older saved games lack this.</summary>
    public string[]? SideQuests { get; set; }

    public Account? Find(string name) => accounts.GetValueOrDefault(name);

    public Account Add(string name, PasswordHash? password) => accounts[name] = new() { Name = name, Password = password };

    /// <summary>The account of a bot, created at its first login; null for a wrong password.</summary>
    public Account? OfBot(string name, string password)
    {
        byte[] digest = SHA256.HashData(Encoding.UTF8.GetBytes(password));
        if (!bots.TryGetValue(name, out var bot)) bots[name] = bot = (new() { Name = name }, digest);
        return CryptographicOperations.FixedTimeEquals(bot.Digest, digest) ? bot.Account : null;
    }

    /// <summary>Removes the account, and its character's name from all lists of friends and enemies.</summary>
    public void Remove(Account account)
    {
        if (Find(account.Name) == account) accounts.Remove(account.Name);
        else bots.Remove(account.Name);
        if (account.Character is not { } character) return;
        foreach (List<string> names in NameLists) names.Remove(character.Name);
    }

    public string FreeName()
    {
        while (true)
        {
            string name = "khach" + Random.Shared.Next(10_000, 1_000_000);
            if (Find(name) is null) return name;
        }
    }

    /// <summary>All characters except those of bots.</summary>
    public IEnumerable<Character> SavedCharacters => accounts.Values.Select(account => account.Character).OfType<Character>();

    public IEnumerable<Character> Characters => SavedCharacters.Concat(bots.Values.Select(bot => bot.Account.Character).OfType<Character>());

    public Character? FindCharacter(string name) => Characters.FirstOrDefault(character => character.Name == name);

    IEnumerable<List<string>> NameLists => Characters.SelectMany(character => new[] { character.Friends, character.Enemies });

    public bool HasCharacter(string name) => Characters.Any(character => character.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Renames a character, also in its clan and everybody's lists.</summary>
    public void Rename(Character character, string name)
    {
        foreach (List<string> names in NameLists)
            if (names.IndexOf(character.Name) is >= 0 and var place) names[place] = name;
        foreach (Clan clan in Clans)
            if (clan.Find(character.Name) is { IsActor: false } member) member.Name = name;
        character.Name = name;
    }

    public int NextCharacterId() => Characters.Select(character => character.Id).DefaultIfEmpty().Max() + 1;

    /// <summary>Makes the next save keep the file as it was read. Returns the path of the copy.</summary>
    public string? KeepFormer() => former = Path.ChangeExtension(file, $"{DateTime.Now:yyyy-MM-dd-HHmmss}.json");

    /// <summary>Why the last save failed; null when all is saved.</summary>
    public string? Fault { get; private set; }

    /// <summary>Raised when saving begins to fail, and when it works again.</summary>
    public event Action? FaultCameOrWent;

    /// <summary>Saves all accounts. After a failure the game goes on, and the next save tries again.</summary>
    public void Save()
    {
        if (file is null) return;
        bool wasSaved = Fault is null;
        try
        {
            Write(file);
            Fault = null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Fault = e.Message;
        }
        bool isSaved = Fault is null;
        if (isSaved != wasSaved) FaultCameOrWent?.Invoke();
    }

    void Write(string file)
    {
        byte[] content = JsonSerializer.SerializeToUtf8Bytes(new Saved(accounts.Values, Clans, SideQuests));
        byte[] newDigest = SHA256.HashData(content);
        bool isSame = newDigest.AsSpan().SequenceEqual(digest);
        if (isSame && File.Exists(file)) return;
        // A folder that was out of reach at the start may hold another game.
        if (!isOwnFile && File.Exists(file)) throw new IOException($"{file} was not there at the start, and is not written over.");
        string folder = Path.GetDirectoryName(file)!;
        Directory.CreateDirectory(folder);
        claim ??= SavedGameClaim.Take(folder);
        string next = file + ".new";
        // Flush reports no errors on Linux, so the write itself has to reach the disk.
        using (FileStream stream = new(next, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0, FileOptions.WriteThrough))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        if (former is not null && File.Exists(file)) File.Copy(file, former, overwrite: true);
        Replace(file, next);
        (isOwnFile, former, digest) = (true, null, newDigest);
    }

    // On Windows, a virus scanner or an indexer may hold the file for a moment.
    static void Replace(string file, string next)
    {
        const int Tries = 20, Pause = 50;
        for (int left = OperatingSystem.IsWindows() ? Tries : 0; ; left--)
        {
            try
            {
                File.Move(next, file, overwrite: true);
                return;
            }
            catch (Exception e) when (left > 0 && e is (IOException or UnauthorizedAccessException))
            {
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>Releases the saved game for the next server.</summary>
    public void Dispose() => claim?.Dispose();

    sealed record Saved(IEnumerable<Account>? Accounts, IEnumerable<Clan>? Clans, string[]? SideQuests = null);
}
