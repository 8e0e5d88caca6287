/*
 * Tries the quick sign-in for a player whose user id is stored, then the full one, and keeps
 * asking such a player until she signs in. A player without a stored id may decline once and gets
 * null. Both ways run through Attempt, which makes the nonce and turns a PhoneMakerException into
 * null, so a failure and a refusal look the same to the loop.
 */
using Vorlique.Game.Publisher;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>The phone-maker sign-in; without a <paramref name="system"/> it yields no credential.</summary>
internal sealed class PhoneMakerProvider(IPhoneMakerSignIn? system) : AccountProvider(AuthenticationMethod.Apple)
{
    private const string UserIdPreference = "AppleUserIdKey";
    private const string FullNameKey = "AppleFullName";
    private const string EmailKey = "AppleEmail";
    private const int NonceLength = 32;

    private static bool HasSignedInBefore => Preferences.Has(UserIdPreference);

    public static void Forget()
    {
        SavedData.DeleteKey(FullNameKey);
        SavedData.DeleteKey(EmailKey);
    }

    public override async Task<Credential?> GetCredential()
    {
        while (system is not null)
        {
            var credential = (HasSignedInBefore ? await Attempt(SignInQuickly) : null) ?? await Attempt(SignInFully);
            if (credential is not null || !HasSignedInBefore)
            {
                return credential;
            }
            const string Text = "In order to continue playing where you left off, you need to sign in with your apple ID";
            await Alerts.Show("Hold on", Text, closeOnBackgroundClick: false);
        }
        return null;
    }

    /// <summary>A token of this provider is good for one use.</summary>
    public override Task<Credential?> Renew(Credential refused) => Attempt(SignInFully);

    private static async Task<Credential?> Attempt(Func<string, Task<PhoneMakerCredential?>> signIn)
    {
        var rawNonce = Nonce.GenerateRandomString(NonceLength);
        try
        {
            // The system gets only the hash while the raw nonce travels in the credential, so that
            // its receiver can hash it and compare. Each attempt draws a new one.
            var identity = await signIn(Nonce.GenerateSHA256NonceFromRawNonce(rawNonce));
            return identity is null ? null : new Credential(CredentialKind.PhoneMaker, identity.IdentityToken, rawNonce);
        }
        catch (PhoneMakerException error)
        {
            Log.Warning(error.Message);
            return null;
        }
    }

    /// <summary>
    /// Null for any state but Authorized, which sends GetCredential on to the full sign-in.
    /// </summary>
    private async Task<PhoneMakerCredential?> SignInQuickly(string nonceHash) =>
        await system!.GetCredentialStateAsync(Preferences.GetString(UserIdPreference)) == PhoneMakerCredentialState.Authorized
            ? await system.QuickSignInAsync(nonceHash)
            : null;

    private async Task<PhoneMakerCredential?> SignInFully(string nonceHash)
    {
        var identity = await system!.SignInAsync(nonceHash);
        // From here on the player counts as returning, and GetCredential no longer lets her
        // decline.
        Preferences.SetString(UserIdPreference, identity.UserId);
        // A sign-in that brings no name leaves the stored one as it was.
        if (identity.FullName is not null)
        {
            SavedData.SetString(FullNameKey, identity.FullName);
        }
        SavedData.SetString(EmailKey, identity.Email ?? "");
        return identity;
    }
}
