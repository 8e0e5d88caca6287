/*
 * Assembles the menu's nodes: a catcher that calls Close when pressed, and over it a panel with
 * the optional header and the buttons. The panel starts hidden, and AppearDisappear later slides
 * it between two positions at the same height.
 */
namespace Vorlique.Game.Ui;

public sealed partial class ContextualMenu
{
    private const float PanelWidth = 760;

    public static Node Build()
    {
        var menu = new ContextualMenu();
        // Offsets count from the bottom right corner: this one lifts the panel a gap above the
        // bottom bar, and PanelWidth + Margin moves it out past the right edge.
        var height = BottomMenu.BottomMenuHeight + Theme.Gap;
        menu.appearDisappear = new AppearDisappear
        {
            Speed = 0.25f,
            AppearedPosition = new Vector2(-Theme.Gap, height),
            DisappearedPosition = new Vector2(PanelWidth + Theme.Margin, height),
        };
        var panel = Kit.Column(16, [Header?.Invoke(menu), .. menu.Buttons.Select(button => button.Build())])
            .Named("Panel")
            .Padded(32)
            .Filled(Theme.Paper, 56)
            .Shadowed(Theme.DeepShadow)
            .Solid()
            .At(Anchor.BottomRight)
            .Sized(PanelWidth)
            .FitHeight()
            .Hidden()
            .With(menu.appearDisappear);
        return Kit.Layers(new ContextualMenuRaycastCatcher(menu.Close).Build(), panel).Named(nameof(ContextualMenu)).Fill().With(menu);
    }
}
