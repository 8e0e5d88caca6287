using Vorlique.Game.Ads;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

internal static class AdWatching
{
    /// <summary>Asks for a rewarded ad. The list receives what the caller is told.</summary>
    public static List<string> StartAd(this Player player)
    {
        List<string> told = [];
        player.Until(() => AdServices.ShowAd(AdLocation.KEYWORD_REWARD_COINS, success => told.Add(success ? "paid" : "unpaid")));
        return told;
    }

    public static void WatchToTheEnd(this Player player)
    {
        player.Sees("Watch to the end to earn your reward");
        player.Wait(HouseAdPlayer.CountdownSeconds + 0.5);
    }

    /// <summary>Also waits for what the advertisement pays to show.</summary>
    public static void WatchAd(this Player player)
    {
        player.WatchToTheEnd();
        player.Wait(0.5);
    }
}
