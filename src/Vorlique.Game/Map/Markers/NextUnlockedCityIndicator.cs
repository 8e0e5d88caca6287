using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>The note beside the next city, which says what to win. After the tutorial it goes by itself, once it could be read.</summary>
public sealed class NextUnlockedCityIndicator : Component
{
    private const float TimerDelay = 10;
    private const float ScaleTime = 0.35f;

    private Label text = null!;
    private float secondsLeft;

    /// <summary>The player has closed the note; none shows again until the next unlock.</summary>
    public static bool Shown { get; set; }

    /// <summary>The notices hang just where the map opens on this note.</summary>
    private static bool MayBeCovered =>
        BaseScene.Instance is { CurrentlyOpenedPopups: > 0 }
        || (Notifications.Instance?.Holder is { Active: true } notices && notices.GetActiveChildrenCount() > 0);

    public static Node Build(out NextUnlockedCityIndicator indicator)
    {
        indicator = new NextUnlockedCityIndicator();
        return Kit.Card(
                Kit.Text("", Theme.Small).Bind(out indicator.text),
                Kit.Emblem(Icons.Close, 48, Theme.SoftInk, Theme.PaleLilac).CenteredOn(Anchor.TopRight, -8, -8))
            .Named("NextCityHint")
            .Padded(Insets.Symmetric(24, 20))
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
        if (secondsLeft <= 0 || MayBeCovered)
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
}
