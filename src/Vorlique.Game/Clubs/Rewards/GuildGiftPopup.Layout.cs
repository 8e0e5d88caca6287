using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

public sealed partial class GuildGiftPopup
{
    private const string OpeningClip = "finished";
    private const float OpeningSeconds = 2;
    private const float BoxSize = 680;

    public static Node Build()
    {
        var popup = new GuildGiftPopup();
        var hat = Kit.Icon(null, 480).Named("Hat").Bind(out popup.reward).CenteredOn(Anchor.Center).Set(node => node.Opacity = 0);
        var lid = Part("hatbox-lid");
        var box = Kit.Layers(Part("hatbox-inside"), hat, Part("hatbox-body"), lid).Fill().With(new PulseEffect(), out popup.pulseEffect);
        var gift = Kit.Layers(Kit.Layers(box).Fill().As(out popup.pulsatingPart)).Named("Gift").Square(BoxSize).CenteredOn(Anchor.Center);
        var hint = Kit.Text("Keep tapping to open it!", Theme.Subheading, Theme.White).AlongBottom(80);
        var title = Kit.Text("Season complete!", Theme.Title, Theme.White).AlongTop(96);

        var appear = new Clip("Appear", 1.75f)
            .Track(scale => gift.Scale = new Vector2(scale), (0, 0.2f), (0.35f, 1.1f), (0.55f, 1))
            .Track(angle => gift.Rotation = angle, (0.8f, 0), (0.95f, 7), (1.15f, -7), (1.35f, 4), (1.55f, -2), (1.75f, 0));
        var open = new Clip(OpeningClip, OpeningSeconds)
            .Track(angle => gift.Rotation = angle, (0, 0), (0.08f, 6), (0.16f, -6), (0.24f, 6), (0.32f, 0))
            .Mark(0.35f, () => popup.burst1.Burst(70))
            .Track(y => lid.Position = new Vector2(-y / 3, y), (0.3f, 0), (0.8f, 700))
            .Track(angle => lid.Rotation = angle, (0.3f, 0), (0.8f, 35))
            .Track(opacity => lid.Opacity = opacity, (0.55f, 1), (0.8f, 0))
            .Track(opacity => hint.Opacity = opacity, (0, 1), (0.2f, 0))
            .Track(opacity => hat.Opacity = opacity, (0.3f, 0), (0.45f, 1))
            .Track(y => hat.Position = new Vector2(0, y), (0.35f, -40), (0.9f, 300), (1.15f, 270))
            .Track(scale => hat.Scale = new Vector2(scale), (0.35f, 0.6f), (0.9f, 1.1f), (1.15f, 1));

        var stage = Kit.Layers(
                Kit.Rays(1000).CenteredOn(Anchor.Center),
                Kit.Rays(1240, Theme.White.WithAlpha(0)).Bind(out popup.secondRays).CenteredOn(Anchor.Center),
                title,
                hint,
                gift,
                Kit.Twinkles().Fill(160),
                Kit.Sparkles().Bind(out popup.burst0),
                Kit.Confetti().Bind(out popup.burst1))
            .Sized(960, 1280)
            .With(new Animator(appear, open) { Initial = appear.Name }, out popup.boxAnimator);
        var curtain = new Node("Curtain").Filled(Theme.Shade.WithAlpha(0.9f)).Fill(-200);
        return Kit.Overlay(popup, Kit.Layers(curtain, stage).Fill()).With(new ClosesWithClub());

        static Node Part(string name) => Kit.Icon(Picture.Load($"art/clubs/{name}"), BoxSize).CenteredOn(Anchor.Center);
    }
}
