/*
 * Draws one row of the menu. Build creates the label and attaches the view, and Setup then
 * restyles the row from its focus and lock state.
 */
namespace Vorlique.Game.Ui;

/// <summary>Base of the menu's buttons.</summary>
public abstract class NavigationViewBaseButton(string title, Picture icon, params string[] scenes) : NavigationView(title, icon, scenes)
{
    private Label text = null!;

    public override void Setup()
    {
        var (inFocus, locked) = (InFocus(), IsLocked());
        // Focus outranks the lock: a locked view in focus shows neither the lock nor the disabled
        // colour.
        LockObject.Active = locked && !inFocus;
        Icon.Color = inFocus ? Theme.Rose : locked ? Theme.Disabled : Theme.DeepLilac;
        text.Style = inFocus ? Theme.Strong : Theme.Label;
        Node.Filled(inFocus ? Theme.Blush : Theme.White, Theme.CardRadius);
    }

    internal Node Build() =>
        Attach(Kit.ListRow(BuildIcon(60), Kit.Text(Title, Theme.Label).Bind(out text), control: Kit.Icon(Icons.Next, 40, Theme.SoftInk)));
}
