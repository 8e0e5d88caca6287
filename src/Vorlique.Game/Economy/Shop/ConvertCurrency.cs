/*
 * Sells a fixed amount of a currency for bucks from a row in the shop. Build puts the component on
 * the buy button, whose press runs Convert: it takes the price, then grants the reward and plays
 * the effects.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>Trades bucks for another currency at the press of a button.</summary>
public sealed class ConvertCurrency(Exchange exchange) : Component
{
    public static Node Build(Exchange exchange)
    {
        var converter = new ConvertCurrency(exchange);
        var price = Kit.Amount(Icons.Buck, Invariant($"{exchange.Bucks}"), color: Theme.White);
        var button = Kit.Button(ButtonKind.Main, converter.Convert, price).Compact().With(converter);
        return ShopOfferRow.Build(exchange.Reward, button.Named("Buy " + exchange.Reward.Type.Counted(exchange.Reward.Amount)));
    }

    public void Convert()
    {
        // Paying comes first and decides the rest: if the wallet refuses, an alert appears and
        // nothing is granted.
        if (!BucksSystem.Wallet.TrySpend(exchange.Bucks))
        {
            AlertPopup.Show("OOPS!", "You don't have enough cash for this!");
            return;
        }

        exchange.Reward.GiveRewardToPlayer();
        // The flight starts at the button, as that is the node this component sits on.
        CurrencyEffect.CreateEffect(exchange.Reward.Type, Node);
        SoundManager.Instance.Play(Sound.UIBuySound);
    }
}
