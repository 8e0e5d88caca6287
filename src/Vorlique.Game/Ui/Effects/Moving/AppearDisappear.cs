namespace Vorlique.Game.Ui;

public enum Visibility
{
    None = 0,
    Partial = 1,
    Full = 2,
}

/// <summary>Slides its node between a hidden, a partly shown and a fully shown anchored position.</summary>
public sealed class AppearDisappear : SingleTweenEffect
{
    private bool initialized;

    public Ease AnimationCurve { get; set; } = Ease.OutCubic;

    /// <summary>Seconds per slide.</summary>
    public float Speed { get; set; } = 1;

    public Vector2 AppearedPosition { get; set; }
    public Vector2 DisappearedPosition { get; set; }
    public Vector2 PartiallyAppearedPosition { get; set; }

    /// <summary>The edge whose notch moves all three positions.</summary>
    public Side ReactToNotch { get; init; } = Side.None;

    /// <summary>Changes when a slide starts, not when it ends.</summary>
    public Visibility VisibilityStatus { get; set; }

    public void Appear() => SlideTo(Visibility.Full);

    public void Disappear() => Disappear(null);

    /// <summary>The callback runs when the slide ends, so not at all when the panel is hidden already.</summary>
    public void Disappear(Action? callback) => SlideTo(Visibility.None, callback);

    public void PartiallyAppear() => PartiallyAppear(null);

    public void PartiallyAppear(Action? callback) => SlideTo(Visibility.Partial, callback);

    public void Toggle() => SlideTo(VisibilityStatus == Visibility.None ? Visibility.Full : Visibility.None);

    /// <summary>Jumps without sliding.</summary>
    public void SetAppeared(Visibility visibility)
    {
        Cancel();
        (initialized, VisibilityStatus) = (true, visibility);
        Node.Position = PositionOf(visibility);
    }

    public void SetDisappeared() => SetAppeared(Visibility.None);

    public void SlideTo(Visibility visibility, Action? callback = null)
    {
        if (Enabled && !(initialized && VisibilityStatus == visibility))
        {
            (initialized, VisibilityStatus) = (true, visibility);
            Play(Node.MoveTo(PositionOf(visibility), Speed)).Eased(AnimationCurve).Then(callback);
        }
    }

    private Vector2 PositionOf(Visibility visibility) => ScreenSafeAreaHelper.NotchOffset(ReactToNotch) + visibility switch
    {
        Visibility.Full => AppearedPosition,
        Visibility.Partial => PartiallyAppearedPosition,
        _ => DisappearedPosition,
    };
}
