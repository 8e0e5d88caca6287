/*
 * Checks the competition content against rules that it must keep: looks that can be afforded,
 * prizes that are each won in one place, cities that open in order, and pay that grows with stars,
 * fees and time. The tests ask their questions inside a started player and walk the lists of
 * competitions and cities without entering anything. CheapestLook and ForCoins settle what is
 * affordable, and CoinsOf what a competition pays. Matching clothes depends on
 * CompetitionObject.Current, so the tests that do it for a list of competitions set it anew for
 * each one.
 */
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
    /// <summary>
    /// The most coins that one garment may cost and still count as an easy answer to a dress code.
    /// </summary>
    private const int ModestPrice = 3300;

    /// <summary>
    /// xUnit builds this class anew for each test case, so no test sees the wallet or wardrobe that
    /// another has changed.
    /// </summary>
    private readonly Player player = Player.Start();

    public void Dispose() => player.Dispose();

    [Fact]
    public void CoinsBuyALookForEveryCompetition() => player.Do(() => Assert.All(CompetitionObjectList.All, competition =>
    {
        // CheapestLook gives int.MaxValue when no look can be put together, so an impossible dress
        // code fails here just as one that is too dear does.
        Assert.InRange(CheapestLook(competition), 0, AffordableMultiple * CoinsOf(competition));
        // Two fitting items at least, so that she has a choice for each requirement. The 1000 is
        // only the upper end that InRange needs.
        Assert.All(
            competition.RequirementsHardHolders,
            requirement => Assert.InRange(ForCoins().Count(item => Outfitter.Meets(item, requirement)), 2, 1000));
    }));

    [Fact]
    public void WhatTheDressCodeAsksForComesAsTheJudgesLoveIt() => player.Do(() => Assert.All(CompetitionObjectList.All, competition =>
    {
        // The filters of clothes follow the current competition, so it is set before any of them
        // is read.
        CompetitionObject.Current = competition;
        // Socks are left out of this first check only; the price check below covers each
        // requirement.
        var garments = competition.RequirementsHardHolders.Where(each => RequirementsHelper.FindClothingType(each) != ClothingType.Socks);
        Assert.All(garments, requirement => Assert.Contains(
            ClothingObjectFilterHelper.GenerateClothingObjectsFromFilters(
                Catalogue.Clothes, [.. RequirementsHelper.FindFilters(requirement), .. competition.JuryLikes]),
            item => Outfitter.Meets(item, requirement)));
        // One and the same item must be cheap, loved by the judges and fitting. Three items that
        // each manage one of these would not do.
        Assert.All(competition.RequirementsHardHolders, requirement => Assert.Contains(ForCoins(), item =>
            item.Price.Amount <= ModestPrice && item.HasFilter(Filter.ExclusiveJudgesLove) && Outfitter.Meets(item, requirement)));
    }));

    [Fact]
    public void EveryPlayerOwnsAPlaceThatSuitsTheCompetition() => player.Do(() => Assert.All(
        CompetitionObjectList.All, competition => Assert.Contains(competition.Backgrounds, place => place.IsOwned())));

    /// <summary>
    /// Both sides are sorted by id and compared as sequences. A locked item that no competition
    /// gives is missing on the right, and one given twice stands there twice, so either breaks the
    /// equality.
    /// </summary>
    [Fact]
    public void EveryItemLockedBehindCompetitionsIsThePrizeOfExactlyOne() => player.Do(() => Assert.Equal(
        Catalogue.Clothes.Where(item => item is { IsAlternative: false, Price.ContentLock: ContentLockType.Competitions })
            .OrderBy(item => item.Id),
        CompetitionObjectList.All.SelectMany(competition => competition.AllRewards)
            .Select(reward => reward.RewardedObject)
            .OfType<ClothingObject>()
            .OrderBy(item => item.Id)));

    [Fact]
    public void EveryCityOpensTheNextAndEveryStarHasOneRewardAtMostAndTheFirstAlwaysOne() => player.Do(() =>
    {
        // Zipping the list with itself shifted by one pairs each city with its successor, so the
        // last city needs no way on.
        var cities = CityObjectList.All.GetList();
        Assert.All(cities.Zip(cities.Skip(1)), pair => Assert.Contains(
            pair.First.Competitions,
            competition => competition.CanEnter() && competition.AllRewards.Any(reward => reward.RewardedObject == pair.Second)));
        Assert.All(CompetitionObjectList.All, competition => Assert.Distinct(competition.AllRewards.Select(reward => reward.ShownStars)));
        Assert.All(CompetitionObjectList.All, competition => Assert.Contains(competition.AllRewards, reward => reward.ShownStars == 1));
    });

    [Fact]
    public void PastTheFirstPlayAnyFirstWinOpensTheNextCityAndOneEntryIsFreeOnArrival() => player.Do(() =>
    {
        // Skipping up to the third city and then one more starts the list at the first city after
        // the scripted ones.
        var cities = CityObjectList.All.SkipWhile(city => city.Name != TutorialState.ThirdCityName).Skip(1).ToList();
        // The last city is exempt from having a free competition.
        Assert.All(cities[..^1], city => Assert.Contains(city.Competitions, each => each.CanEnter() && each.Price == Price.Free));
        // An empty CanEnterIfWon marks a competition that no earlier win has to open. Each of
        // those must give the next city, so that her choice of where to start cannot leave her
        // stuck.
        Assert.All(cities.Zip(cities.Skip(1)), pair => Assert.All(
            pair.First.Competitions.Where(each => each.CanEnterIfWon.Count == 0),
            competition => Assert.Contains(competition.AllRewards, reward => reward.RewardedObject == pair.Second)));
    });

    [Fact]
    public void WhileTheNextCityIsClosedSomethingEndsEveryTwoHours() => player.Do(() =>
    {
        // She takes a city's first win, enters what that has opened, and flies on to wait for the next city's first win.
        var cities = CityObjectList.All.SkipWhile(city => city.Name != "Rio de Janeiro").ToList();
        // Time zero is the first win in the city. With 1h and 3h on arrival, 2h after a win and 4h
        // as the next city's shortest, the ends are 0, 2h, 2h and 4h; the gaps of 2h, 0 and 2h
        // pass.
        Assert.All(cities.Zip(cities.Skip(1)), pair =>
        {
            var (onArrival, wait) = (Durations(pair.First, afterAWin: false), Durations(pair.Second, afterAWin: false).Min());
            long[] later = [.. onArrival.Select(duration => duration - onArrival.Min()), .. Durations(pair.First, afterAWin: true)];
            // Ends after the wait no longer matter, and the wait itself is appended so that the
            // last gap is measured too.
            long[] ends = [.. later.Where(end => end < wait).Append(wait).Order()];
            Assert.All(ends.Zip(ends.Skip(1)), gap => Assert.InRange(gap.Second - gap.First, 0, 2 * 3_600_000));
        });

        // The comparison with zero binds tighter than the equality, so this picks the competitions
        // that need an earlier win when afterAWin is true and the others when it is false.
        static List<long> Durations(CityObject city, bool afterAWin) =>
            [.. city.Competitions.Where(each => each.CanEnterIfWon.Count > 0 == afterAWin).Select(each => each.RawDuration)];
    });

    [Fact]
    public void TheFifthStarIsWorthMoreThanTheSecond() => player.Do(() => Assert.All(CompetitionObjectList.All, competition =>
    {
        // ToDictionary throws if two coin prizes share a star, and the lookups below throw if star
        // 2 or 5 has none, so the test demands these as well.
        var prizes = competition.AllRewards.Where(reward => reward.Type == RewardType.Coins).ToDictionary(reward => reward.TargetStars);
        Assert.InRange(prizes[5].Amount, 2 * prizes[2].Amount, int.MaxValue);
    }));

    [Fact]
    public void InTheSameCityAFeePaysOffAndSoDoesTwiceTheTime() => player.Do(() => Assert.All(CityObjectList.All, city =>
    {
        // Every ordered pair, a competition with itself included.
        var pairs = city.Competitions.SelectMany(each => city.Competitions, (less, more) => (less, more)).ToList();
        // The partner may be free too and each pair comes in both orders, so all free competitions
        // of a city must pay the same, and those with a fee no less.
        Assert.All(
            pairs.Where(pair => pair.less.Price == Price.Free),
            pair => Assert.InRange(CoinsOf(pair.more), CoinsOf(pair.less), int.MaxValue));
        // With a fee and at least double the time, the pay must be higher by one coin or more;
        // equal pay fails.
        Assert.All(
            pairs.Where(pair => pair.more.Price != Price.Free && pair.more.RawDuration >= 2 * pair.less.RawDuration),
            pair => Assert.InRange(CoinsOf(pair.more), CoinsOf(pair.less) + 1, int.MaxValue));
    }));

    [Theory]
    [InlineData(TutorialState.FirstCompetitionName, TutorialState.FirstCityName)]
    [InlineData(TutorialState.SecondCompetitionName, TutorialState.SecondCityName)]
    [InlineData(TutorialState.ThirdCompetitionName, TutorialState.ThirdCityName)]
    public void TheFirstPlayHasOneWayOnAndSheCanAffordIt(string name, string cityName) => player.Do(() =>
    {
        // Set before CanEnter is asked, because the test is about what is open to her during the
        // tutorial. Assert.Single then fails on none as well as on two.
        TutorialState.TutorialStatus = TutorialStatus.BeforeClothingBought;
        var city = CityObjectList.All.First(city => city.Name == cityName);
        var competition = Assert.Single(city.Competitions, competition => competition.CanEnter());

        Assert.Equal((name, Price.Free), (competition.Name, competition.Price));
        // In milliseconds: between 5 and 20 seconds, short enough to wait out.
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

        // What she wears at the start must not meet the requirement already, or she would have no
        // reason to buy anything.
        Assert.False(RequirementsHelper.AllMet([requirement], Catalogue.PlayerLook.Loadout));
        Assert.Contains(
            ForCoins().Where(item => Outfitter.Meets(item, requirement)),
            item => !item.IsOwned() && item.Price.Amount <= MultiplayerSettings.InitialCoins / 2);
    });

    [Fact]
    public void TheRequirementsOfACompetitionThatSheHasLeftAreNoFiltersInHerRoom()
    {
        // Current stays set after this call, so the first question below is asked while she is
        // still in the competition and the second once she is in her room.
        player.Do(() => CompetitionObject.Current = CompetitionObjectList.Initial);
        Assert.True(player.Get(HasRequirementFilter));
        Assert.False(player.InRoom().Get(HasRequirementFilter));

        static bool HasRequirementFilter() => Catalogue.Clothes.Any(item => item.HasFilter(Filter.Requirement1));
    }

    [Fact]
    public void APictureThatDoesNotExistIsRefused()
    {
        using var content = new ContentCopy();
        const string File = "competitions/cities/01-montreal.json";
        var text = System.IO.File.ReadAllText(Path.Combine(content.Folder, File));
        // One letter less in the folder name makes the picture paths point nowhere, while the JSON
        // itself stays valid.
        content.With(File, text.Replace("\"picture\": \"competitions/", "\"picture\": \"competition/", StringComparison.Ordinal));

        // The content is checked as the game starts. ThrowsAny accepts any exception type, and
        // ToString also holds the messages of inner exceptions, so the check works however the
        // failure is wrapped.
        var failure = Assert.ThrowsAny<Exception>(() => Player.Start(new PlayerOptions { ContentFolder = content.Folder }));
        Assert.Contains("there is no picture", failure.ToString(), StringComparison.Ordinal);
    }

    /// <summary>
    /// Adds up the coins of all star levels, which is what she has earned once she has reached each
    /// of them. Prizes of 20 and 50 count as 70.
    /// </summary>
    private static int CoinsOf(CompetitionObject competition) =>
        competition.AllRewards.Where(reward => reward.Type == RewardType.Coins).Sum(reward => reward.Amount);

    /// <summary>The cost in coins of the cheapest items that can be worn together and meet all requirements.</summary>
    private static int CheapestLook(CompetitionObject competition)
    {
        // This stays set after the return, so callers find the competition that they passed as the
        // current one.
        CompetitionObject.Current = competition;
        return Outfitter.Cheapest(competition, ForCoins())?.Sum(Outfitter.Cost) ?? int.MaxValue;
    }

    /// <summary>What a new player can wear or buy for coins, whichever batches of new arrivals the server has released.</summary>
    private static IEnumerable<ClothingObject> ForCoins() =>
        Outfitter.OwnedOrForCoins().Except(Catalogue.Batches.SelectMany(batch => batch.Clothes));
}
