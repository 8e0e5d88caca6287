using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

public sealed partial class MultiplayerController
{
    public const string PREVIOUS_SIGN_IN_STATE_NAME = "PreviousSignInState";

    private const int AnonymousRetryMilliseconds = 500;

    private int connectionsAtLinkCheck;

    /// <summary>How the player is signed in. It keeps its value through a relaunch.</summary>
    public static AuthenticationMethod AuthenticatedWith { get; private set; }

    /// <summary>A sign-in has succeeded, and no other is under way.</summary>
    public static bool LogInCompleted { get; private set; }

    public static User? LocalUser => Accounts.CurrentUser;

    /// <summary>Empty while nobody is signed in.</summary>
    public static string LocalUserUID => LocalUser?.UserId ?? "";

    /// <summary>The guest has an account on the backend, and the game has yet to treat her so.</summary>
    private static bool HasUnheardLink => AuthenticatedWith == AuthenticationMethod.Anonymous && LocalUser is { IsAnonymous: false }
        && LogInCompleted && !IsEnding && FileDatabase.Loaded && FirebaseAvailable();

    private static AccountClient Accounts => BackendClient.Current.Accounts;

    public static AuthenticationMethod GetPreviousSignInState() => (AuthenticationMethod)Preferences.GetInt(PREVIOUS_SIGN_IN_STATE_NAME);

    public static void SetPreviousSignInState(AuthenticationMethod method) => Preferences.SetInt(PREVIOUS_SIGN_IN_STATE_NAME, (int)method);

    /// <summary>Signs in, or links the anonymous account. Completes once the player has closed the alert of a failure.</summary>
    public static async Task<AuthenticationResult> LogIn(AuthenticationMethod method)
    {
        LogInCompleted = false;
        var result = AuthenticationResult.Failed;
        if (method == AuthenticationMethod.Anonymous)
        {
            result = await ContinueAnonymousLogin();
        }
        else if (AccountProvider.For(method) is { } provider)
        {
            result = await ContinueProviderLogin(provider);
        }

        if (result is AuthenticationResult.InitialLoginSuccess or AuthenticationResult.ReauthenticationLoginSuccess)
        {
            LogInCompleted = true;
            RecordSignIn(method);
        }
        else if (result == AuthenticationResult.InitialLoginFailed)
        {
            // The sign-in that she had still stands, and the loading screen may be waiting for it.
            LogInCompleted = AuthenticatedWith != AuthenticationMethod.None;
        }
        else
        {
            await ShowSignInFailure(result, method);
        }
        return result;
    }

    private static void RecordSignIn(AuthenticationMethod method)
    {
        if (method != AuthenticatedWith)
        {
            var previous = GetPreviousSignInState();
            AuthenticatedWith = method;
            SetPreviousSignInState(method);
            EventManager.Authenticated(method, previous);
        }
    }

    private static Task ShowSignInFailure(AuthenticationResult result, AuthenticationMethod method) => Alerts.ShowError(result switch
    {
        AuthenticationResult.ReauthenticationFailed => $"Failed to access your previous {method.Keeper()} account.",
        AuthenticationResult.DataLoadFailed => Alerts.ProgressNotLoaded,
        _ => "Something went wrong when trying to log you in. Please try again later",
    });

    /// <summary>Completes with true when the player would rather start from the beginning than sign in again.</summary>
    public static Task<bool> AskToStartAnew()
    {
        var answer = new TaskCompletionSource<bool>();
        YesNoAlertPopup.Ask(
            "Start as a new player?",
            "This computer has been signed out of its Vorlique account. A new player starts from the beginning, and the progress that is here "
            + $"now is kept in this file:{Announcements.Naming(FileDatabase.UnsentCopyPath)}",
            onYes: () => answer.SetResult(true),
            onNo: () => answer.SetResult(false),
            yes: "New player",
            no: "Cancel");
        return answer.Task;
    }

