/*
 * Chooses the map's hints by where the player is and how far the city's scripted competition has
 * come. Cues takes one branch: in flight, on to an unlocked city, to the results of her entry, or
 * to the competition itself. The methods behind it list cues from the closest control outwards,
 * such as card, button, city and shortcut, with a null target for a control that is not in the
 * scene. Separately, OnEnable and status changes open the farewell popup when it is due.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using static Vorlique.Game.Ui.TutorialState;

namespace Vorlique.Game.Tutorial;

/// <summary>Leads on the map: to each city's scripted competition, to its results, and on to the next city.</summary>
public sealed class MapGuide : TutorialGuide
{
    /// <summary>
    /// Matched by name against the current city's competitions. A city with none of them gets no
    /// hints.
    /// </summary>
    private static readonly string[] Competitions = [FirstCompetitionName, SecondCompetitionName, ThirdCompetitionName];

    protected override void OnEnable()
    {
        this.Listen(OnTutorialStatusChanged, _ => SayFarewell());
        SayFarewell();
    }

    protected override IEnumerable<Cue> Cues(Node scene)
    {
        // No current city means that she is travelling.
        if (CityObject.CurrentlyAt is not { } city)
        {
            return [InFlight(scene)];
        }

        if (city.Competitions.Find(competition => Competitions.Contains(competition.Name)) is not { } scripted)
        {
            return [];
        }

        // Relies on each city with a scripted competition having another after it in the list.
        var next = CityObjectList.All[city.Index + 1];
        // The order matters: an unlocked next city wins over the results, although her entry still
        // exists then. During the unlocking nothing is said. Without a map button the state is
        // null and falls to the last two arms.
        return next.MapButton?.GetUnlockedState() switch
        {
            CityLockedState.LockedToUnlockedTransition => [],
            CityLockedState.Unlocked => TowardsCity(next, scene),
            _ when scripted.LocalEntry is { } entry => TowardsResults(scripted, scripted.GetStatus(entry), scene),
            _ => TowardsCompetition(scripted, city, scene),
        };
    }

    // A hand at the shortcuts would lie over the list.
    protected override void OnShown(Cue cue)
    {
        var isAtShortcuts = cue.Target?.FindAbove<MapShortcuts>() is not null;
        // Set for every cue shown, so the notices are released again as soon as a cue points
        // elsewhere.
        Notifications.Instance?.StaysClosed = isAtShortcuts;
        if (isAtShortcuts)
        {
            Notifications.Instance?.Hide();
        }
    }

    // She may have landed while she was in another scene, or have closed the game on it.
    private static void SayFarewell()
    {
        if (FarewellDue && !IsTutorialActive())
        {
            // Opened once only, as this method runs on enabling and again on every status change.
            BaseScene.OpenOnce<TutorialPopup>(TutorialPopup.Path);
        }
    }

    private static Cue InFlight(Node scene)
    {
        // The two scripted flights speak even over an open popup. On other flights an open
        // competition popup leaves the text empty.
        var text = TutorialState.TutorialStatus switch
        {
            Ui.TutorialStatus.TravelingToThirdCity => "Long flights take a while.\nHere's <b>a buck</b> to land right now!",
            Ui.TutorialStatus.TravelingToFourthCity => "Now you be the judge!\n<b>Vote</b> on looks to land sooner.",
            _ when scene.Find<CompetitionSelectionPopup>() is not null || scene.Find<CompetitionInfoPopup>() is not null => "",
            _ => "Sit back and enjoy the flight!",
        };
        return new Cue(text, scene.Find<MapBottomBar>()?.Node) { IsRemark = true };
    }

    private static IEnumerable<Cue> TowardsCity(CityObject next, Node scene)
    {
        // With the next city already selected, the travel button comes before the city and the
        // shortcut.
        if (CityObject.CurrentlySelected == next)
        {
            // An open card ends just above the button, and says itself that she has to travel.
            var text = scene.Find<CompetitionInfoPopup>() is null ? $"Pack your bags! <b>{next.Name}</b> is waiting." : "";
            yield return new Cue(text, MainButtonOf(scene.Find<BottomBarTravelButton>()));
        }

        yield return AtCity(next, $"<b>{next.Name}</b> is open! Tap it to fly there.", scene);
        yield return AtShortcut($"Let's find <b>{next.Name}</b>.", scene.Find<MapShortcuts>()?.WayTo(Icons.Pin));
    }

    private static IEnumerable<Cue> TowardsResults(CompetitionObject competition, CompetitionCompletionStatus status, Node scene)
    {
        var row = scene.FindAll<CompetitionNotificationTracker>().FirstOrDefault(row => row.Competition == competition)?.Node;
        // Three places to say the same thing: the notice, the competition's button and the bell.
        // Those not in the scene are null.
        Node?[] ways = [row, ButtonOf(competition, scene), scene.Find<Notifications>()?.Bell];
        // While votes are counted the cue is a mere remark without a finger; once the status is
        // Completed it asks for a tap.
        var waits = status != CompetitionCompletionStatus.Completed;
        var text = waits ? "You're in! The votes are being counted…" : "The results are in! Tap to see how you did.";
        return ways.Select(way => new Cue(text, way) { Below = true, Around = ListOf(way), IsRemark = waits });
    }

    private static IEnumerable<Cue> TowardsCompetition(CompetitionObject competition, CityObject city, Node scene)
    {
        // A card opened for some other competition is ignored, and the hints start from the
        // button.
        if (scene.Find<CompetitionInfoPopup>() is { } card && card.Competition == competition)
        {
            yield return new Cue("More stars win more prizes!", MainButtonOf(card)) { Below = true };
        }

        var button = ButtonOf(competition, scene);
        yield return new Cue("Win this one to unlock the next city.", button) { Below = true, Around = ListOf(button) };
        yield return AtCity(city, $"Tap <b>{city.Name}</b> to see its competitions.", scene);
        // The person icon finds the way to the city she is in, whereas TowardsCity uses the pin
        // for the next one.
        yield return AtShortcut($"Let's get back to <b>{city.Name}</b>.", scene.Find<MapShortcuts>()?.WayTo(Icons.Person));
    }

    // A competition's card pushes the cities up to the counters, and notices hang down to them, so that only under the panel there is room.
    private static Cue AtCity(CityObject city, string text, Node scene)
    {
        // The competition's card counts whenever it is open, the selection list only while notices
        // have an area. With neither, panel is null and the bubble is not placed below.
        var panel = scene.Find<CompetitionInfoPopup>()?.Node
            ?? (Notifications.Instance?.Area is null ? null : scene.Find<CompetitionSelectionPopup>()?.Node);
        return new Cue(text, city.MapButton?.Head) { Below = panel is not null, Around = panel };
    }

    private static Cue AtShortcut(string text, Node? way) => new(text, way) { Below = true, Around = way?.FindAbove<MapShortcuts>()?.Area };

    /// <summary>
    /// Null if the button is missing or lies outside the list, so callers can pass on the result of
    /// a failed search.
    /// </summary>
    private static Node? ListOf(Node? button) => button?.FindAbove<CompetitionSelectionPopup>()?.Node;

    private static Node? ButtonOf(CompetitionObject competition, Node scene) =>
        scene.FindAll<SingleCompetitionMapButton>().FirstOrDefault(button => button.CompetitionObject == competition)?.Node;
}
