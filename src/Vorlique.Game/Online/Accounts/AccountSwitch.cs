using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>Moves an anonymous player to the account that already owns the credential. A failure leaves the progress as it was.</summary>
internal static class AccountSwitch
{
    private const string MergedGuestsId = "MergedGuests";
    private const int GuestsRemembered = 20;

    /// <summary>Raised with the account's records, for features to add what a guest who has finished the tutorial brings along.</summary>
    public static event Action<Dictionary<string, SaveData>>? OnCarryOver;

    /// <summary>The guests whose progress has gone into the current save.</summary>
    public static string[] MergedGuests => GuestsIn(FileDatabase.GetEntry(MergedGuestsId));

    /// <summary>Whatever the result, the session must be relaunched afterwards.</summary>
    public static async Task<AuthenticationResult> Run(Credential credential)
    {
        MultiplayerController.BeginEnding();
        await MultiplayerController.CleanupForRelaunch();
        var guest = MultiplayerController.LocalUserUID;
        var result = AuthenticationResult.ReauthenticationFailed;
        try
        {
            await BackendClient.Current.Accounts.SwitchAsync(credential, async () =>
            {
                result = AuthenticationResult.DataLoadFailed;
                result = await TakeOverProgress(guest);
                return result == AuthenticationResult.ReauthenticationLoginSuccess;
            });
        }
        catch (Exception error) when (error.IsRemote())
        {
            error.Report();
        }
        return result;
    }

    private static async Task<AuthenticationResult> TakeOverProgress(string guest)
    {
        // The other device is only signed out once the progress is known to be within reach, and readable by this build.
        await PlayerProfiles.GetPlayerSaveDataAsync();
        if (await OneDeviceGuard.ContinueInitialSignIn() != AuthenticationResult.InitialLoginSuccess)
        {
            return AuthenticationResult.Failed;
        }
        if (await PlayerProfiles.GetPlayerSaveDataAsync() is not { } save)
        {
            return AuthenticationResult.ReauthenticationLoginSuccess;
        }
        var hasPlayed = TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish);
        if (hasPlayed && TryNoteMerged(guest, save))
        {
            OnCarryOver?.Invoke(save);
        }
        return await FileDatabase.OverwriteNormalSave(save, new ServerCopy(), keepsOld: hasPlayed)
            ? AuthenticationResult.ReauthenticationLoginSuccess
            : AuthenticationResult.DataLoadFailed;
    }

    /// <summary>False when the save has this guest's money already, from a switch that was cut short after its upload.</summary>
    private static bool TryNoteMerged(string guest, Dictionary<string, SaveData> save)
    {
        var merged = GuestsIn(save.GetValueOrDefault(MergedGuestsId));
        save[MergedGuestsId] = new StringSaveData { value = string.Join(',', merged.Union([guest]).TakeLast(GuestsRemembered)) };
        return !merged.Contains(guest);
    }

    private static string[] GuestsIn(SaveData? record) => (record as StringSaveData)?.value.Split(',') ?? [];
}
