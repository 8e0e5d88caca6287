using Vorlique.Game.Core;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>Lets one device play an account at a time: the device that signs in claims it, and the other saves and signs out.</summary>
internal sealed class OneDeviceGuard : Component
{
    private const int HandOverMilliseconds = 7000;
    private const int UploadAttempts = 3;
    private const int UploadRetryMilliseconds = 1000;

    private bool watching;

    /// <summary>Claims the account, and gives the device that had it some seconds to upload its progress.</summary>
    public static async Task<AuthenticationResult> ContinueInitialSignIn()
    {
        var read = PlayerProfiles.GetCurrentOnlinePlayerDevicePushID();
        var holder = await read.Succeeds() ? await read : "";
        if (holder == PlayerProfiles.GetLocalDevicePushID())
        {
            return AuthenticationResult.InitialLoginSuccess;
        }

        var hashesHeard = 0;
        var hash = PlayerProfiles.GetPlayerSaveDataHashReference();
        hash.ValueChanged += Count;
        var claimed = await PlayerProfiles.SetDeviceAsCurrentPlayer();
        if (claimed && holder.Length > 0)
        {
            // The first value is the hash that was there already.
            await Polling.Until(() => hashesHeard >= 2, HandOverMilliseconds);
        }
        hash.ValueChanged -= Count;
        return claimed ? AuthenticationResult.InitialLoginSuccess : AuthenticationResult.Failed;

        void Count(object? sender, DatabaseEventArgs change) => hashesHeard++;
    }

    protected override void OnFrame()
    {
        if (!watching && MultiplayerController.AuthenticatedWith.IsAccount())
        {
            watching = PlayerProfiles.SetUpListenerForOtherLogins(() => OtherLoginHandler().Forget());
        }
    }

    private static async Task OtherLoginHandler()
    {
        if (!MultiplayerController.BeginEnding())
        {
            return;
        }
        MultiplayerController.LoadingContent = true;
        if (!await UploadProgress())
        {
            FileDatabase.KeepUnsentCopy();
        }
        var method = MultiplayerController.AuthenticatedWith;
        await MultiplayerController.FinalizeSignOut();

        // One frame later, so that the reason lies on top of the questions that the loader puts to a new player.
        await Clock.NextFrame();
        LoggedOutPopup.Show(method);
    }

    private static async Task<bool> UploadProgress()
    {
        for (var attempt = 1; attempt < UploadAttempts; attempt++)
        {
            if (await UploadUnlessOvertaken())
            {
                return true;
            }
            await Clock.Delay(UploadRetryMilliseconds);
        }
        return await UploadUnlessOvertaken();
    }

    /// <summary>A device that was asleep or offline hears of the claim late, when its save is older than the server's.</summary>
    private static async Task<bool> UploadUnlessOvertaken()
    {
        var read = PlayerProfiles.GetPlayerServerSaveDataHashAsync();
        var mayReplace = await read.Succeeds() && await read is var hash && (hash.Length == 0 || SaveHashHistory.All.Contains(hash));
        return mayReplace && await FileDatabase.ForceSaveAsync();
    }
}
