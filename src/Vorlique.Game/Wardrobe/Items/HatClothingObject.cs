namespace Vorlique.Game.Wardrobe;

public sealed class HatClothingObject : ClothingObject
{
    /// <summary>What the hat does to any hair that has no option of its own for it.</summary>
    public HairHatOption Hair { get; internal set; }
}
