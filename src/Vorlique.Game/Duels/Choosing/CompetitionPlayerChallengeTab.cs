using Vorlique.Game.Competition;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

/// <summary>One competition's received challenges. Without any it hides, and keeps its place.</summary>
public sealed class CompetitionPlayerChallengeTab : Component
{
    private readonly Dictionary<CompetitionPlayerChallenge, Node> playerChallengeViews = [];

    public static Node Build(out CompetitionPlayerChallengeTab tab, CompetitionObject competition) =>
        Kit.Column(
                16,
                CompetitionBanner.Build(competition, competition.Name),
                Kit.Caption(competition.Description),
                Kit.Row(0, competition.RewardsOf(withFriend: true).OrderBy(reward => reward.TargetStars)
                    .Select(reward => CompetitionInfoPopup.BuildRewardSlot(competition, reward))))
            .Named(nameof(CompetitionPlayerChallengeTab))
            .Padded(new Insets(Bottom: Theme.Gap))
            .With(new CompetitionPlayerChallengeTab(), out tab);

    public void Show(CompetitionPlayerChallenge challenge, bool added)
    {
        if (playerChallengeViews.Remove(challenge, out var old))
        {
            old.Destroy();
        }

        if (added)
        {
            var face = PlayerProfiles.GetCachedBarebonesPlayerProfile(challenge.UserData.UID)
                ?? new() { username = challenge.UserData.name };
            Node.Holding(playerChallengeViews[challenge] = ChooseFriendView.Build(
                face, CompetitionChooseFriendViewStatus.ChallengeReceived, accept => ChallengeDialogs.Answer(challenge, accept)));
        }

        Node.Active = playerChallengeViews.Count > 0;
    }
}
