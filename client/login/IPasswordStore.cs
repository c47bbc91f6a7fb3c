namespace Kessar;

/// Keeps the password of the saved login from one run to the next, out of everybody's sight.
public interface IPasswordStore
{
    /// Empty when there is none for that name.
    Task<string> load(string userName);

    /// An empty password forgets what was kept. False when the store did not take it.
    Task<bool> save(string userName, string password);
}
