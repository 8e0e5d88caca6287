/*
 * Fills the cart row for a clothing item and carries out its purchase. Setup first settles what is
 * sold, the piece itself or the item it is a colour of, then lets OfferFor word the offer by the
 * kind of content lock. BuyButtonClicked switches on the same lock of the sold item, so a new kind
 * of lock needs an arm in both. Removal works on the piece in the look, not on what is sold.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

/// <summary>The cart's row for a clothing item.</summary>
public sealed class ShoppingCartClothingItem : ShoppingCartItem
{
    /// <summary>
    /// The piece in the look. It may differ from Buyable, which can be its parent.
    /// </summary>
    private ClothingObject clothingObject = null!;

    public override void Setup(IBuyable piece)
    {
        clothingObject = (ClothingObject)piece;
        var sold = GetCorrectIBuyable(clothingObject);
        // The icon of the sold item's lock replaces whatever icon the offer came with, also the
        // one in AdOffer.
        var offer = OfferFor(sold) with { Icon = ContentLockTypeAndSpriteList.SpriteOf(sold.Price.ContentLock) };
        // Price and purchase follow the sold item, while name and picture stay those of the colour
        // she is wearing.
        Show(sold, clothingObject.DesignName, clothingObject.Visual, offer);
    }

    public override void BuyButtonClicked()
    {
        // The callbacks from Announce receive whether the purchase succeeded and stay silent if it
        // didn't. An item from a pack sold for bucks buys the whole pack, which celebrates instead
        // of showing a toast.
        switch (Buyable.Price.ContentLock)
        {
            case ContentLockType.Ads:
                IBuyableObjectHelper.TryBuyIBuyableForAd(Buyable, Announce("Item bought!"));
                break;
            case ContentLockType.LevelingReward:
                IBuyableObjectHelper.TryHandleUnclaimedLevelingReward(Buyable);
                break;
            case ContentLockType.ClothingPackReward
                when ((ClothingObject)Buyable).PackedIn() is { Price.ContentLock: ContentLockType.Bucks } pack:
                PurchaseNotice.BuyPack(pack);
                break;
            default:
                IBuyableObjectHelper.TryBuyIBuyableForCurrency(Buyable, Announce("Item bought!"));
                break;
        }
    }

    /// <summary>
    /// Passing Buyable here could name the parent, which isn't the piece she wears.
    /// </summary>
    public override void RemoveButtonClicked() => EventManager.UnequipClothingObject(clothingObject);

    /// <summary>Once the colours of its type are unlocked, a colour comes with its item, so that is what is sold.</summary>
    private static ClothingObject GetCorrectIBuyable(ClothingObject item) =>
        item.AlternativeParent is { } parent && ClothingAlternativesController.GetUnlockedState(item.ExternalType) ? parent : item;

    /// <summary>
    /// An arm that sets no action leaves the row without a buy button, as for prizes and for a pack
    /// item whose pack isn't found.
    /// </summary>
    private static Offer OfferFor(ClothingObject item) => item.Price.ContentLock switch
    {
        ContentLockType.Coins or ContentLockType.Bucks =>
            new Offer("BUY") { Price = $"<sprite=0>{LockBadge.PriceOf(item)}", Explanation = SaleNoteFor(item) },
        ContentLockType.Ads => AdOffer,
        ContentLockType.Competitions => Prize(item, "COMPETITION PRIZE"),
        ContentLockType.DailyCompetitionReward => Prize(item, "DAILY REWARD PRIZE"),
        ContentLockType.ClothingPackReward => item.PackedIn() is { } pack ? InPack(pack) : new Offer(),
        ContentLockType.LevelingReward => item.Price.IsPremium
            ? new Offer("CLAIM") { Kind = ButtonKind.Prize, Explanation = $"<sprite=0, color={Colors.Premium}>PREMIUM LEVEL UP ITEM" }
            : new Offer("CLAIM") { Kind = ButtonKind.Main, Explanation = $"<sprite=0, color={Colors.PinkMain}>LEVEL UP ITEM" },
        _ => NoOffer(),
    };

    /// <summary>The cart shows no advertisements, so it tells her what the shop's sale gives for one.</summary>
    private static string? SaleNoteFor(ClothingObject item) =>
        ItemDiscountSystem.OfferOf(item)?.DiscountType == DiscountedItemType.Ad ? "Shop sale: <b>free for an ad</b>" : null;

    /// <summary>
    /// Gives no action, so the row has no button and a faded picture. The name line is left out
    /// when no competition awards the item, and the city line also when no city hosts it. The name
    /// is escaped because the explanation is rich text, where its characters could be read as tags.
    /// </summary>
    private static Offer Prize(ClothingObject item, string heading)
    {
        var competition = item.AwardedBy();
        var name = competition is null ? "" : $"\n<b>{Markup.Escape(competition.Name)}</b>";
        var city = competition is not null && CityObjectList.All.FindCityFromCompetition(competition) is { } host ? $"\nCity: {host.Name}" : "";
        return new Offer { Explanation = $"<sprite=0, color={Colors.PinkMain}>{heading}{name}{city}", OutOfReach = true };
    }

    /// <summary>
    /// The button carries the pack's current price on a second line if it costs bucks, otherwise
    /// just the words.
    /// </summary>
    private static Offer InPack(ClothingCategoryObject pack) =>
        new(pack.Price.ContentLock == ContentLockType.Bucks ? Invariant($"BUY PACK\n<sprite=0>{pack.PriceNow()}") : "BUY PACK")
        {
            Explanation = $"<sprite=0, color={Colors.ClothingPackIcon}>SPECIAL PACK ITEM\n<b>{Markup.Escape(pack.DisplayName)}</b>",
        };
}
