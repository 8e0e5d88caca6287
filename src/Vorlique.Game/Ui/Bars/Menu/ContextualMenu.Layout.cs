namespace Vorlique.Game.Ui;

public sealed partial class ContextualMenu
{
    private const float PanelWidth = 760;

    public static Node Build()
    {
        var menu = new ContextualMenu();
        var height = BottomMenu.BottomMenuHeight + Theme.Gap;
        menu.appearDisappear = new AppearDisappear
        {
            Speed = 0.25f,
            AppearedPosition = new Vector2(-Theme.Gap, height),
            DisappearedPosition = new Vector2(PanelWidth + Theme.Margin, height),
        };
        var panel = Kit.Column(16, [menu.BuildHeader(), .. menu.Buttons.Select(button => button.Build())])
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

    private Node BuildHeader() => Kit.Row(
            32,
            Kit.Layers(
                    Kit.Art(null, Fit.Cover, 80).Fill(8).Bind(out playerIcon),
                    Kit.Emblem(Icons.Edit, 60, Theme.White, Theme.Rose).At(Anchor.BottomRight))
                .Named("Avatar")
                .Square(176)
                .Filled(Theme.White, Box.Round)
                .Shadowed()
                .Tappable(OpenPickPlayerIconPopup),
            Kit.Column(
                    8,
                    Kit.Heading().Literal().OneLine().AlignedLeft().Bind(out playerName),
                    Kit.Row(Kit.Badge("", Theme.PaleGold, Theme.DeepGold).Restyled(Theme.Small).Bind(out levelText)).Justified(Align.Start))
                .Flexible())
        .Padded(new Insets(8, 8, 8, 16));
}
