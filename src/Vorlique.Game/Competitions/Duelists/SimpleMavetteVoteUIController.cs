using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>One look of the voting scene, all of which is its vote button. Any vote locks it until it shows the next look.</summary>
public sealed partial class SimpleMavetteVoteUIController : SimpleMavetteUIController
{
    private const float StarsSeconds = 0.75f;

    private SimpleMavetteController look = null!;
    private CompetitionStars competitionStars = null!;
    private MavetteHeartAnimations heartAnimations = null!;
    private Node invitation = null!;
    private Node chosenMark = null!;
    private Graphic veil = null!;
    private bool clicked;
    private int votingPower;

    public CompetitionUserData? Competitor => look.UserData as CompetitionUserData;

    /// <param name="likesPerVote">What a vote for this look gives.</param>
    public void Show(CompetitionUserData competitor, int likesPerVote)
    {
        (clicked, votingPower) = (false, likesPerVote);
        (invitation.Active, chosenMark.Active, veil.Node.Active) = (true, false, false);
        heartAnimations.ResetAnimations();
        competitionStars.ResetStars();
        look.Setup(competitor);
    }

    public void UpdateStarsScore(float starsAmount) => competitionStars.UpdateStarScore(starsAmount, StarsSeconds);

    public void ButtonClicked()
    {
        if (!clicked && Competitor is { } competitor)
        {
            EventManager.CompetitionPlayerVoteDirection(Node.SiblingIndex);
            SoundManager.Instance.Play(Sound.VotingMavetteClick);
            heartAnimations.PlayAnimation(votingPower);
            EventManager.Voted(competitor, votingPower);
        }
    }

    protected override void OnEnable() => this.Listen(EventManager.OnVoted, (chosen, _) => ShowVerdict(chosen == Competitor));

    private void ShowVerdict(bool chosen)
    {
        clicked = true;
        (invitation.Active, chosenMark.Active, veil.Node.Active) = (false, chosen, !chosen);
        if (chosen)
        {
            look.PlayWin();
        }
        else
        {
            veil.Alpha = 0;
            veil.FadeTo(0.5f, Theme.Quick);
        }
    }
}
