/*
 * Keeps two things apart: the PersonalizeAds setting holds the player's answer, and a saved flag
 * tells that the question was answered. A button click writes both and closes the popup. Changes
 * of the setting arrive at OnSettingChanged, which hands them to AdServices and the social
 * network, so the listener has to be subscribed before the first answer.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;
using Vorlique.Game.Ui;
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Ads;

/// <summary>Asks once whether ads may be personalised, and passes every later change of that setting on to advertising.</summary>
public sealed class AdsConsentPopup : Popup
{
    /// <summary>
    /// Key of the flag for "has answered". A refusal sets it too.
    /// </summary>
    public const string PLAYER_PREFS_KEY = "AdsConsentCollected";

    public static Node Build()
    {
        var popup = new AdsConsentPopup();
        return Kit.Dialog(popup,
            Kit.Emblem(Icons.Video),
            Kit.Heading("Personalized ads?"),
            Kit.Paragraph("Short ads earn you coins, clothes and faster flights. May they be chosen to suit you?"),
            Kit.Caption("Your rewards are the same either way, and you can change your mind in Settings."),
            PrivacyPolicyButton.Build(),
            Kit.EvenRow(
                Kit.QuietButton("No, thanks", () => popup.ConsentButtonClicked(false)),
                Kit.MainButton("Yes, please", () => popup.ConsentButtonClicked(true))));
    }

    /// <summary>
    /// A click on the background does not close it, so the player has to choose a button.
    /// </summary>
    public static void Open() =>
        BaseScene.Instance?.OpenPopup<AdsConsentPopup>(PopupNames.ADS_CONSENT_POPUP_NAME, closeOnBackgroundClick: false);

    public static bool AdsConsentCollected() => SavedData.GetFlag(PLAYER_PREFS_KEY);

    public static void SetAdsConsentCollected(bool value)
    {
        SavedData.SetFlag(PLAYER_PREFS_KEY, value);
        EventManager.AdsConsentGiven(value);
    }

    public static void InitializeAdsConsentListener() => Settings.OnSettingChanged.SubscribeForGood(OnSettingChanged);

    /// <summary>
    /// Runs for changes of every setting and lets only PersonalizeAds through.
    /// </summary>
    public static void OnSettingChanged(Setting setting, bool consentGiven)
    {
        if (setting != Setting.PersonalizeAds)
        {
            return;
        }

        AdServices.SetAgeOverKidsProtectionLimit(true);
        AdServices.SetDataCollectionConsent(consentGiven);
        // Before the network is initialised the consent is not passed to it here.
        if (SocialNetwork.IsInitialized)
        {
            SocialNetwork.ApplyConsent(consentGiven);
        }

        // Comes last, after age and consent are handed over, because AdServices can leave its wait
        // and read the configuration once the settings count as collected.
        AdServices.PrivacySettingsCollected();
    }

    /// <summary>Takes back the answers of a player who leaves this device, so that the next one is asked.</summary>
    internal static void ForgetPlayer()
    {
        Settings.SetSettingState(Setting.PersonalizeAds, false);
        SavedData.DeleteKey(PrivacyPolicyPopup.PLAYER_PREFS_KEY);
        SavedData.DeleteKey(PLAYER_PREFS_KEY);
        SavedData.Save();
    }

    /// <summary>
    /// Clicks during closing are ignored, so the first answer stands: "No" followed quickly by
    /// "Yes" stays "No".
    /// </summary>
    public void ConsentButtonClicked(bool consentGiven)
    {
        if (!Closing)
        {
            // The answer is stored before the flag, since the loading condition watches the flag
            // and must not let the game go on without the answer.
            Settings.SetSettingState(Setting.PersonalizeAds, consentGiven);
            SetAdsConsentCollected(true);
            Close();
        }
    }
}
