using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>A counter that follows one wallet. Tapping it opens the shop at that currency.</summary>
public partial class CurrencyBar(Wallet wallet) : Component, IFlyEffectReceivable
{
    private Label amountText = null!;
    private Node icon = null!;
    private PulseEffect pulseEffect = null!;

    public RewardType Receives => wallet.Currency;

    public Node ReceiverTransform => icon;

    protected override void OnEnable()
    {
        ShowBalance(wallet.Balance);
        this.Listen(wallet.Updated, OnBalanceChanged);
        if (Receives != RewardType.Tokens)
        {
            this.Listen(EventManager.OnRequestedOwnedCurrencyReceivedEffect, OnRequestedOwnedCurrencyReceivedEffect);
        }
    }

    private void ShowBalance(int balance) => amountText.Text = Currencies.Shorten(balance);

    private void OnBalanceChanged(int balance)
    {
        if (amountText.Text != Currencies.Shorten(balance))
        {
            ShowBalance(balance);
            amountText.Node.Scale = new Vector2(1.2f);
            amountText.Node.ScaleTo(1, Theme.Quick);
        }
    }

    private void OnRequestedOwnedCurrencyReceivedEffect(RewardType type)
    {
        if (type == Receives && !pulseEffect.Active && Node.Get<Button>() is not null)
        {
            pulseEffect.DoPulseEffect();
            CurrencyEffect.CreateEffect(type, icon);
        }
    }
}
