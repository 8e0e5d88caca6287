/*
 * Shows a wallet's balance and keeps it current: OnEnable writes the balance, then listens for
 * changes. BuildFace must have bound the fields first. A request for the currency's effect makes
 * the icon pulse and starts a burst through CurrencyEffect, which finds its landing place through
 * Receives and ReceiverTransform.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>A counter that follows one wallet. Tapping it opens the shop at that currency.</summary>
public class CurrencyBar(Wallet wallet) : Component, IFlyEffectReceivable
{
    private Label amountText = null!;
    private Node icon = null!;
    private PulseEffect pulseEffect = null!;

    public RewardType Receives => wallet.Currency;

    public Node ReceiverTransform => icon;

    /// <summary>
    /// Coins take 1.25 shares of the free space where another currency takes 1.
    /// </summary>
    internal Node Build() => BuildFace()
        .Named($"{Receives} counter")
        .Flexible(Receives == RewardType.Coins ? 1.25f : 1)
        .Tappable(() => IAPShopPopup.Open(Receives));

    /// <summary>A copy at the same place on screen, to show over whatever covers the counter.</summary>
    internal Node BuildEcho()
    {
        var place = Node.WorldRect;
        return new CurrencyBar(wallet).BuildFace().Sized(place.Width, place.Height).At(Anchor.BottomLeft, place.X, place.Y);
    }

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
        // Compares the shortened texts, not the numbers, so a change too small to show causes no
        // bounce.
        if (amountText.Text != Currencies.Shorten(balance))
        {
            ShowBalance(balance);
            amountText.Node.Scale = new Vector2(1.2f);
            amountText.Node.ScaleTo(1, Theme.Quick);
        }
    }

    private void OnRequestedOwnedCurrencyReceivedEffect(RewardType type)
    {
        // Requests during a running pulse are dropped. The button test leaves out copies from
        // BuildEcho, which have no tap; otherwise a counter and its copy could both start a burst.
        if (type == Receives && !pulseEffect.Active && Node.Get<Button>() is not null)
        {
            pulseEffect.DoPulseEffect();
            CurrencyEffect.CreateEffect(type, icon);
        }
    }

    private Node BuildFace() =>
        Kit.Layers(
                new Node("Pill").Filled(Theme.White, Box.Round).Bordered(Theme.Line, 3).Fill(new Insets(Left: 12, Top: 14, Bottom: 14)),
                Kit.Icon(Receives.Icon(), 76).At(Anchor.Left).As(out icon)
                    .With(new PulseEffect { MaxScaleOffset = new(0.25f) }, out pulseEffect),
                Kit.Text("", Theme.Strong).OneLine().Fill(new Insets(Left: 76, Right: 16)).Bind(out amountText))
            .Sized(height: Theme.TapSize)
            .With(this);
}
