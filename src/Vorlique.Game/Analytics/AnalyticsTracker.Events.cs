using Vorlique.Game.Ads;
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
    private const string FurthestTutorialStepKey = "TutorialFurthestProgress";

    private static void ReportPopup(Popup popup, bool opened)
    {
        if (opened && popup is PrivacyPolicyPopup or AdsConsentPopup)
        {
            Send(popup is PrivacyPolicyPopup ? "privacy_policy_opened" : "ads_consent_opened", ("value", "0"));
        }
    }

    private static void ReportSignIn(AuthenticationMethod current, AuthenticationMethod previous)
    {
        if (current != AuthenticationMethod.None && current != previous)
        {
            Send("authenticated", (current.ToString(), "0"));
        }
    }

    private static void ReportVariant(string test, string variant) => EngineAnalytics.CustomEvent("ab_test_tracker", (test, variant));

    private static void ReportTutorialStep(TutorialStatus status)
    {
        var position = TutorialState.TutorialSequence.IndexOf(status);
        if (position <= Preferences.GetInt(FurthestTutorialStepKey))
        {
            Log.Warning("This tutorial state was reached previously! Not sending event");
            return;
        }

        Preferences.SetInt(FurthestTutorialStepKey, position);
        Send(status.ToString());
    }

    private static void ReportPurchase(IBuyable bought)
    {
        if (bought is CategoryObject or BackgroundObject)
        {
            Send("item_bought", (bought.GetDefiningString(), bought.Price.ContentLock));
        }
    }

    private void ListenToStartUp()
    {
        this.Listen(EventManager.OnPopupOpenedStateChanged, ReportPopup);
        this.Listen(EventManager.OnPrivacyPolicyAccepted, () => Send("privacy_policy_accepted", ("value", "0")));
        this.Listen(EventManager.OnAdsConsentGiven, consent => Send("ads_consent_given", ("value", consent)));
        this.Listen(EventManager.OnAuthenticated, ReportSignIn);
        this.Listen(EventManager.OnABTestVariantChanged, ReportVariant);
    }

    private void ListenToPlay()
    {
        this.Listen(TutorialState.OnTutorialStatusChanged, ReportTutorialStep);
        this.Listen(EventManager.OnWatchedAd, ad => Send("watched_ad", (ad.Location, ad.Success)));
        this.Listen(EventManager.OnBoughtItem, ReportPurchase);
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

    private static void ReportSkip(TravelSkipType skipType, int payment)
    {
        if (TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.ThirdCityReached))
        {
            Send("flight_skipped", (skipType.ToString(), payment));
        }
    }
}
