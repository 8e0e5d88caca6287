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

    /// <summary>Gives a scene that has just loaded its tracker, if it is one of those that have one.</summary>
    internal static void Join(string sceneName)
    {
        if (TrackedScenes.Contains(sceneName))
        {
            Stage.Add(new Node(nameof(CurrentCityTracker)).With(new CurrentCityTracker()));
        }
    }

    protected override void OnEnable()
    {
        if (!TravelController.InTransit || TravelController.Destination is not { } city)
        {
            return;
        }

        var id = city.Id.ToString(CultureInfo.InvariantCulture);
        if (TravelController.TimeLeft > 0)
        {
            ScheduleArrivalNotification(city, id);
        }
        else
        {
            CityObject.CurrentlyAt = city;
            Notifications.Cancel(id, disableIfShown: false);
        }
    }

    private static void OpenMapAt(CityObject city)
    {
        CityObject.CurrentlyAt = city;
        if (!MultiplayerController.LoadingContent)
        {
            Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);
        }
    }

    private void ScheduleArrivalNotification(CityObject city, string id)
    {
        Notifications.ScheduleActionableNotification(
            "Arrived in:",
            city.Name,
            Clock.Now.AddMilliseconds(TravelController.TimeLeft),
            () => OpenMapAt(city),
            id,
            TrackedScenes,
            onShow: () => SoundManager.Instance.Play(Sound.TravelEnd));
        WhenDisabled(() => Notifications.Cancel(id));
    }
}
