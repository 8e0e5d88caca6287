/*
 * Declares game-wide events next to static methods that raise them, so that a caller can announce
 * something without touching the event field.
 */
namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<string, string> OnABTestVariantChanged = new();
    public static readonly GameEvent OnAfterAppReviewPopupShown = new();
    public static readonly GameEvent<bool> RateGameDecision = new();

    public static void ABTestVariantChanged(string abTestID, string variantName) => OnABTestVariantChanged.Raise(abTestID, variantName);

    public static void AfterAppReviewPopupShown() => OnAfterAppReviewPopupShown.Raise();

    /// <summary>
    /// Here the method has the On prefix and the event goes without it.
    /// </summary>
    public static void OnRateGameDecisionMade(bool value) => RateGameDecision.Raise(value);
}
