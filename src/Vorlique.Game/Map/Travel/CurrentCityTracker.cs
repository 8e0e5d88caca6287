using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>Tells of an arrival in the scenes away from the map. Only the map ends the trip.</summary>
public sealed class CurrentCityTracker : Component
{
    private static readonly string[] TrackedScenes =
    [
        SceneNames.DRESSUP_SCENE_NAME,
        SceneNames.ROOM_SCENE_NAME,
        SceneNames.COMPETITIONTOPS_SCENE_NAME,
        SceneNames.COMPETITIONTRENDS_SCENE_NAME,
        SceneNames.LEVEL_REWARDS_SCENE_NAME,
        SceneNames.COMPETITION_RECENT_WINNING_LOOKS_SCENE_NAME,
    ];

    private static CityObject? Reached => TravelController.InTransit && TravelController.TimeLeft <= 0 ? TravelController.Destination : null;

    /// <summary>Gives a scene that has just loaded its tracker, if it is one of those that have one.</summary>
    internal static void Join(string sceneName)
    {
        if (TrackedScenes.Contains(sceneName))
        {
            Stage.Add(new Node(nameof(CurrentCityTracker)).With(new CurrentCityTracker()));
        }
    }

    internal static IEnumerable<InGameNotification> StateArrival()
    {
        if (Reached is { } city)
        {
            yield return new ActionableInGameNotification(
                city.Id.ToString(CultureInfo.InvariantCulture), "Arrived in:", city.Name, OpenMap)
            {
                ActiveInScenes = TrackedScenes,
                OnShow = () => SoundManager.Instance.Play(Sound.TravelEnd),
            };
        }
    }

    protected override void OnFrame()
    {
        if (Reached is { } city)
        {
            CityObject.CurrentlyAt = city;
        }
    }

    private static void OpenMap()
    {
        if (!MultiplayerController.LoadingContent)
        {
            Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);
        }
    }
}
