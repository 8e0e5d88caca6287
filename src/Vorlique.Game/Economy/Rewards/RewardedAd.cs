using Vorlique.Game.Ads;
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>Shows a rewarded advertisement and reports the attempt to the event hub.</summary>
public static class RewardedAd
{
    public const string NoAdsText = "No ads available. Check your internet connection.";

    /// <param name="onReported">Like <paramref name="onFinished"/>, for what is to be reported after the attempt.</param>
    /// <returns>False when there is none to show; the callbacks are then never called.</returns>
    public static bool Show(
        AdLocationKeyword keyword, string location, Action<bool>? onFinished = null, Action<bool>? onReported = null) =>
        AdServices.ShowAd(keyword, success =>
        {
            onFinished?.Invoke(success);
            EventManager.WatchedAd(new WatchedAdEventArgs(success, location));
            onReported?.Invoke(success);

            // What she has watched it for must survive whatever comes next.
            FileDatabase.SaveFiles();
        });
}
