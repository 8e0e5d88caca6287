/*
 * Shows one look, takes the vote for it and displays the verdict. Show puts in a competitor and
 * unlocks the panel, and a tap then announces the vote through EventManager. The verdict is not
 * drawn by the tap itself but by the listener on OnVoted, which compares the chosen competitor
 * with this panel's own. A vote for another look therefore locks this panel too, and veils it
 * instead of marking it as chosen.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>One look of the voting scene, all of which is its vote button. Any vote locks it until it shows the next look.</summary>
public sealed class SimpleMavetteVoteUIController : SimpleMavetteUIController
{
    private const float StarsSeconds = 0.75f;
    private const float FooterHeight = 200;
    private const float HeartSize = 112;

    private SimpleMavetteController look = null!;
    private CompetitionStars competitionStars = null!;
    private MavetteHeartAnimations heartAnimations = null!;
    private Node invitation = null!;
    private Node chosenMark = null!;
    private Graphic veil = null!;
    /// <summary>
    /// Set by the verdict and not by the tap, so a vote for another look blocks this panel as well.
    /// Show clears it.
    /// </summary>
    private bool clicked;
    private int votingPower;

    /// <summary>
    /// Read from the look each time, not stored here; null while the look holds no user data of
    /// this type.
    /// </summary>
    public CompetitionUserData? Competitor => look.UserData as CompetitionUserData;

    public static Node Build(out SimpleMavetteVoteUIController panel)
    {
        panel = new SimpleMavetteVoteUIController();
        var stage = SimpleMavetteController.Build(out panel.look);
        panel.look.UIController = panel;
        var veil = new Node("Veil").Filled(Theme.Paper).Fill().Hidden().Bind(out panel.veil);
        var heart = Kit.Layers(
            VotingHeartEffect.Build(),
            Kit.Emblem(Icons.Heart, HeartSize, fill: Theme.White).Shadowed());
        var chosen = Kit.Emblem(Icons.HeartFilled, HeartSize, Theme.White, Theme.Rose)
            .Bordered(Theme.White, 6)
            .With(new PopIn(fromScale: 0.4f));
        // The chosen mark lies exactly where the invitation does, so a verdict only has to switch
        // which of them is active.
        var footer = Kit.Column(
            0,
            heart.CenteredOn(Anchor.Top, 0, -16).As(out panel.invitation),
            chosen.CenteredOn(Anchor.Top, 0, -16).Hidden().As(out panel.chosenMark),
            Kit.Text("", Theme.Strong).OneLine().Bind<Label>(out panel.nameText),
            CompetitionStars.Build(out panel.competitionStars, 60, spacing: 4));
        return Kit.Layers(
                stage.Holding(veil).Fill(new Insets(Bottom: FooterHeight)),
                footer.Padded(new Insets(Theme.Gap, HeartSize / 2 + 24, Theme.Gap)).AlongBottom(FooterHeight),
                MavetteHeartAnimations.Build(out panel.heartAnimations))
            .With(new Button(panel.ButtonClicked))
            .With(panel);
    }

    /// <param name="likesPerVote">What a vote for this look gives.</param>
    public void Show(CompetitionUserData competitor, int likesPerVote)
    {
        (clicked, votingPower) = (false, likesPerVote);
        (invitation.Active, chosenMark.Active, veil.Node.Active) = (true, false, false);
        // The panel is used again for one look after another, so the hearts and stars of the last
        // one are cleared before the new competitor goes in.
        heartAnimations.ResetAnimations();
        competitionStars.ResetStars();
        look.Setup(competitor);
    }

    public void UpdateStarsScore(float starsAmount) => competitionStars.UpdateStarScore(starsAmount, StarsSeconds);

    public void ButtonClicked()
    {
        // Without a competitor, or after a verdict, a tap does nothing.
        if (!clicked && Competitor is { } competitor)
        {
            // The panel's place among its siblings stands for the direction of the vote, so the
            // order in which the scene adds its panels matters.
            EventManager.CompetitionPlayerVoteDirection(Node.SiblingIndex);
            SoundManager.Instance.Play(Sound.VotingMavetteClick);
            heartAnimations.PlayAnimation(votingPower);
            EventManager.Voted(competitor, votingPower);
        }
    }

    /// <summary>
    /// Hears the votes for other looks too, which is how the look that was not chosen gets its
    /// veil.
    /// </summary>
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
            // A veil from an earlier verdict may still stand at 0.5, so it starts from 0 to fade
            // in each time.
            veil.Alpha = 0;
            veil.FadeTo(0.5f, Theme.Quick);
        }
    }
}
