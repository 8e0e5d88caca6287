/*
 * Turns one payment option into a button and carries out the payment when it is clicked. Wallet
 * decides the route: with one, the price is taken at once; without one, PayByAd runs. Either way
 * the outcome goes to onPaymentMade.
 */
using Vorlique.Game.Ads;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>One way to pay: a price in coins, bucks or cherries, or a rewarded advertisement.</summary>
public sealed class InGamePaymentMethodButton(
    ContentLockType paymentType,
    int price,
    string locationID,
    ChooseInGamePaymentMethodPopup.PaymentStillAccepted? paymentStillAccepted,
    Action<bool> onPaymentMade) : Component
{
    /// <summary>
    /// Tokens are ruled out here, so Build gives them no button.
    /// </summary>
    private Wallet? Wallet => paymentType == ContentLockType.Tokens ? null : Wallet.Of(paymentType);

    /// <summary>The button, or null for a type that is no way to pay.</summary>
    public Node? Build()
    {
        if (paymentType == ContentLockType.Ads)
        {
            return Kit.OtherButton("Watch Ad", OnButtonClick, Icons.Video).With(this);
        }

        if (Wallet?.Currency is not { } currency)
        {
            Log.Warning("Payment method not set up!");
            return null;
        }

        var label = Kit.Amount(currency.Icon(), "Pay " + currency.Counted(price), Theme.Subheading, Theme.White);
        return Kit.Button(ButtonKind.Main, OnButtonClick, label).With(this);
    }

    public void OnButtonClick()
    {
        // The offer may have lapsed since the button was drawn; then nothing is charged or
        // reported. Without a condition the click goes through.
        if (paymentStillAccepted?.Invoke() == false)
        {
            return;
        }

        // Build makes no button for other types without a wallet, so this is the advertisement.
        if (Wallet is not { } wallet)
        {
            PayByAd();
            return;
        }

        onPaymentMade(wallet.TryPay(price));
    }

    private void PayByAd()
    {
        if (!RewardedAd.Show(AdLocation.KEYWORD_WATCH_AD_BUTTON, locationID, onPaymentMade))
        {
            AlertPopup.Show("Oops!", "No ads available. Choose another method.");
            // No advertisement started, so the failure is reported from here.
            onPaymentMade(false);
        }
    }
}
