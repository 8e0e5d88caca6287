/*
 * The base for rows that a notice fills through one of the Setup overloads. Both do nothing here,
 * so a notice may call one that the row does not override, without effect. A derived row calls
 * BuildCard to make its tree, and the holder may then slim it before adding it to the list.
 */
namespace Vorlique.Game.Ui;

/// <summary>A row of the notification list. Each kind answers the setup that suits it.</summary>
public abstract class NotificationTracker : Tracker
{
    public const float Width = 768;
    public const float SlimWidth = 312;

    protected const float IconSize = 80;

    /// <summary>
    /// Empty until BuildCard runs, so MakeSlim must come after it to hide anything.
    /// </summary>
    private Node[] ornaments = [];

    public static void CloseNotificationsWrapper() => Notifications.Instance?.Hide();

    public virtual void Setup(string upperText, string lowerText, Action? onClick, Picture? picture = null)
    {
    }

    public virtual void Setup(string text, Action? onClick)
    {
    }

    /// <summary>Leaves only the texts.</summary>
    public void MakeSlim()
    {
        // The holder does this before AddChild, which works out the row's hidden position from its
        // width.
        Node.Padded(Insets.Symmetric(16, 8)).Sized(SlimWidth);
        Array.ForEach(ornaments, ornament => ornament.Active = false);
    }

    /// <summary>The card that rows share, carrying this tracker.</summary>
    protected Node BuildCard(Node icon, out Label upperText, out Label lowerText, Action? onClick, Node? control = null)
    {
        // The wrapping row gives MakeSlim a node to hide even when there is no control.
        ornaments = [icon, Kit.Row(control)];
        var texts = Kit.Column(0,
            Kit.Text("", Theme.SmallStrong).AlignedLeft().AtMostLines(3).Bind(out upperText),
            Kit.Caption().AlignedLeft().AtMostLines(3).Bind(out lowerText));
        return Kit.Row(16, icon, texts.Flexible(), ornaments[1])
            .Named(GetType().Name)
            .Padded(Insets.Symmetric(12, 8))
            .Filled(Theme.White, Theme.Gap)
            .Sized(Width)
            .FitHeight()
            .Set(node => node.MinSize = new Vector2(0, Theme.TapSize))
            .Tappable(onClick)
            .With(this);
    }
}
