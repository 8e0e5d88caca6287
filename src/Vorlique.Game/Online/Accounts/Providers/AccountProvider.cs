using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>The front end of one account provider: it obtains the credential with which the session signs in.</summary>
internal abstract class AccountProvider(AuthenticationMethod method)
{
    public AuthenticationMethod Method => method;

    /// <summary>Null for a method that is not an account.</summary>
    public static AccountProvider? For(AuthenticationMethod method) => method switch
    {
        AuthenticationMethod.Facebook => new PasswordProvider(method, CredentialKind.SocialNetwork),
        AuthenticationMethod.Google => new PasswordProvider(method, CredentialKind.WebAccount),
        AuthenticationMethod.Apple => new PhoneMakerProvider(IPhoneMakerSignIn.Current),
        _ => null,
    };

    /// <summary>Erases every token that would sign the player in again without asking, and what the providers told of her.</summary>
    public static void ForgetAll()
    {
        PasswordProvider.Forget();
        PhoneMakerProvider.Forget();
    }

    /// <summary>Signs in silently where that is possible and asks the player otherwise. Null when the player declines.</summary>
    public abstract Task<Credential?> GetCredential();

    /// <summary>A credential that can be used after <paramref name="refused"/> was turned down for a link.</summary>
    public virtual Task<Credential?> Renew(Credential refused) => Task.FromResult<Credential?>(refused);
}
