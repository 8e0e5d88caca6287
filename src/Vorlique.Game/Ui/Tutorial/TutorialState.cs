using System.Collections.Immutable;
using Vorlique.Game.Core;
using static Vorlique.Game.Ui.TutorialStatus;

namespace Vorlique.Game.Ui;

/// <summary>The saved checkpoint of the first play. Checkpoints compare by their place in the script, never by value.</summary>
public static class TutorialState
{
    public const string FirstCityName = "Montreal";
    public const string SecondCityName = "Ottawa";
    public const string ThirdCityName = "Vancouver";
    public const string FourthCityName = "Chicago";
    public const string FirstCompetitionName = "Brunch with Girlies";
    public const string SecondCompetitionName = "Denim Party";
    public const string ThirdCompetitionName = "My Favorite Color!";

    public static readonly ImmutableArray<string> TutorialCityTravelSequence =
        [FirstCityName, SecondCityName, ThirdCityName, FourthCityName];

    public static readonly ImmutableArray<TutorialStatus> TutorialSequence =
    [
        IntroScene,
        CustomizationStarted,
        CustomizationFinished,
        BeforeClothingBought,
        ClothingButtonClickedFirstTime,
        FirstCompetitionRequirementsMet,
        AfterClothingBought,
        CompetitionEnterButtonClicked,
        CompetitionEnterSceneOpened,
        UsernamePicked,
        IconPicked,
        FirstCompetitionOKButtonClicked,
        AfterFirstCompetitionEntered,
        FirstCompetitionEnded,
        FirstCompetitionWon,
        BeginTravelToSecondCity,
        TravelingToSecondCity,
        SecondCityReached,
        AdditionalOttawaRewardClaimed,
        MainClothesShopOpened,
        AfterSecondCityClothingBought,
        SecondCompetitionEntered,
        SecondCompetitionEnded,
        SecondCompetitionWon,
        BeginTravelToThirdCity,
        TravelingToThirdCity,
        SkipWithBucksButtonClicked,
        ThirdCityReached,
        AdditionalVancouverRewardClaimed,
        ThirdCompetitionWon,
        BeginTravelToFourthCity,
        TravelingToFourthCity,
        SkipWithVotingButtonClicked,
        Finish,
    ];

    /// <summary>Raised with the new status once it is stored.</summary>
    public static readonly GameEvent<TutorialStatus> OnTutorialStatusChanged = new();

    private static readonly SavedRecord<TutorialStateSaveData> Record = new("tutorial_status");

    /// <summary>Raised by <see cref="SetNewTutorialStatus"/> alone, after the change has been announced.</summary>
    public static event Action<TutorialStatus>? OnNewStatusSet;

    /// <summary>Reads as the start of the script, and ignores writes, until the save has loaded.</summary>
    public static TutorialStatus TutorialStatus
    {
        get => Record.Data.status;
        set
        {
            if (FileDatabase.Loaded && value != TutorialStatus)
            {
                Record.Change(data => data.status = value);
                OnTutorialStatusChanged.Raise(value);
            }
        }
    }

    public static bool VotingTriedOut
    {
        get => !IsTutorialActive() || Record.Data.votingTriedOut;
        set
        {
            if (value != Record.Data.votingTriedOut)
            {
                Record.Change(data => data.votingTriedOut = value);
                EventManager.VotingTriedOutValueChanged(value);
            }
        }
    }

    /// <summary>From her arrival in the last city of the script until she has read what it has opened.</summary>
    public static bool FarewellDue
    {
        get => Record.Data.farewellDue;
        set => Record.Change(data => data.farewellDue = value);
    }

    public static void Initialize() => FileDatabase.WhenLoaded(Record.Create);

    /// <summary>Drops the session's handlers before a relaunch.</summary>
    public static void Reset() => OnTutorialStatusChanged.Reset();

    /// <summary>Tells a component the status now, and each later one until it is disabled.</summary>
    public static void FollowTutorial(this Component component, Action<TutorialStatus> apply)
    {
        component.Listen(OnTutorialStatusChanged, apply);
        apply(TutorialStatus);
    }

    public static void SetNewTutorialStatus(TutorialStatus newStatus)
    {
        TutorialStatus = newStatus;
        OnNewStatusSet?.Invoke(TutorialStatus);
    }

    /// <summary>Moves to the checkpoint unless it is already reached, which one outside the script always is.</summary>
    public static void Reach(TutorialStatus checkpoint)
    {
        if (!IsAtOrPassedCheckpoint(checkpoint))
        {
            SetNewTutorialStatus(checkpoint);
        }
    }

    public static bool IsAtOrPassedCheckpoint(TutorialStatus compared) => CheckpointIndexDifference(compared, TutorialStatus) >= 0;

    public static bool IsAtOrLowerThanCheckpoint(TutorialStatus compared) => CheckpointIndexDifference(TutorialStatus, compared) >= 0;

    public static int CheckpointIndexDifference(TutorialStatus lower, TutorialStatus greater) =>
        TutorialSequence.IndexOf(greater) - TutorialSequence.IndexOf(lower);

    public static bool IsTutorialActive() => TutorialStatus != Finish;

    /// <summary>During the tutorial the player only flies onward, to a tutorial city.</summary>
    public static bool CanTravelToCity(string cityName, string currentCityName) =>
        !IsTutorialActive() || TutorialCityTravelSequence.IndexOf(currentCityName) < TutorialCityTravelSequence.IndexOf(cityName);

    public static void IncreaseTutorialStatusWhenTravellingToCity(string cityName)
    {
        if ((TutorialStatus, cityName) is (BeginTravelToSecondCity, SecondCityName)
            or (BeginTravelToThirdCity, ThirdCityName)
            or (BeginTravelToFourthCity, FourthCityName))
        {
            StepForward();
        }
    }

    public static void IncreaseTutorialStatusAfterEnteredCompetition(string? competitionName) => Reach(competitionName switch
    {
        FirstCompetitionName => CompetitionEnterButtonClicked,
        SecondCompetitionName => SecondCompetitionEntered,
        _ => None,
    });

    public static void IncreaseTutorialStatusAfterCompletedCompetition(string? competitionName) => Reach(competitionName switch
    {
        FirstCompetitionName => FirstCompetitionWon,
        SecondCompetitionName => SecondCompetitionWon,
        ThirdCompetitionName => ThirdCompetitionWon,
        _ => None,
    });

    public static void IncreaseTutorialStatusAfterClothingClicked() => StepForward();

    public static void IncreaseTutorialStatusAfterCityAdditionalRewardEvaluation(string? cityName) => Reach(cityName switch
    {
        SecondCityName => AdditionalOttawaRewardClaimed,
        ThirdCityName => AdditionalVancouverRewardClaimed,
        _ => None,
    });

    public static void IncreaseTutorialStatusAfterReachingCity(string? cityName)
    {
        switch (cityName)
        {
            case SecondCityName when !IsAtOrPassedCheckpoint(SecondCityReached):
                StepForward();
                break;
            case ThirdCityName:
                // The skip with bucks that stands before this checkpoint is optional, so one step may not get there.
                Reach(ThirdCityReached);
                break;
            case FourthCityName when IsTutorialActive():
                FarewellDue = true;
                StepForward();
                Reach(Finish);
                break;
        }
    }

    private static void StepForward()
    {
        var next = TutorialSequence.IndexOf(TutorialStatus) + 1;
        if (next < TutorialSequence.Length)
        {
            SetNewTutorialStatus(TutorialSequence[next]);
        }
    }
}
