/*
 * Switches the map's bar between two faces: the travel offer for the selected city and the running
 * trip. Events about transit, connection, new cities, voting and selection choose the face through
 * Refresh or OnCurrentlyClickedCityObjectChanged, and a trip takes precedence over any selection.
 * OnFrame then redeems finished votes, drives the countdown and hides the bar when there is
 * nothing to show. TravelController holds the trip itself; the bar only remembers the last second
 * that it wrote.
 */
using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>The map's bar. It offers the trip to the selected city, and during a trip counts down and offers to shorten it.</summary>
public sealed partial class MapBottomBar : Component
{
    private const string NoInternetString = "No Connection";
    private const string FinishTripString = "Finish Trip";
    private const string ShortenTripString = "Skip ";
    private const string TravellingToPreText = "Travelling to ";

    /// <summary>
    /// The second now on the timer, so that CountDown rewrites its texts only when it changes. Null
    /// forces the next rewrite.
    /// </summary>
    private long? secondsShown;

    public void SetupForTravel(CityObject city)
    {
        ShowFace(travelButtonRoot);
        appearDisappear.Appear();
        bottomBarTravelButton.SetupForTravel(city);
    }

    public void SetupForInTransit()
    {
        // Without server time, or before this point of the tutorial, the trip is shown without any
        // way to shorten it.
        if (!MultiplayerController.ServerTimeAvailable || !TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.TravelingToThirdCity))
        {
            PartiallyAppear();
            return;
        }

        ShowTrip(withOptions: true);
        bucksCostText.Text = TravelTimeAndPriceSettings.BuckCostOfDecreasingTravelTime.ToString(CultureInfo.InvariantCulture);
        adsButtonRoot.Active = !TutorialState.IsTutorialActive();
        // The bucks button is withheld at exactly these two steps of the tutorial; the ad button,
        // by contrast, is withheld throughout it.
        bucksButton.Active =
            TutorialState.TutorialStatus is not (TutorialStatus.TravelingToFourthCity or TutorialStatus.SkipWithVotingButtonClicked);

        // Pressed on an earlier flight, it would carry the tutorial past a whole city.
        voteButton.Active = TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.TravelingToFourthCity);
        appearDisappear.Appear();
    }

    /// <summary>Shows the destination and the countdown alone.</summary>
    public void PartiallyAppear()
    {
        ShowTrip(withOptions: false);
        appearDisappear.PartiallyAppear();
    }

    public void Disappear()
    {
        // OnFrame can ask for this on every frame, so a bar that is already gone must not start
        // disappearing again.
        if (appearDisappear.VisibilityStatus != Visibility.None)
        {
            appearDisappear.Disappear(() => ShowFace(null));
        }
    }

    protected override void OnWake() => appearDisappear.SetDisappeared();

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnInTransitStateChanged, _ => Refresh());
        this.Listen(EventManager.OnMultiplayerStatusChanged, _ => Refresh());
        this.Listen(EventManager.OnNewCityUnlocked, _ => Refresh());
        this.Listen(EventManager.OnVotingTriedOutValueChanged, OnVotingTriedOutValueChanged);
        this.Listen(CityObject.OnCurrentlySelectedCityObjectChanged, OnCurrentlyClickedCityObjectChanged);
    }

    protected override void OnFrame()
    {
        // Comes before the countdown, so that this frame already counts with the shortened time,
        // or hides the bar if the votes ended the trip.
        RedeemVoting();
        // Exactly 0 still counts down; an overdue flight hides the bar. Outside a trip, a selected
        // city leaves the bar as the events have set it.
        if (TravelController.InTransit && TravelController.TimeLeft >= 0)
        {
            CountDown(TravelController.TimeLeft);
        }
        else if (TravelController.InTransit || CityObject.CurrentlySelected is null)
        {
            Disappear();
        }
    }

    /// <summary>
    /// A city without a marker fails the first test, since null is not Unlocked. A null
    /// CurrentlyAt, as during a flight, fails the second.
    /// </summary>
    private static bool CanTravelTo(CityObject city) =>
        city.MapButton?.GetUnlockedState() == CityLockedState.Unlocked
        && CityObject.CurrentlyAt is { } current
        && current != city
        && MultiplayerController.ServerTimeAvailable
        && TutorialState.CanTravelToCity(city.Name, current.Name);

    private void Refresh()
    {
        if (TravelController.InTransit)
        {
            SetupForInTransit();
        }
        else
        {
            OnCurrentlyClickedCityObjectChanged(CityObject.CurrentlySelected);
        }
    }

    private void OnVotingTriedOutValueChanged(bool triedOut)
    {
        if (Transition.InTransition)
        {
            Disappear();
        }
        else
        {
            Refresh();
        }
    }

    private void OnCurrentlyClickedCityObjectChanged(CityObject? city)
    {
        // Selecting cities during a flight must not replace the countdown with a travel offer.
        if (TravelController.InTransit)
        {
            return;
        }

        if (city is not null && CanTravelTo(city))
        {
            SetupForTravel(city);
        }
        else
        {
            Disappear();
        }
    }

    private void ShowTrip(bool withOptions)
    {
        ShowFace(travelInfoRoot);
        options.Active = withOptions;
        travelingToText.Text = TravellingToPreText + TravelController.Destination?.Name;
        destinationImage.Picture = TravelController.Destination?.Icon;
    }

    private void CountDown(long remaining)
    {
        // Forgetting the second makes the timer replace this message once server time returns,
        // even within the same second.
        if (!MultiplayerController.ServerTimeAvailable)
        {
            (timerText.Text, secondsShown) = (NoInternetString, null);
            return;
        }

        // Rounded up, so that it never reads 0s while there is time left.
        var seconds = remaining / 1000 + 1;
        // Both 4,000 and 4,999 ms give 5 here, and 0 gives 1. Within one second the texts and the
        // progress stay as they are.
        if (seconds == secondsShown)
        {
            return;
        }

        secondsShown = seconds;
        timerText.Text = TimeFormatter.FormatTimespanToString(TimeSpan.FromSeconds(seconds));
        progress.Value = Maths.Clamp01(TravelController.GetPercentageTravelDistanceCompleted());
        var skip = GetCalculatedTimeDeductionBasedOnTravelSettings();
        // If a skip takes 30 minutes, a trip with 30 or more left offers to skip them; with 20
        // left it offers to finish.
        bucksTimeReduceText.Text = adTimeReduceText.Text = voteTimeReduceText.Text = remaining >= skip
            ? ShortenTripString + TimeFormatter.FormatMilliseconds(skip)
            : FinishTripString;
    }
}
