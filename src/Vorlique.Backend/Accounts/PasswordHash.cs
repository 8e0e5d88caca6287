using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Vorlique.Backend;

/// <summary>Salted PBKDF2 hashes. Each carries its own number of rounds, so the setting can rise without locking anyone out.</summary>
internal static class PasswordHash
{
    public static string Create(string password, int rounds)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return $"{NodeKey.Of(rounds)}:{Convert.ToBase64String(salt)}:{Convert.ToBase64String(Derive(password, salt, rounds))}";
    }

    public static bool Matches(string password, string stored)
    {
        var parts = stored.Split(':');
        var derived = Derive(password, Convert.FromBase64String(parts[1]), int.Parse(parts[0], CultureInfo.InvariantCulture));
        return CryptographicOperations.FixedTimeEquals(derived, Convert.FromBase64String(parts[2]));
    }

    // The overload for texts throws on half a surrogate pair, which on a worker thread would end the process.
    private static byte[] Derive(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, rounds, HashAlgorithmName.SHA256, 32);
}
