/*
 * Pays currency when the count of successful votes in a round reaches a goal, and shows the coins
 * of the goal after it. Build fixes the goals, doubled or not, and OnGuessedVote then drives
 * everything: it raises the count, has CheckLevel pay, and moves the progress view on. The count
 * is mirrored in CompetitionVotingManager.VotesInRound, from which a later instance goes on.
 */
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Competition;

/// <summary>The strip under the looks that pays the player as her votes reach each goal.</summary>
public sealed class VoteSceneGoalRewards : Component
{
    public const float Height = 216;

    private readonly IReadOnlyList<VoteReward> voteRewardLevels;
    private Label rewardText = null!;
    private Node nextReward = null!;
    private VoteLevelsFillImageView voteLevels = null!;
    private int currentCombo = CompetitionVotingManager.VotesInRound;

    private VoteSceneGoalRewards(IReadOnlyList<VoteReward> levels) => voteRewardLevels = levels;

    /// <summary>
    /// Starts at 0 with each instance, so it leaves out what earlier visits paid in the same round.
    /// </summary>
    public int CoinsPaid { get; private set; }

    public int CherriesPaid { get; private set; }

    public static Node Build(out VoteSceneGoalRewards goals)
    {
        var doubled = PlayerBuffsSystem.BuffActive(BuffType.DoubleVoteRewards);
        // The buff is read once, here: a change while the strip is shown alters neither the
        // amounts paid nor those displayed.
        goals = new VoteSceneGoalRewards([.. VoteReward.Levels.Select(level => doubled ? level.Doubled() : level)]);
        var next = Kit.Column(0, Kit.Caption("Next vote"), Kit.Amount(Icons.Coin, style: Theme.Subheading).Bind(out goals.rewardText));
        return Kit.Row(
                Kit.Layers(next.FitContent().As(out goals.nextReward)).Sized(192),
                VoteLevelsFillImageView.Build(out goals.voteLevels, goals.voteRewardLevels).Flexible())
            .Named("Goals")
            .Padded(new Insets(Theme.Gap, 0, 72))
            .Filled(Theme.White, Theme.CardRadius)
            .Bordered(Theme.Line)
            .AlongBottom(Height - Theme.Gap - 8, Theme.Gap, Theme.Gap)
            .With(goals);
    }

    public void OnGuessedVote(bool success)
    {
        // An unsuccessful vote neither advances the count nor resets it.
        if (IsRunning && success)
        {
            CompetitionVotingManager.VotesInRound = ++currentCombo;
            CheckLevel();
            voteLevels.MoveToNextStopPoint();
        }
    }

    protected override void OnFirstFrame() => ShowCurrentReward();

    private void CheckLevel()
    {
        // Equality pays a goal just once, because the count grows by one and the goals' numbers
        // differ. With goals at 3 and 6, the third success pays the first and the fourth pays
        // nothing.
        if (voteRewardLevels.FirstOrDefault(level => level.CorrectGuessesNeeded == currentCombo) is { } level)
        {
            Array.ForEach(level.Reward, reward => reward.GiveRewardToPlayer());
            CoinsPaid += level.Coins;
            CherriesPaid += level.Reward.Where(reward => reward.Type == RewardType.Cherries).Sum(reward => reward.Amount);
        }

        ShowCurrentReward();
    }

    private void ShowCurrentReward()
    {
        // The goals rise, so the first one above the count is the nearest. Past the last goal
        // there is none, and the caption is hidden along with its bare "+".
        var next = voteRewardLevels.FirstOrDefault(level => level.CorrectGuessesNeeded > currentCombo);
        nextReward.Active = next is not null;
        rewardText.Text = Invariant($"+{next?.Coins}");
    }
}
