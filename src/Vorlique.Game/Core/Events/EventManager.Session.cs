/*
 * Declares the hub's events for multiplayer state, consent, the privacy policy and test variants,
 * with a raising method for each.
 */
namespace Vorlique.Game.Core;

public static partial class EventManager
{
    /// <summary>
    /// This event and the next keep their handlers through a relaunch, so a subscriber with a
    /// shorter life must unsubscribe itself. The other events here fall back to their lasting
    /// handlers.
    /// </summary>
    public static readonly GameEvent OnMultiplayerSettingsUpdated = new(survivesReset: true);
    public static readonly GameEvent<bool> OnMultiplayerStatusChanged = new(survivesReset: true);
    public static readonly GameEvent<bool> OnAdsConsentGiven = new();
    public static readonly GameEvent OnPrivacyPolicyAccepted = new();
    public static readonly GameEvent<string, string> OnABTestVariantChanged = new();

    public static void MultiplayerSettingsUpdated() => OnMultiplayerSettingsUpdated.Raise();

    public static void MultiplayerStatusChanged(bool value) => OnMultiplayerStatusChanged.Raise(value);

    public static void AdsConsentGiven(bool consentGiven) => OnAdsConsentGiven.Raise(consentGiven);

    public static void PrivacyPolicyAccepted() => OnPrivacyPolicyAccepted.Raise();

    public static void ABTestVariantChanged(string abTestID, string variantName) => OnABTestVariantChanged.Raise(abTestID, variantName);
}
