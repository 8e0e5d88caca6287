using System.Diagnostics;
using System.Text.Json;
using Vorlique.Protocol;

namespace Vorlique.Services;

/// <summary>Keeps the sign-in between runs, in a file that only the player's own system account can read.</summary>
internal sealed class SignInStore
{
    private readonly string? file;
    private SignIn? stored;

    public SignInStore(string? file)
    {
        this.file = file;
        try
        {
            Current = stored = File.Exists(file) ? JsonSerializer.Deserialize<SignIn>(File.ReadAllBytes(file), HubWire.Json) : null;
        }
        catch (JsonException)
        {
            Trace.TraceWarning("The stored sign-in is damaged; starting signed out.");
        }
    }

    public SignIn? Current { get; private set; }

    /// <summary>While true, changes stay in memory, and a crash comes back to the sign-in from before them.</summary>
    public bool IsOnTrial { get; set; }

    public void Set(SignIn? signIn)
    {
        Current = signIn;
        if (file is not null && !IsOnTrial && signIn != stored)
        {
            stored = signIn;

            // This token is the only way into an anonymous account, so a crash must never leave half of it.
            PrivateFile.Replace(file, JsonSerializer.SerializeToUtf8Bytes(signIn, HubWire.Json));
        }
    }

    public sealed record SignIn(User User, string Token);
}
