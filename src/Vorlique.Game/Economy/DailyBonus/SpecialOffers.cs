using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>Once a day, puts an exclusive clothing item on one competition as an extra prize, for a limited time.</summary>
public static class SpecialOffers
{
    // These competitions once gave these clothes by themselves.
    private static readonly Dictionary<int, int> FormerPrizes = new()
    {
        [112] = 40125,
        [127] = 28346,
        [135] = 16046,
        [140] = 10444,
        [145] = 28365,
    };

    // Competitions forget their extra prize when the game closes, so the stored offers are put on them again after each load.
    private static bool applied;

    /// <summary>Whether the player has challenged a friend there who has yet to answer.</summary>
    public static Func<CompetitionObject, bool> AwaitsFriend { private get; set; } = _ => false;

    private static DailyRewardSettingsSaveData Data => DailyRewardSettings.Record.Data;

    private static List<DynamicallyAssignedCompetitionReward> Offers => Data.currentlyAssignedCompetitionRewards ??= [];

    private static int Today => MultiplayerController.GetCurrentAbsoluteLocalDay();

    /// <summary>What the competition's offer gives, for what and until when, as a line of its own.</summary>
    public static string TermsOf(CompetitionObject competition) => string.Concat(
        from offer in Offers
        where offer.competitionID == competition.Id
        let item = competition.TemporaryReward?.RewardedObject as ClothingObject
        where item is not null
        let lastDay = Math.Max(Today, offer.absoluteEntryDay + DailyRewardTable.Instance.RemoveAssignedClothesAfterDays - 1)
        let day = DateTime.UnixEpoch.AddDays(lastDay).DayOfWeek
        select $"Enter by {day}: {CompetitionReward.ClothingStars} stars win the {item.DesignName}\n");

    /// <summary>Draws today's offer unless there is one, and drops those that have lapsed.</summary>
    internal static void Update()
    {
        if (!TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish))
        {
            return;
        }

        // Days that lie ahead come from a clock that has since been set back.
        Data.absoluteDayWhenLastCompetitionRewardWasAssigned = Math.Min(Data.absoluteDayWhenLastCompetitionRewardWasAssigned, Today);
        Offers.ForEach(offer => offer.absoluteEntryDay = Math.Min(offer.absoluteEntryDay, Today));
        Offers.AddRange([.. OffersForFormerPrizes()]);

        var drawIsDue = Today > Data.absoluteDayWhenLastCompetitionRewardWasAssigned;
        if (drawIsDue)
        {
            Draw();
        }

