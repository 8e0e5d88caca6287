using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

internal static class DialogSizing
{
    /// <summary>Makes a dialog's panel at least so high, with its content in the middle.</summary>
    public static void AtLeastHigh(this Node panel, float height)
    {
        panel.MinSize = panel.MinSize with { Y = height };
        panel.Justified(Align.Center).InvalidateLayout();
    }
}
