/*
 * Each late frame fits a thumb to a scroll view's size and position, and hides it when there is
 * nothing to scroll.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>A thin bar that shows how far a sideways view is scrolled.</summary>
internal sealed class ScrollIndicator(ScrollView view, Node thumb) : Component
{
    private const float ShortestThumb = 96;

    public static Node Build(ScrollView view)
    {
        var thumb = new Node("Thumb").Sized(ShortestThumb, 8).At(Anchor.Left).Filled(Theme.Disabled, Box.Round).Bind(out Box paint);
        return Kit.Layers(thumb).Named("ScrollBar").With(new ScrollIndicator(view, thumb)).With(new ScrollBarFading(paint));
    }

    protected override void OnLateFrame()
    {
        thumb.Active = view.Range > 0;
        if (thumb.Active)
        {
            // The thumb takes the visible share of the bar: bar and view 600 wide over content of
            // 2400 give 150, while content of 6000 would give 60 and is raised to 96.
            thumb.Width = MathF.Max(ShortestThumb, Node.Width * view.Node.Width / view.Content.Width);
            thumb.X = (Node.Width - thumb.Width) * Maths.Clamp01(view.NormalizedPosition);
        }
    }
}
