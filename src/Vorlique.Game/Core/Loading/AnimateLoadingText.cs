using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>A text followed by dots that run from none to three.</summary>
public sealed class AnimateLoadingText(Label dots) : Component
{
    private const float WaitBetweenDotAnimations = 0.25f;
    private const float DotsWidth = 48;

    /// <summary>The dots have room of their own, so the text stands still.</summary>
    public static Node Build(string baseText, TextStyle style, Color color) => Kit.Row(
            0,
            Kit.Space(DotsWidth),
            Kit.Text(baseText, style, color).OneLine(),
            Kit.Text("", style, color).AlignedLeft().Sized(DotsWidth).Bind(out Label dots))
        .With(new AnimateLoadingText(dots));

    protected override void OnEnable() => Run(Animate());

    protected override void OnDisable() => StopRoutines();

    private IEnumerable<Wait> Animate()
    {
        for (var count = 0; ; count = (count + 1) % 4)
        {
            dots.Text = new string('.', count);
            yield return Wait.Seconds(WaitBetweenDotAnimations);
        }
    }
}
