/*
 * Checks the shipped content for dead ends: clothes that no source gives, and a top level that
 * asks for too many stars. Both tests run their whole body inside the player, because the
 * catalogue, the competitions and the levels are read from the running game.
 */
using Vorlique.Game.Clubs;
using Vorlique.Game.Competition;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Economy;

public sealed class ObtainabilityTests : IDisposable
{
    /// <summary>The best score that the top level may ask of every competition.</summary>
    private const double StarsWithinReach = 4.5;

    /// <summary>
    /// xUnit creates a new instance of the class for each test, so each has its own player, which
    /// Dispose ends.
    /// </summary>
    private readonly Player player = Player.Start();

    public void Dispose() => player.Dispose();

    [Fact]
    public void EveryItemHasASourceUnderTheShippedSettings() => player.Do(() =>
    {
        // The filter has to be given the whole catalogue before its available clothes are read, as
        // these decide what counts as on sale.
        ClothingObjectFilterHelper.SetAvailableClothes(Catalogue.Clothes);
        var onSale = ClothingObjectFilterHelper.CurrentAvailableClothes;
        var prizes = CompetitionObjectList.All.SelectMany(competition => competition.AllRewards).Select(reward => reward.RewardedObject);
        var levelRewards = PlayerLevelSystem.PlayerLevels.SelectMany(level => level.Rewards).Select(slot => slot.LevelReward).ToList();
        var packs = Catalogue.Packs.Where(pack => pack.CorrectVersion() && pack.Price.ContentLock.IsCurrency());

        Assert.DoesNotContain(Catalogue.Clothes, item => !CanBeHad(item));

        // An alternative needs both its parent and the unlock for its type of clothing, where None
        // means that no unlock is needed. Other items must be released and be found in the source
        // that their content lock names; an unlisted lock counts as unobtainable.
        bool CanBeHad(ClothingObject item) => item.AlternativeParent is { } parent
            ? CanBeHad(parent) && ColoursUnlock(item.ExternalType.GetRewardTypeForClothingType())
            : item.CorrectVersion() && !item.HasFilter(Filter.ExclusiveUnreleased) && item.Price.ContentLock switch
            {
                ContentLockType.Free or ContentLockType.DailyCompetitionReward => true,
                ContentLockType.ClubReward => GuildRewards.Instance.HatRewards.Contains(item.Id),
                ContentLockType.Coins or ContentLockType.Bucks or ContentLockType.Ads => onSale.Contains(item),
                ContentLockType.Competitions => prizes.Contains(item),
                ContentLockType.LevelingReward => levelRewards.Exists(reward => reward.Items.Contains(item)),
                ContentLockType.ClothingPackReward => packs.Any(pack => pack.Contains(item)),
                _ => false,
            };

        bool ColoursUnlock(RewardType by) => by == RewardType.None || levelRewards.Exists(reward => reward.Type == by);
    });

    /// <summary>
    /// With 20 competitions, for example, the top level could ask for 90 stars at the most.
    /// </summary>
    [Fact]
    public void TheTopLevelDoesNotAskForAPerfectRecord() => player.Do(() => Assert.InRange(
        PlayerLevelSystem.GetScoreNeededForLevel(PlayerLevelSystem.GetMaxLevelID()),
        1,
        StarsWithinReach * CompetitionObjectList.All.Count()));
}
