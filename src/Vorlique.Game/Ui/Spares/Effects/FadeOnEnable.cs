namespace Vorlique.Game.Ui;

/// <summary>Base of the fades that play whenever their node is enabled.</summary>
public abstract class FadeOnEnable : SingleTweenEffect
{
    public float InitialDelay { get; init; } = 0.25f;
    public float OverTime { get; init; } = 0.5f;
    public Ease FadeCurve { get; init; } = Ease.Linear;

    protected abstract Tween StartFade();

    protected override void OnEnable() => Play(StartFade()).After(InitialDelay).Eased(FadeCurve);

    protected override void OnDisable() => Cancel();
}
