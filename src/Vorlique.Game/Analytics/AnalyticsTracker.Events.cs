/*
 * Translates game events into analytics events. ListenToStartUp subscribes to what can happen
 * around consent, sign-in and test variants, and ListenToPlay to what happens in the game itself.
 * Simple events are sent straight from a lambda; those that need filtering, stored progress or a
 * wait go through a Report method. The competition reports run as tasks that outlast the event
 * which started them.
 */
using Vorlique.Game.Ads;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Services.Telemetry;
using static Vorlique.Game.Publisher.GameAnalytics;

namespace Vorlique.Game.Analytics;

// Where an event is only about one name, that name is the parameter's key and "0" fills its value.
public sealed partial class AnalyticsTracker
{
    /// <summary>
    /// Holds the furthest position in the tutorial sequence that has been reported, kept in the
    /// preferences.
    /// </summary>
    private const string FurthestTutorialStepKey = "TutorialFurthestProgress";

    /// <summary>Milliseconds to wait, so that the statistics have counted the same event.</summary>
    private const int StatisticsDelay = 100;

    private static void ReportPopup(Popup popup, bool opened)
    {
        // Closing a popup is not reported, nor is opening one of another type.
        if (opened && popup is PrivacyPolicyPopup or AdsConsentPopup)
        {
            Send(popup is PrivacyPolicyPopup ? "privacy_policy_opened" : "ads_consent_opened", ("value", "0"));
        }
    }

    private static void ReportSignIn(AuthenticationMethod current, AuthenticationMethod previous)
    {
        // Only a change to a real method counts. Signing out, or an event that repeats the current
        // method, sends nothing.
        if (current != AuthenticationMethod.None && current != previous)
        {
            Send("authenticated", (current.ToString(), "0"));
        }
    }

    private static void ReportTutorialStep(TutorialStatus status)
    {
        var position = TutorialState.TutorialSequence.IndexOf(status);
        // Only progress beyond the furthest step is sent. With 3 stored, positions 2 and 3 are
        // skipped, while 5 is stored and sent, after which 4 is skipped too. A status missing from
        // the sequence has position -1.
        if (position <= Preferences.GetInt(FurthestTutorialStepKey))
        {
            Log.Warning("This tutorial state was reached previously! Not sending event");
            return;
        }

        // Raised before sending, so that the same step is not reported again.
        Preferences.SetInt(FurthestTutorialStepKey, position);
        Send(status.ToString());
    }

    private static void ReportPurchase(IBuyable bought)
    {
        // Other kinds of purchase are ignored here.
        if (bought is CategoryObject or BackgroundObject)
        {
            Send("item_bought", (bought.GetDefiningString(), bought.Price.ContentLock));
        }
    }

    private static async Task ReportResult(CompetitionCompletedEventArgs result)
    {
        await Clock.Delay(StatisticsDelay);
        var competition = result.CompetitionObject;
        var (name, entered, won) = (competition.Name, competition.TimesEntered, competition.TimesWon);
        // The win rate is a fraction: 1 win in 4 entries gives 0.25, and the cast to float keeps
        // integer division from making that 0. With no entries counted it is 1, which avoids
        // dividing by zero.
        Send(
            "competition_completed",
            ($"Outcome_{name}", result.Outcome),
            ($"Likes_Received_{name}", result.LikesGathered),
            ($"Winrate_{name}", entered >= 1 ? (float)won / entered : 1f),
            ($"star_score_{name}", result.StarsReceived));
        // The win count is read after the wait, so 1 means that this win is the first.
        if (result.Outcome == CompetitionOutcome.Win && won == 1)
        {
            Send("first_competition_win_after", (name, entered));
        }
    }

    private void ListenToStartUp()
    {
        this.Listen(EventManager.OnPopupOpenedStateChanged, ReportPopup);
        this.Listen(EventManager.OnPrivacyPolicyAccepted, () => Send("privacy_policy_accepted", ("value", "0")));
        this.Listen(EventManager.OnAdsConsentGiven, consent => Send("ads_consent_given", ("value", consent)));
        this.Listen(EventManager.OnAuthenticated, ReportSignIn);
        this.Listen(
            EventManager.OnABTestVariantChanged, (test, variant) => EngineAnalytics.CustomEvent("ab_test_tracker", (test, variant)));
    }

    private void ListenToPlay()
    {
        this.Listen(TutorialState.OnTutorialStatusChanged, ReportTutorialStep);
        this.Listen(EventManager.OnWatchedAd, ad => Send("watched_ad", (ad.Location, ad.Success)));
        this.Listen(EventManager.OnBoughtItem, ReportPurchase);
        // The handler starts the task and returns without awaiting it, so the delay inside does
        // not hold up the other listeners. The event's second argument is not used.
        this.Listen(EventManager.OnCompetitionEntered, (competition, _) => ReportEntry(competition).Forget());
        this.Listen(EventManager.OnCompetitionCompleted, result => ReportResult(result).Forget());
        this.Listen(EventManager.OnDailyRewardClaimed, index => Send("daily_reward_consecutive_days", ($"day_{index}", "0")));
        this.Listen(EventManager.OnDiscountedIBuyableClaimed, offer => Send("discounted_ibuyable_claimed", ("type", offer.DiscountType)));
        this.Listen(EventManager.OnWheelSpinned, spins => Send("allSpins", ($"spin_{spins}", "1")));
        this.Listen(EventManager.OnFinishedVoting, batch => Send(
            "voting_results",
            ("total_votes_given", batch.TotalVotes),
            ("votes_voted", batch.VotedVotes),
            ("correct_votes", batch.CorrectVotes)));
        this.Listen(EventManager.OnVotingAbusiveBehaviourChanged, abusive => Send("abusive_voting_state", ("value", abusive)));
        this.Listen(EventManager.RateGameDecision, rated => Send("rate_game_decision", ("success", rated)));
        this.Listen(EventManager.OnAfterAppReviewPopupShown, () => Send("app_review_popup_shown"));
        this.Listen(EventManager.OnNewCityUnlocked, city => Send("city_unlocked", (city.Name, "0")));
        this.Listen(EventManager.OnTravelTimeDecreased, (_, skipType, payment) => ReportSkip(skipType, payment));
        this.Listen(
            EventManager.OnMapCityGiftBoxCollected,
            gift => Send("map_city_giftbox_collected", (gift.CityThatMustBeUnlocked.Name, "0")));
    }

    private async Task ReportEntry(CompetitionObject competition)
    {
        await Clock.Delay(StatisticsDelay);
        Send("competition_entered", (competition.Name, competition.TimesEntered));
        // Until the third competition is won, every entry is also registered directly with the
        // counter, whichever competition it was. This comes on top of the subscription to
        // GameAnalytics.OnSent made in AnalyticsFeature.
        if (!TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.ThirdCompetitionWon))
        {
            if (competition is { Name: "Cold Day", TimesEntered: 0 })
            {
                EngineAnalytics.CustomEvent("ColdDayEntered");
            }

            RegisterSentEventForCounter();
        }

        competitionsEntered++;
    }

    private static void ReportSkip(TravelSkipType skipType, int payment)
    {
        // Skips made before the third city is reached in the tutorial are left out. After that,
        // the way of skipping is the key and the payment its value.
        if (TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.ThirdCityReached))
        {
            Send("flight_skipped", (skipType.ToString(), payment));
        }
    }
}
