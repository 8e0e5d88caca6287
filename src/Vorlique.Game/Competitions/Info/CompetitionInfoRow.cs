using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>Names the competition being dressed for. It slides down from the top of its parent and rests under the top bar.</summary>
public sealed class CompetitionInfoRow : SingleTweenEffect
{
    public const float Height = 72;

    private const float SlideSeconds = 1;

    public static Node Build() => Kit.Row(12,
            Kit.Icon(Icons.Trophy, 40, Theme.Rose),
            Kit.Text(CompetitionObject.Current?.Name ?? "Check Your Looks Before Entering", Theme.Strong).OneLine())
        .Named(nameof(CompetitionInfoRow))
        .Padded(Insets.Symmetric(32, 0))
        .Filled(Theme.White, Box.Round)
        .Shadowed()
        .Sized(height: Height)
        .At(Anchor.Top, 0, Height)
        .Set(row => row.FitsWidth = true)
        .With(new CompetitionInfoRow());

    protected override void OnEnable() => Play(Node.MoveTo(new Vector2(0, -TopBar.TopBarHeight), SlideSeconds)).Eased(Ease.InOutSine);

    protected override void OnDisable() => Cancel();
}
