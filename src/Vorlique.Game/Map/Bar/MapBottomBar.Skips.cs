/*
 * Shortens a running trip in exchange for an ad, bucks or a finished set of votes. The two button
 * handlers first check that the flight is still going on, while the votes are redeemed from the
 * bar's frame loop through a flag in the travel save. All three then reach DecreaseArrivalTime by
 * way of WrapUpTimeDecreaseButtonClick, which adds the common deduction.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

// The three ways to shorten a trip. Each takes off the same time.
public sealed partial class MapBottomBar
{
    /// <summary>The player has cast every vote of a set. It is kept until the map shows a trip.</summary>
    public static bool FullyFinishedVoting
    {
        get => TravelController.GetSaveData().fullyFinishedVoting;
        internal set
        {
            TravelController.GetSaveData().fullyFinishedVoting = value;
            TravelController.SaveData();
        }
    }

    private static bool HasTimeLeft => TravelController.InTransit && TravelController.TimeLeft > 0;

    /// <summary>
    /// The setting is in seconds and the arrival time in milliseconds: 1800 seconds become
    /// 1,800,000.
    /// </summary>
    public static long GetCalculatedTimeDeductionBasedOnTravelSettings() =>
        (long)(TravelTimeAndPriceSettings.TimeDecreaseIfWatchedAdInSeconds * 1000);

    public async Task OnReduceTimeByAdButtonClicked()
    {
        EventManager.ReduceTravelTimeByAdClicked();
        // Show is reached only if the flight goes on, and its false result brings the alert. The
        // deduction itself waits for OnAdFinished.
        if (await IsStillFlying() && !RewardedAd.Show(Ads.AdLocation.KEYWORD_PURCHASE_TIME_LIMIT, "flight_skipped", OnAdFinished))
        {
            AlertPopup.Show("OOPS!", "Your trip can't be shortened because no ads are available at the moment.");
        }
    }

    public async Task OnReduceTimeByBucksButtonClicked()
    {
        EventManager.ReduceTravelTimeByBuckClicked();
        // Both checks come before the payment, so that no bucks are taken for a trip that ended
        // during the wait.
        if (!await IsStillFlying() || !MultiplayerController.RequireOnline(closeOnBackgroundClick: false))
        {
            return;
        }

        var cost = TravelTimeAndPriceSettings.BuckCostOfDecreasingTravelTime;
        if (BucksSystem.Wallet.TryPay(cost))
        {
            TutorialState.Reach(TutorialStatus.SkipWithBucksButtonClicked);
            WrapUpTimeDecreaseButtonClick(TravelSkipType.Diamonds, cost);
        }
    }

    public void CameBackFromSuccessfulFinishedVoting() => WrapUpTimeDecreaseButtonClick(TravelSkipType.Voting, 0);

    public void WrapUpTimeDecreaseButtonClick(TravelSkipType skipType, int payment) =>
        DecreaseArrivalTime(GetCalculatedTimeDeductionBasedOnTravelSettings(), skipType, payment);

    public void DecreaseArrivalTime(long timeToDeduct, TravelSkipType skipType, int payment)
    {
        if (!TravelController.InTransit)
        {
            return;
        }

        TravelController.GetSaveData().arrivalTime -= timeToDeduct;
        TravelController.SaveData();
        EventManager.TravelTimeDecreased(timeToDeduct, skipType, payment);
        // Read again after the deduction: with 10 minutes left and 30 taken off, the trip is over
        // and its options are not set up again.
        if (HasTimeLeft)
        {
            SetupForInTransit();
        }
    }

    // After a sleep she may have arrived, though the countdown does not show it yet.
    private static async Task<bool> IsStillFlying() =>
        HasTimeLeft && await MultiplayerController.RequireFreshTime(closeOnBackgroundClick: false) && HasTimeLeft;

    private void OnAdFinished(bool watched)
    {
        if (watched)
        {
            WrapUpTimeDecreaseButtonClick(TravelSkipType.Ads, 0);
        }
        else
        {
            AlertPopup.Show("OOPS!", "You did not complete watching the ad.");
        }
    }

    private void RedeemVoting()
    {
        if (FullyFinishedVoting && HasTimeLeft)
        {
            // Cleared before the deduction, or the next frame would redeem the same votes again.
            FullyFinishedVoting = false;
            CameBackFromSuccessfulFinishedVoting();
            var aboveBar = new Vector2(Screen.Size.X / 2, BottomMenu.Height + Node.Height + 96);
            ToastSystem.Show("Your votes made this trip shorter!", HasTimeLeft ? aboveBar : null);
        }
    }
}
