/*
 * Hooks the tutorial into setup, sessions and scene loading. At session start the tutorial state
 * is initialized first; once the file data is loaded, each change of city is passed on to it by
 * name. Apart from that, a status change can grant a buck, and a loaded scene can receive a guide.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Tutorial;

/// <summary>Registers the first play: its opening scene, the guides, and what moves it on from outside.</summary>
public static class TutorialFeature
{
    public static void Register(GameSetup setup)
    {
        setup.Scene(SceneNames.TUTORIAL_SCENE_NAME, TutorialSceneController.Build);
        setup.Popup(TutorialPopup.Path, PopupCanvas.Overlay, TutorialPopup.Build);
        setup.InSessionRoot(() => new NoCityProgressionTutorialFix());
        setup.OnSessionStart(OnlineModule.TutorialState, StartSession);
        setup.OnCleanup(CleanupStep.TutorialState, TutorialState.Reset);
        TutorialState.OnNewStatusSet += PayForTheLesson;
        Scenes.Loaded += AddGuide;
    }

    private static void StartSession()
    {
        TutorialState.Initialize();
        FileDatabase.WhenLoaded(FollowTheJourney);
    }

    private static void FollowTheJourney()
    {
        CityObject.OnCurrentCityObjectChanged.SubscribeForGood(OnCurrentCityObjectChanged);
        // Reports the city the player is already at, which would otherwise count only after the
        // next change. Without a city, the name passed on is null.
        OnCurrentCityObjectChanged(CityObject.CurrentlyAt);
    }

    private static void OnCurrentCityObjectChanged(CityObject? city) => TutorialState.IncreaseTutorialStatusAfterReachingCity(city?.Name);

    // The third flight teaches the skip that costs a buck.
    private static void PayForTheLesson(TutorialStatus status)
    {
        if (status == TutorialStatus.TravelingToThirdCity)
        {
            BucksSystem.BuyBucks(1);
        }
    }

    /// <summary>
    /// Builds a new guide on each load, so its instance fields start afresh. Scenes other than
    /// these two yield null.
    /// </summary>
    private static void AddGuide(string sceneName) => BaseScene.Instance?.Node.Holding(sceneName switch
    {
        SceneNames.COMPETITIONMAP_SCENE_NAME => new MapGuide().Build(),
        SceneNames.DRESSUP_SCENE_NAME => new DressupGuide().Build(),
        _ => null,
    });
}
