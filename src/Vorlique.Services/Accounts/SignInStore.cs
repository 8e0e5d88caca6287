using System.Diagnostics;
using System.Text.Json;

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
        Write();
    }

    /// <summary>Writes the sign-in, unless the file has it. A full disk must not end a sign-in, so whoever saves next tries again.</summary>
    public void Write()
    {
        if (file is null || IsOnTrial || Current == stored)
        {
            return;
        }

        try
        {
            // This token is the only way into an anonymous account, so a crash must never leave half of it.
            PrivateFile.Replace(file, JsonSerializer.SerializeToUtf8Bytes(Current, HubWire.Json));
            stored = Current;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Trace.TraceWarning($"The sign-in could not be written: {error.Message}");
        }
    }

    public sealed record SignIn(User User, string Token);
}
