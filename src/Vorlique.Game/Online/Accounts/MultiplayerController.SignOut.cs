using Vorlique.Game.Ads;
using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

public sealed partial class MultiplayerController
{
    /// <summary>Holds whose progress is to go with the account that she has asked to delete.</summary>
    private const string DeletionKey = "AccountDeletion";

    private const int LongestAnswerMilliseconds = 10_000;

    private bool ending;
    private bool cleanedUp;

    /// <summary>Raised before the last save of a session, for whatever only a later moment would have put into it.</summary>
    public static event Action? OnSessionEnding;

    /// <summary>What is written into the save from now on may not reach the next session.</summary>
    internal static bool IsEnding => Instance is { ending: true };

    /// <summary>Uploads the progress, forgets it on this device and starts again as a new player.</summary>
    public static async Task SignOut()
    {
        if (!BeginEnding())
        {
            return;
        }
        if (LocalUser is null || await WithOverlay(FileDatabase.ForceSaveAsync))
        {
            await FinalizeSignOut();
            return;
        }
        Instance?.ending = false;
        await Alerts.Show("Error", "Could not save progress to server, sign out was cancelled.");
    }

    /// <summary>Deletes the account and the progress, and starts again as a new player.</summary>
    public static async Task DeleteAccount()
    {
        if (!BeginEnding())
        {
            return;
        }
        var obstacle = await WithOverlay(DeleteUser);
        if (obstacle is null)
        {
            await ForgetDeletedPlayer();
            return;
        }
        var advice = obstacle == BackendError.Unreachable ? "The server does not answer. You will see whether it is gone when you are back online."
            : GameHost.Current.SupportAddress is { } address ? $"Contact us if you need help at {address}"
            : $"If you need help, ask {GameHost.Current.Helper}.";
        await Alerts.ShowError($"Something went wrong when trying to delete your account. {advice}");
        await Relaunch();
    }

    /// <summary>Ends the session and starts another with the same account and the save on this device.</summary>
    public static async Task Relaunch()
    {
        BeginEnding();
        await CleanupForRelaunch();
        await TearDown();
    }

    /// <summary>Detaches every online module and event handler, once per session, without cutting an upload off.</summary>
    internal static async Task CleanupForRelaunch()
    {
        await Clock.Until(() => !PlayerProfiles.UpdatingPlayerSaveData);

        // Their next step would be taken in the name of whoever signs in.
        await Polling.Until(() => !Outbox.Waiting.Exists(one => one.IsUnderway), LongestAnswerMilliseconds);
        if (Instance is { cleanedUp: false } session)
        {
            session.cleanedUp = true;

            // The emptied hub no longer tells the store of the scene change that follows.
            FileDatabase.SaveFiles();
            SessionSteps.CleanUp();
            FCMRegistrationToken = "";
        }
    }

    /// <summary>Takes the one right to end this session; false when something else is ending it already.</summary>
    internal static bool BeginEnding()
    {
        var isFirst = Instance is { ending: false };
        Instance?.ending = true;
        if (isFirst)
        {
            OnSessionEnding?.Invoke();
        }
        return isFirst;
    }

    /// <summary>Forgets the player on this device. Completes once the loading scene is up.</summary>
    /// <param name="leaveWord">Writes down what the next session is to tell of it.</param>
    internal static async Task FinalizeSignOut(Action? leaveWord = null)
    {
        await CleanupForRelaunch();
        await TearDown(() =>
        {
            AccountProvider.ForgetAll();
            Accounts.SignOut();
            FileDatabase.DeleteDatabase();
            leaveWord?.Invoke();
            AdsConsentPopup.ForgetPlayer();
            RecordSignIn(AuthenticationMethod.None);
        });
    }

    private static Task ForgetDeletedPlayer()
    {
        FileDatabase.DeleteCopiesOf(Preferences.GetString(DeletionKey).Split(','));
        return FinalizeSignOut();
    }

    private static async Task TearDown(Action? whileNoSessionRuns = null)
    {
        // A scene change that is asked for during another would be dropped.
        await Clock.Until(() => !Transition.InTransition);
        Instance?.Node.Destroy();
        ServerTimeAvailable = LogInCompleted = false;
        whileNoSessionRuns?.Invoke();
        Transition.LoadScene(SceneNames.LOADING_SCENE_NAME, Color.Black);
        await Clock.Until(() => Instance is not null, intervalMilliseconds: 0);
    }

    /// <returns>What kept her account from being deleted; null when it is gone.</returns>
    private static async Task<BackendError?> DeleteUser()
    {
        await CleanupForRelaunch();
        if (LocalUser is null)
        {
            Log.Warning("User was null!");
            return BackendError.NotSignedIn;
        }
        Preferences.SetString(DeletionKey, string.Join(',', [LocalUserUID, .. AccountSwitch.MergedGuests]));

        var obstacle = await Delete();
        if (obstacle == BackendError.ReauthenticationNeeded)
        {
            await ShowProof().Succeeds();
            obstacle = await Delete();
        }
        if (obstacle is null)
        {
            Log.Info("User deleted successfully.");
        }
        return obstacle;

        // Where the answer was lost, the next connection knows whether she is still there.
        static async Task<BackendError?> Delete()
        {
            try
            {
                await Accounts.DeleteAsync();
                return null;
            }
            catch (AccountException error)
            {
                Log.Warning("The account was not deleted.", error);
                return LocalUser is null ? null : error.Error;
            }
        }

        static async Task ShowProof()
        {
            if (AccountProvider.For(AuthenticatedWith) is { } provider && await provider.GetCredential() is { } credential)
            {
                await Accounts.ReauthenticateAsync(credential);
            }
        }
    }

    /// <summary>The backend no longer accepts this device's sign-in: the save stays, and the next session signs in again.</summary>
    private static void OnSignInLost()
    {
        if (AuthenticatedWith != AuthenticationMethod.None && BeginEnding())
        {
            AuthenticatedWith = AuthenticationMethod.None;
            Relaunch().Forget();
        }
    }
}
