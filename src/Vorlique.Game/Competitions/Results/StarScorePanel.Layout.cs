/*
 * Builds the panel's node tree and the 3.4-second clip that drives it. Two blocks of text, summary
 * and count, share one place and take turns by opacity, while the stars sit on the top edge. The
 * clip's marks call the panel's signal methods, so its times and the durations in those methods
 * must fit together. The animator starts paused: StartAnimation sets it going, and the mark at 0.3
 * halts it again until the likes are counted.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

public sealed partial class StarScorePanel
{
    /// <summary>The room that the panel takes at the bottom of the screen, with its stars and the next button.</summary>
    public const float Height = 480;

    /// <summary>
    /// The row is centred on the panel's top edge, so half of this, 76, hangs into the panel; both
    /// blocks of text start below that.
    /// </summary>
    private const float StarSize = 152;
    private const float FaceHeight = 168;

    /// <param name="onStarsFilled">Called as the last star lands.</param>
    public static Node Build(out StarScorePanel panel, Node nextButton, Action onNext, Action? onStarsFilled = null)
    {
        // Made first, because the Bind calls below write into its fields and the clip takes its
        // methods.
        panel = new StarScorePanel(onNext);
        nextButton.Add(panel.nextButtonPulse);
        var summary = Kit.Column(
            0,
            Kit.Title().OneLine().Bind(out panel.titleText),
            Kit.Text("The votes are in!", Theme.Subheading, Theme.SoftInk).As(out var teaser),
            Kit.Amount(Icons.Like, "", Theme.Subheading).Bind(out panel.votesReceivedSmallText).Hidden().As(out var tally));
        // With five stars, the marks 1 to 4 stand at 0.2, 0.4, 0.6 and 0.8 of the bar.
        var count = Kit.Column(
            0,
            Kit.Row(
                Kit.Icon(Icons.Like, 104).Holding(RisingHearts().Bind(out panel.hearts)),
                Kit.Text("", Theme.Display, Theme.DeepRose).OneLine().Bind(out panel.votesReceivedText),
                Kit.Spacer(),
                Kit.Text("", Theme.Subheading, Theme.SoftInk).OneLine().Bind(out panel.outOfText)),
            Kit.Bar().Bind(out panel.slider).Holding(Enumerable.Range(1, CompetitionStars.MaxStars - 1).Select(BuildStarMark)));
        var stars = CompetitionStars.Build(out panel.competitionStars, StarSize, spacing: 8).FitContent().CenteredOn(Anchor.Top);
        // The stars fill for one second from 0.9, so they are done at 1.9, just before the marks
        // at 2. Teaser and tally change places at 2.2, while the summary is invisible (0.15 to
        // 2.3), so the swap is not seen.
        var show = new Clip("Show", 3.4f)
            .Track(opacity => summary.Opacity = opacity, (0, 1), (0.15f, 0), (2.3f, 0), (2.55f, 1))
            .Track(opacity => count.Opacity = opacity, (0.1f, 0), (0.3f, 1), (2.1f, 1), (2.3f, 0))
            .Track(scale => stars.Scale = new Vector2(scale), (0.9f, 0.8f), (1.9f, 1), (2.1f, 1.15f), (2.4f, 1))
            .Mark(0.3f, panel.SignalReceiverStartCountingVotesReceived)
            .Mark(0.9f, panel.SignalReceiverStartReducingVotes)
            .Mark(2, panel.SignalWhoosh)
            .Mark(2, () => onStarsFilled?.Invoke())
            .Mark(2.2f, () => (teaser.Active, tally.Active) = (false, true))
            .Mark(3.4f, panel.SignalEndOfStarsScorePanelAnimation);
        return Kit.Layers(
                new Node("Paper").Fill(new Insets(Bottom: -Theme.Margin)).Filled(Theme.Paper, 56).Shadowed(Theme.DeepShadow),
                stars,
                summary.AlongTop(FaceHeight, StarSize / 2 + Theme.Gap, Theme.Margin),
                count.AlongTop(FaceHeight, StarSize / 2 + 8, Theme.Margin))
            .Named(nameof(StarScorePanel))
            .AlongBottom(Height - Theme.Gap)
            .With(new Animator(show) { Initial = show.Name, Paused = true }, out panel.timeline)
            .With(panel.floatSmoother)
            .With(panel);
    }

    /// <summary>Where on the bar the next star begins.</summary>
    private static Node BuildStarMark(int stars) => new Node("Star mark")
        .Sized(6, 32)
        .Filled(Theme.Paper)
        .CenteredOn(new Vector2((float)stars / CompetitionStars.MaxStars, 0.5f));

    private static Node RisingHearts() => new Node("Hearts").With(new ParticleEmitter(Icons.Like)
    {
        Rate = 18,
        Life = (1, 1.6f),
        Speed = (700, 1500),
        Direction = (62, 96),
        Spin = 40,
        Size = (48, 96),
    });
}
