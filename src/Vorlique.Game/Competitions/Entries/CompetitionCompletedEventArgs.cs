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
    float StarsReceived);
