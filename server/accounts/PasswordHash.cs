/*
 * Derives a key from a password and a random salt with PBKDF2, and checks a password by deriving
 * again with the stored salt.
 */
using System.Security.Cryptography;

namespace Kessar.Server;

/// <summary>A password as it is stored: salt and derived key, base64.</summary>
sealed record PasswordHash(string Salt, string Key)
{
    /// <summary>
    /// Neither number is stored with the key, so changing one makes existing passwords fail.
    /// </summary>
    const int Rounds = 100_000, Size = 32;

    public static PasswordHash Of(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(16);
        return new(Convert.ToBase64String(salt), Convert.ToBase64String(Derive(password, salt)));
    }

    public bool Fits(string password) =>
        CryptographicOperations.FixedTimeEquals(Derive(password, Convert.FromBase64String(Salt)), Convert.FromBase64String(Key));

    static byte[] Derive(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, Size);
}
