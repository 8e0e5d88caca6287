using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>The duration, price and rewards of one scripted entry of the tutorial.</summary>
public sealed record FakedCompetitionResults(
    long FakedCompetitionDuration,
    Price FakedPrice,
    IReadOnlyList<CompetitionReward> FakedRewards);
