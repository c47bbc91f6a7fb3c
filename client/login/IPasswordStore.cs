namespace Kessar;

/// <summary>Keeps the password of the saved login from one run to the next, hidden from others.</summary>
public interface IPasswordStore
{
    /// <summary>Empty if there is none for that name.</summary>
    Task<string> load(string userName);

    /// <summary>An empty password deletes the stored one. False if the store did not accept it.</summary>
    Task<bool> save(string userName, string password);
}
