using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

internal static class MapPanels
{
    /// <summary>Makes a column a sheet of paper that hangs from its parent and keeps taps from the map beneath.</summary>
    public static Node AsMapPanel(this Node column, float width) => column
        .Padded(Theme.Gap)
        .Filled(Theme.Paper, 48)
        .Shadowed(Theme.DeepShadow)
        .Solid()
        .Sized(width)
        .FitHeight()
        .At(Anchor.Top)
        .With(new PopIn());
}
