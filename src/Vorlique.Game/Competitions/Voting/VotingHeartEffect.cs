/*
 * Animates a heart image in a loop that starts whenever the component is enabled. OnEnable hides
 * the heart and runs DoDo, which calls DoEffect for each beat; DoEffect resets the heart and plays
 * one tween that drives size, colour and alpha from the same elapsed time.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>A heart that swells, blushes and fades, again and again, to invite a vote.</summary>
public sealed class VotingHeartEffect(Image heartImage) : SingleTweenEffect
{
    private const float Duration = 1.5f;
    private const float Rest = 0.5f;
    private const float Size = 240;

    /// <summary>
    /// The points of these curves pair seconds with a value. The colour is fully pink at 0.6 s,
    /// while growth and fading last until 1.5 s.
    /// </summary>
    private static readonly Curve ScaleCurve = new((0, 0.4f), (Duration, 1));
    private static readonly Curve ColorCurve = new((0, 0), (0.6f, 1));
    private static readonly Curve TransparencyCurve = new((0.3f, 0.9f), (Duration, 0));

    public static Node Build() => Kit.Icon(Icons.HeartFilled, Size).Bind(out Image heart).With(new VotingHeartEffect(heart));

    public void Reset()
    {
        Cancel();
        Node.Scale = Vector2.Zero;
    }

    public void DoEffect()
    {
        Reset();
        Play(Tween.Value(Node, 0, Duration, Duration, time =>
        {
            Node.Scale = new Vector2(ScaleCurve.Evaluate(time));
            heartImage.Color = Color.Lerp(Theme.White, Colors.PinkMain, ColorCurve.Evaluate(time));
            heartImage.Alpha = TransparencyCurve.Evaluate(time);
        }));
    }

    public IEnumerable<Wait> DoDo()
    {
        while (true)
        {
            // Waiting comes first, so the first beat starts 2 s after enabling, and later ones
            // leave 0.5 s between them with the heart faded out.
            yield return Wait.Seconds(Duration + Rest);
            DoEffect();
        }
    }

    protected override void OnEnable()
    {
        Reset();
        Run(DoDo());
    }
}
