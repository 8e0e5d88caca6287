using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>The tile of one reward. It takes the size it is given.</summary>
public sealed partial class RewardedItem : Component
{
    private Image icon = null!;
    private Label amountText = null!;
    private Node amountPill = null!;
    private Box glowOutline = null!;
    private Node checkMark = null!;
    private Node starsRequired = null!;
    private PulseEffect pulseEffect = null!;

    public RewardType RewardType { get; set; } = RewardType.None;

    public int TargetStars { get; private set; }

    public bool IsHighlighting { get; private set; }

    public Image Icon => icon;

    public Label AmountText => amountText;

    /// <summary>Shows a currency amount, or the picture of something that the player does not have yet.</summary>
    public void Show(IRewardable reward)
    {
        RewardType = reward.RewardType;
        if (reward is CurrencyReward currency && RewardType.IsCurrency())
        {
            icon.Picture = RewardType.Illustration();
            SetTextWithColor(Invariant($"+{currency.Amount}"), RewardType.AmountColor());
        }
        else if (!reward.IsOwned() && (reward as IDatabaseAppVersionLockable)?.CorrectVersion() != false)
        {
            icon.Picture = reward.Visual ?? icon.Picture;
            HideText();
            if (reward is CityObject city)
            {
                SetTextWithColor(city.Name, Theme.Ink);
            }
        }
    }

    public void StartHighlighting(float highlightDuration)
    {
        IsHighlighting = true;
        glowOutline.Node.Active = true;
        glowOutline.Alpha = 0;
        glowOutline.FadeTo(1, highlightDuration);
    }

    public void SetTextWithColor(string text, Color color)
    {
        (amountText.Text, amountText.Color) = (text, color);
        amountPill.Active = true;
    }

    public void HideText() => amountPill.Active = false;

    public void ShowCheckMark() => checkMark.Active = true;

    public void SetNeededStars(int starsNeeded)
    {
        TargetStars = starsNeeded;
        starsRequired.Active = true;
        foreach (var (index, star) in starsRequired.Children.Index())
        {
            star.Active = index < starsNeeded;
        }
    }

    /// <summary>Pulses, and sends the tile's currency flying to its counter.</summary>
    public void Collect()
    {
        CurrencyEffect.CreateEffect(RewardType, icon.Node);
        pulseEffect.DoPulseEffect();
    }
}
