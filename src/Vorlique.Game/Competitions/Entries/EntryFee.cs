using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Competition;

/// <summary>What the player has paid for an entry. Prices change, so that is what comes back if the entry comes to nothing.</summary>
public class EntryFee
{
    public ContentLockType currency;
    public int amount;

    public EntryFee()
    {
    }

    public EntryFee(Price price) => (currency, amount) = (price.ContentLock, price.Amount);

    public void Refund() => Wallet.Of(currency)?.Add(amount);
}
