/*
 * Returns a kept token without a dialog when the previous sign-in used this same method and the
 * backend still accepts the token; otherwise the player is asked through PasswordSignInPopup, once
 * no announcement is pending. A newly obtained token replaces whatever was kept. The storage is
 * static and holds both kinds, so all instances share it.
 */
using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>The social-network or web-account sign-in of a desktop: a name and password on the game's own backend.</summary>
internal sealed class PasswordProvider(AuthenticationMethod method, CredentialKind ownKind) : AccountProvider(method)
{
    private static readonly Dictionary<CredentialKind, string> TokenKeys = new()
    {
        [CredentialKind.WebAccount] = "CachedGoogleIDToken",
        [CredentialKind.SocialNetwork] = "CachedFacebookAccessToken",
    };

    public static IEnumerable<Credential> Kept =>
        from entry in TokenKeys
        let token = ProtectedStorage.Get(entry.Value)
        where token is not null
        select new Credential(entry.Key, token);

    private static AccountClient Accounts => BackendClient.Current.Accounts;

    public static void Forget()
    {
        foreach (var kept in Kept)
        {
            ProtectedStorage.Erase(TokenKeys[kept.Kind]);
            Accounts.RevokeCredentialAsync(kept).InBackground();
        }
    }

    public override async Task<Credential?> GetCredential()
    {
        var isReturning = MultiplayerController.GetPreviousSignInState() == Method;
        // False sorts before true, so a token of ownKind comes first and the other kind is only a
        // fallback; with nothing kept the result is null.
        var kept = Kept.MinBy(each => each.Kind != ownKind);
        if (isReturning && kept is not null && await Accounts.IsCredentialValidAsync(kept))
        {
            return kept;
        }

        // What she is being told may be the reason why she must sign in again.
        await Clock.Until(() => !Announcements.Pending);
        var credential = await PasswordSignInPopup.Ask();
        if (credential is not null)
        {
            // Must precede Set: Forget erases and revokes what is kept, and would take the new
            // token with it.
            Forget();
            ProtectedStorage.Set(TokenKeys[credential.Kind], credential.Token);
        }
        return credential;
    }
}
