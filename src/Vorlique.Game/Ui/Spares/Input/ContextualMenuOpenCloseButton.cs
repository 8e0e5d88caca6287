/*
 * Sends the click, Open and Close through Show, which slides the panel and arrow together, mirrors
 * the arrow and retints the pictures inside the panel.
 */
namespace Vorlique.Game.Ui;

/// <summary>The handle of a sliding panel: its arrow slides along and flips, and the panel's pictures darken while it is away.</summary>
public sealed class ContextualMenuOpenCloseButton(AppearDisappear panel, AppearDisappear arrow) : SingleTweenEffect
{
    private const float ArrowScale = 0.75f;

    public Color AppearedColor { get; init; } = Color.White;
    public Color DisappearedColor { get; init; } = Color.Black;

    public void OnButtonClick() => Show(panel.VisibilityStatus == Visibility.None);

    public void Open() => Show(true);

    public void Close() => Show(false);

    protected override void OnFirstFrame()
    {
        panel.SetAppeared(Visibility.Full);
        arrow.SetAppeared(Visibility.Full);
    }

    private void Show(bool open)
    {
        Action slide = open ? (Action)panel.Appear + arrow.Appear : (Action)panel.Disappear + arrow.Disappear;
        slide();
        // X goes to 0.75 when opening and to -0.75 when closing; the changed sign is what flips
        // the arrow.
        Play(arrow.Node.ScaleTo(arrow.Node.Scale with { X = open ? ArrowScale : -ArrowScale }, arrow.Speed));
        foreach (var image in panel.Node.FindAll<Image>().Where(image => image.Node != panel.Node && image.Node != arrow.Node))
        {
            // Stops a tint still running from an earlier click, which would otherwise compete with
            // the new one.
            Tween.CancelAll(image.Node);
            image.TintTo(open ? AppearedColor : DisappearedColor, panel.Speed);
        }
    }
}
