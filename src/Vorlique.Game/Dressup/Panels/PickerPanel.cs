using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>One of the sliding shelves under the model. All of them take their tiles from one pool.</summary>
public abstract class PickerPanel(PickerPanelType internalType, params PickerPanelType[] externalTypes) : Component
{
    private const float MoveInTime = 0.25f;
    private const float MoveOutTime = 0.12f;
    private const float DropMargin = 50;

    private static readonly Dictionary<ContentButton, PickerPanelType> ButtonPool = new(100);

    private int slide;

    /// <summary>The kind that the panel was last activated for.</summary>
    public PickerPanelType ExternalType { get; private set; } = PickerPanelType.None;

    /// <summary>What to ask for to see the panel as it is now.</summary>
    public virtual PickerPanelOptions Shown => new(ExternalType);

    /// <summary>Holds the tiles. It lies in the scroller's view, not under the panel's own node.</summary>
    public Node ScrollableContent { get; } = new Node("Tiles").At(Anchor.BottomLeft).Hidden();

    private static ScrollBarFading? ScrollBar => Stage.Find<ScrollBarFading>();

    public static void CleanupButtonPool() => ButtonPool.Clear();

    public bool IsOfExternalType(PickerPanelType type) => externalTypes.Contains(type);

    /// <summary>Fills the panel and slides it in.</summary>
    public void Activate(PickerPanelOptions options)
    {
        var interrupted = FinishSlide();
        ExternalType = options.ExternalType;
        ScrollableContent.Active = true;
        Fill(options);
        if (interrupted == 0)
        {
            ScrollableContent.Shift = Beyond(options.Side);
        }

        Slide(Vector2.Zero, MoveInTime - interrupted, Ease.OutCubic).Then(options.OnComplete).Then(() => ScrollBar?.ShowBar());
    }

    /// <summary>Slides the panel out and empties it.</summary>
    public virtual void Deactivate(PickerPanelOptions options)
    {
        var interrupted = FinishSlide();
        ScrollBar?.HideBar();
        Slide(Beyond(options.Side), MoveOutTime - interrupted, Ease.InQuad)
            .Then(() => ScrollableContent.Active = false)
            .Then(OnSlidOut)
            .Then(options.OnComplete);
    }

    /// <summary>What the panel shows over the scroll view, if anything.</summary>
    internal virtual Node Build() => new Node(GetType().Name).Fill().With(this);

    protected abstract void Fill(PickerPanelOptions options);

    protected abstract void OnSlidOut();

    /// <summary>A hidden tile under the content, from the pool if it has one of this panel's kind.</summary>
    protected T GetPooledButton<T>(Func<Node> template)
        where T : ContentButton
    {
        var tile = (T?)ButtonPool.FirstOrDefault(pooled => pooled.Value == internalType).Key
            ?? ScrollableContent.AddChild(template().Hidden()).Get<T>()!;
        ButtonPool.Remove(tile);
        tile.ResetButton();
        return tile;
    }

    protected void RecycleButton(ContentButton tile)
    {
        tile.Node.Active = false;
        ButtonPool.TryAdd(tile, internalType);
    }

    /// <summary>Completes the running slide where it stands, and tells its full duration; 0 without one.</summary>
    private float FinishSlide()
    {
        var duration = Tween.Find(slide)?.Duration ?? 0;
        Tween.Cancel(slide, complete: true);
        return duration;
    }

    private Tween Slide(Vector2 shift, float seconds, Ease ease)
    {
        var tween = ScrollableContent.ShiftTo(shift, MathF.Max(0, seconds)).Eased(ease);
        slide = tween;
        return tween;
    }

    private Vector2 Beyond(PanelSide side) => side switch
    {
        PanelSide.Left => new Vector2(-ScrollableContent.Width, 0),
        PanelSide.Right => new Vector2(Node.Width, 0),
        PanelSide.Top => new Vector2(0, Node.Height),
        _ => new Vector2(0, -DropMargin - ScrollableContent.Height),
    };
}
