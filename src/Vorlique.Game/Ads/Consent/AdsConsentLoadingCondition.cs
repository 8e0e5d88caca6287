/*
 * Lets loading go on once either the game's own question or the system's prompt is recorded as
 * done.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ads;

public sealed class AdsConsentLoadingCondition : LoadingCondition
{
    protected override void OnFrame() => Satisfied = AdsConsentPopup.AdsConsentCollected() || OptInPersonalizedAds.IsAppleATTPopupShown();
}
