using Vorlique.Game.Core;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>Lets one device play an account at a time: the device that signs in claims it, and the other saves and signs out.</summary>
internal sealed class OneDeviceGuard : Component
{
    private const int HandOverMilliseconds = 7000;
    private const int SecondUploadMilliseconds = 1000;
    private const int UploadAttempts = 3;
    private const int UploadRetryMilliseconds = 1000;
    private const double SecondsBetweenClaims = 1;
    private const string HeirId = "HandedOverTo";

    /// <summary>The device that has taken the account, in the last save of the one that had it.</summary>
    private static readonly SavedRecord<StringSaveData> Heir = new(HeirId);

    private bool watching;
    private bool claimIsDue;
    private double nextClaimAt;

    /// <summary>Claims the account, and gives the device that had it some seconds to upload its progress.</summary>
    public static async Task<AuthenticationResult> ContinueInitialSignIn()
    {
        var holder = await PlayerProfiles.GetCurrentOnlinePlayerDevicePushID().OrDefault() ?? "";
        if (holder == PlayerProfiles.GetLocalDevicePushID())
        {
            return AuthenticationResult.InitialLoginSuccess;
        }

        var hashesHeard = 0;
        using var uploads = PlayerProfiles.GetPlayerSaveDataHashReference().Watch(_ => hashesHeard++);
        var claimed = await PlayerProfiles.SetDeviceAsCurrentPlayer();
        if (claimed && holder.Length > 0)
        {
            // The first value is the hash that was there already, and the next may be of an upload that was on its way.
            _ = await Polling.Until(() => hashesHeard >= 2, HandOverMilliseconds)
                && await HasMoreToCome()
                && await Polling.Until(() => hashesHeard >= 3, SecondUploadMilliseconds);
        }
        return claimed ? AuthenticationResult.InitialLoginSuccess : AuthenticationResult.Failed;
    }

    protected override void OnWake() => BackendClient.Current.Reconnected += OnReconnected;

    protected override void OnDestroy() => BackendClient.Current.Reconnected -= OnReconnected;

    /// <summary>A game that closes keeps the account until the next start.</summary>
    protected override void OnQuit() => PlayerProfiles.StopListeningForOtherLogins();

    protected override void OnFirstFrame() => TellOfSignOut().Forget();

    protected override void OnFrame()
    {
        if (!watching && MultiplayerController.AuthenticatedWith.IsAccount())
        {
            watching = claimIsDue = PlayerProfiles.SetUpListenerForOtherLogins(device => OtherLoginHandler(device).Forget());
        }

        // Paced, because a backend that cannot write drops the connection at every claim.
        if (claimIsDue && BackendClient.Current.IsReachable && Clock.RealTime >= nextClaimAt)
        {
            (claimIsDue, nextClaimAt) = (false, Clock.RealTime + SecondsBetweenClaims);
            PlayerProfiles.RenewClaim().InBackground();
        }

        // The next session takes the server's copy and keeps this device's beside it.
        if (FileDatabase.Loaded && PlayerProfiles.IsOvertaken() && MultiplayerController.BeginEnding())
        {
            MultiplayerController.Relaunch().Forget();
        }
    }

    /// <summary>While the game starts this cannot be known. It does no harm there, as a later copy then still replaces the first.</summary>
    private static async Task<bool> HasMoreToCome() =>
        MultiplayerController.FirebaseAvailable()
        && await PlayerProfiles.GetPlayerSaveDataAsync().OrDefault() is { } copy
        && (copy.GetValueOrDefault(HeirId) as StringSaveData)?.value != PlayerProfiles.GetLocalDevicePushID();

    private static async Task OtherLoginHandler(string device)
    {
        if (!MultiplayerController.BeginEnding())
        {
            return;
        }
        Heir.Change(heir => heir.value = device);
        var uploaded = await MultiplayerController.WithOverlay(UploadProgress);
        var method = MultiplayerController.AuthenticatedWith;
        await MultiplayerController.CleanupForRelaunch();

        // Also after an upload: nothing says that the other device has waited for it.
        var copy = FileDatabase.KeepUnsentCopy();
        await MultiplayerController.FinalizeSignOut(() => LoggedOutPopup.Announce(method, uploaded ? null : copy));
    }

    private static async Task TellOfSignOut()
    {
        // One frame later, so that the reason lies on top of the questions that the loader puts to a new player.
        await Clock.NextFrame();
        LoggedOutPopup.ShowUnread();
    }

    private static async Task<bool> UploadProgress()
    {
        for (var attempt = 1; !await FileDatabase.ForceSaveAsync(); attempt++)
        {
            if (attempt == UploadAttempts)
            {
                return false;
            }
            await Clock.Delay(UploadRetryMilliseconds);
        }
        return true;
    }

    private void OnReconnected() => claimIsDue = watching;
}
