/*
 * Fills the cart row for a background, where a watched ad is the one way to get it: other locks
 * leave the row without price or button.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>The cart's row for a background.</summary>
public sealed class ShoppingCartBackgroundItem : ShoppingCartItem
{
    public override void Setup(IBuyable piece)
    {
        var background = (BackgroundObject)piece;
        var offer = background.Price.ContentLock == ContentLockType.Ads ? AdOffer : NoOffer();
        Show(background, background.FullShoppingCartName, background.Sprite, offer);
    }

    public override void BuyButtonClicked() => IBuyableObjectHelper.TryBuyIBuyableForAd(Buyable, Announce("Item unlocked!"));

    /// <summary>
    /// A background is taken off by going back to the look's initial one, which needs a current
    /// look.
    /// </summary>
    public override void RemoveButtonClicked() => EventManager.RequestNewBackground(LoadoutObject.Current!.GetInitialBackground());
}
