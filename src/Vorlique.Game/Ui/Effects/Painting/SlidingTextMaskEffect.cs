/*
 * Repeats a sweep for as long as it is enabled: each finished tween calls Sweep, which jumps back
 * to the start and plays again. OnDisable cancels the tween and so breaks the chain.
 */
namespace Vorlique.Game.Ui;

/// <summary>Sweeps its node across a text again and again, as a sheen; its own label repeats that text.</summary>
public sealed class SlidingTextMaskEffect(Label text) : SingleTweenEffect
{
    public Vector2 AnchoredStartPosition { get; init; }
    public Vector2 AnchoredEndPosition { get; init; }
    public float Time { get; init; }
    public float Delay { get; init; }
    public Ease EaseType { get; init; } = Ease.Linear;

    public void Setup(Label? referenceText)
    {
        // Without a reference the text is cleared, while the last style and alignment stay.
        text.Text = referenceText?.Text ?? "";
        if (referenceText is not null)
        {
            (text.Style, text.Alignment) = (referenceText.Style, referenceText.Alignment);
        }
    }

    protected override void OnEnable() => Sweep();

    protected override void OnDisable() => Cancel();

    private void Sweep()
    {
        Node.Position = AnchoredStartPosition;
        // The delay precedes each sweep, not just the first: a Time of 1 and a Delay of 2 give one
        // sweep every 3 seconds.
        Play(Node.MoveTo(AnchoredEndPosition, Time)).After(Delay).Eased(EaseType).Then(Sweep);
    }
}
