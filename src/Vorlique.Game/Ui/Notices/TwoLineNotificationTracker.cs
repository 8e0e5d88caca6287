/*
 * Build makes the card and binds the labels and icon that Setup then fills, so it has to run
 * before Setup.
 */
namespace Vorlique.Game.Ui;

/// <summary>A row of two lines that runs its action once.</summary>
public abstract class TwoLineNotificationTracker : NotificationTracker
{
    private Image icon = null!;
    private Label upperLabel = null!;
    private Label lowerLabel = null!;
    private Action? onButtonClick;

    public Node Build(Picture? emblem) => BuildCard(
        (emblem is null ? Kit.Icon(null, IconSize) : Kit.Emblem(emblem, IconSize)).Bind(out icon),
        out upperLabel,
        out lowerLabel,
        OnButtonClick,
        Kit.Icon(Icons.Next, 40, Theme.SoftInk));

    /// <summary>
    /// Without a picture the icon keeps the one it has.
    /// </summary>
    public override void Setup(string upperText, string lowerText, Action? onClick, Picture? picture = null) =>
        (upperLabel.Text, lowerLabel.Text, onButtonClick, icon.Picture) = (upperText, lowerText, onClick, picture ?? icon.Picture);

    public virtual void OnButtonClick()
    {
        if (!Disabled && onButtonClick is { } action)
        {
            // Cleared before the action runs, so that another click, even one from within the
            // action, finds nothing until Setup supplies a new action.
            onButtonClick = null;
            action();
        }
    }
}
