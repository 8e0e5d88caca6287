using System.Security.Cryptography;
using System.Text;

namespace Vorlique.Game.Online;

/// <summary>The one-time text that ties a provider's token to the sign-in that asked for it.</summary>
public static class Nonce
{
    private const string Alphabet = "0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._";

    public static string GenerateRandomString(int length) => length > 0
        ? RandomNumberGenerator.GetString(Alphabet, length)
        : throw new ArgumentOutOfRangeException(nameof(length), "Expected nonce to have positive length");

    public static string GenerateSHA256NonceFromRawNonce(string rawNonce) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(rawNonce)));
}
