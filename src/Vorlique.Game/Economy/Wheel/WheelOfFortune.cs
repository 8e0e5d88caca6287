/*
 * Runs the prize wheel, from the press or flick to the payout. Both ways in check CanSpin and run
 * the Spin coroutine, which locks the controls, takes a token, lets a new WheelSpin settle the
 * winner, and only then sets the wheel in motion towards that segment. WheelMotion holds the angle
 * and speed; Spin advances it frame by frame, and the late frame step copies its angle to the
 * circle. The spinning flag is shared by all of this and keeps a second spin, a drag or the empty
 * notice from cutting in.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The prize wheel: a token buys a spin, by the button or by an upward flick.</summary>
public sealed class WheelOfFortune : Component
{
    /// <summary>
    /// In degrees a second, positive for an upward flick. At the spin area's 0.16 degrees per unit,
    /// 150 needs a drag of about 938 units a second.
    /// </summary>
    private const float WeakestFlick = 150;
    private const float SoftTickSpeed = 100;
    private const float SecondsForTheWin = 3;

    private readonly WheelMotion motion = new(Dice.Range);
    private readonly WheelLights lights = new();
    private WheelPrizeManager manager = null!;
    private Node circle = null!;
    private Node arrow = null!;
    private Node cover = null!;
    private Node spotlight = null!;
    private ParticleEmitter backParticles = null!;
    private ParticleEmitter confetti = null!;
    private Button spinButton = null!;
    private Button adButton = null!;
    private Button buyTokensButton = null!;
    /// <summary>
    /// True from the start of Spin until the payout routine has ended; set through ShowSpinning so
    /// that the lights, particles and buttons agree with it.
    /// </summary>
    private bool spinning;

    private bool CanSpin => !spinning && TokensSystem.Wallet.Balance > 0;

    public static Node Build()
    {
        var screen = new WheelOfFortune();
        // Has to be set before the buttons and BuildWheel below, which read it at once.
        screen.manager = new WheelPrizeManager([.. WheelTable.Instance.Segments.Select(tier => new WheelPrize(tier))]);
        var price = Kit.Amount(Icons.Token, "1", Theme.Subheading, Theme.White);
        var controls = Kit.Column(
            Kit.Button(ButtonKind.Main, screen.PressedSpinButton, Kit.Heading("Spin").Tinted(Theme.White), price)
                .Named("Spin")
                .Bind(out screen.spinButton),
            Kit.EvenRow(
                Kit.OtherButton("New prizes", screen.manager.PlayAd, Icons.Video).Compact().Bind(out screen.adButton),
                Kit.OtherButton("Get tokens", () => IAPShopPopup.Open(RewardType.Tokens), Icons.Plus).Compact()
                    .Bind(out screen.buyTokensButton)));
        var page = Kit.Column(0,
                Kit.Title("Wheel of Fortune").Tinted(Theme.White),
                Kit.Layers(screen.BuildWheel()).Flexible(),
                controls)
            .Padded(Insets.Symmetric(Theme.Margin, 32))
            .Fill(StandardScene.BarInsets);
        var backdrop = new Node("Backdrop").Filled(Theme.DeepLilac).Graded(Theme.Ink).Fill().Holding(Kit.Twinkles(6).Fill());
        // By now BuildWheel has built the slices, so the manager finds their icons and labels in
        // place when it wakes and lays out the prizes.
        return StandardScene.Build(SceneParts.TopBar | SceneParts.BottomBar, backdrop, page.With(screen.manager).With(screen));
    }

    public void PressedSpinButton()
    {
        if (CanSpin)
        {
            // The launch is passed as a function because the segment is not known until Spin has
            // created the WheelSpin.
            Run(Spin(spin => motion.SpinByButton(spin.Segment)));
        }
        else if (!spinning)
        {
            NotEnoughCurrencyPopup.Open(RewardType.Tokens, closeOnBackgroundClick: false);
        }
    }

    protected override void OnWake() => motion.Ticked += Tick;

    protected override void OnEnable()
    {
        this.Listen(TokensSystem.OnTokensUpdated, _ => CheckIfTicketsLeft());
        // The event reports later changes only, so the present balance is shown by a direct call.
        CheckIfTicketsLeft();
    }

    protected override void OnLateFrame() => circle.Rotation = motion.Angle;

    private void CheckIfTicketsLeft()
    {
        // This comes down to "not spinning and no tokens". While the last token's spin is running
        // the balance may be 0, yet the cover stays away.
        cover.Active = !spinning && !CanSpin;
        spinButton.Node.Get<ButtonLook>()!.Kind = cover.Active ? ButtonKind.Dim : ButtonKind.Main;
        arrow.Tinted(cover.Active ? Theme.Disabled : Theme.White);
    }

    private void OnDragged(float degrees)
    {
        if (CanSpin)
        {
            motion.Turn(degrees);
        }
    }

    private void OnReleased(float speed)
    {
        // The spin area reports 0 for a hand that rested and a negative speed for a downward drag,
        // so neither starts a spin. At 120 the wheel just stays where it was dragged; at 150 it
        // spins.
        if (CanSpin && speed >= WeakestFlick)
        {
            Run(Spin(spin => motion.SpinByFlick(speed, spin.Segment)));
        }
    }

    private IEnumerable<Wait> Spin(Action<WheelSpin> launch)
    {
        // Comes before the token is spent, so that a token update raised by the spending finds
        // spinning set and does not cover the wheel.
        ShowSpinning(true);
        TokensSystem.SpendTokens(1);
        // The winner is chosen and the rewards are drawn here, before the wheel moves; the motion
        // only acts out the result.
        var spin = new WheelSpin(manager);
        launch(spin);
        while (motion.Current != WheelMotion.Phase.Resting)
        {
            // Waiting first makes each Advance use the time of a new frame. The particle rate
            // follows the speed: at 320 it is 6 + 320 / 16 = 26.
            yield return Wait.Frame;
            motion.Advance(Clock.Delta);
            backParticles.Rate = 6 + motion.Speed / 16;
        }

        // The WheelSpin has already added this spin to the history, so the count that is reported
        // includes it.
        manager.RecordAnalytics();
        confetti.Burst(30 + 20 * (int)manager.WheelPrizes[spin.Segment].Tier);
        Run(lights.Celebrate());

        // Staying busy until the payout keeps the prize under the arrow, uncovered and unchanged.
        yield return Wait.For(Run(spin.PrizeWon()));
        ShowSpinning(false);
        // The controls are free again at once, but after the last token the notice waits, leaving
        // the prize in view for three seconds. If a new spin has begun by then, the check finds
        // spinning set and shows no cover.
        Tween.Delay(Node, SecondsForTheWin, CheckIfTicketsLeft);
    }

    private void ShowSpinning(bool on)
    {
        spinning = lights.Spinning = backParticles.Emitting = on;
        // The button for new prizes is locked too, since a new layout would change the segments
        // while the wheel is still heading for one of them.
        spinButton.Interactable = adButton.Interactable = buyTokensButton.Interactable = !on;
        spotlight.FadeTo(on ? 1 : 0.4f, 0.5f);
    }

    private void Tick(float speed)
    {
        SoundManager.Instance.Play(Sound.GamblingLuckyWheelSpin);
        // The arrow may still be swinging back from the last tick; that tween would pull against
        // the new kick.
        Tween.CancelAll(arrow);
        // A backward turn kicks the arrow to -18, a speed of 60 to 14, and 100 or more to 26.
        arrow.Rotation = speed switch { < 0 => -18, < SoftTickSpeed => 14, _ => 26 };
        arrow.RotateTo(0, 0.25f).Eased(Ease.OutBack);
    }

    private Node BuildWheel()
    {
        var slices = manager.WheelPrizes
            .Select((prize, index) => prize.Build().Set(slice => slice.Rotation = -index * WheelMotion.SegmentAngle));
        var emptyNotice = Kit.Column(8, Kit.Icon(Icons.Token, 144), Kit.Heading("No tokens left").Tinted(Theme.White))
            .Justified(Align.Center)
            .Square(880)
            .Filled(Theme.Ink.WithAlpha(0.78f), Box.Round)
            .With(new PopIn(fromScale: 1));
        return Kit.Layers(
                Kit.Icon(EconomyArt.Load("wheel/rays"), 1500).Set(rays => rays.Opacity = 0.4f).As(out spotlight),
                Kit.Sparkles().Square(700).Bind(out backParticles),
                Kit.Art(EconomyArt.Load("wheel/stand")).Sized(476, 221).At(Anchor.Bottom, 0, -112),
                Kit.Layers(slices).With(new WheelFace(WheelTable.Instance.Segments)).As(out circle),
                Kit.Icon(EconomyArt.Load("wheel/hub"), 200),
                emptyNotice.Hidden().As(out cover),
                Kit.Art(EconomyArt.Load("wheel/rim")).Fill(),
                lights.Build(),
                Kit.Art(EconomyArt.Load("wheel/arrow")).Sized(96, 131).CenteredOn(Anchor.Top, 0, 10)
                    .Set(node => node.Pivot = new(0.5f, 0.67f))
                    .As(out arrow),
                Kit.Confetti().CenteredOn(Anchor.Top, 0, -160).Bind(out confetti))
            .Named("Wheel")
            .Square(1000)
            .CenteredOn(Anchor.Center, 0, 24)
            .With(new WheelOfFortuneSpinArea(OnDragged, OnReleased));
    }
}
