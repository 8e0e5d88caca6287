namespace Vorlique.Game.Wardrobe;

/// <summary>Something the shop sells. Paying is the caller's job; <see cref="Buy"/> only hands it over.</summary>
public interface IBuyable
{
    Price Price { get; }

    bool IsOwned();

    void Buy();

    /// <summary>Names the object for analytics and advertisement locations.</summary>
    string GetDefiningString();
}
