/*
 * Draws a filter as a text pill with an optional mark, and gives the new arrivals chip a moving
 * sheen. BuildFace makes the label before the sheen, whose size is measured from it. Show then
 * recolours the parts for each state.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>A filter's name on a pill. A sheen runs over the one for new arrivals.</summary>
public sealed class SelectableClothingFilterView(Filter filter) : BaseClothingFilterView(filter)
{
    private readonly Box pill = new(Theme.White, Box.Round);
    private Image mark = null!;
    private Label text = null!;
    /// <summary>
    /// Stays null for any filter but ExclusiveNewArrival, so Show has to reach it conditionally.
    /// </summary>
    private Node? sheen;

    protected override Node BuildFace()
    {
        var name = Kit.Text(Title, Theme.Small).OneLine().Bind(out text);
        sheen = Filter == Filter.ExclusiveNewArrival ? name.AddChild(BuildSheen()) : null;
        var face = Kit.Row(4, Kit.Icon(null, 32).Bind(out mark), name).Padded(Insets.Symmetric(20, 0)).Sized(height: 80).With(pill);
        // The outer row gives the chip the full tap height around a pill that is 80 high.
        return Kit.Row(face).Padded(Insets.Symmetric(3, 0)).Sized(height: Theme.TapSize);
    }

    protected override void Show(FilterViewState state)
    {
        (pill.Color, pill.BorderColor, text.Color, mark.Picture) = state switch
        {
            FilterViewState.Enabled => (Theme.White, Theme.Lilac, Theme.Ink, null),
            FilterViewState.Disabled => (Theme.Paper, Theme.Line, Theme.Disabled, null),
            FilterViewState.Selected => (Theme.DeepLilac, Theme.DeepLilac, Theme.White, Icons.Check),
            _ => (Theme.SoftInk, Theme.SoftInk, Theme.White, (Picture?)Icons.Close),
        };
        pill.BorderWidth = 3;
        mark.Node.Active = mark.Picture is not null;
        sheen?.Active = state == FilterViewState.Enabled;
    }

    // A narrow window sweeps over a rose copy of the text, which holds still on the original.
    private Node BuildSheen()
    {
        // Half the text's width plus 48 puts the 64 wide window clear of the text at both ends.
        // For a text 200 wide, reach is 148: the window then spans 116 to 180, while the text ends
        // at 100.
        var reach = text.MeasureWidth() / 2 + 48;
        var copy = Kit.Text("", Theme.Small, Theme.Rose).Sized(2 * reach, 48).With(new FollowPosition(text.Node)).Bind(out Label label);
        var sweep = new SlidingTextMaskEffect(label)
        {
            AnchoredStartPosition = new Vector2(-reach, 0),
            AnchoredEndPosition = new Vector2(reach, 0),
            Time = 0.9f,
            Delay = 1,
        };
        sweep.Setup(text);
        return Kit.Layers(copy).Named("Sheen").Sized(64, 48).Clipped().With(sweep);
    }
}
