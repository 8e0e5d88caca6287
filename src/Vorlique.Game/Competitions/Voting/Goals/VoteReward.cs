/*
 * Loads the reward goals of a voting round on the first use of Levels and keeps them for later
 * calls. Read refuses a list that breaks its rules, so other code may rely on rising vote numbers
 * and on coins in each goal.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>One goal of a voting batch: what the vote with that number pays.</summary>
public sealed record VoteReward(int CorrectGuessesNeeded, CurrencyReward[] Reward)
{
    private const string File = "competitions/voting-goals.json";

    /// <summary>The designer's goals, in order.</summary>
    public static IReadOnlyList<VoteReward> Levels => field ??= Read();

    public int Coins => Reward.First(reward => reward.Type == RewardType.Coins).Amount;

    /// <summary>
    /// Builds new rewards and leaves this goal as it is, since Levels hands the same objects to
    /// each caller.
    /// </summary>
    public VoteReward Doubled() => this with { Reward = [.. Reward.Select(reward => new CurrencyReward(reward.Type, 2 * reward.Amount))] };

    private static VoteReward[] Read()
    {
        var levels = Content.Read<VoteReward[]>(File);
        var place = new ContentPlace(File);
        // The added ends let one check cover order and range: goals at 3 and 10 give 0, 3, 10, 11,
        // which rises, while a goal at 0 or 11 repeats an end and fails. An empty list would pass
        // as 0, 11, hence the length test.
        int[] votes = [0, .. levels.Select(level => level.CorrectGuessesNeeded), VotingBatch.MaxDuels + 1];
        var rising = levels.Length > 0 && votes.Zip(votes.Skip(1)).All(pair => pair.First < pair.Second);
        place.Require(rising, "correctGuessesNeeded", $"must rise from 1 to at most {VotingBatch.MaxDuels}");
        place.Require(levels.All(level => level.Reward.Any(reward => reward.Type == RewardType.Coins)), "reward", "each goal pays coins");
        place.Require(levels.All(level => level.Reward.All(reward => reward.Pays)), "reward", "only amounts of currency");
        return levels;
    }
}
