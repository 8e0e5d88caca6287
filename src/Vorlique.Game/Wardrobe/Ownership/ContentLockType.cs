namespace Vorlique.Game.Wardrobe;

/// <summary>How a catalogue object is unlocked and, for the currencies, in what it is priced.</summary>
public enum ContentLockType
{
    Free = 0,
    Coins = 1,
    Ads = 2,
    Bucks = 3,
    Competitions = 4,
    ClothingPackReward = 5,
    ClubReward = 6,
    LevelingReward = 7,
    UNUSED = 8,
    Cherries = 9,
    DailyCompetitionReward = 10,
    Tokens = 12,
    None = int.MaxValue,
}
