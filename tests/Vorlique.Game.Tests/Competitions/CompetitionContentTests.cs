using Vorlique.Game.Competition;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Competition;

public sealed class CompetitionContentTests : IDisposable
{
    /// <summary>How many times a competition's coin prize its cheapest look may cost.</summary>
    private const int AffordableMultiple = 3;

    private readonly Player player = Player.Start();

    public void Dispose() => player.Dispose();

    [Fact]
    public void CoinsBuyALookForEveryCompetition() => player.Do(() => Assert.All(CompetitionObjectList.All, competition =>
    {
        var coins = competition.AllRewards.First(reward => reward.Type == RewardType.Coins).Amount;
        Assert.InRange(CheapestLook(competition), 0, AffordableMultiple * coins);
        Assert.All(competition.RequirementsHardHolders, requirement => Assert.InRange(ForCoins(requirement).Count(), 2, 1000));
    }));

    [Fact]
    public void EveryItemLockedBehindCompetitionsIsThePrizeOfExactlyOne() => player.Do(() => Assert.Equal(
        Catalogue.Clothes.Where(item => item is { IsAlternative: false, Price.ContentLock: ContentLockType.Competitions })
            .OrderBy(item => item.Id),
        CompetitionObjectList.All.SelectMany(competition => competition.AllRewards)
            .Select(reward => reward.RewardedObject)
            .OfType<ClothingObject>()
            .OrderBy(item => item.Id)));

    [Fact]
    public void EveryCityOpensTheNextAndEveryStarHasOneRewardAtMost() => player.Do(() =>
    {
        var cities = CityObjectList.All.GetList();
        Assert.All(cities.Zip(cities.Skip(1)), pair => Assert.Contains(
            pair.First.Competitions,
            competition => competition.CanEnter() && competition.AllRewards.Any(reward => reward.RewardedObject == pair.Second)));
        Assert.All(CompetitionObjectList.All, competition => Assert.Distinct(competition.AllRewards.Select(reward => reward.TargetStars)));
    });

    [Theory]
    [InlineData(TutorialState.FirstCompetitionName, TutorialState.FirstCityName)]
    [InlineData(TutorialState.SecondCompetitionName, TutorialState.SecondCityName)]
    [InlineData(TutorialState.ThirdCompetitionName, TutorialState.ThirdCityName)]
    public void TheFirstPlayHasOneWayOnAndSheCanAffordIt(string name, string cityName) => player.Do(() =>
    {
        TutorialState.TutorialStatus = TutorialStatus.BeforeClothingBought;
        var city = CityObjectList.All.First(city => city.Name == cityName);
        var competition = Assert.Single(city.Competitions, competition => competition.CanEnter());

        Assert.Equal((name, Price.Free), (competition.Name, competition.Price));
        Assert.InRange(competition.DurationWithBuff, 5_000, 20_000);
        Assert.Contains(competition.Rewards, reward => reward is { Type: RewardType.City, TargetStars: 1 });

        // A player who has spent all her coins must still get through.
        Assert.Equal(0, CheapestLook(competition));
    });

    [Fact]
    public void TheFirstCompetitionAsksForSomethingNewThatSheCanBuy() => player.Do(() =>
    {
        CompetitionObject.Current = CompetitionObjectList.Initial;
        var requirement = Assert.Single(CompetitionObjectList.Initial.RequirementsHardHolders);

        Assert.False(Meets(requirement, [.. Catalogue.PlayerLook.Loadout.Clothes]));
        Assert.Contains(ForCoins(requirement), item => !item.IsOwned() && item.Price.Amount <= MultiplayerSettings.InitialCoins / 2);
    });

    /// <summary>The cost in coins of the cheapest items that can be worn together and meet all requirements.</summary>
    private static int CheapestLook(CompetitionObject competition)
    {
        CompetitionObject.Current = competition;
        return Cheapest(competition.RequirementsHardHolders, []) ?? int.MaxValue;
    }

    private static int? Cheapest(IReadOnlyList<RequirementsHolder> requirements, ClothingObject[] worn) =>
        requirements.FirstOrDefault(requirement => !Meets(requirement, worn)) is not { } open
            ? worn.Sum(item => item.Price.Amount)
            : ForCoins(open)
                .Where(item => !worn.Any(other => other.IsOfInternalType(item.ExternalType) || item.IsOfInternalType(other.ExternalType)))
                .OrderBy(item => item.Price.Amount)
                .DistinctBy(item => item.ExternalType)
                .Min(item => Cheapest(requirements, [.. worn, item]));

    private static IEnumerable<ClothingObject> ForCoins(RequirementsHolder requirement) => Catalogue.Clothes
        .Where(item => item is { IsAlternative: false, IsEmpty: false, Price.ContentLock: ContentLockType.Free or ContentLockType.Coins })
        .Where(item => !Catalogue.Batches.Any(batch => batch.Clothes.Contains(item)) && Meets(requirement, item));

    private static bool Meets(RequirementsHolder requirement, params ClothingObject[] worn) =>
        RequirementsHelper.AllMet([requirement], new Loadout(Catalogue.InitialBackground, worn));
}
