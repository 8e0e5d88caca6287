/*
 * Turns text into AES-CBC cipher text in Base64 and back. Both directions get their cipher from
 * CreateCipher, which derives the key from password and salt and takes the vector as it is; an
 * argument that is null or empty falls back to the installation's own value. KorvTools uses these
 * defaults, so its entries stay readable only as long as ProtectedStorage keeps the three secrets.
 */
using System.Security.Cryptography;
using System.Text;
using Vorlique.Services;

namespace Vorlique.Game.Publisher;

/// <summary>
/// Enciphers the native store. One text always gives the same cipher text, since entries are found by their enciphered keys.
/// The default password, salt and vector are drawn once for each installation.
/// </summary>
public static class AES
{
    private const int Iterations = 1000;
    private const int KeyBytes = 32;

    /// <summary>
    /// Read from storage or drawn on first use, then kept for the life of the process.
    /// </summary>
    private static string PASSWORD => field ??= InstallationSecret("native-store-password", 50);
    private static string SALT => field ??= InstallationSecret("native-store-salt", 50);
    private static string INITVECTOR => field ??= InstallationSecret("native-store-vector", 16);

    public static string Encrypt(string plainText, string? password = null, string? salt = null, string? initialVector = null) =>
        Convert.ToBase64String(EncryptToBytes(Encoding.UTF8.GetBytes(plainText), password, salt, initialVector));

    public static byte[] EncryptToBytes(byte[] plainBytes, string? password = null, string? salt = null, string? initialVector = null)
    {
        using var cipher = CreateCipher(password, salt, initialVector);
        return cipher.EncryptCbc(plainBytes, cipher.IV);
    }

    /// <summary>Also takes a text whose plus signs have become blanks in an address.</summary>
    public static string Decrypt(string cipherText, string? password = null, string? salt = null, string? initialVector = null) =>
        Decrypt(Convert.FromBase64String(cipherText.Replace(' ', '+')), password, salt, initialVector).TrimEnd('\0');

    public static string Decrypt(byte[] cipherBytes, string? password = null, string? salt = null, string? initialVector = null)
    {
        using var cipher = CreateCipher(password, salt, initialVector);
        return Encoding.UTF8.GetString(cipher.DecryptCbc(cipherBytes, cipher.IV));
    }

    private static Aes CreateCipher(string? password, string? salt, string? vector)
    {
        var saltBytes = Encoding.UTF8.GetBytes(string.IsNullOrEmpty(salt) ? SALT : salt);
        var cipher = Aes.Create();
        // 32 bytes select AES-256. Another iteration count, hash or size gives another key, and
        // earlier entries could no longer be deciphered.
        cipher.Key = Rfc2898DeriveBytes.Pbkdf2(
            string.IsNullOrEmpty(password) ? PASSWORD : password, saltBytes, Iterations, HashAlgorithmName.SHA1, KeyBytes);
        // The vector must be exactly 16 bytes in UTF-8, the block size of AES, or the setter
        // throws. The drawn one has 16 ASCII characters, so 16 bytes.
        cipher.IV = Encoding.UTF8.GetBytes(string.IsNullOrEmpty(vector) ? INITVECTOR : vector);
        return cipher;
    }

    private static string InstallationSecret(string name, int length)
    {
        // A kept secret of another length is replaced, so changing a length above loses the
        // entries enciphered with the old secret.
        if (ProtectedStorage.Get(name) is { } kept && kept.Length == length)
        {
            return kept;
        }

        var drawn = RandomNumberGenerator.GetString("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_", length);
        ProtectedStorage.Set(name, drawn);
        return drawn;
    }
}
