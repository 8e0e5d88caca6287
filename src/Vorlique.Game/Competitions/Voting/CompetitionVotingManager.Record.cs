using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;

namespace Vorlique.Game.Competition;

public sealed partial class CompetitionVotingManager
{
    public const string ID = "CompetitionVotingManager";
    public const int MaxVotingPower = Limits.LikesPerVote;

    /// <summary>Raised with the server time from which the next batch is allowed.</summary>
    public static readonly GameEvent<long> OnVotingTimerChanged = new();

    private static readonly SavedRecord<CompetitionVotingManagerSaveData> Record = new(ID);

    /// <summary>The first batch sets the timer.</summary>
    public static bool HasVoted => GetNextVoteTimer() != 0;

    /// <summary>The votes of a round that she has not finished yet. The next visit goes on from there.</summary>
    public static int VotesInRound
    {
        get => Record.Data.votesInRound;
        set => Record.Change(data => data.votesInRound = value % VotingBatch.MaxDuels);
    }

    public static int GetVotingPower() => Math.Max(1, Record.Data.votingPower);

    /// <summary>Voting power never decreases.</summary>
    public static void SetVotingPower(int power)
    {
        if (power > Record.Data.votingPower)
        {
            Record.Change(data => data.votingPower = power);
        }
    }

    public static void IncreaseVotingPower() => SetVotingPower(Math.Min(GetVotingPower() + 1, MaxVotingPower));

    public static void SetOnTrendsState(bool unlocked)
    {
        if (unlocked && !Record.Data.onTrendsUnlocked)
        {
            Record.Change(data => data.onTrendsUnlocked = true);
        }
    }

    public static long GetNextVoteTimer() => long.TryParse(Record.Data.timer, CultureInfo.InvariantCulture, out var time) ? time : 0;

    public static void SetNextVoteTimer(long time)
    {
        Record.Change(data => data.timer = time.ToString(CultureInfo.InvariantCulture));
        OnVotingTimerChanged.Raise(time);
    }

    /// <summary>Starts the cooldown now.</summary>
    public static void SetNextVoteTimer() =>
        SetNextVoteTimer(MultiplayerController.ServerTime + MultiplayerSettings.VoteCooldownInMiliseconds);

    internal static void BringTimesBackTo(long now)
    {
        if (GetNextVoteTimer() > now + MultiplayerSettings.VoteCooldownInMiliseconds)
        {
            SetNextVoteTimer();
        }
    }
}
