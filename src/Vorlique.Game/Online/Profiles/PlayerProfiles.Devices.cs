using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

public static partial class PlayerProfiles
{
    private const string DeviceIdPreference = "PushID";
    private const string DeviceLeaf = "loggedInToken";

    private static Action<string>? onOtherDeviceLogin;
    private static IDisposable? deviceWatcher;
    private static IDisposable? saveWatcher;
    private static string heardHash = "";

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

    /// <summary>Takes back the claim that went with a lost connection, unless another device has the account by now.</summary>
    public static async Task RenewClaim()
    {
        var leaf = Own(DeviceLeaf);
        var holder = (await leaf.GetAsync().WaitAsync(SessionSteps.SessionEnd)).AsText();
        if (holder.Length == 0 || holder == GetLocalDevicePushID())
        {
            await Task.WhenAll(leaf.SetAsync(GetLocalDevicePushID()), leaf.RemoveOnDisconnectAsync());
        }
    }

    /// <summary>Whether another device has uploaded a save since this one loaded its own.</summary>
    public static bool IsOvertaken()
    {
        heardHash = SaveLineage.IsNews(heardHash) ? heardHash : "";
        return heardHash.Length > 0;
    }

    /// <summary>Tells the action of each device that claims the account. False outside a session, and before the sign-in.</summary>
    public static bool SetUpListenerForOtherLogins(Action<string> onOtherLogin)
    {
        if (SessionSteps.SessionEnd.IsCancellationRequested || MultiplayerController.LocalUser is null)
        {
            return false;
        }
        StopListeningForOtherLogins();
        onOtherDeviceLogin = onOtherLogin;
        deviceWatcher = Own(DeviceLeaf).Watch(device => OnDeviceNamed(device.AsText()));
        saveWatcher = GetPlayerSaveDataHashReference().Watch(hash => heardHash = hash.AsText());
        return true;
    }

    public static void StopListeningForOtherLogins()
    {
        deviceWatcher?.Dispose();
        saveWatcher?.Dispose();
        (heardHash, onOtherDeviceLogin) = ("", null);
    }

    /// <summary>Looks for a claim that the listener may have missed while the game was paused.</summary>
    public static void PerformManualCheckForOtherLogins()
    {
        if (MultiplayerController.AuthenticatedWith.IsAccount())
        {
            Check().InBackground();
        }

        static async Task Check() => OnDeviceNamed(await GetCurrentOnlinePlayerDevicePushID());
    }

    private static void OnDeviceNamed(string deviceId)
    {
        if (deviceId.Length > 0 && deviceId != GetLocalDevicePushID())
        {
            onOtherDeviceLogin?.Invoke(deviceId);
        }
    }
}
