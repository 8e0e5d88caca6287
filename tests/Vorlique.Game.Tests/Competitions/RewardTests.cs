/*
 * Checks what competitions pay out and promise. The two theories call the game's classes directly
 * with plain numbers, while the two facts start a Player and run their code inside the game
 * through Do and Get. One fact compares the texts on an open card before, during and after two
 * buffs; the other builds a competition by hand and reads its Rewards again after each change to
 * it.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Economy.RewardType;

namespace Vorlique.Game.Tests.Competition;

public sealed class RewardTests
{
    [Theory]
    [InlineData(City, false, 1)]
    [InlineData(Coins, false, 2)]
    [InlineData(Bucks, false, 3)]
    [InlineData(ClothingItem, false, 4)]
    [InlineData(Bucks, true, 5)]
    [InlineData(Cherries, false, 0)]
    public void ARewardTakesTheSameStarsWhenDoubled(RewardType type, bool fifthStar, int stars)
    {
        // City and ClothingItem stay at 50 when doubled, whereas the other types go to 100. The
        // star target has to come out the same as for an undoubled reward, and for Bucks it rises
        // from 3 to 5 with the fifth-star flag.
        var doubled = new CompetitionReward(type, 50) { IsTargetFifthStar = fifthStar }.Doubled();

        Assert.Equal(stars, doubled.TargetStars);
        Assert.Equal(type is City or ClothingItem ? 50 : 100, doubled.Amount);
    }

    [Theory]
    [InlineData(1, 1, 4)]
    [InlineData(8, 5, 9)]
    [InlineData(24, 14, 26)]
    public void LongerDuelsWithoutVotesAreGivenMoreLikes(long hours, int least, int most) => Assert.Equal(
        (least, most),
        (CompetitionObject.CalculateMinimumAddedLikes(hours * 3_600_000), CompetitionObject.CalculateMaximumAddedLikes(hours * 3_600_000)));

    [Fact]
    public void AnOpenCardStopsPromisingWhatABuffGaveWhenThatEnds()
    {
        using var player = Player.Start();
        player.Tap("Brunch with Girlies", thenWait: 1);
        var plain = player.Get(TextsOnTheCard);
        player.Do(() =>
        {
            // The buffs end after 5 and 10 seconds. The texts are read at about 1 second with both
            // running, at 7 with only the halved time left, and at 13 with neither.
            PlayerBuffsSystem.AddBuff(BuffType.DoubleCompetitionRewards, 5_000);
            PlayerBuffsSystem.AddBuff(BuffType.HalfCompetitionTime, 10_000);
        });
        player.Wait(1);
        var buffed = player.Get(TextsOnTheCard);
        player.Wait(6);
        var halved = player.Get(TextsOnTheCard);
        player.Wait(6);

        Assert.Equal(3, new[] { plain, buffed, halved }.Distinct().Count());
        Assert.Equal(plain, player.Get(TextsOnTheCard));

        static string TextsOnTheCard() => string.Join(' ', Stage.FindAll<CompetitionInfoPopup>()
            .Where(card => card.Competition is not null)
            .SelectMany(card => card.Node.FindAll<Label>())
            .Select(label => label.Text));
    }

    [Fact]
    public void WhatThePlayerHasDropsOutAndATemporaryRewardJoinsIn()
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            var items = Catalogue.Clothes.Where(item => item is { IsAlternative: false } && !item.IsOwned()).ToList();
            var (prize, offer, city) = (items[0], items[1], CityObjectList.All[1]);
            var competition = new CompetitionObject
            {
                Id = 199,
                ServerID = 199,
                Name = "Generous",
                AllRewards = [new(City, 1, city), new(Coins, 100), new(ClothingItem, 1, prize)],
                TemporaryReward = new(ClothingItem, 1, offer),
            };
            // Coins carry no object, hence the null. The offer is absent while the city and the
            // prize are still to be won; once those are given they drop out, and the offer follows
            // the coins.
            Assert.Equal([city, null, prize], competition.Rewards.Select(reward => reward.RewardedObject));

            competition.GiveRewards(competition.Rewards);
            Assert.Equal([null, offer], competition.Rewards.Select(reward => reward.RewardedObject));

            // A temporary reward of the same type is merged, 100 + 50 = 150 in one entry. The sum
            // must not be written back, so AllRewards still has to say 100.
            competition.TemporaryReward = new(Coins, 50);
            Assert.Equal(150, Assert.Single(competition.Rewards).Amount);
            Assert.Equal(100, competition.AllRewards[1].Amount);
        });
    }
}
