/*
 * Lays out a popup's sheet with a scrolling column and a placeholder in the same space, and hands
 * the column back as rows for the caller to fill.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

/// <summary>The frame of the two lists that lead into a duel.</summary>
internal static class DuelSheet
{
    public static Node Build(Popup popup, string title, Node? header, out Node rows, Node placeholder)
    {
        var bars = StandardScene.BarInsets;
        // The bar insets keep the sheet clear of the top and bottom bars.
        var margin = new Insets(Theme.Gap, bars.Top + Theme.Gap, Theme.Gap, bars.Bottom + Theme.Gap);
        var list = Kit.ScrollDown(Kit.Column(16).Padded(new Insets(20, 8, 20, Theme.Gap)).As(out rows));
        return Kit.Sheet(popup, title, popup.Close, margin, header, Kit.Layers(list.Fill(), placeholder.Fill()).Flexible());
    }
}
