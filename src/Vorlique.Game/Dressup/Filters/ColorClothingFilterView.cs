/*
 * Draws a colour filter as a disc with a mark over it. The base class has BuildFace create both
 * once, then calls Show at each refresh to pick the mark and the border.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>A colour filter as a round swatch.</summary>
public sealed class ColorClothingFilterView(Filter filter) : BaseClothingFilterView(filter)
{
    private Box swatch = null!;
    private Image mark = null!;

    private Color Colour => ClothingObjectFilterHelper.GetColorByFilter(Filter);

    /// <summary>Half-clear black, or white on the darkest colours.</summary>
    public static Color GetIconColor(Color colour) =>
        ((colour.R + colour.G + colour.B) / 3 > 0.2f ? Colors.Black : Colors.White).WithAlpha(0.5f);

    /// <summary>
    /// The mark's colour depends on the mean of the swatch's channels: 0.6, 0.3, 0.3 averages 0.4
    /// and gets black, while 0.1, 0.1, 0.1 stays below 0.2 and gets white.
    /// </summary>
    protected override Node BuildFace() => Kit.Layers(
            new Node("Swatch").Square(80).Filled(Colour, Box.Round).Bind(out swatch),
            Kit.Icon(null, 48, GetIconColor(Colour)).Bind(out mark))
        .Square(Theme.TapSize);

    protected override void Show(FilterViewState state)
    {
        mark.Picture = state switch
        {
            FilterViewState.Disabled => Icons.Minus,
            FilterViewState.Selected => Icons.Check,
            FilterViewState.Inactive => Icons.Close,
            _ => null,
        };
        // Enabled has no picture, so its mark is hidden.
        mark.Node.Active = mark.Picture is not null;
        (swatch.BorderColor, swatch.BorderWidth) =
            state == FilterViewState.Selected ? (Theme.DeepLilac, 6) : (Theme.Ink.WithAlpha(0.2f), 3);
    }
}
