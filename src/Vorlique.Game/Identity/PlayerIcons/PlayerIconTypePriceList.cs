using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Identity;

public sealed record PlayerIconTypeAndPrice(PlayerIconType Type, Price Price);

/// <summary>What the sets of icons cost.</summary>
public sealed class PlayerIconTypePriceList() : ReferenceList<PlayerIconTypeAndPrice>(Content.Read<PlayerIconTypeAndPrice[]>(File))
{
    private const string File = "social/icon-prices.json";

    /// <summary>Null, with an error in the log, for a set that has no price.</summary>
    public Price? PriceOf(PlayerIconType type)
    {
        var price = Find(entry => entry.Type == type)?.Price;
        if (price is null)
        {
            Log.Error($"Price for '{type}' player icon type does not exist!");
        }

        return price;
    }
}
