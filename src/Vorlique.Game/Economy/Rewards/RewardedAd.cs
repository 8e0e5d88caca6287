using Vorlique.Game.Ads;
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>Shows a rewarded advertisement and reports the attempt to the event hub.</summary>
public static class RewardedAd
{
    public const string NoAdsText = "No ads available. Check your internet connection.";

    /// <returns>False when there is none to show; <paramref name="onFinished"/> is then never called.</returns>
    public static bool Show(AdLocationKeyword keyword, string location, Action<bool>? onFinished = null) =>
        AdServices.ShowAd(keyword, success =>
        {
            onFinished?.Invoke(success);
            EventManager.WatchedAd(new WatchedAdEventArgs(success, location));

            // What she has watched it for must survive whatever comes next.
            FileDatabase.SaveFiles();
        });
}
