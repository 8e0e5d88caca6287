/*
 * Shows how far the player has come towards a reward paid for by watching advertisements. Build
 * joins the button to a RewardForAd, which does the counting; its success event makes this view
 * renew the label and move the bar.
 */
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>The button and progress bar of an offer of currency for advertisements.</summary>
public sealed class IAPRewardForAdBucksView(RewardForAd rewardForAd) : Component
{
    private Label watchAdsText = null!;
    private Slider bar = null!;

    public static Node Build(AdOffer offer)
    {
        var rewardForAd = new RewardForAd(offer);
        var view = new IAPRewardForAdBucksView(rewardForAd);
        var button = Kit.OtherButton("", rewardForAd.OnButtonClick, Icons.Video).Compact().Bind(out view.watchAdsText);
        var progress = Kit.Bar(Theme.Mint, 24).Bind(out view.bar);
        // The counter and the view share the row's node, the counter being added first.
        return ShopOfferRow.Build(offer.Reward, button.Named($"{offer.Reward.Type} for ads"), progress).With(rewardForAd).With(view);
    }

    protected override void OnWake()
    {
        rewardForAd.OnSuccess += OnRewardForAdSuccess;
        // An offer for a single advertisement has no steps to show, so its bar is hidden.
        bar.Node.Active = rewardForAd.AdsNeeded > 1;
        bar.Value = Progress();
        ShowAdsLeft();
    }

    /// <summary>
    /// The cast avoids whole-number division, so 1 of 4 gives 0.25 and not 0; the lower bound of 1
    /// avoids dividing by zero.
    /// </summary>
    private float Progress() => rewardForAd.AdsWatched / (float)Math.Max(1, rewardForAd.AdsNeeded);

    private void ShowAdsLeft()
    {
        // Shows at least 1, even when as many have been watched as are needed.
        var (left, unit) = (Math.Max(1, rewardForAd.AdsNeeded - rewardForAd.AdsWatched), rewardForAd.AdsNeeded > 1 ? "Ads" : "Ad");
        watchAdsText.Text = Invariant($"Watch <b><color=#FFFFFF>{left}</color></b> {unit}");
    }

    private void OnRewardForAdSuccess(bool completed)
    {
        ShowAdsLeft();
        // Ends a fill still under way, so that two do not move the bar at once.
        Tween.CancelAll(bar.Node);
        // On completion the bar first fills to the end and then takes the counter's present
        // progress, which may have started over.
        bar.FillTo(completed ? 1 : Progress(), 0.65f).Eased(Ease.InOutSine).Then(() => bar.Value = Progress());
    }
}
