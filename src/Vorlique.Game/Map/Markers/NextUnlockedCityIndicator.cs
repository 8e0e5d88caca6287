using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>The note beside the next city, which says what to win. After the tutorial it goes by itself, once it could be read.</summary>
public sealed class NextUnlockedCityIndicator : Component
{
    private const float TimerDelay = 10;
    private const float ScaleTime = 0.35f;
    private const float Inset = 20;

    private Label text = null!;
    private float secondsLeft;

    /// <summary>The player has closed the note; none shows again until the next unlock.</summary>
    public static bool Shown { get; set; }

    /// <summary>What may hide it is large, or at the screen's edge, and so takes at least a corner of the text.</summary>
    private bool IsCovered => Node.WorldRect.Inflate(-Inset * Node.Scale.X) is var area
        && (Notifications.Instance?.Area?.Overlaps(area) == true
            || (TutorialState.IsTutorialActive() && Stage.Find<TutorialHintBox>()?.Node.WorldRect.Overlaps(Node.WorldRect) == true)
            || !IsOpenMap(area.Left, area.Top) || !IsOpenMap(area.Right, area.Top)
            || !IsOpenMap(area.Left, area.Bottom) || !IsOpenMap(area.Right, area.Bottom));

    public static Node Build(out NextUnlockedCityIndicator indicator)
    {
        indicator = new NextUnlockedCityIndicator();
        return Kit.Card(
                Kit.Text("", Theme.Small).Bind(out indicator.text),
                Kit.Emblem(Icons.Close, 48, Theme.SoftInk, Theme.PaleLilac).CenteredOn(Anchor.TopRight, -8, -8))
            .Named("NextCityHint")
            .Padded(Insets.Symmetric(24, Inset))
            .Sized(340)
            .FitHeight()
            .With(new Button(indicator.CloseForGood))
            .With(indicator);
    }

    public void SetText(string richText) => text.Text = richText;

    public void CloseForGood()
    {
        Shown = true;
        Node.Active = false;
    }

    protected override void OnEnable()
    {
        Node.Scale = Vector2.Zero;
        Node.ScaleTo(1, ScaleTime).Eased(Ease.InOutSine);
        secondsLeft = TutorialState.IsTutorialActive() ? float.PositiveInfinity : TimerDelay;
    }

    protected override void OnFrame()
    {
        // Rather than peep out from under something, it waits unseen.
        Node.IgnoresPointer = IsCovered;
        Node.Opacity = Maths.Clamp01(Node.Opacity + (Node.IgnoresPointer ? -1 : 1) * Clock.Delta / Theme.Quick);
        if (secondsLeft <= 0 || Node.IgnoresPointer || BaseScene.Instance is { CurrentlyOpenedPopups: > 0 })
        {
            return;
        }

        secondsLeft -= Clock.Delta;
        if (secondsLeft <= 0)
        {
            Node.ScaleTo(0, ScaleTime).Eased(Ease.InOutSine).Then(() => Node.Active = false);
        }
    }

    protected override void OnDisable() => Tween.CancelAll(Node);

    private static bool IsOpenMap(float x, float y) =>
        Pointer.HitTest(new Vector2(x, y)) is { } hit && hit.FindAbove<Camera>() is not null && hit.FindAbove<Popup>() is null;
}
