namespace Vorlique.Game.Ui;

/// <summary>A row of two lines that runs its action once.</summary>
public abstract class TwoLineNotificationTracker : NotificationTracker
{
    private Label upperLabel = null!;
    private Label lowerLabel = null!;
    private Action? onButtonClick;

    public Node Build(Picture icon) => BuildCard(
        Kit.Emblem(icon, IconSize),
        out upperLabel,
        out lowerLabel,
        OnButtonClick,
        Kit.Icon(Icons.Next, 40, Theme.SoftInk));

    public override void Setup(string upperText, string lowerText, Action? onClick) =>
        (upperLabel.Text, lowerLabel.Text, onButtonClick) = (upperText, lowerText, onClick);

    public virtual void OnButtonClick()
    {
        if (!Disabled && onButtonClick is { } action)
        {
            onButtonClick = null;
            action();
        }
    }
}
