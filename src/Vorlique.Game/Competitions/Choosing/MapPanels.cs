using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

internal static class MapPanels
{
    /// <summary>Makes a column a sheet of paper that keeps taps from what lies beneath.</summary>
    public static Node AsPaperPanel(this Node column, float width) => column
        .Padded(Theme.Gap)
        .Filled(Theme.Paper, 48)
        .Shadowed(Theme.DeepShadow)
        .Solid()
        .Sized(width)
        .FitHeight();

    /// <summary>Makes a column a sheet of paper that hangs from its parent on the map.</summary>
    public static Node AsMapPanel(this Node column, float width) => column.AsPaperPanel(width).At(Anchor.Top).With(new PopIn());
}
