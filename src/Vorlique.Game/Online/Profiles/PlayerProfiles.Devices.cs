using Vorlique.Game.Core;
using Vorlique.Services;

namespace Vorlique.Game.Online;

public static partial class PlayerProfiles
{
    private const string DeviceIdPreference = "PushID";
    private const string DeviceLeaf = "loggedInToken";

    private static Action? onOtherDeviceLogin;
    private static DatabaseReference? watchedLeaf;

    /// <summary>This device's id, made on first use.</summary>
    public static string GetLocalDevicePushID()
    {
        if (!Preferences.Has(DeviceIdPreference))
        {
            Preferences.SetString(DeviceIdPreference, GetPlayerProfilesDatabaseReference().NewChild().Key);
        }
        return Preferences.GetString(DeviceIdPreference);
    }

    /// <summary>Names this device as the one that plays the account, and tells whether that was written.</summary>
    public static Task<bool> SetDeviceAsCurrentPlayer() => Write(DeviceLeaf, GetLocalDevicePushID()).Succeeds();

    /// <summary>The id of the device that plays the account; empty when none does.</summary>
    public static async Task<string> GetCurrentOnlinePlayerDevicePushID() => (await Own(DeviceLeaf).GetAsync()).AsText();

    /// <summary>Runs the action whenever another device claims the account. False while the player records are not ready.</summary>
    public static bool SetUpListenerForOtherLogins(Action onOtherLogin)
    {
        if (!ready || MultiplayerController.LocalUser is null)
        {
            return false;
        }
        StopListeningForOtherLogins();
        onOtherDeviceLogin = onOtherLogin;
        watchedLeaf = Own(DeviceLeaf);
        watchedLeaf.ValueChanged += PlayerLoggedInEventHandler;
        watchedLeaf.RemoveOnDisconnectAsync().InBackground();
        return true;
    }

    /// <summary>Looks for a claim that the listener may have missed while the game was paused.</summary>
    public static void PerformManualCheckForOtherLogins()
    {
        if (ready && MultiplayerController.AuthenticatedWith.IsAccount())
        {
            Check().InBackground();
        }

        static async Task Check() => OnDeviceNamed(await GetCurrentOnlinePlayerDevicePushID());
    }

    private static void PlayerLoggedInEventHandler(object? sender, DatabaseEventArgs change) => OnDeviceNamed(change.Snapshot?.AsText());

    private static void OnDeviceNamed(string? deviceId)
    {
        if (!string.IsNullOrEmpty(deviceId) && deviceId != GetLocalDevicePushID())
        {
            onOtherDeviceLogin?.Invoke();
        }
    }

    private static void StopListeningForOtherLogins()
    {
        watchedLeaf?.ValueChanged -= PlayerLoggedInEventHandler;
        watchedLeaf = null;
        onOtherDeviceLogin = null;
    }
}
