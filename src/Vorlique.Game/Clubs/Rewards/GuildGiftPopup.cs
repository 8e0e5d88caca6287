using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>The box with the season's hat. Taps anywhere shake it, and the eleventh opens it.</summary>
public sealed class GuildGiftPopup : Popup
{
    private const int TapsToOpen = 11;
    private const string OpeningClip = "finished";
    private const float OpeningSeconds = 2;
    private const float BoxSize = 680;

    private Image reward = null!;
    private Image secondRays = null!;
    private Animator boxAnimator = null!;
    private ParticleEmitter burst0 = null!;
    private ParticleEmitter burst1 = null!;
    private Node pulsatingPart = null!;
    private PulseEffect pulseEffect = null!;
    private Action? onOpened;
    private int clickedTimes;

    /// <summary>The release of the tap that opened the popup is not one of its own.</summary>
    private bool pressed;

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

    public static Sound GetRandomClickSound() => Sound.GiftClick0 + Dice.Range(0, 3);

    public void Setup(Picture? prize, Action opened) => (reward.Picture, onOpened) = (prize, opened);

    public void Clicked()
    {
        if (++clickedTimes > TapsToOpen)
        {
            return;
        }

        SoundManager.Instance.Play(GetRandomClickSound());
        if (clickedTimes == TapsToOpen)
        {
            Run(Open());
            return;
        }

        pulseEffect.DoPulseEffect();
        burst0.Burst(10 + clickedTimes);
        burst1.Burst(clickedTimes);
        secondRays.Color = Theme.White.WithAlpha((clickedTimes - 1) * 0.1f);
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        SoundManager.Instance.Play(Sound.GiftAppear);
    }

    protected override void OnFrame()
    {
        pressed |= Pointer.WentDown;
        if (pressed && Pointer.WentUp)
        {
            pressed = false;
            Clicked();
        }

        pulsatingPart.Scale = new Vector2(pressed ? 0.95f : 1);
    }

    private IEnumerable<Wait> Open()
    {
        boxAnimator.Play(OpeningClip);
        SoundManager.Instance.Play(Sound.GiftOpen);
        yield return Wait.Seconds(OpeningSeconds);
        onOpened?.Invoke();
        Close();
    }
}
