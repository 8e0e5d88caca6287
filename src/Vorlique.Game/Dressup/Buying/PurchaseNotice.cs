using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>What follows a purchase: a toast and a sound, and for a pack a celebration.</summary>
internal static class PurchaseNotice
{
    public static void Show(string message = "Item bought!")
    {
        ToastSystem.Show(message);
        SoundManager.Instance.Play(Sound.UIBuySound);
    }

    public static void Celebrate(ClothingCategoryObject pack) =>
        RewardsPopup.Celebrate($"{pack.DisplayName} is yours!", [pack], "The whole pack is in your wardrobe.");
}
