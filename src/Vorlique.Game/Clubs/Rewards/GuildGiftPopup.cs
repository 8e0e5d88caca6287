using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Clubs;

/// <summary>The box with the season's hat. Taps anywhere shake it, and the eleventh opens it.</summary>
public sealed partial class GuildGiftPopup : Popup
{
    private const int TapsToOpen = 11;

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
