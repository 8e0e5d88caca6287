using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>What follows a purchase, if it succeeded: a toast and a sound, and for a pack a celebration.</summary>
internal static class PurchaseNotice
{
    public static void Show(bool bought, string message = "Item bought!")
    {
        if (bought)
        {
            ToastSystem.Show(message);
            SoundManager.Instance.Play(Sound.UIBuySound);
        }
    }

    public static void BuyPack(ClothingCategoryObject pack) =>
        IBuyableObjectHelper.TryBuyIBuyableForCurrency(pack, bought => Celebrate(bought, pack));

    public static void Celebrate(bool bought, ClothingCategoryObject pack)
    {
        if (bought)
        {
            RewardsPopup.Celebrate($"{pack.DisplayName} is yours!", [pack], "The whole pack is in your wardrobe.");
        }
    }
}
