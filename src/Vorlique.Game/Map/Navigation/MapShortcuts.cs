/*
 * Folds a panel of shortcut buttons in and out beside a toggle in the map's corner. Build makes
 * one column for each inner sequence and leaves the holder hidden at scale and opacity 0, ready to
 * grow. Toggle, Appear and Disappear all end in Show, which alone changes Active and animates the
 * holder.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

public sealed record MapShortcut(string Title, Picture? Icon, Action Open);

/// <summary>A button in the map's corner that unfolds a few shortcuts.</summary>
public sealed class MapShortcuts : Component
{
    private const float AppearOverTime = 0.25f;
    private const float DisappearOverTime = 0.15f;

    private Node buttonHolder = null!;
    private Node toggle = null!;

    public bool Active { get; private set; }

    public Node Area => Active ? buttonHolder : toggle;

    public static Node Build(params IEnumerable<IEnumerable<MapShortcut>> columns)
    {
        var panel = new MapShortcuts();
        // Adding the delegates runs them in order, so the panel starts to fold before the
        // shortcut's own action.
        var buttons = columns.Select(column => Kit.Column(16, column.Select(shortcut =>
            Kit.Button(ButtonKind.Plain, shortcut.Title, panel.Disappear + shortcut.Open, shortcut.Icon).Compact().Justified(Align.Start))));
        panel.buttonHolder = Kit.Row(16, buttons).Aligned(Align.Start).FitContent().At(Anchor.TopLeft, y: -Theme.TapSize - 16).Hidden();
        (panel.buttonHolder.Scale, panel.buttonHolder.Opacity) = (Vector2.Zero, 0);
        return Kit.Layers(panel.buttonHolder, Kit.IconButton("Shortcuts", Icons.Pin, panel.Toggle).At(Anchor.TopLeft).As(out panel.toggle))
            .At(Anchor.TopLeft, Theme.Gap, -TopBar.TopBarHeight - Theme.Gap)
            .With(panel);
    }

    /// <summary>What to tap next for the shortcut with this icon.</summary>
    public Node? WayTo(Picture icon) =>
        Active ? buttonHolder.Children[0].Children.FirstOrDefault(button => button.Find<Image>()?.Picture == icon) : toggle;

    public void Toggle() => Show(!Active);

    public void Appear() => Show(true);

    public void Disappear() => Show(false);

    private void Show(bool active)
    {
        if (active == Active)
        {
            return;
        }

        Active = active;
        // The holder has to be active for either movement to be seen; only when the scale tween
        // ends is it set to the goal, which switches a folded panel off. Cancelling the old tweens
        // keeps an unfinished fold from hiding a panel that was opened again meanwhile.
        buttonHolder.Active = true;
        Tween.CancelAll(buttonHolder);
        var (goal, seconds) = active ? (1, AppearOverTime) : (0, DisappearOverTime);
        buttonHolder.FadeTo(goal, seconds).Eased(Ease.InOutSine);
        buttonHolder.ScaleTo(goal, seconds).Eased(Ease.InOutSine).Then(() => buttonHolder.Active = active);
    }
}
