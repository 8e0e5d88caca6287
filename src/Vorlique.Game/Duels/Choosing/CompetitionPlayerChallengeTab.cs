using Vorlique.Game.Competition;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

/// <summary>One competition's open challenges, under what they are for. Without any it hides, and keeps its place.</summary>
public sealed class CompetitionPlayerChallengeTab : Component
{
    private readonly Dictionary<(string FriendUID, CompetitionChooseFriendViewStatus Status), Node> rows = [];

    public static Node Build(out CompetitionPlayerChallengeTab tab, CompetitionObject competition) =>
        Kit.Column(
                16,
                CompetitionBanner.Build(competition, competition.Name),
                Kit.Row(0, competition.RewardsOf(withFriend: true).OrderBy(reward => reward.TargetStars)
                    .Select(reward => CompetitionInfoPopup.BuildRewardSlot(competition, reward))))
            .Named(nameof(CompetitionPlayerChallengeTab))
            .Padded(new Insets(Bottom: Theme.Gap))
            .With(new CompetitionPlayerChallengeTab(), out tab);

    /// <param name="row">Null once the challenge is no longer open.</param>
    public void Show((string FriendUID, CompetitionChooseFriendViewStatus Status) challenge, Node? row)
    {
        if (rows.Remove(challenge, out var old))
        {
            old.Destroy();
        }

        if (row is not null)
        {
            Node.Holding(rows[challenge] = row);
        }

        Node.Active = rows.Count > 0;
    }
}
