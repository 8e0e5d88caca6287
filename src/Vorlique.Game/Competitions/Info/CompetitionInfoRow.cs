using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>Names the competition being dressed for. It slides down from the top of its parent and rests under the top bar.</summary>
public sealed class CompetitionInfoRow : SingleTweenEffect
{
    private const float Width = 296;
    private const float SlideSeconds = 1;

    /// <summary>It keeps to the right, on up to two lines, so that no hat is hidden behind it.</summary>
    public static Node Build() => Kit.Row(
            Kit.Text(CompetitionObject.Current?.Name ?? "Check Your Looks Before Entering", Theme.SmallStrong, Theme.DeepRose)
                .AtMostLines(2)
                .Flexible())
        .Named(nameof(CompetitionInfoRow))
        .Padded(Insets.Symmetric(20, 0))
        .Filled(Theme.White, Theme.CardRadius)
        .Shadowed()
        .Sized(Width, Theme.TapSize)
        .At(Anchor.TopRight, 0, Theme.TapSize)
        .With(new CompetitionInfoRow());

    protected override void OnEnable() => Play(Node.MoveTo(new Vector2(0, -TopBar.TopBarHeight), SlideSeconds)).Eased(Ease.InOutSine);

    protected override void OnDisable() => Cancel();
}
