using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The prize wheel: a token buys a spin, by the button or by an upward flick.</summary>
public sealed partial class WheelOfFortune : Component
{
    private const float WeakestFlick = 150;
    private const float SoftTickSpeed = 100;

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
    private bool spinning;

    private bool CanSpin => !spinning && TokensSystem.Wallet.Balance > 0;

    public void PressedSpinButton()
    {
        if (CanSpin)
        {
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
        CheckIfTicketsLeft();
    }

    protected override void OnLateFrame() => circle.Rotation = motion.Angle;

    private void CheckIfTicketsLeft()
    {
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
        if (CanSpin && speed >= WeakestFlick)
        {
            Run(Spin(spin => motion.SpinByFlick(speed, spin.Segment)));
        }
    }

    private IEnumerable<Wait> Spin(Action<WheelSpin> launch)
    {
        ShowSpinning(true);
        TokensSystem.SpendTokens(1);
        var spin = new WheelSpin(manager);
        launch(spin);
        while (motion.Current != WheelMotion.Phase.Resting)
        {
            yield return Wait.Frame;
            motion.Advance(Clock.Delta);
            backParticles.Rate = 6 + motion.Speed / 16;
        }

        manager.RecordAnalytics();
        confetti.Burst(30 + 20 * (int)manager.WheelPrizes[spin.Segment].Tier);
        Run(lights.Celebrate());

        // Staying busy until the payout keeps the prize under the arrow, uncovered and unchanged.
        yield return Wait.For(Run(spin.PrizeWon()));
        ShowSpinning(false);
    }

    private void ShowSpinning(bool on)
    {
        spinning = lights.Spinning = backParticles.Emitting = on;
        spinButton.Interactable = adButton.Interactable = buyTokensButton.Interactable = !on;
        spotlight.FadeTo(on ? 1 : 0.4f, 0.5f);
        CheckIfTicketsLeft();
    }

    private void Tick(float speed)
    {
        SoundManager.Instance.Play(Sound.GamblingLuckyWheelSpin);
        Tween.CancelAll(arrow);
        arrow.Rotation = speed switch { < 0 => -18, < SoftTickSpeed => 14, _ => 26 };
        arrow.RotateTo(0, 0.25f).Eased(Ease.OutBack);
    }
}
