/*
 * Builds the toast's node tree and runs its life once from slide-in to removal. Build puts the
 * label, the layout text and the slide on one node, and OnWake moves it off stage. Setup then sets
 * the text, picks the resting place, starts the slide and schedules the fade that ends by
 * destroying the node.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>A toast: it slides in from the bottom, stays, and fades away.</summary>
public sealed class ToastMessageView(DynamicLayoutText text, AppearDisappear appearDisappear) : Component
{
    private const float ShowDuration = 3;
    private const float FadeAfter = 2;

    public static Node Build()
    {
        var padding = Insets.Symmetric(48, 25);
        var label = Kit.Text("", Theme.Label, Theme.White).Fill(padding).Bind(out Label message);
        var text = new DynamicLayoutText(message) { MaxWidth = 808, Padding = new Vector2(padding.Horizontal, padding.Vertical) };
        var slide = new AppearDisappear
        {
            Speed = 0.3f,
            DisappearedPosition = new Vector2(0, -320),
            ReactToNotch = Side.Bottom,
        };
        return Kit.Layers(label)
            .At(Anchor.Bottom)
            .Filled(Theme.Ink, 56)
            .Bordered(Theme.Lilac, 3)
            .Shadowed(Theme.DeepShadow)
            .With(text)
            .With(slide)
            .With(new ToastMessageView(text, slide));
    }

    public void Setup(string message, Vector2? center)
    {
        // The text goes in first because the resting place below depends on the node's height.
        text.SetText(message);
        appearDisappear.AppearedPosition =
            center - new Vector2(Stage.Root.Width, Node.Height) / 2 ?? new Vector2(0, BottomMenu.Height + 16);
        appearDisappear.Appear();
        SoundManager.Instance.Play(Sound.PopupOpen);
        // With a slide of 0.3 s the fade starts at 2.3 s, lasts 1 s and destroys the node at 3.3
        // s.
        Node.FadeTo(0, ShowDuration - FadeAfter).After(appearDisappear.Speed + FadeAfter).Then(Node.Destroy);
    }

    protected override void OnWake() => appearDisappear.SetDisappeared();
}
