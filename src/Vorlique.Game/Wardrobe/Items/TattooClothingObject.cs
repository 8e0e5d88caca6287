namespace Vorlique.Game.Wardrobe;

public sealed class TattooClothingObject : ClothingObject
{
    /// <summary>The same tattoo on the other arm or leg.</summary>
    public ClothingObject? Inverse { get; internal set; }
}
