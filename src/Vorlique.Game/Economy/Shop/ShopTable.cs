using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>An offer that pays for watched advertisements.</summary>
/// <param name="SaveID">Where the count of watched advertisements is kept.</param>
/// <param name="AdsNeeded">Null takes the number from the server's settings.</param>
public sealed record AdOffer(string SaveID, string Location, CurrencyReward Reward, int? AdsNeeded = null);

/// <summary>An offer of another currency for bucks.</summary>
public sealed record Exchange(int Bucks, CurrencyReward Reward);

/// <summary>The designer's table of what the shop's currency sections offer.</summary>
public sealed record ShopTable(AdOffer[] AdOffers, Exchange[] Exchanges)
{
    private const string File = "economy/shop.json";

    public static ShopTable Instance => field ??= Content.Read<ShopTable>(File).Checked(new ContentPlace(File));

    // The shop has a section for each currency, and for nothing else.
    private static bool IsSomeCurrency(CurrencyReward reward) => reward.Type.IsCurrency() && reward.Amount > 0;

    private ShopTable Checked(ContentPlace place)
    {
        place.Require(AdOffers.DistinctBy(offer => offer.SaveID).Count() == AdOffers.Length, "adOffers", "two offers share a save id");
        place.Require(AdOffers.All(offer => IsSomeCurrency(offer.Reward)), "adOffers", "each pays some currency");
        place.Require(Exchanges.All(offer => IsSomeCurrency(offer.Reward) && offer.Bucks > 0), "exchanges", "each trades bucks for money");
        return this;
    }
}
