/*
 * Shows a loading animation of coloured circles that grow over one another in turn. Build stacks
 * the circles, and the Pulse routine runs from enabling to disabling.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>Circles that grow out of one another without end.</summary>
public sealed class LoadingIndicator(params IReadOnlyList<Node> circles) : Component
{
    private const float FinalSize = 101;
    /// <summary>
    /// With four circles a round takes 1.4 seconds, so each one finishes its 1-second growth before
    /// its next turn.
    /// </summary>
    private const float TimeBetweenCircles = 0.35f;
    private const float OneCircleAnimationTime = 1;

    public static Node Build()
    {
        Color[] colors = [Theme.Rose, Theme.Blush, Theme.Lilac, Theme.Gold];
        Node[] circles = [.. colors.Select(color => new Node("Circle").Square(FinalSize).Filled(color, Box.Round))];
        return Kit.Layers(circles).Named(nameof(LoadingIndicator)).Square(FinalSize).With(new LoadingIndicator(circles));
    }

    protected override void OnEnable() => Run(Pulse());

    protected override void OnDisable() => StopRoutines();

    private IEnumerable<Wait> Pulse()
    {
        foreach (var circle in circles)
        {
            circle.Scale = Vector2.Zero;
        }

        for (var index = 0; ; index = (index + 1) % circles.Count)
        {
            var circle = circles[index];
            // A tween may still be running after a disable and enable, or with fewer circles, and
            // would fight the new one over the scale.
            Tween.CancelAll(circle);
            circle.Scale = Vector2.Zero;
            // The new circle starts at zero size and would stay hidden behind the full-grown ones.
            circle.BringToFront();
            circle.ScaleTo(1, OneCircleAnimationTime).Eased(Ease.InOutSine);
            yield return Wait.Seconds(TimeBetweenCircles);
        }
    }
}
