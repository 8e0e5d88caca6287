/*
 * Holds loading until the policy is accepted and the ads question is answered through either
 * prompt, checking the saved flags anew each frame.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ads;

public sealed class PrivacyPolicyLoadingCondition : LoadingCondition
{
    protected override void OnFrame() => Satisfied = PrivacyPolicyPopup.PrivacyAccepted();
}

public sealed class AdsConsentLoadingCondition : LoadingCondition
{
    protected override void OnFrame() => Satisfied = AdsConsentPopup.AdsConsentCollected() || OptInPersonalizedAds.IsAppleATTPopupShown();
}
