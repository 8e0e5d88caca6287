using System.Security.Cryptography;
using System.Text;

namespace Vorlique.Backend;

/// <summary>Random bearer tokens. Only their hashes are stored, so a stolen database signs nobody in.</summary>
internal static class Tokens
{
    private const int MaxPerOwner = 64;

    public static string Create() => RandomNumberGenerator.GetHexString(64, lowercase: true);

    public static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Stores a token's record. An owner who has too many loses another, if possible one that would expire anyway.</summary>
    public static void Keep(IStorage storage, PrivateRecord token)
    {
        foreach (var surplus in storage.FindAll(token.Kind, token.Owner).OrderBy(other => other.Value != "").Skip(MaxPerOwner - 1))
        {
            storage.Delete(surplus);
        }

        storage.Put(token);
    }
}
