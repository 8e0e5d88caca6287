/*
 * Shows an offer of travel to one city and starts the trip when the button is pressed.
 * SetupForTravel fills in the picture, name and time, and keeps the destination and duration for
 * the press to use. OnButtonClick checks that the offer still matches the selected city, announces
 * the click and hands the trip to ConfirmTravel, which advances the tutorial, clears the selection
 * and raises the confirming event.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>The bar's offer of a trip: where to, for how long, and the button that takes off.</summary>
public sealed class BottomBarTravelButton : Component
{
    private Image destinationImage = null!;
    private Label travelToCityNameText = null!;
    private Label travelTimeText = null!;
    private LoopingPulseEffect loopingPulseEffect = null!;
    private CityObject? destination;
    private long duration;

    public static Node Build(out BottomBarTravelButton button)
    {
        button = new BottomBarTravelButton();
        var pulse = new LoopingPulseEffect { MinScaleOffset = default, ScaleUpTimer = 0.5f, ScaleDownTimer = 0.5f };
        var name = Kit.Heading().OneLine().AlignedLeft().Bind(out button.travelToCityNameText);
        var time = Kit.Text("", Theme.Label, Theme.SoftInk).Bind(out button.travelTimeText);
        return Kit.Row(
                Kit.Icon(null, Theme.ButtonHeight).Bind(out button.destinationImage),
                Kit.Column(0, name, Kit.Row(8, Kit.Icon(Icons.Clock, 36, Theme.SoftInk), time).Justified(Align.Start)).Flexible(),
                Kit.MainButton("Travel", button.OnButtonClick, Icons.Plane).With(pulse, out button.loopingPulseEffect))
            .With(button);
    }

    public void SetupForTravel(CityObject city)
    {
        // Without a current city there is no distance to measure, so the previous offer is left as
        // it was.
        if (CityObject.CurrentlyAt is not { } departure)
        {
            return;
        }

        destination = city;
        // Milliseconds. In the tutorial the second trip takes 2 seconds whatever the city, while
        // the third and fourth take 30 and 60 seconds only to the scripted city. Any other choice
        // is timed by distance.
        duration = (TutorialState.TutorialStatus, city.Name) switch
        {
            (TutorialStatus.BeginTravelToSecondCity, _) => 2_000,
            (TutorialStatus.BeginTravelToThirdCity, TutorialState.ThirdCityName) => 30_000,
            (TutorialStatus.BeginTravelToFourthCity, TutorialState.FourthCityName) => 60_000,
            _ => TravelTimeAndPriceSettings.GetTravelTime(departure.DistanceTo(city)),
        };
        destinationImage.Picture = city.Icon;
        travelToCityNameText.Text = city.Name;
        // Lowers only the figure on the label; the trip itself is confirmed with the full
        // duration. For 60,000 and a deduction of 45,000 it shows 15 seconds, and for a deduction
        // of 60,000 or more "At once".
        var afterVotes = duration - (MapBottomBar.FullyFinishedVoting ? MapBottomBar.GetCalculatedTimeDeductionBasedOnTravelSettings() : 0);
        travelTimeText.Text = afterVotes > 0 ? TimeFormatter.FormatMilliseconds(afterVotes) : "At once";
        if (TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.FirstCompetitionWon))
        {
            loopingPulseEffect.DoLoopingPulseEffect();
        }
    }

    private static void ConfirmTravel(TravelLineConfirmEventArgs trip)
    {
        TutorialState.IncreaseTutorialStatusWhenTravellingToCity(trip.DestinationCity.Name);
        // With the selection cleared, a second press no longer matches the destination and does
        // nothing.
        CityObject.CurrentlySelected = null;
        EventManager.ConfirmTravelLine(trip);
    }

    // The button can still be hit while the bar slides away from an offer that no longer stands.
    private void OnButtonClick()
    {
        if (destination is not null && destination == CityObject.CurrentlySelected && CityObject.CurrentlyAt is { } departure)
        {
            EventManager.TravelButtonClicked(destination);
            // The arrival time is counted from server time at the press, not from when the offer
            // was shown.
            ConfirmTravel(new TravelLineConfirmEventArgs(destination, departure, MultiplayerController.ServerTime + duration, duration));
        }
    }
}
