/*
 * Builds the colour strip's nodes: a card that holds a two-column grid of swatches above a
 * tappable lock row. Build creates the component first, because the bindings write into its fields
 * and the lock's tap calls its method, and attaches it to the outer node last. BuildSwatch makes
 * one colour, whose tap passes its variant to Choose.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

public sealed partial class ClothingAlternativesController
{
    private const float Width = 240;

    /// <summary>
    /// These fields stay null until Build has bound them.
    /// </summary>
    private Node holder = null!;
    private Node buttons = null!;
    private Node lockObject = null!;
    private Node lockPremiumObject = null!;
    private Label lockText = null!;

    public static Node Build()
    {
        var strip = new ClothingAlternativesController();
        strip.lockObject = Kit.Row(8,
                Kit.Icon(Icons.Lock, 36, Theme.DeepLilac),
                Kit.Text("", Theme.SmallStrong, Theme.DeepLilac).OneLine().Bind(out strip.lockText),
                Kit.Icon(Icons.Crown, 36, Theme.DeepGold).As(out strip.lockPremiumObject))
            .Named("Colours lock")
            .Sized(height: Theme.TapSize)
            .Filled(Theme.PaleLilac, Theme.Gap)
            .Tappable(strip.OpenLevelupToFocusedReward);
        strip.holder = Kit.Card(Kit.Grid(2, Theme.TapSize).Spaced(0).As(out strip.buttons), strip.lockObject)
            .Named("Colours")
            .Padded(8)
            .Spaced(8)
            .Solid()
            .With(new PopIn());
        return Kit.Layers(strip.holder.AlongTop()).Sized(Width).With(strip);
    }

    /// <summary>
    /// The ring is listed before the swatch so that the smaller disc, 72 wide, lies over it; an
    /// unselected colour passes null instead.
    /// </summary>
    private static Node BuildSwatch(ClothingObject variant, bool selected) => Kit.Layers(
            selected ? new Node("Selection").Square(Theme.TapSize).Filled(Theme.White, Box.Round).Bordered(Theme.Rose, 6) : null,
            new Node("Swatch").Square(72).Filled(variant.IconBackgroundColor.Lighter(0.15f), Box.Round).Graded(variant.IconBackgroundColor))
        .Named(Invariant($"Colour {variant.Id}"))
        .Tappable(() => Choose(variant));
}
