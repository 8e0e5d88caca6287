namespace Vorlique.Game.Competition;

public enum CompetitionOutcome
{
    Win = 0,
    Lose = 1,
    Tie = 2,
}

/// <summary>A result that the player has taken.</summary>
/// <param name="EntrySaveData">A copy of the record, which has been removed by now.</param>
/// <param name="EthnicityID">The body that the look was worn on; 0 when it named none.</param>
public sealed record CompetitionCompletedEventArgs(
    CompetitionOutcome Outcome,
    int LikesGathered,
    CompetitionObject CompetitionObject,
    CompetitionEntrySaveData EntrySaveData,
    int EthnicityID,
    float StarsReceived)
{
    /// <summary>The player's side of the duel, with the name and the look that she entered.</summary>
    public CompetitionUserData Competitor { get; init; } = new();

    /// <summary>The likes that the results screen showed, which are scaled up from those gathered.</summary>
    public int ReceivedVotes { get; init; }
}
