namespace Kessar;

/// <summary>Keeps the password of the saved login from one run to the next, out of everybody's sight.</summary>
public interface IPasswordStore
{
    /// <summary>Empty when there is none for that name.</summary>
    Task<string> load(string userName);

    /// <summary>An empty password forgets what was kept. False when the store did not take it.</summary>
    Task<bool> save(string userName, string password);
}
