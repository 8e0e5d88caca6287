using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>The kinds of offer in the daily sale. Stored by value.</summary>
public enum DiscountedItemType
{
    Free = 0,
    Ad = 1,
    Regular = 2,
    Premium = 3,
}

/// <summary>One offer of the daily sale.</summary>
public sealed class DiscountedIBuyable
{
    public int itemID;

    /// <summary>The fraction taken off the price.</summary>
    public float discountPercent;
    public DiscountedItemType discountType;

    public DiscountedIBuyable()
    {
    }

    public DiscountedIBuyable(int itemID, float discountPercent, DiscountedItemType discountType) =>
        (this.itemID, this.discountPercent, this.discountType) = (itemID, discountPercent, discountType);

    public DiscountedItemType DiscountType => discountType;

    /// <summary>What is on offer; null when it has left the catalogue.</summary>
    public IBuyable? IBuyable =>
        Catalogue.FindClothing(itemID) ?? Catalogue.FindPack(itemID) ?? (IBuyable?)Catalogue.FindBackground(itemID);

    public int DiscountedPrice => discountType == DiscountedItemType.Free ? 0 : IBuyableObjectHelper.GetDiscountedPrice(FullPrice, discountPercent);

    /// <summary>The discount that the rounded price really gives, in percent.</summary>
    public int PercentOff => IBuyableObjectHelper.GetDiscountPercentage(FullPrice, DiscountedPrice);

    private int FullPrice => IBuyable?.Price.Amount ?? 0;
}
