/*
 * Gives EventManager its two consent events, each with a method that raises it for the
 * subscribers.
 */
namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<bool> OnAdsConsentGiven = new();
    public static readonly GameEvent OnPrivacyPolicyAccepted = new();

    public static void AdsConsentGiven(bool consentGiven) => OnAdsConsentGiven.Raise(consentGiven);

    public static void PrivacyPolicyAccepted() => OnPrivacyPolicyAccepted.Raise();
}
