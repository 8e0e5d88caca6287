using System.Security.Cryptography;
using System.Text;

namespace Vorlique.Backend;

/// <summary>Random bearer tokens. Only their hashes are stored, so a stolen database signs nobody in.</summary>
internal static class Tokens
{
    public static string Create() => RandomNumberGenerator.GetHexString(64, lowercase: true);

    public static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
