using Vorlique.Game.Core;

namespace Vorlique.Game.Competition;

/// <summary>Notices, for analytics alone, a player who mostly taps the same side for a whole batch.</summary>
public static class OneSidedVoting
{
    public const string VotingLeftCount = "voting_left_count";
    public const string VotingRightCount = "voting_right_count";
    public const string VotingEndedSameDirectionInARowCount = "voting_ended_same_direction_in_a_row";
    public const string VotingEndedDifferentDirectionInARowCount = "voting_ended_different_direction_in_a_row";
    public const string VotingAbusive = "voting_abusive";

    private const int BatchesToJudgeBy = 11;

    public static void BeginBatch()
    {
        Preferences.SetInt(VotingLeftCount, 0);
        Preferences.SetInt(VotingRightCount, 0);
    }

    /// <param name="direction">0 for the left look, 1 for the right.</param>
    public static void CountVote(int direction)
    {
        if (direction is 0 or 1)
        {
            Increment(direction == 0 ? VotingLeftCount : VotingRightCount);
        }
    }

    /// <summary>Counts a batch that was voted to its end. A player once marked stays marked.</summary>
    public static void UpdateAbusiveVotingPlayerPref()
    {
        var (left, right) = (Preferences.GetInt(VotingLeftCount), Preferences.GetInt(VotingRightCount));
        if (Preferences.GetInt(VotingAbusive) != 0 || (left, right) == (0, 0))
        {
            return;
        }

        Increment(left != 0 && right != 0 ? VotingEndedDifferentDirectionInARowCount : VotingEndedSameDirectionInARowCount);
        var same = Preferences.GetInt(VotingEndedSameDirectionInARowCount);
        var different = Preferences.GetInt(VotingEndedDifferentDirectionInARowCount);
        var abusive = same > different && same + different >= BatchesToJudgeBy;
        Preferences.SetInt(VotingAbusive, abusive ? 1 : 0);
        if (abusive)
        {
            EventManager.VotingAbusiveBehaviourChanged(true);
        }
    }

    private static void Increment(string key) => Preferences.SetInt(key, Preferences.GetInt(key) + 1);
}
