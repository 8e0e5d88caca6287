/*
 * Pairs a scene's way back with its "Next" button so that one call moves both. Build creates the
 * nodes and binds the two sliding panels and the button to the component. On waking it sets both
 * panels to Visibility.None, so the owner has to call Appear when its scene is ready. The way back
 * is fixed at Build, while the owner adds and clears what Next does.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>A scene's way back, at the top, and its way on, at the bottom. They slide in and out together.</summary>
public sealed class CompetitionButtonGroupView : Component
{
    private const float SlideSeconds = 0.3f;

    private AppearDisappear top = null!;
    private AppearDisappear bottom = null!;
    private Button button = null!;

    public Button Button => button;

    public static Node Build(out CompetitionButtonGroupView group, Action onBack)
    {
        group = new CompetitionButtonGroupView();
        var below = -TopBar.TopBarHeight - Theme.Gap;
        var next = Kit.MainButton("Next").Bind(out group.button).Sized(560, Theme.ButtonHeight);
        // Next rests 100 above the bottom edge and hides 100 below it. The back button keeps its
        // height under the top bar and leaves sideways, from x 16 to -160.
        return Kit.Layers(
                Kit.BackButton(onBack).At(Anchor.TopLeft).With(Slide(new(16, below), new(-160, below)), out group.top),
                next.CenteredOn(Anchor.Bottom).With(Slide(new(0, 100), new(0, -100)), out group.bottom))
            .Named("Buttons")
            .Fill()
            .With(group);
    }

    public void Appear() => Both(panel => panel.Appear());

    public void Disappear() => Both(panel => panel.Disappear());

    public void SetAppeared(Visibility visibility) => Both(panel => panel.SetAppeared(visibility));

    public void AddOnButtonClickAction(Action action) => button.Clicked += action;

    public void ClearButtonClickActions() => button.RemoveListeners();

    protected override void OnWake() => SetAppeared(Visibility.None);

    private static AppearDisappear Slide(Vector2 shown, Vector2 hidden) =>
        new() { AppearedPosition = shown, DisappearedPosition = hidden, Speed = SlideSeconds };

    private void Both(Action<AppearDisappear> action)
    {
        action(top);
        action(bottom);
    }
}