        if (drawIsDue || !applied)
        {
            Apply();
        }
    }

    internal static void Withdraw()
    {
        applied = false;
        foreach (var competition in CompetitionObjectList.All)
        {
            competition.TemporaryReward = null;
        }
    }

    internal static IEnumerable<InGameNotification> StateOffers() =>
        from offer in Offers
        where !offer.noticed && offer.absoluteEntryDay == Today
        let competition = CompetitionObjectList.All.WithId(offer.competitionID)
        where competition?.TemporaryReward is not null
        select new ActionableInGameNotification(
            Invariant($"DailyRewardSettings{competition.Id}"),
            "Special offer - Win " + competition.Name,
            "Get exclusive rewards!",
            () => ShowOnMap(competition),
            InGameNotificationType.CompetitionItemReward,
            competition.TemporaryReward?.Visual)
        {
            ActiveInScenes = [SceneNames.COMPETITIONMAP_SCENE_NAME],
        };

    /// <summary>The player knows of the offer, so nothing tells her of it any more.</summary>
    internal static void MarkNoticed(CompetitionObject competition)
    {
        foreach (var offer in Offers.Where(offer => offer.competitionID == competition.Id))
        {
            offer.noticed = true;
            DailyRewardSettings.Record.Save();
        }
    }

    internal static void OnCompetitionCompleted(CompetitionCompletedEventArgs result)
    {
        if (result is { Outcome: not CompetitionOutcome.Lose, CompetitionObject.TemporaryReward: not null })
        {
            Tween.Delay(null, 0.5f, Apply);
        }
    }

    private static bool CanBeWon(ClothingObject item) => !item.IsOwned() && item.CorrectVersion();

    private static bool CanCarryOffer(CompetitionObject competition) =>
        competition.CanShow()
        && !competition.IsFaked
        && competition.GetStatus(competition.LocalEntry) == CompetitionCompletionStatus.None
        && !Offers.Exists(offer => offer.competitionID == competition.Id)
        && !competition.Rewards.Exists(reward => reward is { Type: RewardType.ClothingItem, TargetStars: CompetitionReward.ClothingStars });

    private static void Draw()
    {
        var item = Catalogue.Clothes
            .Where(item => item is { Price.ContentLock: ContentLockType.DailyCompetitionReward, IsAlternative: false })
            .Where(item => CanBeWon(item) && !Offers.Exists(offer => offer.rewardID == item.Id))
            .ToList()
            .GetRandom();
        var hosts = CityObjectList.All.Where(city => !city.Locked).SelectMany(city => city.Competitions).Where(CanCarryOffer);
        if (item is null || hosts.ToList().GetRandom() is not { } competition)
        {
            return;
        }

        Offers.Add(new() { competitionID = competition.Id, rewardID = item.Id, absoluteEntryDay = Today });
        Data.absoluteDayWhenLastCompetitionRewardWasAssigned = Today;
    }

    /// <summary>Whoever had entered for a prize that is an offer's now can still win it.</summary>
    private static IEnumerable<DynamicallyAssignedCompetitionReward> OffersForFormerPrizes() =>
        from prize in FormerPrizes
        let competition = CompetitionObjectList.All.WithId(prize.Key)
        where competition is not null && competition.GetAllEntries().Exists(IsFromBefore)
        where Catalogue.FindClothing(prize.Value) is { } item && CanBeWon(item) && !Offers.Exists(offer => offer.rewardID == item.Id)
        select new DynamicallyAssignedCompetitionReward
        {
            competitionID = competition.Id,
            rewardID = prize.Value,
            absoluteEntryDay = Today,
            noticed = true,
        };

    private static bool IsFromBefore(CompetitionEntrySaveData entry) =>
        entry is { fullDuration: 0, status: not CompetitionCompletionStatus.None };

    private static void Apply()
    {
        Withdraw();
        foreach (var offer in Offers.ToList())
        {
            if (CompetitionObjectList.All.WithId(offer.competitionID) is not { } competition)
            {
                continue;
            }

            var item = Catalogue.FindClothing(offer.rewardID);
            if (HasLapsed(offer, competition) || (item is not null && !CanBeWon(item)))
            {
                Offers.Remove(offer);
            }
            else if (item is not null)
            {
                competition.TemporaryReward = new CompetitionReward(RewardType.ClothingItem, 1, item);
            }
        }

        applied = true;
        DailyRewardSettings.Record.Save();
    }

    // An offer waits for the look that is meant for it, for a friend's answer and for the result of an entry, however long they take.
    private static bool HasLapsed(DynamicallyAssignedCompetitionReward offer, CompetitionObject competition) =>
        Today - offer.absoluteEntryDay >= DailyRewardTable.Instance.RemoveAssignedClothesAfterDays
        && !(competition == CompetitionObject.Current && SceneNames.WayBack != SceneNames.COMPETITIONMAP_SCENE_NAME)
        && !AwaitsFriend(competition)
        && competition.GetAllEntries().TrueForAll(entry => competition.GetStatus(entry) == CompetitionCompletionStatus.None);

    private static void ShowOnMap(CompetitionObject competition)
    {
        MarkNoticed(competition);
        if (CityObjectList.All.FindCityFromCompetition(competition) is not { } city)
        {
            return;
        }

        CityObject.CurrentlySelected = city;
        city.MapButton?.PulseCompetitionButton(competition);
        var notices = Notifications.Instance!;
        notices.Hide();
        ToastSystem.Show(TermsOf(competition).TrimEnd(), notices.Bell.WorldRect.Min with { X = Stage.Root.Width / 2 });
        BaseScene.Instance?.CloseNormalCanvasPopups();
    }
}
