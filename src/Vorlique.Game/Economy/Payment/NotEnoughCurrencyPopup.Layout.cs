/*
 * Chooses the advice for a currency and lays out the dialog around it. Build is the entry point,
 * and BuildDialog is shared with the cherries popup.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

public partial class NotEnoughCurrencyPopup
{
    /// <summary>
    /// Cherries need the subclass for their second button; coins and bucks take the last case.
    /// </summary>
    public static Node Build(RewardType currency) => currency switch
    {
        RewardType.Cherries => NotEnoughCherriesPopup.Build(),
        RewardType.Tokens => new NotEnoughCurrencyPopup(currency).BuildDialog("Every spin takes a token.\nGet more in the shop."),
        _ => new NotEnoughCurrencyPopup(currency).BuildDialog($"Win {currency.Plural()} in competitions,\nor get more in the shop."),
    };

    /// <summary>
    /// The other way is null for a currency with no second button.
    /// </summary>
    protected Node BuildDialog(string advice, Node? otherWay = null) => Kit.Dialog(this,
        Kit.Layers(Kit.Icon(currency.Illustration(), 272)).Square(336).Filled(currency.Paper(), Box.Round),
        Kit.Heading($"Not enough {currency.Plural()}"),
        Kit.Paragraph(advice),
        Kit.EvenRow(otherWay, Kit.MainButton("Get more", OnButtonClick, Icons.Bag)),
        Kit.CornerClose(Close));
}
