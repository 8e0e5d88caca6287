namespace Vorlique.Game.Ui;

public sealed partial class Notifications
{
    // The list opens by itself, so it scrolls rather than reach down to the buttons of the dress-up screen.
    private const float MaxListHeight = 640;

    public Node Bell { get; private set; } = null!;

    public static Node Build()
    {
        var centre = new Notifications();
        var top = TopBar.TopBarHeight + Theme.Gap;
        var bell = Kit.IconButton("Notifications", Icons.Bell, centre.OnButtonClick).At(Anchor.TopRight, -Theme.Gap, -top).Holding(
            NotificationIndicator.Build(NotificationIndicatorType.Text).Bind(out centre.badge).CenteredOn(Anchor.TopLeft, 8, -12).Hidden());

        // The view is only as large as its rows, so that the scene beside and below them can still be touched.
        var rows = new Node("Rows").With(centre.notificationHolder).With(new Button(centre.Hide)).AlongTop(1);
        var view = Kit.Layers(rows)
            .At(Anchor.TopRight, y: -top - Theme.TapSize)
            .Sized(NotificationTracker.Width + 2 * Theme.Gap)
            .Clipped()
            .With(new ScrollView(Axis.Vertical, rows))
            .With(new MinMaxRectSizeBasedOnTargets(rows) { Min = Vector2.Zero, Max = new Vector2(0, MaxListHeight) });
        centre.Bell = bell;
        centre.notificationHolder.RaycastBlocker = view;
        return Kit.Layers(view, bell).Named("NotificationCentre").Fill().With(centre);
    }
}
