/*
 * Wires the consent questions, the game's own interstitials and the ad library into start-up.
 * Register only hands over builders, loading conditions, settings rows and callbacks; nothing
 * advertises yet. Start runs later, as a launch step, subscribes the consent listener and then
 * creates the nodes that stay on the stage.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Services.Native;

namespace Vorlique.Game.Ads;

/// <summary>Registers the privacy questions, the game's own interstitials and the publisher's ad library.</summary>
public static class AdsFeature
{
    public static void Register(GameSetup setup)
    {
        setup.Popup(PopupNames.PRIVACY_POLICY_POPUP_NAME, PopupCanvas.Overlay, PrivacyPolicyPopup.Build);
        setup.Popup(PopupNames.ADS_CONSENT_POPUP_NAME, PopupCanvas.Overlay, AdsConsentPopup.Build);
        setup.Popup(PolicyViewerPopup.TemplatePath, PopupCanvas.Overlay, PolicyViewerPopup.Build);
        // Both conditions wait for a person, not for a download, so how long they take depends on
        // the answers.
        LoadingConditions.Add<PrivacyPolicyLoadingCondition>(LoadingStep.PrivacyPolicy, "Waiting for you");
        LoadingConditions.Add<AdsConsentLoadingCondition>(LoadingStep.AdsConsent, "Waiting for you");
        SettingsPopup.Add(SettingsSection.Privacy, () => SettingsPopup.Switches(
            SettingButton.Build(Setting.PersonalizeAds, "Personalized ads", Icons.Shield),
            PrivacyPolicyButton.Build()));

        // A step ahead of the publisher's root: once that has started, advertising no longer accepts privacy settings.
        setup.OnLaunch(LaunchStep.Core, Start);
        setup.OnCleanup(CleanupStep.InterstitialAds, InterstitialAdsController.Dispose);
    }

    private static void Start()
    {
        // Subscribed before the nodes exist, so that a change of the ads setting from here on
        // reaches AdServices.
        AdsConsentPopup.InitializeAdsConsentListener();
        Stage.Keep(new Node(nameof(PrivacySettings)).With(new PrivacySettings()));
        Stage.Keep(new Node(nameof(InterstitialAdsController)).With(new InterstitialAdsController()));
        // The library is registered before the KorvAds node is staged, with HouseAds supplying
        // what it shows.
        NativeLibraries.Register(KorvAdsLibrary.ClassName, new KorvAdsLibrary(new HouseAds()));
        Stage.Keep(new Node(nameof(KorvAds)).With(new KorvAds()));
    }
}
