namespace Vorlique.Game.Ui;

/// <summary>A row of the notification list. Each kind answers the setup that suits it.</summary>
public abstract class NotificationTracker : Tracker
{
    public const float Width = 776;

    public static void CloseNotificationsWrapper() => Notifications.Instance?.Hide();

    public virtual void Setup(string upperText, string lowerText, Action? onClick)
    {
    }

    public virtual void Setup(string text, Action? onClick)
    {
    }

    /// <summary>The card that rows share, carrying this tracker.</summary>
    protected Node BuildCard(Node? icon, out Label upperText, out Label lowerText, Action? onClick, Node? control = null) => Kit.ListRow(
            icon,
            Kit.Text("", Theme.Strong).AtMostLines(2).Bind(out upperText),
            Kit.Caption().AtMostLines(2).Bind(out lowerText),
            control)
        .Named(GetType().Name)
        .Padded(Insets.Symmetric(Theme.Gap, 16))
        .Sized(Width)
        .FitHeight()
        .Tappable(onClick)
        .With(this);
}
