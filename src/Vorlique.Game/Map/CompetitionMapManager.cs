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

    /// <summary>How long the player must have left the map alone before it does anything by itself.</summary>
    private const float QuietTime = 1;

    private Camera camera = null!;
    private CameraMovement cameraMovement = null!;
    private TravelController travelController = null!;
    private IReadOnlyList<CityObject> nextUnlockableCities = [];
    private float leftAloneFor;
    private bool touched;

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
            OpenOnResult(result.CompetitionObject);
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

        Run(ShowNews());
    }

    // Popups that come by themselves, and the taps in them, only put off what the map has to show.
    protected override void OnFrame()
    {
        var isCovered = Transition.IsBusy || BaseScene.Instance is { CurrentlyOpenedPopups: > 0 };
        var isInHand = !isCovered
            && (cameraMovement.IsInHand || CityObject.CurrentlySelected is not null || ContextualMenu.Instance is { IsOpen: true });
        touched |= isInHand;
        leftAloneFor = isCovered || isInHand ? 0 : leftAloneFor + Clock.Delta;
    }

    protected override void OnDisable() => CityObject.CurrentlySelected = null;

    /// <summary>
    /// Catches up on the cities that the player's best results have earned, in their turn. The stars of a lost duel earn none, nor does a
    /// duel with a friend that the tutorial's scripted entry is still to follow.
    /// </summary>
    private static void GrantEarnedCities()
    {
        foreach (var competition in CompetitionObjectList.All.Where(competition => competition is { TimesWon: > 0, IsFaked: false }))
        {
            competition.Rewards
                .FindAll(reward =>
                    reward.RewardedObject is CityObject { IsInTurn: true } && competition.StarsHighScore >= reward.TargetStars)
                .ForEach(reward => reward.GiveRewardToPlayer());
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
        latest.IsNews = true;
        earlier.ForEach(city => city.UnlockAnimationShown = true);
    }

    /// <summary>Tells of new cities as soon as the player has a moment, be it on another visit.</summary>
    private IEnumerable<Wait> ShowNews()
    {
        yield return Wait.Seconds(MapCityMainButton.UnlockCityDelay);
        while (CityObjectList.All.Find(city => city.IsNews) is { } city)
        {
            yield return Wait.Until(() => leftAloneFor >= QuietTime);
            if (!city.IsNews)
            {
                continue;
            }

            FocusUnlock(city);
            var start = leftAloneFor;
            yield return Wait.Until(() => leftAloneFor < start || leftAloneFor >= start + PopupDelay);
            if (leftAloneFor > start)
            {
                city.IsNews = false;
                NewCityUnlockedPopup.Open(city);
            }
        }
    }

    private void FocusUnlock(CityObject city)
    {
        CityObject.CurrentlySelected = null;
        EventManager.RequestCameraFollowTransform(city.MapButton?.Node, MapCameraMovementSettings.OffsetWhenFocusingUnlockedCity);
    }

    private void OpenOnResult(CompetitionObject competition)
    {
        if (CityObjectList.All.FindCityFromCompetition(competition) is not { } relatedCity)
        {
            Log.Error("After a competition, relatedCity is null. This is imposibble. In result, camera position might be broken");
            return;
        }

        ZoomAndPositionToCity(relatedCity);
        Run(LeaveResult(relatedCity));
    }

    /// <summary>Turns to where the player is, unless she has a use for the map already or a new city is to be shown.</summary>
    private IEnumerable<Wait> LeaveResult(CityObject relatedCity)
    {
        yield return Wait.Seconds(MapCityMainButton.UnlockCityDelay);
        yield return Wait.Until(() => touched || leftAloneFor >= QuietTime);
        if (!touched && CityObject.CurrentlyAt != relatedCity && !CityObjectList.All.Any(city => city.IsNews))
        {
            ReturnToPlayer();
        }
    }

    private void ReturnToPlayer()
    {
        CityObject.CurrentlySelected = CityObject.CurrentlyAt;
        if (CityObject.CurrentlyAt is null)
        {
            FollowPlane();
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
