/*
 * Runs the show that the clip in Build lays out. StartAnimation stores the result, resets the
 * stars and the texts and, after the delay, lets the timeline run. The first signal pauses it and
 * starts the smoother, whose value FollowCount copies to the text and the bar each frame; when the
 * smoother ends, OnVotesCounted resumes the timeline. Then the bar empties while the stars fill,
 * and at the end the next button pulses.
 */
using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Competition;

/// <summary>Counts a result's likes up and pours them into stars. Its timeline calls the signals.</summary>
public sealed partial class StarScorePanel : Component
{
    /// <summary>
    /// Shared by bar and stars, so that one takes as long to empty as the other to fill.
    /// </summary>
    private const float ReducingSeconds = 1;
    private const float LowerVolumeMultiplier = 0.1f;

    /// <summary>Seconds of counting, by number of likes.</summary>
    private static readonly Curve HeartFillDurationCurve = Curve.Linear((0, 0.6f), (20, 1.4f), (300, 2), (4000, 2.6f));

    private readonly FloatSmoother floatSmoother = new() { IncrementCurve = Ease.OutQuad };
    private readonly LoopingPulseEffect nextButtonPulse = new() { MinScaleOffset = Vector2.Zero, ScaleDownTimer = 0.6f };
    private readonly Action onNext;
    private Label titleText = null!;
    private Label votesReceivedText = null!;
    private Label votesReceivedSmallText = null!;
    private Label outOfText = null!;
    private Slider slider = null!;
    private CompetitionStars competitionStars = null!;
    private ParticleEmitter hearts = null!;
    private Animator timeline = null!;
    private DuelResult result = null!;
    private Action? onVotesFilled;

    private StarScorePanel(Action onNext) => this.onNext = onNext;

    /// <summary>The player has gone on to the success popup; what is left of the show plays quietly behind it.</summary>
    public bool IsSkipButtonPressed { get; private set; }

    /// <param name="delay">Seconds that the scene takes for itself before the count begins.</param>
    public void StartAnimation(string competitionName, DuelResult shown, float delay, Action? onVotesFilled = null)
    {
        (result, this.onVotesFilled) = (shown, onVotesFilled);
        titleText.Text = competitionName;
        var outOf = Markup.Colored(Invariant($"out of {shown.ShownTotal}"), Theme.DeepRose);
        votesReceivedSmallText.Text = Invariant($"{shown.ShownLikes} {outOf}");
        outOfText.Text = Invariant($"OUT OF {shown.ShownTotal}");
        competitionStars.ResetStars();
        // Divides by the total in result, so that must be stored first.
        ShowVotes(0);
        Tween.Delay(Node, delay, () => timeline.Paused = false);
    }

    public void NextButtonPressed()
    {
        // The flag below is set last, so what onNext plays through this panel is still at full
        // volume.
        onNext();
        nextButtonPulse.Stop();
        Node.FadeTo(0, Theme.Quick);
        IsSkipButtonPressed = true;
    }

    public void Play(Sound id, float quietShare = LowerVolumeMultiplier)
    {
        if (SoundManager.Instance.Get(id) is { } sound)
        {
            // Read as a sound starts: once the button is pressed, a volume range of 0.5 to 1
            // becomes 0.05 to 0.1 by default. Sounds already playing are not touched.
            var share = IsSkipButtonPressed ? quietShare : 1;
            SoundManager.Instance.Play(sound with { Volume = new(sound.Volume.Min * share, sound.Volume.Max * share) });
        }
    }

    protected override void OnWake() => floatSmoother.OnSmoothingEnd += OnVotesCounted;

    /// <summary>
    /// Ends the counting sound when the panel goes away in mid-count, before OnVotesCounted has
    /// stopped it.
    /// </summary>
    protected override void OnDisable() => SoundManager.Instance.Stop(Sound.CompetitionsRewardsLikeCountProgress);

    private void SignalReceiverStartCountingVotesReceived()
    {
        Play(Sound.CompetitionsRewardsLikeCountProgress);
        // The clip waits here, since the count's length varies with the likes: 10 take 1 second,
        // halfway between the curve's 0.6 and 1.4.
        timeline.Paused = true;
        hearts.Emitting = result.ShownLikes > 0;
        floatSmoother.Duration = HeartFillDurationCurve.Evaluate(result.ShownLikes);
        floatSmoother.StartSmoothing(result.ShownLikes, 0);
        Run(FollowCount());
    }

    private IEnumerable<Wait> FollowCount()
    {
        while (true)
        {
            ShowVotes(floatSmoother.Current);
            yield return Wait.Frame;
        }
    }

    private void OnVotesCounted()
    {
        // FollowCount loops until it is stopped here. The exact end value is then shown, which its
        // last frame may have missed.
        StopRoutines();
        ShowVotes(result.ShownLikes);
        hearts.Emitting = false;
        Play(Sound.CompetitionsRewardsLikeCountEnd);
        SoundManager.Instance.Stop(Sound.CompetitionsRewardsLikeCountProgress);
        onVotesFilled?.Invoke();
        timeline.Paused = false;
    }

    private void SignalReceiverStartReducingVotes()
    {
        Log.Info("--- SignalReceiverStartReducingVotes was called");
        // Rounded up to whole stars: 2.2 fills three. Particles and star sounds stay at their
        // default, off.
        competitionStars.UpdateStarScore(CompetitionStars.CeilToFulls(result.StarScore), ReducingSeconds);
        slider.FillTo(0, ReducingSeconds).Eased(Ease.OutCirc);
    }

    private void SignalWhoosh() => Play(Sound.CompetitionsRewardsWhoosh);

    private void SignalEndOfStarsScorePanelAnimation()
    {
        if (!IsSkipButtonPressed)
        {
            nextButtonPulse.DoLoopingPulseEffect();
        }
    }

    private void ShowVotes(float votes)
    {
        // Rounded up for the text only: 4.2 of 10 reads 5, while the bar stands at 0.42.
        votesReceivedText.Text = MathF.Ceiling(votes).ToString(CultureInfo.InvariantCulture);
        slider.Value = votes / result.ShownTotal;
    }
}
