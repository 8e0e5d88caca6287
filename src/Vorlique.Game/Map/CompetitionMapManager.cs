using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>Opens the map on the player's situation: a new city, the result that she has just seen, her own city, or her plane.</summary>
public sealed partial class CompetitionMapManager : SceneSingleton<CompetitionMapManager>
{
    private const float InitialCameraZ = -40;
    private const float PopupDelay = 0.5f;

    private Camera camera = null!;
    private TravelController travelController = null!;
    private IReadOnlyList<CityObject> nextUnlockableCities = [];

    /// <summary>The answer holds for the whole visit, even if that city is unlocked meanwhile.</summary>
    public bool IsNextUnlockableCity(CityObject city) => nextUnlockableCities.Contains(city);

    protected override void OnWake()
    {
        base.OnWake();
        GrantEarnedCities();
        nextUnlockableCities = ObjectiveSystem.GetNextCitiesToUnlock() ?? [];
        TutorialState.Reach(TutorialState.TutorialStatus switch
        {
            TutorialStatus.FirstCompetitionOKButtonClicked => TutorialStatus.AfterFirstCompetitionEntered,
            TutorialStatus.FirstCompetitionWon => TutorialStatus.BeginTravelToSecondCity,
            TutorialStatus.SecondCompetitionWon => TutorialStatus.BeginTravelToThirdCity,
            TutorialStatus.ThirdCompetitionWon => TutorialStatus.BeginTravelToFourthCity,
            _ => TutorialStatus.None,
        });
    }

    protected override void OnFirstFrame()
    {
        var city = CityObject.CurrentlyAt;
        StartUnlocks();
        if (CompetitionObject.LastCompetitionCompletedArgs is { } result)
        {
            OpenOnResult(result.CompetitionObject, city);
        }
        else if (city is null)
        {
            SetInitialCameraPosition(travelController.TravelIndicator.Position);
            FollowPlane();
        }
        else
        {
            ZoomAndPositionToCity(city);
        }
    }

    protected override void OnDisable() => CityObject.CurrentlySelected = null;

    /// <summary>Catches up on the cities that the player's best results have earned. The stars of a lost duel earn none.</summary>
    private static void GrantEarnedCities()
    {
        foreach (var competition in CompetitionObjectList.All.Where(competition => competition.TimesWon > 0))
        {
            competition.Rewards
                .FindAll(reward => reward.Type == RewardType.City && competition.StarsHighScore >= reward.TargetStars)
                .ForEach(reward => reward.GiveRewardToPlayer());
        }
    }

    private static void OpenUnlockPopup(CityObject city)
    {
        if (!BaseScene.Shows<NewCityUnlockedPopup>() && !Transition.IsBusy)
        {
            NewCityUnlockedPopup.Open(city, onDismissed: () =>
            {
                if (CityObject.CurrentlySelected != city)
                {
                    CityObject.CurrentlySelected = city;
                }

                city.MapButton?.Activate();
            });
        }
    }

    // Only the latest of several new cities gets the ceremony.
    private void StartUnlocks()
    {
        var fresh = CityObjectList.All
            .Where(city => city.MapButton?.GetUnlockedState() == CityLockedState.LockedToUnlockedTransition)
            .ToList();
        if (fresh is not [.. var earlier, { MapButton: { } marker } latest])
        {
            return;
        }

        SetInitialCameraPosition(fresh[0].Position);
        EventManager.RequestCameraFollowTransform(marker.Node, MapCameraMovementSettings.OffsetWhenFocusingCity);
        marker.UnlockButton();
        Tween.Delay(Node, MapCityMainButton.UnlockCityDelay, () => FocusUnlock(latest));
        earlier.ForEach(city => city.UnlockAnimationShown = true);
    }

    private void FocusUnlock(CityObject city)
    {
        CityObject.CurrentlySelected = null;
        if (!BaseScene.Shows<NewCityUnlockedPopup>())
        {
            Notifications.Instance?.Hide();
            EventManager.RequestCameraFollowTransform(city.MapButton?.Node, MapCameraMovementSettings.OffsetWhenFocusingUnlockedCity);
            Tween.Delay(Node, PopupDelay, () => OpenUnlockPopup(city));
        }
    }

    private void OpenOnResult(CompetitionObject competition, CityObject? playerCity)
    {
        if (CityObjectList.All.FindCityFromCompetition(competition) is not { } relatedCity)
        {
            Log.Error("After a competition, relatedCity is null. This is imposibble. In result, camera position might be broken");
            return;
        }

        ZoomAndPositionToCity(relatedCity);
        if (playerCity != relatedCity)
        {
            Tween.Delay(Node, MapCityMainButton.UnlockCityDelay, ReturnToPlayer);
        }
    }

    private void ReturnToPlayer()
    {
        if (CityObject.CurrentlyAt is { MapButton: { } marker } city)
        {
            EventManager.RequestCameraFollowTransform(marker.Node, MapCameraMovementSettings.OffsetWhenInspectingCompetitionInfoUI);
            CityObject.CurrentlySelected = city;
            marker.Activate();
        }
        else
        {
            FollowPlane();
            CityObject.CurrentlySelected = null;
        }
    }

    private void ZoomAndPositionToCity(CityObject city)
    {
        SetInitialCameraPosition(city.Position);
        city.MapButton?.Activate();
    }

    private void FollowPlane() =>
        EventManager.RequestCameraFollowTransform(travelController.TravelIndicator, MapCameraMovementSettings.OffsetWhenFocusingCity);

    private void SetInitialCameraPosition(Vector2 point) => camera.Position = new Vector3(point, InitialCameraZ);
}
