/*
 * Hooks the map into the game's launch, saving, scenes and popups. Register mostly hands over save
 * types, builders and callbacks, the latter tied to launch or cleanup steps. StartSystems later
 * leaves the loading of cities until the save file is there, and ForgetSession clears static state
 * that would otherwise outlast the session.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>Registers the map, its cities and travel.</summary>
public static class MapFeature
{
    public static void Register(GameSetup setup)
    {
        SaveRecords.Allow<CityObjectSaveData>();
        SaveRecords.Allow<ContinentObjectSaveData>();
        SaveRecords.Allow<TravelLineControllerSaveData>();
        setup.Scene(SceneNames.COMPETITIONMAP_SCENE_NAME, CompetitionMapManager.BuildScene);
        setup.Popup(PopupNames.NEW_CITY_UNLOCKED_POPUP_NAME, PopupCanvas.Normal, NewCityUnlockedPopup.Build);
        BottomMenu.Add(BottomTab.Map, () => new BottomMenuMapNavigationView());
        setup.OnLaunch(LaunchStep.Pictures, Atlas.Prepare);
        setup.OnLaunch(LaunchStep.Catalogue, CityObjectList.Read);
        setup.OnLaunch(LaunchStep.Tables, TravelTimeAndPriceSettings.Read);
        setup.OnLaunch(LaunchStep.Systems, StartSystems);
        setup.OnCleanup(CleanupStep.SelectedCity, ForgetSession);
    }

    private static void StartSystems()
    {
        FileDatabase.WhenLoaded(LoadCities);
        FileDatabase.WhenLoaded(TravelController.RegisterReminder);
        Notifications.AddSource(CurrentCityTracker.StateArrival);
        MultiplayerController.OnServerTimeMeasured += TravelController.BringTimesBackTo;
        Scenes.Loaded += CurrentCityTracker.Join;
        // The |= keeps the flag once some set of votes has been completed; a later, unfinished set
        // does not clear it.
        EventManager.OnFinishedVoting.SubscribeForGood(set => MapBottomBar.FullyFinishedVoting |= set.TotalVotes == set.VotedVotes);
    }

    private static void LoadCities()
    {
        // Comes before the loop, so that it cannot wipe what LoadData restores.
        CityObject.ForgetWhereabouts();
        foreach (var city in CityObjectList.All)
        {
            city.LoadData();
        }
    }

    private static void ForgetSession()
    {
        CityObject.ForgetWhereabouts();
        NextUnlockedCityIndicator.Shown = false;
    }
}
