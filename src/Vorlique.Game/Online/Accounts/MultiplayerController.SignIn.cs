using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

public sealed partial class MultiplayerController
{
    public const string PREVIOUS_SIGN_IN_STATE_NAME = "PreviousSignInState";

    public static AuthenticationMethod AuthenticatedWith { get; private set; }

    public static bool LogInCompleted { get; private set; }

    public static User? LocalUser => BackendClient.Current.Accounts.CurrentUser;

    public static string LocalUserUID => LocalUser?.UserId ?? "";

    public static AuthenticationMethod GetPreviousSignInState() => (AuthenticationMethod)Preferences.GetInt(PREVIOUS_SIGN_IN_STATE_NAME);

    private static async Task Authenticate()
    {
        if (LocalUser is null)
        {
            await BackendClient.Current.Accounts.SignInAnonymouslyAsync();
        }
        LogInCompleted = true;
        AuthenticatedWith = AuthenticationMethod.Anonymous;
        Preferences.SetInt(PREVIOUS_SIGN_IN_STATE_NAME, 1);
        EventManager.Authenticated(AuthenticatedWith, AuthenticationMethod.None);
    }
}
