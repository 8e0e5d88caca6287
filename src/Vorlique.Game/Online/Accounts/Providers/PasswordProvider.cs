using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>The social-network or web-account sign-in of a desktop: a name and password on the game's own backend.</summary>
internal sealed class PasswordProvider(AuthenticationMethod method, CredentialKind kind, string tokenKey) : AccountProvider(method)
{
    private static AccountClient Accounts => BackendClient.Current.Accounts;

    private Credential? Kept => ProtectedStorage.Get(tokenKey) is { } token ? new Credential(kind, token) : null;

    public override async Task<Credential?> GetCredential()
    {
        var isReturning = MultiplayerController.GetPreviousSignInState() == Method;
        if (isReturning && Kept is { } kept && await Accounts.IsCredentialValidAsync(kept))
        {
            return kept;
        }
        var credential = await PasswordSignInPopup.Ask(Method, kind);
        if (credential is not null)
        {
            ProtectedStorage.Set(tokenKey, credential.Token);
        }
        return credential;
    }

    public void Forget()
    {
        if (Kept is { } kept)
        {
            ProtectedStorage.Erase(tokenKey);
            Accounts.RevokeCredentialAsync(kept).InBackground();
        }
    }
}
