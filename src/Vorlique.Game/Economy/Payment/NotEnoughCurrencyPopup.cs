using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>Tells the player that a price is beyond them, and leads to the shop's section for that currency.</summary>
public partial class NotEnoughCurrencyPopup(RewardType currency) : Popup
{
    public static string PopupNameOf(RewardType currency) => currency switch
    {
        RewardType.Coins => PopupNames.NOT_ENOUGH_COINS_POPUP_NAME,
        RewardType.Bucks => PopupNames.NOT_ENOUGH_BUCKS_POPUP_NAME,
        RewardType.Cherries => PopupNames.NOT_ENOUGH_CHERRIES_POPUP_NAME,
        RewardType.Tokens => PopupNames.NOT_ENOUGH_TOKENS_POPUP_NAME,
        _ => throw new ArgumentOutOfRangeException(nameof(currency), currency, "Not a currency."),
    };

    public static void Open(RewardType currency, bool closeOnBackgroundClick = true) =>
        BaseScene.Instance?.OpenPopup<NotEnoughCurrencyPopup>(PopupNameOf(currency), closeOnBackgroundClick: closeOnBackgroundClick);

    public void OnButtonClick()
    {
        if (!Closing)
        {
            Close();
            IAPShopPopup.Open(currency);
        }
    }
}
