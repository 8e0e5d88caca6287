/*
 * Shows rows on a sheet that slides up from below and can be expanded over the podium. `Build`
 * returns it hidden; its owner activates the node and then calls `Appear`, which measures the rows
 * and starts the slide. `Toggle` moves `expansion` between 0 and 1, and `Fit` turns that share
 * into the height of the sheet, also after a resize.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Rankings;

/// <summary>The sheet of rows below the podium. It takes what room the podium leaves, or, expanded, as much as its rows need.</summary>
internal sealed class ListedTopsPanel : Component
{
    private const float Seconds = 0.3f;
    private const float Padding = 24;
    private const float HeaderHeight = 104;

    private Node sheet = null!;
    private Node expandButton = null!;
    private Node arrow = null!;
    private ScrollView scroll = null!;
    private bool expanded;
    /// <summary>
    /// The share of the expansion reached so far, which lags behind `expanded` while the tween
    /// runs.
    /// </summary>
    private float expansion;

    private float FullHeight => HeaderHeight + scroll.Content.Height;

    /// <param name="top">How far from the top of the screen the podium ends.</param>
    public static Node Build(out ListedTopsPanel panel, float top, IEnumerable<Node> rows)
    {
        panel = new ListedTopsPanel();
        var header = Kit.Row(
            Kit.Subheading("Top ten").AlignedLeft().Flexible(),
            Kit.Row(8, Kit.Text("Show all", Theme.Strong, Theme.DeepLilac), Kit.Icon(Icons.Next, 44, Theme.DeepLilac).As(out panel.arrow))
                .Named("Expand")
                .Sized(height: Theme.TapSize)
                .Tappable(panel.Toggle)
                .As(out panel.expandButton));
        var list = Kit.ScrollDown(Kit.Column(8, rows).Padded(new Insets(Padding, 0, Padding, Padding))).Bind(out panel.scroll);
        panel.arrow.Rotation = 90;
        // The paper reaches below the sheet by the height of the bottom menu, so the background
        // goes on behind the menu while the rows end above it.
        panel.sheet = Kit.Layers(
            new Node("Paper").Fill(new Insets(Bottom: -BottomMenu.BottomMenuHeight)).Filled(Theme.PaleLilac, 48).Solid(),
            header.Padded(Insets.Symmetric(2 * Padding, 0)).AlongTop(HeaderHeight),
            list.Fill(new Insets(Top: HeaderHeight)));
        return Kit.Layers(panel.sheet.AlongBottom(1)).Named("ListedTops").Fill(new Insets(Top: top, Bottom: BottomMenu.BottomMenuHeight))
            .With(panel)
            .Hidden();
    }

    public void Appear(Node? revealing)
    {
        // Fit reads heights that are known after a layout, and the second layout gives the scroll
        // view its new height before Reveal scrolls by it.
        Node.LayoutNow();
        Fit();
        Node.LayoutNow();
        if (revealing is not null)
        {
            scroll.Reveal(revealing, Padding);
        }

        sheet.Shift = new Vector2(0, -sheet.Height);
        sheet.ShiftTo(Vector2.Zero, Seconds).Eased(Ease.OutCubic).After(Theme.Quick);
    }

    protected override void OnResized() => Fit();

    private void Toggle()
    {
        expanded = !expanded;
        expandButton.Find<Label>()!.Text = expanded ? "Show podium" : "Show all";
        arrow.RotateTo(expanded ? -90 : 90, Seconds);
        // Stops an expansion still under way. The new one starts from the share reached, so a
        // second tap at 0.6 runs from 0.6 back to 0 without a jump.
        Tween.CancelAll(Node);
        Tween.Value(Node, expansion, expanded ? 1 : 0, Seconds, share =>
        {
            expansion = share;
            Fit();
        }).Eased(Ease.OutCubic);
    }

    private void Fit()
    {
        // With room for 500 and rows that need 1000, a share of 0.5 gives 750. If the rows need
        // less than the room, the button hides and the sheet fills the room at any share.
        expandButton.Active = FullHeight > Node.Height;
        sheet.Height = float.Lerp(Node.Height, Math.Max(Node.Height, FullHeight), expansion);
    }
}
