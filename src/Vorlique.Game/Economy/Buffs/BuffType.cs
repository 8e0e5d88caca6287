namespace Vorlique.Game.Economy;

/// <summary>The timed advantages a player can hold. Stored by value.</summary>
public enum BuffType
{
    None = 0,
    DoubleVoteRewards = 1,
    DoubleCompetitionRewards = 2,
    HalfTravelDuration = 3,
    HalfCompetitionTime = 4,
}
