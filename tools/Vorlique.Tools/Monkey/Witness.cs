using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>
/// Sees from inside a game what happens between two glances. Each rule says what only the player may do. Like all statics it begins
/// anew with each start of the game.
/// </summary>
internal static class Witness
{
    /// <summary>What a press may still cause.</summary>
    private const double SecondsOfReaction = 1.5;

    private static readonly List<string> Faults = [];
    private static readonly List<List<int>> EnteredLooks = [];
    private static readonly Lasting Untold = new(seconds: 6);
    private static readonly Lasting Misquoted = new(seconds: 1);
    private static readonly Lasting Unexplained = new(seconds: 6);
    private static List<int> lookAtDeparture = [];
    private static CityObject? chosenCity;

    /// <summary>A fault only if the map is still there at the next glance: it also forgets the city as it or the session ends.</summary>
    private static string? turnOfTheMap;
    private static bool askedToStopVoting;

    private static bool IsHerDoing => Clock.RealTime - Hand.LastPressAt < SecondsOfReaction;

    private static List<int> Look => Catalogue.PlayerLook.Loadout.ToIds();

    /// <summary>To be called as a game starts.</summary>
    public static void Begin()
    {
        Ledger.Begin();
        Belongings.Begin();
        Tidings.Begin();
        Dues.Begin();
        EventManager.OnPopupOpenedStateChanged.SubscribeForGood(OnPopup);
        EventManager.OnBeginLoadScene.SubscribeForGood(OnDeparture);
        EventManager.OnFinishedVoting.SubscribeForGood(OnFinishedVoting);
        CityObject.OnCurrentlySelectedCityObjectChanged.SubscribeForGood(OnCitySelected);
        Scenes.Loaded += OnArrival;
    }

    public static void Report(string fault) => Faults.Add(fault);

    /// <summary>What has gone wrong since the last call.</summary>
    public static string[] TakeFaults()
    {
        if (turnOfTheMap is not null && Glance.IsSettled())
        {
            Faults.Add(turnOfTheMap);
        }

        string[] faults = [.. Faults, .. Ledger.Unquoted(), .. Dues.FaultsOfFirstPlay(), .. LastingDifferences()];
        Faults.Clear();
        turnOfTheMap = null;
        return faults;
    }

    /// <summary>For a short cut that moves the map.</summary>
    public static void ForgetTheMap() => chosenCity = null;

    private static IEnumerable<string> LastingDifferences()
    {
        var isQuiet = Glance.IsSettled() && MultiplayerController.ServerTimeIsFresh && !Transition.IsBusy;
        return
        [
            .. Untold.Among(isQuiet ? [.. Tidings.Differences(), .. Dues.Differences()] : []),
            .. Misquoted.Among(isQuiet ? PriceTags.Differences() : []),
            .. Unexplained.Among(Belongings.Differences()),
        ];
    }

    private static void OnPopup(Popup popup, bool opened)
    {
        if (popup is CheckRequirementsPopup)
        {
            EnteredLooks.Add(Look);
        }

        askedToStopVoting |= popup is QuitVotingPopup;
    }

    private static void OnDeparture(string destination) => lookAtDeparture = destination == SceneNames.LOADING_SCENE_NAME ? [] : Look;

    // A look is taken off once it was entered. What she starts the next from is on before she leaves for the wardrobe.
    private static void OnArrival(string scene)
    {
        var isEntered = EnteredLooks.Exists(look => look.SequenceEqual(lookAtDeparture));
        if (FileDatabase.Loaded && !isEntered && lookAtDeparture.Except(Look).ToList() is [_, ..] lost)
        {
            Faults.Add($"On her way to {scene} she lost what she wore: {string.Join(", ", lost)}.");
        }

        (chosenCity, turnOfTheMap, askedToStopVoting) = (null, null, false);
    }

    // Another device that takes her account over asks nothing.
    private static void OnFinishedVoting(FinishedVotingEventArgs round)
    {
        var isStopped = round.VotedVotes > 0 && round.VotedVotes < round.TotalVotes && MultiplayerController.LogInCompleted;
        if (isStopped && !askedToStopVoting)
        {
            Faults.Add($"A voting round ended after {round.VotedVotes} of {round.TotalVotes} votes, though she was never asked.");
        }
    }

    private static void OnCitySelected(CityObject? city)
    {
        if (IsHerDoing)
        {
            chosenCity = city;
        }
        else if (chosenCity is not null && city != chosenCity)
        {
            turnOfTheMap = $"The map turned from {chosenCity.Name}, which she had chosen, to {city?.Name ?? "nothing"} by itself.";
            chosenCity = null;
        }
    }
}
