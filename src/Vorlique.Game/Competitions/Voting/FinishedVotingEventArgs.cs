namespace Vorlique.Game.Competition;

/// <summary>A closed voting batch. It was voted to its end when its two totals are equal.</summary>
/// <param name="CorrectVotes">Votes for a look that led or tied once it had them.</param>
public sealed record FinishedVotingEventArgs(int TotalVotes, int VotedVotes, int CorrectVotes, int VotesLeft = 0, int VotesRight = 0);
