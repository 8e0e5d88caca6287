/*
 * Draws one tab of the bottom bar. Build creates the highlight and the label that Draw restyles,
 * so it has to run before Setup. Setup hands the focus state to Draw, and a subclass can override
 * it to hand over a wider one.
 */
namespace Vorlique.Game.Ui;

/// <summary>Base of the bottom bar's tabs.</summary>
public abstract class BottomMenuBaseNavigationView(string title, Picture icon, params string[] scenes) : NavigationView(title, icon, scenes)
{
    private Node highlight = null!;
    private Label text = null!;

    public override void Setup() => Draw(InFocus());

    internal Node Build() => Attach(Kit.Layers(
        new Node("Highlight").Sized(136, 80).At(Anchor.Top, y: -12).Filled(Theme.Blush, Box.Round).As(out highlight),
        BuildIcon(60).At(Anchor.Top, y: -22),
        Kit.Caption(Title).OneLine().AlongBottom(44, 10).Bind(out text)));

    protected void Draw(bool inFocus)
    {
        var locked = IsLocked();
        LockObject.Active = locked;
        highlight.Active = inFocus;
        // Focus outranks the lock in the colours, but a locked tab in focus still shows its lock.
        Icon.Color = inFocus ? Theme.Rose : locked ? Theme.Disabled : Theme.Ink;
        text.Color = inFocus ? Theme.DeepRose : Theme.SoftInk;
        text.Style = inFocus ? Theme.SmallStrong : Theme.Small;
    }
}
