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

/// <summary>Fades the node with all that it holds from one opacity to another.</summary>
public sealed class FadeCanvasGroup : FadeOnEnable
{
    public float StartAlpha { get; init; } = 1;
    public float EndAlpha { get; init; }

    protected override Tween StartFade()
    {
        Node.Opacity = StartAlpha;
        return Node.FadeTo(EndAlpha, OverTime);
    }
}

/// <summary>Blends a graphic from one colour to another.</summary>
public sealed class FadeInOnEnable(Graphic objectToFade) : FadeOnEnable
{
    public Color StartingColor { get; init; } = Color.Clear;
    public Color EndingColor { get; init; } = Color.Black;

    protected override Tween StartFade()
    {
        objectToFade.Color = StartingColor;
        return objectToFade.TintTo(EndingColor, OverTime);
    }
}

/// <summary>Shows the node, fades it away and hides it.</summary>
public sealed class FadeInOutOnEnable : FadeOnEnable
{
    protected override Tween StartFade()
    {
        Node.Opacity = 1;
        return Node.FadeTo(0, OverTime).Then(() => Node.Active = false);
    }
}