    /// <summary>
    /// The sign-in at start-up, with the method of the last run. The game cannot start without it, so it keeps trying. False when the
    /// backend no longer accepts the account's sign-in, and the player wants to start anew.
    /// </summary>
    private static async Task<bool> Authenticate()
    {
        // A sign-in that was lost while the last session was ending has found nobody to tell.
        if (LocalUser is null)
        {
            AuthenticatedWith = AuthenticationMethod.None;
        }
        while (AuthenticatedWith == AuthenticationMethod.None)
        {
            var method = GetPreviousSignInState().IsAccount() ? GetPreviousSignInState() : AuthenticationMethod.Anonymous;
            if (await LogIn(method) != AuthenticationResult.InitialLoginFailed)
            {
                continue;
            }
            if (LocalUser is not null)
            {
                await ShowSignInFailure(AuthenticationResult.Failed, method);
            }
            else if (await AskToStartAnew() && await PutProgressAside())
            {
                return false;
            }
        }
        LogInCompleted = true;
        return true;
    }

    /// <summary>
    /// Gives a guest the account that she has, though the answer to her link was lost. She stays a guest if another device has brought its
    /// own progress, or if her next sign-in would use another name.
    /// </summary>
    private void CatchUpWithLink()
    {
        if (HasUnheardLink && connectionsAtLinkCheck != BackendClient.Current.Connections)
        {
            connectionsAtLinkCheck = BackendClient.Current.Connections;
            Check().InBackground();
        }

        async Task Check()
        {
            if (await PlayerProfiles.GetPlayerServerSaveDataHashAsync() != "" || PasswordProvider.Kept.FirstOrDefault() is not { } credential)
            {
                return;
            }
            await Accounts.ReauthenticateAsync(credential);
            if (!HasUnheardLink)
            {
                // She may be signing in by herself.
                connectionsAtLinkCheck = 0;
                return;
            }
            RecordSignIn(AuthenticationMethod.Google);
            FileDatabase.ForceSave();
            await Clock.Until(() => !Transition.IsBusy && !SceneNames.IsCurrentScene(SceneNames.LOADING_SCENE_NAME));
            ToastSystem.Show("Signed in!");
        }
    }

    private static async Task<bool> PutProgressAside()
    {
        if (FileDatabase.KeepUnsentCopy() is null && FileDatabase.HasFile)
        {
            await Alerts.ShowError(
                "Your progress could not be moved to this file, so nothing has changed. Close other programs and try again:"
                + Announcements.Naming(FileDatabase.UnsentCopyPath));
            return false;
        }
        return true;
    }

    private static async Task<AuthenticationResult> ContinueAnonymousLogin()
    {
        while (LocalUser is null)
        {
            try
            {
                await Accounts.SignInAnonymouslyAsync();
            }
            catch (AccountException error)
            {
                error.Report();
                await Clock.Delay(AnonymousRetryMilliseconds);
            }
        }
        return AuthenticationResult.InitialLoginSuccess;
    }

    private static async Task<AuthenticationResult> ContinueProviderLogin(AccountProvider provider)
    {
        try
        {
            if (await provider.GetCredential() is not { } credential)
            {
                return AuthenticationResult.InitialLoginFailed;
            }
            if (AuthenticatedWith == AuthenticationMethod.Anonymous)
            {
                return await WithOverlay(() => Link(provider, credential));
            }
            await Accounts.SignInAsync(credential);
            return await OneDeviceGuard.ContinueInitialSignIn();
        }
        catch (AccountException error)
        {
            error.Report();
            if (AuthenticatedWith == AuthenticationMethod.None)
            {
                // Only a player who declines to sign in may be asked whether she wants to start anew.
                return AuthenticationResult.Failed;
            }
            await ShowSignInFailure(AuthenticationResult.Failed, provider.Method);
            return AuthenticationResult.InitialLoginFailed;
        }
    }

    private static async Task<AuthenticationResult> Link(AccountProvider provider, Credential credential)
    {
        try
        {
            await Accounts.LinkAsync(credential);
        }
        catch (AccountException error) when (error.Error == BackendError.CredentialAlreadyInUse)
        {
            return await provider.Renew(credential) is { } renewed
                ? await AccountSwitch.Run(renewed)
                : AuthenticationResult.InitialLoginFailed;
        }
        return await OneDeviceGuard.ContinueInitialSignIn();
    }
}
