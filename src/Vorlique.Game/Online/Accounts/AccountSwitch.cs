using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>Moves an anonymous player to the account that already owns the credential. A failure leaves the progress as it was.</summary>
internal static class AccountSwitch
{
    /// <summary>Raised with the account's records, for features to add what a guest who has finished the tutorial brings along.</summary>
    public static event Action<Dictionary<string, SaveData>>? OnCarryOver;

    /// <summary>Whatever the result, the session must be relaunched afterwards.</summary>
    public static async Task<AuthenticationResult> Run(Credential credential)
    {
        await MultiplayerController.CleanupForRelaunch();
        var result = AuthenticationResult.ReauthenticationFailed;
        try
        {
            await BackendClient.Current.Accounts.SwitchAsync(credential, async () =>
            {
                result = AuthenticationResult.DataLoadFailed;
                result = await TakeOverProgress();
                return result == AuthenticationResult.ReauthenticationLoginSuccess;
            });
        }
        catch (Exception error) when (error.IsRemote())
        {
            error.Report();
        }
        return result;
    }

    private static async Task<AuthenticationResult> TakeOverProgress()
    {
        // The other device is only signed out once the progress is known to be within reach.
        await PlayerProfiles.GetPlayerServerSaveDataHashAsync();
        if (await OneDeviceGuard.ContinueInitialSignIn() != AuthenticationResult.InitialLoginSuccess)
        {
            return AuthenticationResult.Failed;
        }
        if (await PlayerProfiles.GetPlayerSaveDataAsync() is not { } save)
        {
            return AuthenticationResult.ReauthenticationLoginSuccess;
        }
        if (TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish))
        {
            OnCarryOver?.Invoke(save);
        }
        return await FileDatabase.OverwriteNormalSave(save, new ServerCopy())
            ? AuthenticationResult.ReauthenticationLoginSuccess
            : AuthenticationResult.DataLoadFailed;
    }
}
