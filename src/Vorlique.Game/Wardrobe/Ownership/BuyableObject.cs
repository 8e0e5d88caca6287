using System.Globalization;
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>A catalogue entry that the player can own, with its save record stored under its id.</summary>
public abstract class BuyableObject<TRecord> : CatalogueObject, IBuyable
    where TRecord : OwnershipSaveData, new()
{
    public Price Price { get; internal set; } = new();

    protected SavedRecord<TRecord> Record => field ??= new(Id.ToString(CultureInfo.InvariantCulture));

    public bool IsOwned() => Price.ContentLock == ContentLockType.Free || Record.Data.isBought;

    public virtual void Unlock()
    {
        if (!Record.Data.isBought)
        {
            Record.Change(record => record.isBought = true);
        }
    }

    public virtual void Buy()
    {
        if (Acquire())
        {
            EventManager.BoughtItem(this);
        }
    }

    public virtual string GetDefiningString() => Name;

    /// <summary>Records a free object as bought, so that it stays the player's should it get a price later.</summary>
    internal virtual void LoadData()
    {
        if (Price.ContentLock == ContentLockType.Free && !Record.Data.isBought)
        {
            Record.Change(record => record.isBought = true);
        }
    }

    /// <summary>Unlocks the object and tells whether it is new to the player.</summary>
    protected bool Acquire()
    {
        var wasOwned = IsOwned();
        Unlock();
        return !wasOwned;
    }
}
