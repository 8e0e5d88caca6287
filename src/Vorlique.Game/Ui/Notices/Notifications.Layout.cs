namespace Vorlique.Game.Ui;

// The list opens by itself, so it keeps to where it hides least, and scrolls rather than grow or cut a row in half.
public sealed partial class Notifications
{
    private const float Rim = GenericHolder.Spacing;

    private Node tray = null!;
    private ScrollView scroll = null!;
    private float maxHeight;

    public Node Bell { get; private set; } = null!;

    /// <summary>A list beside the bell, which ends above the cities that the map turns to.</summary>
    public static Node Build() => Build(slim: false, corner: new Vector2(Theme.TapSize + 16, 0), maxHeight: 280);

    /// <summary>A narrow list under the bell, which leaves a figure in the middle of the screen free.</summary>
    public static Node BuildSlim() => Build(slim: true, corner: new Vector2(-Rim, Theme.TapSize + 16), maxHeight: 400);

    /// <param name="corner">How far the list's upper right corner is left of and below the bell's.</param>
    private static Node Build(bool slim, Vector2 corner, float maxHeight)
    {
        var centre = new Notifications { maxHeight = maxHeight };
        var top = TopBar.TopBarHeight + Theme.Gap;
        centre.Bell = Kit.IconButton("Notifications", Icons.Bell, centre.OnButtonClick).At(Anchor.TopRight, -Theme.Gap, -top).Holding(
            NotificationIndicator.Build(NotificationIndicatorType.Text).Bind(out centre.badge).CenteredOn(Anchor.TopLeft, 8, -12).Hidden());

        var rows = new Node("Rows").With(centre.notificationHolder).AlongTop(1);
        centre.notificationHolder.HasSlimRows = slim;
        centre.scroll = new ScrollView(Axis.Vertical, rows);
        var rim = new Node("Rim").Fill().With(new Box(Theme.PaleLilac, Theme.CardRadius) { Hollow = true }).Bordered(Theme.PaleLilac, Rim);
        var view = Kit.Layers(rows, rim, Kit.ScrollBar(centre.scroll)).Fill().Clipped(Theme.CardRadius).With(centre.scroll);
        centre.notificationHolder.RaycastBlocker = centre.tray = Kit.Layers(view)
            .Named("Tray")
            .At(Anchor.TopRight, -Theme.Gap - corner.X, -top - corner.Y)
            .Sized((slim ? NotificationTracker.SlimWidth : NotificationTracker.Width) + Rim + GenericHolder.SideMargin)
            .Filled(Theme.PaleLilac, Theme.CardRadius)
            .Shadowed(Theme.DeepShadow)
            .Set(node => node.Opacity = 0);
        return Kit.Layers(centre.tray, centre.Bell).Named("NotificationCentre").Fill().With(centre);
    }
}
