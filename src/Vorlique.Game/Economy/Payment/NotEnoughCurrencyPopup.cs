/*
 * Explains a shortage of one currency and offers the way to the shop. Open finds the popup's name
 * with PopupNameOf, has the current scene open it, and then adds the missing amount to the advice
 * that BuildDialog has set.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Economy;

/// <summary>Tells the player that a price is beyond them, and leads to the shop's section for that currency.</summary>
public class NotEnoughCurrencyPopup(RewardType currency) : Popup
{
    /// <summary>
    /// Kept so that Open can extend the text after the dialog is built.
    /// </summary>
    private Label advice = null!;

    /// <summary>
    /// Cherries go to their own class for the vote button; coins and bucks share the last case.
    /// </summary>
    public static Node Build(RewardType currency) => currency switch
    {
        RewardType.Cherries => NotEnoughCherriesPopup.Build(),
        RewardType.Tokens => new NotEnoughCurrencyPopup(currency).BuildDialog("Every spin takes a token.\nGet more in the shop."),
        _ => new NotEnoughCurrencyPopup(currency).BuildDialog($"Win {currency.Plural()} in competitions,\nor get more in the shop."),
    };

    /// <summary>
    /// Anything but these four throws, so Open must be given a real currency.
    /// </summary>
    public static string PopupNameOf(RewardType currency) => currency switch
    {
        RewardType.Coins => PopupNames.NOT_ENOUGH_COINS_POPUP_NAME,
        RewardType.Bucks => PopupNames.NOT_ENOUGH_BUCKS_POPUP_NAME,
        RewardType.Cherries => PopupNames.NOT_ENOUGH_CHERRIES_POPUP_NAME,
        RewardType.Tokens => PopupNames.NOT_ENOUGH_TOKENS_POPUP_NAME,
        _ => throw new ArgumentOutOfRangeException(nameof(currency), currency, "Not a currency."),
    };

    /// <summary>
    /// With 5 missing, the advice gains a first line, "You need 5 more."; zero or less leaves it
    /// unchanged. Without a current scene nothing opens.
    /// </summary>
    public static void Open(RewardType currency, int missing = 0, bool closeOnBackgroundClick = true) =>
        BaseScene.Instance?.OpenPopup<NotEnoughCurrencyPopup>(
            PopupNameOf(currency),
            popup => popup.advice.Text = (missing > 0 ? Invariant($"You need {missing} more.\n") : "") + popup.advice.Text,
            closeOnBackgroundClick: closeOnBackgroundClick);

    public void OnButtonClick()
    {
        // A second tap while the popup is closing would otherwise open the shop again.
        if (!Closing)
        {
            Close();
            IAPShopPopup.Open(currency);
        }
    }

    protected Node BuildDialog(string text, Node? otherWay = null) => Kit.Dialog(this,
        Kit.Layers(Kit.Icon(currency.Illustration(), 272)).Square(336).Filled(currency.Paper(), Box.Round),
        Kit.Heading($"Not enough {currency.Plural()}"),
        Kit.Paragraph(text).Bind(out advice),
        Kit.EvenRow(otherWay, Kit.MainButton("Get more", OnButtonClick, Icons.Bag)),
        Kit.CornerClose(Close));
}
