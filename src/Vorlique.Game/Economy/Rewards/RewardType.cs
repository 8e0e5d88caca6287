/*
 * Numbers the kinds of reward by which tiles, pictures and shop offers are told apart; each value
 * is written out, so a kind can be inserted without shifting the others.
 */
namespace Vorlique.Game.Economy;

/// <summary>The kinds of thing a player can be granted.</summary>
public enum RewardType
{
    Coins = 0,
    Bucks = 1,
    ClothingItem = 2,
    ClothingCategory = 3,
    VotingPower = 4,
    RecentWinningLooks = 5,
    LevelupStars = 6,
    LikesMultiplier = 7,
    HaircutVariations = 8,
    DailyRewards = 9,
    DoubleVoteRewards = 10,
    DoubleCompetitionRewards = 11,
    HalfTravelDuration = 12,
    HalfCompetitionDuration = 13,
    OnTrendsFeature = 14,
    PrestigeTattooItemBundle = 15,
    ClothingItemBundle = 16,
    Lootbox = 17,
    Cherries = 18,
    PlayerIconArt = 20,
    PlayerIconPhotos = 21,
    EdgyClothesPack = 22,
    City = 23,
    HalloweenPartyPack = 24,
    Tokens = 25,
    TattooVariations = 26,
    QueenOfBagsPack = 27,
    /// <summary>
    /// Stands for no kind, as on a tile not yet shown. The default value of the enum is Coins, not
    /// this.
    /// </summary>
    None = int.MaxValue,
}
