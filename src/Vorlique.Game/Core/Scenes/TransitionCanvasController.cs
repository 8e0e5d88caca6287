/*
 * Fades an image in when OnPerformFadeIn is raised, runs the request's callback once the image is
 * opaque, and then uncovers the scene if the request wants that. FadeIn leads through OnCovered to
 * UncoverWhenDrawn and FadeOut. The flag fadingIn is true only from the start of a fade-in until
 * the screen is covered.
 */
namespace Vorlique.Game.Core;

/// <summary>Covers its scene for a moment when the hub asks, so that a screen's content can be swapped unseen.</summary>
public sealed class TransitionCanvasController(Graphic transitionImage) : Component
{
    private const float LongestWait = 0.5f;

    private bool fadingIn;
    private Action? onComplete;

    /// <summary>Seconds per fade.</summary>
    public float Speed { get; init; } = 1;

    public Ease AnimationType { get; init; } = Ease.InOutSine;

    /// <summary>A screen-filling cover; put it above what it should hide.</summary>
    public static Node Build(Color color, float speed)
    {
        var image = new Box(color) { BlocksPointer = true };
        return new Node("TransitionCanvas").Fill().With(image).With(new TransitionCanvasController(image) { Speed = speed });
    }

    public void FadeIn(TransitionControllerEventArgs args)
    {
        // A request that comes during a fade-in replaces the callback, while the running fade
        // keeps its own fadeOut choice.
        onComplete = args.onComplete;
        if (fadingIn || !args.fadeIn)
        {
            return;
        }

        fadingIn = true;
        // A fade-out still running would otherwise disable the image at its end.
        Tween.CancelAll(transitionImage.Node);
        transitionImage.Enabled = true;
        transitionImage.FadeTo(1, Speed).Eased(AnimationType).Then(() => OnCovered(args.fadeOut));
    }

    public void FadeOut() => transitionImage.FadeTo(0, Speed).Eased(AnimationType).Then(() => transitionImage.Enabled = false);

    protected override void OnWake()
    {
        transitionImage.Alpha = 0;
        transitionImage.Enabled = false;
    }

    protected override void OnEnable() => this.Listen(EventManager.OnPerformFadeIn, FadeIn);

    private void OnCovered(bool fadeOut)
    {
        // State is cleared before the callback runs, so the callback can itself request a new
        // cover.
        var pending = onComplete;
        (fadingIn, onComplete) = (false, null);
        Log.Guard(pending);
        if (fadeOut)
        {
            Run(UncoverWhenDrawn());
        }
    }

    private IEnumerable<Wait> UncoverWhenDrawn()
    {
        yield return Wait.Frame;
        // Slow frames after the swap prolong the cover, by about half a second at most.
        for (var waited = 0f; Screen.IsCatchingUp && waited < LongestWait; waited += Clock.UnscaledDelta)
        {
            yield return Wait.Frame;
        }

        // A fade-in begun during the wait now owns the image.
        if (!fadingIn)
        {
            FadeOut();
        }
    }
}
