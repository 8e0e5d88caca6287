/*
 * Runs the system's tracking prompt once and turns its answer into the PersonalizeAds setting.
 * Show starts RequestAsync, which registers RequestCallback, releases the caller after a short
 * delay and then waits for the answer. If none comes, it asks for the status instead. An answer
 * that settles nothing opens the game's own AdsConsentPopup, unless that was answered before.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Ads;

public enum OptInPopupLocation
{
    None,
    OnLaunch,
    Travelling,
    AdCall,
}

/// <summary>Asks the operating system for permission to track, where it has such a prompt, and makes the answer the ads setting.</summary>
public static class OptInPersonalizedAds
{
    private const string ShownKey = "ATTPopupShown";
    private const int CallerDelayMilliseconds = 100;
    /// <summary>
    /// Limit for each of the two waits, so a silent host is given up after about 8.1 seconds: 100
    /// ms, then twice 4000 ms.
    /// </summary>
    private const int PatienceMilliseconds = 4000;

    /// <summary>
    /// Kept for the analytics event, because the host's callback does not carry the location.
    /// </summary>
    private static OptInPopupLocation lastCallerLocation;
    /// <summary>
    /// Set by RequestCallback and polled by RequestAsync.
    /// </summary>
    private static bool responseReceived;

    /// <summary>
    /// Waits for the saved data, because the write needs it loaded.
    /// </summary>
    public static async Task Initialize()
    {
        await Clock.Until(() => SavedData.initialized);
        SavedData.SetInt("SessionCount", 0);
    }

    public static bool IsAppleATTPopupShown() => SavedData.GetFlag(ShownKey);

    public static void SetAppleATTPopupShownState(bool shown) => SavedData.SetFlag(ShownKey, shown);

    /// <summary>
    /// False once an answer is recorded, so the prompt is not requested again.
    /// </summary>
    public static bool CanShow(OptInPopupLocation location) =>
        ATTRequest.IsSupported && location != OptInPopupLocation.None && !IsAppleATTPopupShown();

    /// <summary>The callback lets the caller go on; it does not wait for the player's answer.</summary>
    public static void Show(OptInPopupLocation callerLocation, Action? callback)
    {
        if (CanShow(callerLocation))
        {
            RequestAsync(callerLocation, callback).Forget();
        }
        else
        {
            callback?.Invoke();
        }
    }

    /// <summary>
    /// Counts every response as received, even null or "not determined", so that RequestAsync does
    /// not go on to query the status.
    /// </summary>
    public static void RequestCallback(string? response)
    {
        responseReceived = true;
        if (response is ATTRequest.ATT_CALLBACK_AUTHORIZED or ATTRequest.ATT_CALLBACK_DENIED or ATTRequest.ATT_CALLBACK_RESTRICTED)
        {
            Record(response);
        }
        else if (!AdsConsentPopup.AdsConsentCollected())
        {
            AdsConsentPopup.Open();
        }

        GameAnalytics.Send($"apple_att_response_{lastCallerLocation}", ("value", response));
    }

    private static async Task RequestAsync(OptInPopupLocation callerLocation, Action? callback)
    {
        // Reset before the request; afterwards it could wipe out an answer that the host gives at
        // once.
        responseReceived = false;
        lastCallerLocation = callerLocation;
        ATTRequest.Request(RequestCallback);
        await Clock.Delay(CallerDelayMilliseconds);
        callback?.Invoke();
        await Polling.Until(() => responseReceived, PatienceMilliseconds);
        if (!responseReceived)
        {
            string? status = null;
            // A null answer becomes a non-null string, so that the poll can tell it from no answer
            // yet.
            ATTRequest.GetStatus(answer => status = answer ?? "");
            await Polling.Until(() => status is not null, PatienceMilliseconds);
            Record(status);
        }
    }

    /// <summary>
    /// Only "authorized" turns the setting on. Denied, restricted and null turn it off, and each of
    /// them marks the prompt as shown.
    /// </summary>
    private static void Record(string? status)
    {
        Settings.SetSettingState(Setting.PersonalizeAds, status == ATTRequest.ATT_CALLBACK_AUTHORIZED);
        SetAppleATTPopupShownState(true);
    }
}
